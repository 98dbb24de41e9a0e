namespace AshenBloom.Game;

// Floating numbers and the marks beside them.
public sealed partial class damage_num_script
{
    /// <summary>Whose number flies, each with an object of its own. Friend is the first of the five companions.</summary>
    private enum Flyer { Friend = 1, Summon = 6, Dragon, Hurt, Heal }

    /// <summary>Places the hero's number in the first free slot and lets it fly with its marks.</summary>
    private void number_show() { }

    /// <summary>Places the number of anybody else and lets damage_total_string fly.</summary>
    private void number_fly(Flyer who) { }

    public void hit_effect_show() { }
    public void command_effect_show() { }
    public void first_load_resource() { }
}
