/*
 * Sets up one fight in the play scene and drives what follows a kill or a blow: experience and
 * levels, the combo, hit points, the fever gauge and the boss's command attack. Nearly all of the
 * state is static in game_manager, battle_ui_script, monster_script and player_act, so a test
 * writes the values it needs, calls one method and reads the statics back. Effects that take time
 * show only after Run or world.Tick has moved the world on.
 */
using static AshenBloom.Game.battle_ui_script;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

public class KillTests : GameTest
{
    private readonly player_act player;
    private readonly battle_ui_script bars;

    /// <summary>
    /// xUnit builds the class anew for each test and each row, so all of them start from stage 1-1
    /// with an ordinary monster, number 1. Play comes first because the instances are taken from
    /// the scene it opens.
    /// </summary>
    public KillTests()
    {
        Play();
        (player, bars) = (player_act.instance, battle_ui_script.instance);
        (player_act.battle_ready, command_start, battle_start) = (1, true, true);
        (stage_num, stage_sub_num, monster_script.now_monster_num) = (1, 1, 1);
    }

    [Fact]
    public void Bonuses_raise_what_a_kill_pays_and_the_next_monster_comes()
    {
        (exp_bonus, artifact_shop[4], player_level) = (50, 1, 100);
        (monster_script.monster_hp, hp_monster_now) = (1000, 0);
        player.monster_kill_chk();
        Assert.Equal(570, player_now_exp);
        Assert.Equal((1, 1L), (stage_monster_kill, archive_script.monster_kill_count));
        // The next monster needs a moment to come. The hit points were 0 before the kill, so they
        // can equal monster_hp only if it stands there unhurt.
        Run(0.1);
        Assert.Equal(monster_script.monster_hp, hp_monster_now);
    }

    /// <summary>
    /// The first level costs 40.6, which leaves 59.4 of the 100. That is less than the 64.6 asked
    /// for next, so it stays at one level and one stat point.
    /// </summary>
    [Fact]
    public void Left_over_experience_counts_for_the_next_level()
    {
        player_now_exp = 100;
        bars.player_exp_set();
        Assert.Equal((2, 59.4m, 64.6m, 1), (player_level, player_now_exp, bars.next_exp, stat_total));
    }

    /// <summary>
    /// From level 1 to 120000 there are 119999 steps with a point for each, and at the last level
    /// nothing is kept over. Adding even 1 to decimal.MaxValue would throw, so the reward may only
    /// be counted down.
    /// </summary>
    [Fact]
    public void A_great_reward_gives_every_level_up_to_the_last()
    {
        player_now_exp = decimal.MaxValue;
        bars.player_exp_set();
        Assert.Equal((120000, 119999, 0m), (player_level, stat_total, player_now_exp));
    }

    /// <summary>
    /// Sub-stage 5 with monster number 0 is a boss. The second call meets the same dead boss and
    /// must not count it again.
    /// </summary>
    [Fact]
    public void A_boss_dies_once()
    {
        (stage_sub_num, monster_script.now_monster_num) = (5, 0);
        monster_script.instance.monster_set();
        hp_monster_now = 0;
        player.monster_kill_chk();
        player.monster_kill_chk();
        Assert.Equal(1, archive_script.monster_kill_count_2);
        Assert.False(command_start);
    }

    [Fact]
    public void The_world_boss_pays_nothing_and_fights_on()
    {
        (stage_sub_num, monster_script.now_monster_num, player_act.world_boss_start_bool) = (5, 0, true);
        // Below zero on purpose: an ordinary monster would be dead, but here command_start has to
        // stay true.
        hp_monster_now = -1;
        player.monster_kill_chk();
        Assert.Equal((0m, 0L, true), (player_now_exp, archive_script.monster_kill_count_2, command_start));
    }

    /// <summary>
    /// One level of the artifact keeps 20%: 37 × 0.2 = 7.4 is cut to 7, and 5 × 0.2 must come out
    /// as 1, not 0. Level 20 keeps 58 of 100, and without the artifact nothing is left.
    /// </summary>
    [Theory]
    [InlineData(37, 0, 0)]
    [InlineData(37, 1, 7)]
    [InlineData(5, 1, 1)]
    [InlineData(100, 20, 58)]
    public void A_blow_breaks_the_combo(int combo, int artifact, int left)
    {
        (combo_count, better_artifact_level[1], player_act.magic_combo_count, pet_skill_bonus) = (combo, artifact, 30, 15);
        player.player_damage_ani();
        Assert.Equal((left, left, 0), (combo_count, player.summon_combo_count, player_act.magic_combo_count));
        Assert.Equal("215%", player.magic_per.Text);
    }

    /// <summary>
    /// The percentage is cut, not rounded, so 99.5% shows as 99%, but whoever still lives shows at
    /// least 1%. More hit points than the maximum are shown as the maximum.
    /// </summary>
    [Theory]
    [InlineData(1, "1%", "1/1000")]
    [InlineData(0, "0%", "0/1000")]
    [InlineData(995, "99%", "995/1000")]
    [InlineData(2000, "100%", "1000/1000")]
    public void Hit_points_are_shown_truly(int now, string percent, string text)
    {
        (player_max_hp, hp_player_now) = (1000, now);
        bars.hp_player_set();
        Assert.Equal((percent, text), (Text("player_hp_percent_text"), Text("player_hp_text")));
    }

    [Fact]
    public void The_timer_is_pushed_back_and_strikes_at_its_end()
    {
        (player_max_hp, hp_player_now, monster_power) = (1000, 1000, 10);
        player.player_taget_x = 0;
        // The push is no fixed step: from 69 the timer goes to 66, and from 66 to 68.
        monstart_attack_x_pos = 69;
        bars.fever_plus();
        Assert.Equal(66, monstart_attack_x_pos);
        bars.fever_plus();
        Assert.Equal(68, monstart_attack_x_pos);

        Run(4.6);
        Assert.Equal(1000, hp_player_now);
        Run(0.2);
        // A power of 10 hits for 8 to 12, so this range is one blow and no more.
        Assert.InRange(hp_player_now, 988, 992);
    }

    /// <summary>
    /// The gauge stops at 0 where 10 - 15 would go below it. The hero loses his 10 hit points in
    /// all three rows, fever or not.
    /// </summary>
    [Theory]
    [InlineData(40, false, 25)]
    [InlineData(10, false, 0)]
    [InlineData(40, true, 40)]
    public void A_blow_costs_15_of_the_gauge_but_nothing_in_fever(float gauge, bool fever, float left)
    {
        (player_max_hp, hp_player_now, damage_num_script.damage_ran) = (1000, 1000, 10);
        (fever_num, fever_bool) = (gauge, fever);
        bars.fever_minus();
        player_act.player_go_right_bool = true; // fever itself rests meanwhile
        world.Tick(0.001);
        Assert.Equal((left, 990), (fever_num, hp_player_now));
    }

    [Fact]
    public void Fever_lasts_five_seconds_at_any_frame_rate()
    {
        foreach (int rate in new[] { 30, 60 })
        {
            fever_num = 99;
            bars.fever_plus();
            Assert.True(fever_bool);
            Time(1.6);
            Assert.Equal(1, world.Time.Scale);
            command_start = true;
            // Fever must end between 4.8 and 5.2 seconds after the command. At 30 frames a second
            // 4.8 seconds are 144 ticks, at 60 they are 288, so a count of frames instead of time
            // would fail one of the rates.
            Time(4.8);
            Assert.True(fever_bool);
            Time(0.4);
            Assert.False(fever_bool);

            void Time(double seconds)
            {
                for (int i = 0; i < seconds * rate; i++)
                {
                    // Held back in each frame, or the monster's timer would run out and its blow
                    // would disturb the fever.
                    monstart_attack_x_pos = 68;
                    world.Tick(1.0 / rate);
                }
            }
        }
    }

    [Fact]
    public void A_boss_follows_its_blow_up_with_a_command_attack()
    {
        (player_max_hp, hp_player_now, monster_power) = (1000, 1000, 10);
        (stage_sub_num, monster_script.now_monster_num) = (5, 0);
        var monsters = monster_script.instance;
        monsters.monster_set();
        command_start = true;
        bars.monster_attack();
        // The blow itself and the timer both start it.
        Assert.Equal(3.5f, monster_script.command_attack_time_bar_speed);
        Run(0.6);
        Assert.True(monster_script.boss_big_attack);
        Assert.Equal(0.1f, world.Time.Scale);

        // Taken after the first blow has had its time, so that the loss found below comes from the
        // command attack.
        decimal before = hp_player_now;
        Run(6);
        Assert.Equal(1, world.Time.Scale);
        Assert.True(hp_player_now < before);
        Assert.False(monster_script.boss_big_attack);
    }

    /// <summary>Time nearly stands until it is over, so nobody may end half of it.</summary>
    [Fact]
    public void The_world_boss_attacks_anew_while_the_last_result_still_shows()
    {
        (player_max_hp, hp_player_now, monster_power) = (1000, 1000, 10);
        (stage_sub_num, monster_script.now_monster_num, player_act.world_boss_start_bool) = (5, 0, true);
        var monsters = monster_script.instance;
        monsters.monster_set();
        // Flagged by hand, so that command_success has an attack to end without waiting for one.
        monster_script.boss_big_attack = true;
        monsters.command_success();
        Run(0.45);
        monsters.boss_die();
        bars.monster_attack();
        Run(1);
        // The end of the first attack falls into this second, and it must not set time going again
        // while the second attack runs.
        Assert.Equal(0.1f, world.Time.Scale);
        Run(5);
        Assert.Equal(1, world.Time.Scale);
    }
}
