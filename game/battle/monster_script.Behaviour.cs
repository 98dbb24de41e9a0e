namespace AshenBloom.Game;

// What the opponent does once it is there.
public sealed partial class monster_script
{
    private const float ground = -8;
    private const float ordinary_stand = 300, boss_stand = 250, ordinary_speed = 2, boss_speed = 3, most_pressed = 20;
    // Beyond the view it makes haste: the first blow must not fall on nobody.
    private const float seen_from = 430, enter_speed = 12;

    private const float in_front = -0.1f, behind = 0.1f;

    private static readonly Wait wait_01 = new(0.1f);

    protected override void Start()
    {
        monster_reset();
        monster_face_Image.Sprites = faces;
        real_time = (float)Time.Real;
        command_attack_y_pos = panel_away;
    }

    protected override void Frame()
    {
        real_time = (float)Time.Real;
        command_attack_frame();
        // One that is slain as it comes still falls before the hero's feet, not beyond the view.
        if (!player_act.player_go_right_bool && now_monster_num != 1 && (battle_ui_script.hp_monster_now > 0 || player.boss_die) && hero.Scale.X > 0)
            boss_set_obj.X = toward(boss_set_obj.X, boss_stand, boss_speed * Time.Delta);
        hurt_frame();
    }

    protected override void Step()
    {
        if (!player_act.player_go_right_bool && now_monster_num == 1)
            monster_set_1_obj.Place = new(toward(monster_set_1_obj.X, ordinary_stand, (Away > seen_from ? enter_speed : ordinary_speed) * Clock.StepLength), ground, monster_set_1_obj.Z);
        command_attack_step();
    }

    // Under a hail of blows it gives way as fast as the hero comes on, or he would run past it.
    private float toward(float from, float away, float share)
    {
        float place = hero.X + away;
        return float.Lerp(from, place, MathF.Min(1, share * MathF.Max(1, (place - from) / most_pressed)));
    }

    public void monster_reset()
    {
        monster_set_1_obj.Active = boss_set_obj.Active = false;
        Awaited = false;
        monster_hp = 1;
        now_monster_num = 0;
        command_attack_time_bar_speed = first_bar_speed;
    }

    public void boss_obj_false()
    {
        command_attack_time_bar_speed = first_bar_speed;
        monster_set_1_obj.Active = false;
        foreach (var boss in boss_skeleton_ani.AsSpan(1)) boss.Node.Active = false;
        boss_king_skeleton_ani.Node.Active = boss_devil_skeleton_ani.Node.Active = false;
    }

    // What a family calls its movements
    private readonly record struct Moves(string Idle, string Attack, string BigAttack, string Hurt, string Die);

    private static readonly Moves
        king_moves = new("idle", "attack_1", "attack_2", "damage", "die"),
        beast_moves = new("idle", "attack_1", "attack_2", "dmg", "die"),
        weapon_moves = beast_moves with { BigAttack = "attack_3" },
        orc_moves = new("orc_boss_idle", "orc_boss_attack_1", "orc_boss_attack_2", "orc_boss_dmg", "orc_boss_die"),
        goblin_moves = new("g_boss_idle", "g_boss_attack_1", "g_boss_attack_2", "g_boss_dmg", "g_boss_die"),
        slime_moves = new("idle", "atk", "atk", "dmg", "dmg"),
        soldier_moves = new("idle", "orc_s_attack", "orc_s_attack", "dmg", "dmg"),
        thief_moves = soldier_moves with { Attack = "g_t_attck", BigAttack = "g_t_attck" },
        worker_moves = soldier_moves with { Attack = "g_w_s_attack", BigAttack = "g_w_s_attack" };

    public bool BossHere => boss_set_obj.Active;

    /// <summary>The slain one's successor is still on its way, and nobody is there to be struck.</summary>
    public bool Awaited { get; private set; }

    /// <summary>The road lies empty until the next one comes.</summary>
    public void monster_await()
    {
        monster_set_1_obj.Active = false;
        Awaited = true;
        monster_face_Image.Index = 0;
        battle_ui_script.instance.monster_unknown();
    }

    /// <summary>How far the opponent stands from the hero.</summary>
    public float Away => (BossHere ? boss_set_obj : monster_set_1_obj).X - hero.X;

    /// <summary>The figure that stands for the opponent.</summary>
    private FigureView Body => !BossHere ? normal_monster_name == "goblin" ? goblin_skeleton_ani : slime_skeleton_ani : boss_name switch
    {
        "king" => boss_king_skeleton_ani,
        "goblin" or "orc" => boss_skeleton_ani[1],
        "stone" => boss_skeleton_ani[2],
        "orge" => boss_skeleton_ani[3],
        "wolf" => boss_skeleton_ani[4],
        _ => boss_devil_skeleton_ani,
    };

    private Moves Ways => !BossHere
        ? normal_monster_name != "goblin" ? slime_moves : monster_what switch
        {
            "orc_soldier" => soldier_moves,
            "thief" or "sspear" => thief_moves,
            _ => worker_moves,
        }
        : boss_name switch
        {
            "goblin" => goblin_moves,
            "orc" => orc_moves,
            "orge" => beast_moves,
            "wolf" => monster_what == "" ? beast_moves : weapon_moves,
            _ => king_moves,
        };

    // The hero is hurt this long after the blow begins.
    private const float blow_time = 0.05f, big_blow_time = 0.25f;

    /// <summary>The tall devil reaches over the hero in its attack, and stands behind him otherwise.</summary>
    private void devil_depth(float depth)
    {
        if (BossHere && boss_name == "sin") boss_devil_skeleton_ani.Node.WorldZ = hero.Z + depth;
    }

    public void monster_idle()
    {
        devil_depth(behind);
        Body.ToSetupPose();
        Body.Set(Ways.Idle, loop: true);
        if (game_manager.intro_chk is < 2 or > 4) return;
        boss_king_skeleton_ani.ToSetupPose();
        boss_king_skeleton_ani.Set("idle", loop: true);
    }

    private void boss_enter()
    {
        Body.ToSetupPose();
        if (boss_name == "goblin")
        {
            Body.Set(Ways.Idle, loop: true);
            return;
        }
        Body.Set("walk", loop: true);
        Body.Queue(Ways.Idle, loop: true);
    }

    /// <summary>Plays the opponent's attack; a boss follows it up with a command attack.</summary>
    public void monster_attack()
    {
        bool by_hand = !game_manager.auto_play && !auto_play_true_chk;
        if (game_manager.summon_active_bool && by_hand) player.summon_hide();
        devil_depth(in_front);
        if (boss_big_attack) Body.Strike(Ways.BigAttack, big_blow_time);
        else Body.Strike(Ways.Attack, blow_time);
        Body.Queue(Ways.Idle, loop: true);
        if (game_manager.stage_sub_num == player_act.boss_sub_stage && !boss_big_attack && by_hand) Run(command_attack_start());
    }

    /// <summary>The opponent flinches.</summary>
    public void monster_damage()
    {
        if (game_manager.stage_sub_num == player_act.boss_sub_stage && Random.Whole(1, 7) == 1) sound_script.instance.kill_play();
        devil_depth(behind);
        Body.Set(Ways.Hurt, loop: false);
        Body.Queue(Ways.Idle, loop: true);
        hurt_start();
    }

    public void monster_face_empty()
    {
        monster_face_Image.Index = 0;
        battle_ui_script.monstart_attack_x_pos = 60;
    }

    public void boss_die()
    {
        if (game_manager.auto_play) auto_play_true_chk = true;
        game_manager.auto_play = rush_atk_bool = false;
        command_attack_break();
        sound_script.instance.boss_kill_play();
        devil_depth(behind);
        Body.Set(Ways.Die, loop: false);
        hurt_start(last: true);
    }

    // The devil boss in story scenes

    private float devil_stand;

    public void lilith_pos_x_left() => devil_step(devil_stand - 100);
    private void devil_step(float to) => boss_devil_skeleton_ani.Node.X = devil_stand = to;

    public void devil_groggy() => boss_devil_skeleton_ani.Set("groggy", loop: false);
    public void devil_die() => boss_devil_skeleton_ani.Set("die", loop: false);
    public void devil_hide() => Run(devil_fade());

    private System.Collections.IEnumerator devil_fade()
    {
        boss_devil_skeleton_ani.Alpha = 1;
        for (int tenths = 9; tenths >= 0; tenths--)
        {
            yield return wait_01;
            boss_devil_skeleton_ani.Alpha = tenths / 10f;
        }
        boss_devil_skeleton_ani.Node.Active = false;
        boss_devil_skeleton_ani.Alpha = 1;
    }
}
