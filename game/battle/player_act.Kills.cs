/*
 * Settles what a blow leads to, on both sides of the fight. monster_kill_chk takes the hero's
 * blows: with hit points left it goes to monster_hurt, otherwise to one of three kills, which
 * differ in what they pay out and whether commands stay open. The monster's blows come in through
 * player_damage_ani or, when fatal, player_die_ani, whose coroutine chooses how the battle goes
 * on. skill_attack_bool, set by bolt_hit just before the check, keeps the party from stepping
 * forward after a skill; monster_kill_bool and kill_force steer the camera in view_set.
 */
using System.Numerics;

namespace AshenBloom.Game;

// What follows a blow: the monster flinches or dies, the hero is hurt or falls.
public sealed partial class player_act
{
    /// <summary>
    /// Distances added to player_taget_x, which follow_hero then eases the hero towards. A kill in
    /// fever adds 100 instead of 150.
    /// </summary>
    private const int hit_step = 20, kill_way = 150, kill_way_fever = 100;
    private const float death_slow_motion = 0.1f, death_dark = 0.7f;

    private static readonly Wait wait_02 = new(0.2f), wait_025 = new(0.25f), wait_08 = new(0.8f);

    // How a companion's animations begin
    private static readonly string[] friend_moves = ["", "m_", "g_", "duncan_", "aron_", "orc_"];

    /// <summary>
    /// Seconds since the last kill after which the next one narrows the view fully. A kill 0.6 s
    /// after another gets force 0.5; from 0.3 s down it stays at 0.25.
    /// </summary>
    private const float full_force_after = 1.2f;

    /// <summary>
    /// Makes the gap before the first kill infinite, which the clamp turns into full force.
    /// </summary>
    private double last_kill = double.NegativeInfinity;
    private float kill_force = 1;

    /// <summary>
    /// The steps are added to the camera's place one after another, so they must sum to 0 (-5 + 7 -
    /// 4 + 2), or the shake leaves the camera displaced.
    /// </summary>
    private static readonly float[] kill_shake = [-5, 7, -4, 2];

    // Share of a monster's hit points that its slayer learns, from the highest stages down
    private static readonly (int From, decimal Factor)[] exp_factors =
    [
        (1001, 0.00008m), (951, 0.00009m), (901, 0.0001m), (851, 0.00011m), (801, 0.00012m), (751, 0.00013m), (701, 0.00014m), (651, 0.00015m),
        (601, 0.00016m), (551, 0.00017m), (501, 0.0002m), (475, 0.0004m), (451, 0.0008m), (401, 0.0016m), (351, 0.00325m), (301, 0.0075m),
        (251, 0.015m), (201, 0.03m), (151, 0.06m), (101, 0.12m), (76, 0.16m), (51, 0.17m), (26, 0.18m), (int.MinValue, 0.19m),
    ];

    /// <summary>After every blow: is the monster still standing?</summary>
    public void monster_kill_chk()
    {
        if (battle_ui_script.hp_monster_now > 0) monster_hurt();
        else if (!monster.Awaited)
        {
            pet_speeds_roll();
            // A boss kill needs both the boss sub-stage and monster number 0. In the prologue, or
            // once boss_die is set, a further blow on a boss at 0 hit points pays out nothing.
            if (game_manager.stage_sub_num != boss_sub_stage || monster_script.now_monster_num != 0) ordinary_kill();
            else if (world_boss_start_bool) world_boss_kill();
            else if (!game_manager.in_prologue && !boss_die) boss_kill();
        }
        // Cleared last, because monster_hurt and ordinary_kill still read it; left set, it would
        // make the hero's next plain blow count as a skill.
        skill_attack_bool = false;
    }

    private void monster_hurt()
    {
        if (player_act_command_act_chk_bool) command_shake_2();
        player_act_command_act_chk_bool = false;
        monster_script.instance.monster_damage();
        // A skill strikes from afar: the monster is hurt, but nobody walks forward.
        if (skill_attack_bool) return;

        player_taget_x += hit_step;
        for (int i = 1; i < friend_moves.Length; i++)
            if (friend_idles(i))
            {
                friend_skeleton_ani[i].Set(friend_moves[i] + "b_walk", loop: true);
                friend_skeleton_ani[i].Queue(friend_moves[i] + "idle", loop: true);
            }
        if (game_manager.summon_active_bool) summon_walk_idle();
    }

    /// <summary>
    /// Only a companion who is owned and resting may start a new move, so quick blows don't restart
    /// a walk that is under way. For number 3 the name compared is "duncan_idle".
    /// </summary>
    private bool friend_idles(int num) => game_manager.friend_get_bool[num] == 1 && friend_skeleton_ani[num].Animation == friend_moves[num] + "idle";

    private void ordinary_kill()
    {
        if (!skill_attack_bool) run_on();
        effect_script.instance.kill_effect_show();
        sound_script.instance.kill_play();
        battle_ui_script.monstart_attack_x_pos = battle_ui_script.timer_start;
        Run(camera_shake_kill());
        if (dungeon_start_normal_bool) gold_get_script.instance.dungeon_drop();
        else gold_get_script.instance.item_drop();
        // The experience is worked out from monster_script.monster_hp, so it is taken before
        // monster_set is called for the next monster.
        exp_get();
        archive_script.monster_kill_count++;
        battle_ui_script.instance.player_exp_set();
        battle_ui_script.instance.hp_monster_set();
        monster_script.instance.monster_fall();
        monster_script.instance.monster_set();
    }

    private void run_on()
    {
        if (player_act_command_act_chk_bool) command_shake();
        player_act_command_act_chk_bool = false;
        player_taget_x += battle_ui_script.fever_bool ? kill_way_fever : kill_way;
        player_skeleton_ani.Set("run", loop: false);
        player_skeleton_ani.Queue("idle", loop: true);
        for (int i = 1; i < friend_moves.Length; i++)
            if (friend_idles(i))
            {
                friend_skeleton_ani[i].Set(friend_moves[i] + "run", loop: true);
                // Companion 5 gets no second run and goes from the first one straight to idle.
                if (i != 5) friend_skeleton_ani[i].Queue(friend_moves[i] + "run", loop: true, delay: 0.5f);
                friend_skeleton_ani[i].Queue(friend_moves[i] + "idle", loop: true);
            }
        if (game_manager.summon_active_bool) summon_walk_idle();
    }

    /// <summary>
    /// Unlike boss_kill this gives no drop, experience or kill count, leaves boss_die alone and
    /// keeps commands open.
    /// </summary>
    private void world_boss_kill()
    {
        monster_script.instance.boss_die();
        Run(camera_shake_kill());
        battle_ui_script.instance.hp_boss_die();
        boss_kill_effects();
        Run(boss_music_off());
        game_manager.command_start = true;
    }

    private void boss_kill()
    {
        // Set before anything is paid out: it closes the boss branch of monster_kill_chk and turns
        // fights_on false, so one fall is rewarded once.
        boss_die = true;
        World.Log.Write("boss_die~");
        monster_script.instance.boss_die();
        Run(camera_shake_kill());
        gold_get_script.instance.item_drop();
        battle_ui_script.instance.hp_boss_die();
        exp_get();
        archive_script.monster_kill_count_2++;
        battle_ui_script.instance.player_exp_set();
        boss_kill_effects();
        stage_clear();
        game_manager.command_start = false;
    }

    private static void boss_kill_effects()
    {
        effect_script.instance.kill_effect_show();
        effect_script.instance.kill_effect_show();
        sound_script.instance.kill_play_boss_many_play();
    }

    /// <summary>What the monster that stands now is worth.</summary>
    public void exp_plus_set()
    {
        int stage = game_manager.stage_num;
        // Find takes the first row that fits, so the rows must stay in descending order, and the
        // int.MinValue row catches the lowest stages. Stage 480 gets 0.0004; stage 501 gets
        // 0.0002, cut below to 0.000066. Past 1100 the share sinks slowly: stage 2000 gets
        // 0.000068.
        decimal factor = stage > 1100 ? 0.00007m - Big.From(stage * 1e-9f) : Array.Find(exp_factors, row => stage >= row.From).Factor;
        exp_plus = Big.Mul(monster_script.monster_hp, factor);
        if (stage > 500) exp_plus *= 0.33m;
    }

    private void exp_get()
    {
        fee_spent();
        exp_plus_set();
        // exp_plus was just set afresh, so bonuses don't pile up from kill to kill. The percentage
        // comes before the doubling: a bonus of 50 with the artifact makes 1.5 * 2 = 3 times the
        // base.
        exp_plus = Big.Add(exp_plus, Big.Mul(exp_plus, Big.From(game_manager.exp_bonus * 0.01f)));
        if (game_manager.artifact_shop[4] == 1) exp_plus = Big.Mul(exp_plus, 2);
        game_manager.player_now_exp = Big.Add(game_manager.player_now_exp, exp_plus);
    }

    public IEnumerator camera_shake_kill()
    {
        // A row of quick kills would else never let the view open again.
        kill_force = (float)Math.Clamp((Time.Now - last_kill) / full_force_after, 0.25, 1);
        // Must follow the line above, which needs the time of the kill before.
        last_kill = Time.Now;
        monster_kill_bool = true;
        foreach (float way in kill_shake)
        {
            camera_obj.Place += new Vector3(way, way, 0);
            yield return wait_003;
        }
        monster_kill_bool = false;
    }

    /// <summary>The monster's blow landed, and the hero lives.</summary>
    public void player_damage_ani()
    {
        combo_lose();
        combo_text_text.Text = game_manager.auto_play ? "Damage!" : "MISS!";
        monster_script.instance.monster_attack();
        Run(player_damage_ani_corou());

        heal_combo_count = Math.Max(0, heal_combo_count - 50);
        magic_combo_count = Math.Max(0, magic_combo_count - 50);
        // Only the shown value is rounded to tens: a count of 123 drops to 73 and shows as 70 on
        // top of the bonus and the base, while the count itself stays 73.
        chk_magic_combo_count = MathF.Round(magic_combo_count * 0.1f);
        pet_per_show(1, game_manager.pet_heal_bonus + (int)(heal_combo_count * heal_growth) + heal_base);
        pet_per_show(2, (int)chk_magic_combo_count * 10 + game_manager.pet_skill_bonus + magic_base);
    }

    private static void combo_lose()
    {
        int level = game_manager.better_artifact_level[1];
        if (level < 1 || game_manager.combo_count == 0) game_manager.combo_count = 0;
        else
        {
            game_manager.instance.set_tip_anim("combo减少");
            // Level 1 loses 80 percent and each level 2 percent less: a combo of 100 falls to 20
            // at level 1 and to 38 at level 10. Level 41 would lose nothing.
            game_manager.combo_count = (int)MathF.Round((1 - (82 - 2 * level) * 0.01f) * game_manager.combo_count);
        }
        instance.summon_combo_count = game_manager.combo_count;
    }

    public IEnumerator player_damage_ani_corou()
    {
        if (monster_script.boss_big_attack) yield return wait_025;
        player_skeleton_ani.Set("damage", loop: true);
        player_skeleton_ani.Queue("idle", loop: true);
        effect_script.instance.player_damage_FX_show();
        sound_script.instance.player_hit_play();
        Run(chk_home_pop());
        if (game_manager.auto_play) Run(auto_play_damage_delay());
    }

    /// <summary>The monster's blow was the last.</summary>
    public void player_die_ani()
    {
        // Remembered before auto play is switched off, because go_on_after_death needs it to
        // choose between a restart and the pop-up.
        if (game_manager.auto_play) monster_script.auto_play_true_chk = true;
        game_manager.auto_play = false;
        summon_combo_count = 0;
        monster_script.command_attack_time_bar_speed = monster_script.first_bar_speed;
        game_manager.command_start = false;
        monster_script.instance.monster_attack();
        Run(combo_text_ani());
        Run(player_die_slow());
        player_obj.Z = 0;
    }

    public IEnumerator player_die_slow()
    {
        sound_script.instance.player_hit_play();
        effect_script.instance.player_damage_FX_show();
        yield return monster_script.boss_big_attack ? wait_02 : wait_01;
        player_skeleton_ani.Set("die", loop: false);
        // Must be set back to 1 below: at another scale view_set doesn't open the view and the
        // combo count stays hidden.
        Time.Scale = death_slow_motion;
        monster_script.instance.bg_black_skill.Alpha = death_dark;
        yield return wait_02;
        Time.Scale = 1;
        game_manager.command_start = false;
        if (game_manager.in_prologue) event_script.instance.intro_3_player_die_start();
        yield return wait_08;

        // The battle may have been left meanwhile.
        if (battle_ready != 1) yield break;
        if (world_boss_start_bool) battle_out();
        else if (event_chk_bool) rise_as_winner();
        else if (!game_manager.in_prologue) go_on_after_death();
    }

    private void go_on_after_death()
    {
        // The artifact revives once, as the count then blocks it. The revival goes through
        // RunBattle, so it ends if the battle is left.
        if (game_manager.artifact_shop[1] == 1 && game_auto_revival_count == 0)
        {
            game_auto_revival_count = 1;
            RunBattle(game_continue_corou());
        }
        else if (monster_script.auto_play_true_chk && !game_manager.auto_play_boss_die) battle_restart();
        else continue_pop_open();
    }
}
