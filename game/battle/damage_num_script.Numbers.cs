namespace AshenBloom.Game;

// Floating numbers and the marks beside them.
public sealed partial class damage_num_script
{
    public void hit_effect_show() { }
    public void command_effect_show() { }
    public void first_load_resource() { }
}
