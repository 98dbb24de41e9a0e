namespace AshenBloom.Game;

// Floating numbers and the marks beside them.
public sealed partial class damage_num_script
{
    private const int slots = 7, command_marks = 5;
    // Below the combo text
    private const float hurt_lift = -130;
    private const float normal_size = 0.8f, critical_size = 1;

    /// <summary>Whose number flies, each with an object of its own. Friend is the first of the five companions.</summary>
    private enum Flyer { Friend = 1, Summon = 6, Dragon, Hurt, Heal }

    /// <summary>From (included) and to (excluded): how far beside the hero and how high it starts, and how fast.</summary>
    private readonly record struct Launch((int, int) X, (int, int) Y, (int, int) SpeedX, (int, int) SpeedY);

    private static readonly Launch
        from_hero = new((150, 220), (150, 250), (200, 400), (1200, 1500)),
        from_friend = new((150, 220), (150, 250), (100, 250), (1200, 1500)),
        from_summon = new((220, 250), (200, 250), (100, 250), (1200, 1500)),
        from_hurt = new((-20, -70), (150, 250), (-150, -250), (1200, 1500)),
        from_heal = new((20, 20), (100, 100), (0, 0), (1200, 1200));

    [Node] private floating_number[] damage_num_obj = new floating_number[slots + 1], damage_num_friend_obj = new floating_number[6];
    [Node] private floating_number damage_num_player_obj, damage_num_summon_obj, damage_num_pet_dragon_obj, heal_num_obj;

    // Flashes on the monster: one with every hit, and a ring for a matched tap
    [Node] private Node hit_effect_set;
    [Node] private Flipbook[] hit_effect = new Flipbook[5], command_effect = new Flipbook[command_marks + 1];

    /// <summary>The last hit mark drawn, 0 to 3.</summary>
    public int hit_effect_ran;

    /// <summary>Places the hero's number in the first free slot and lets it fly with its marks.</summary>
    private void number_show()
    {
        place(from_hero);
        for (int slot = 1; slot <= slots; slot++)
        {
            if (damage_num_obj[slot].Busy) continue;
            if (!game_manager.auto_play) command_effect_show((slot - 1) % command_marks + 1);
            hit_effect_show();
            fly(damage_num_obj[slot], critical ? critical_size : normal_size, critical ? "critical" : "damage");
            return;
        }
    }

    /// <summary>Places the number of anybody else and lets damage_total_string fly.</summary>
    private void number_fly(Flyer who)
    {
        place(who switch { Flyer.Summon or Flyer.Dragon => from_summon, Flyer.Hurt => from_hurt, Flyer.Heal => from_heal, _ => from_friend });
        fly(who switch
        {
            Flyer.Summon => damage_num_summon_obj,
            Flyer.Dragon => damage_num_pet_dragon_obj,
            Flyer.Hurt => damage_num_player_obj,
            Flyer.Heal => heal_num_obj,
            _ => damage_num_friend_obj[(int)who],
        });
    }

    private void place(in Launch launch)
    {
        ran_x = Random.Whole(launch.X.Item1, launch.X.Item2);
        ran_y = Random.Whole(launch.Y.Item1, launch.Y.Item2);
        rigid_x = Random.Whole(launch.SpeedX.Item1, launch.SpeedX.Item2);
        rigid_y = Random.Whole(launch.SpeedY.Item1, launch.SpeedY.Item2);
    }

    private void fly(floating_number number, float size = 1, string style = "")
    {
        var player = player_act.instance;
        if (number != damage_num_player_obj && number != heal_num_obj) heap_add(number);
        number.Fly(damage_total_string, new(player.player_obj.X - player.camera_obj.X + ran_x, ran_y), new(rigid_x, rigid_y), size, style);
        if (number == damage_num_player_obj) number.Lift = hurt_lift;
    }

    public void hit_effect_show()
    {
        hit_effect_ran = Random.Whole(0, 4);
        mark(hit_effect[hit_effect_ran + 1]);
    }

    public void command_effect_show() => command_effect_show(1);

    private void command_effect_show(int num)
    {
        if (!player_act.skill_attack_bool) mark(command_effect[num]);
    }

    private void mark(Flipbook flash)
    {
        flash.Node.Scale = new(critical ? 1.1f : 0.75f);
        flash.Play();
    }

    /// <summary>Draws everything once, unseen, so that the first hit of a fight comes as fast as the others.</summary>
    public void first_load_resource()
    {
        place(from_hero);
        foreach (var number in damage_num_obj.AsSpan(1)) number.Fly("", new(ran_x, ran_y), new(rigid_x, rigid_y));
        foreach (var flash in hit_effect.AsSpan(1)) flash.Prepare();
        foreach (var flash in command_effect.AsSpan(1)) flash.Prepare();
    }
}
