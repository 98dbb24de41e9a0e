/*
 * Follows the hero through sub-stages, bosses, the abyss, the dungeon gate and the world boss, and
 * home again. Each test starts with Begin, given the saved values it needs, or with Boss, and then
 * calls the game's own methods while Until and Run let time pass. The modes share static fields
 * such as stage_num and stage_sub_num, so several tests check that the normal place comes back
 * after a special mode. Health, damage and boss_time are often written directly to bring on a
 * fall, a kill or the end of the clock.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>The way through stages and special modes, and out of them again.</summary>
public class StageTests : FightTest
{
    [Fact]
    public void A_stage_goes_over_four_sub_stages_and_its_boss_to_the_next()
    {
        // With twelve scenes counted, stage 12 is already told and no story comes between the
        // fights.
        Begin(("STAGE_NUM", 12), ("EVENT_OK_COUNT", 12));
        Fight();
        int kills = 0;
        var monsters = new Dictionary<int, int>();
        while (stage_num == 12 && stage_sub_num < 5)
        {
            int sub = stage_sub_num;
            Kill();
            // Filed under the sub-stage read before the kill, because the last kill of a sub-stage
            // already moves stage_sub_num on.
            monsters[sub] = ++kills;
            if (stage_sub_num == sub) continue;
            Assert.False(command_start);
            Assert.False(monster_script.instance.monster_set_1_obj.Active);
            kills = 0;
            Until(() => command_start);
        }
        // A Dictionary promises no order, so the counts are sorted by sub-stage before they are
        // compared.
        Assert.Equal([11, 10, 11, 11], monsters.OrderBy(m => m.Key).Select(m => m.Value));
        Assert.Equal(0, monster_script.now_monster_num);
        // Lowered by hand, so that the 6 found below shows that a new stage fills the continues up
        // again.
        hero.revival_ad_count_int = 2;
        Kill();
        Until(() => command_start);
        Assert.Equal((13, 1, 13, 6, 1f), (stage_num, stage_sub_num, stage_num_max, hero.revival_ad_count_int, world.Time.Scale));
    }

    /// <summary>
    /// The first row is one stage short and the second one gem short; neither pays. The third just
    /// meets both limits: 300 gems go to 0, and stage_num becomes 7, the place kept in the abyss.
    /// </summary>
    [Theory]
    [InlineData(20, 5000, 1, false, 5000)]
    [InlineData(21, 299, 1, false, 299)]
    [InlineData(21, 300, 0, true, 0)]
    public void The_abyss_asks_for_stage_21_and_300_gems(int stage, int gems, int way, bool enters, int left)
    {
        Begin(("STAGE_NUM", stage), ("GEM_TOTAL", gems), ("ABYSS_STAGE_NUM", 7), ("ABYSS_STAGE_SUB_NUM", 3));
        hero.abyss_battle_start(way);
        Assert.Equal((enters, left, enters ? 7 : stage), (is_abyss, gem_total, stage_num));
    }

    /// <summary>
    /// Both rows enter at 7 - 3 and leave at 9 - 5. Way 0 keeps stage 9, with sub-stage 4 instead
    /// of the 5 that was reached; way 1 keeps nothing, so 7 - 3 stays.
    /// </summary>
    [Theory]
    [InlineData(0, 9, 4)]
    [InlineData(1, 7, 3)]
    public void Only_the_way_on_through_the_abyss_is_kept(int way, int abyss, int sub)
    {
        Begin(("STAGE_NUM", 30), ("STAGE_SUB_NUM", 2), ("GEM_TOTAL", 900), ("ABYSS_STAGE_NUM", 7), ("ABYSS_STAGE_SUB_NUM", 3));
        hero.abyss_battle_start(way);
        Until(() => command_start);
        (stage_num, stage_sub_num) = (9, 5);
        hero.battle_out();
        Assert.Equal((abyss, sub, 30, 2, false), (abyss_stage_num, abyss_stage_sub_num, stage_num, stage_sub_num, player_act.is_target_abyss));
        // Compared again at the end of the way home, since the abyss must not have left its own
        // numbers in the normal place by then.
        Until(() => player_act.battle_ready == 5);
        Assert.Equal((30, 2), (normal_stage_num, normal_stage_sub_num));
    }

    [Fact]
    public void The_way_home_waits_for_the_end_of_a_change()
    {
        Begin(("STAGE_SUB_NUM", 5));
        hero.battle_start();
        // A save at sub-stage 5 goes back to 4 when the fight starts.
        Assert.Equal(4, stage_sub_num);
        Run(1);
        // The change is still running after one second, so the wish is only noted by the waiting
        // sign. The question opens by itself once commands are allowed, and it stops time until it
        // is closed.
        hero.battle_out_pop_open();
        Assert.Equal((true, false), (hero.home_pop_wait_obj.Active, hero.home_back_pop_obj.Active));
        Until(() => hero.home_back_pop_obj.Active);
        Assert.Equal((0f, "home_back", true), (world.Time.Scale, home_ui_script.pop_open_name, command_start));
        hero.battle_out_pop_close();
        Assert.Equal(1, world.Time.Scale);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_second_bolt_finds_nobody_once_the_fight_is_left_or_the_sub_stage_done(bool leaves)
    {
        Begin(("STAGE_NUM", 12), ("EVENT_OK_COUNT", 12));
        Fight();
        pet_up[2] = 1;
        // With 99 kills the next death completes the sub-stage; with 0 the fight is still on when
        // battle_out leaves it.
        stage_monster_kill = leaves ? 0 : 99;
        damage_total = 1e15m;
        hero.skill_attack(0);
        damage_total = 1e15m; // a level-up counts it anew
        Assert.Equal(leaves ? 1 : 2, stage_sub_num);
        if (leaves) hero.battle_out();
        // Leaves time for the second bolt. The first has made its kill, so a count above 1 would
        // mean that the second had found somebody.
        Run(1.4);
        Assert.Equal(1, archive_script.monster_kill_count);
    }

    [Fact]
    public void A_pets_lasting_heal_wakes_nobody_from_the_dead()
    {
        Begin(("PET_1_LEVEL", 1));
        Fight();
        pet_up[1] = 1;
        // The heal starts before the death and four seconds pass after it, so a heal that went on
        // working would lift the health above 0.
        hero.skill_heal(1);
        battle_ui_script.hp_player_now = 0;
        battle_ui_script.instance.hp_player_set();
        hero.player_die_ani();
        Run(4);
        Assert.Equal(0, battle_ui_script.hp_player_now);
    }

    [Fact]
    public void The_back_key_asks_nothing_behind_a_video()
    {
        Begin();
        AnyThinkAdsManager.instance.ShowRewardAd(AdType.Big_box);
        world.Keys.Down(Key.Back);
        Run(0.1);
        Assert.Equal("", home_ui_script.pop_open_name);
    }

    [Fact]
    public void Five_continues_a_stage_each_for_a_video_seen_or_closed()
    {
        Begin();
        Fight();
        // The label counts 5, 4, 3, 2, 1 over the first five falls and shows 0 at the sixth, where
        // game_continue changes nothing and the pop-up stays open.
        for (int fall = 1; fall <= 6; fall++)
        {
            battle_ui_script.hp_player_now = 0;
            battle_ui_script.instance.hp_player_set();
            hero.player_die_ani();
            Until(() => hero.continue_pop_obj.Active);
            Assert.Equal(Plain.Text(6 - fall), hero.revivla_ad_count.Text);
            // The first call only opens the video and sets continue_video_wait. The fight goes on
            // with the second call, after the video is closed.
            hero.game_continue();
            if (fall == 6) break;

            var video = world.Root.Find("video_obj")!;
            Assert.True(video.Active && player_act.continue_video_wait);
            if (fall % 2 == 0) Run(9);
            video.Get<video_script>()!.close();
            Run(0.1);
            Assert.False(hero.continue_ad_icon_obj.Active || player_act.continue_video_wait);
            hero.game_continue();
            Until(() => command_start);
            Assert.Equal(player_max_hp, battle_ui_script.hp_player_now);
            Run(15);
        }
        Assert.True(hero.continue_pop_obj.Active);
        // The videos of falls 2 and 4 ran for nine seconds and the other three were closed at
        // once: all five gave a continue, but only two dollars came in.
        Assert.Equal(2, store.GetInt("dollar"));
    }

    [Fact]
    public void Auto_play_falls_once_and_then_keeps_away_from_the_boss()
    {
        Begin(("STAGE_SUB_NUM", 4));
        Fight();
        hero.auto_play_pop_open();
        hero.auto_play_btn();
        Run(1);
        battle_ui_script.hp_player_now = 0;
        battle_ui_script.instance.hp_player_set();
        hero.player_die_ani();
        Until(() => auto_play);
        Assert.Equal((true, 4, false), (auto_play_boss_die, stage_sub_num, hero.continue_pop_obj.Active));
        // Thirty kills are far more than the 10 or 11 that finished a sub-stage in the first test,
        // so auto-play is really being held back at 4.
        for (int i = 0; i < 30; i++)
        {
            Kill();
            Assert.Equal(4, stage_sub_num);
        }
    }

    [Fact]
    public void Who_stops_auto_play_after_a_hit_fights_by_hand()
    {
        Begin();
        Fight();
        hero.auto_play_pop_open();
        hero.auto_play_btn();
        Run(1);
        // This delay is still running when auto-play is ended; two seconds later it must not have
        // switched anything on again.
        hero.Run(hero.auto_play_damage_delay());
        hero.auto_play_end();
        Run(2);
        Assert.False(auto_play || monster_script.auto_play_true_chk);
    }

    /// <summary>
    /// The rows fit 15 + 0.2 × (level + stage) for the runner and 10 + 0.15 × the same sum for the
    /// dungeon, halves rounded to the even number: 20 and 10 give 4.5 and so 14, 5 and 5 give 1.5
    /// and so 12.
    /// </summary>
    [Theory]
    [InlineData(100, 200, 75, 55)]
    [InlineData(1, 1, 15, 10)]
    [InlineData(20, 10, 21, 14)]
    [InlineData(5, 5, 17, 12)]
    public void The_dungeon_gate_has_its_price(int level, int stage, int runner, int dungeon)
    {
        Begin(("PLAYER_LEVEL", level), ("STAGE_NUM", stage), ("KEY_TOTAL", dungeon));
        hero.dungeon_no_cost_chk();
        Assert.Equal((runner, dungeon), (hero.dungeon_key_cost[1], hero.dungeon_key_cost[2]));
        // The keys match the lower price exactly. The dearer adventure is refused and takes none;
        // the normal dungeon takes them all.
        hero.dungeon_start_adven();
        Assert.Equal(dungeon, key_total);
        hero.dungeon_start_nomal();
        Assert.Equal((0, true), (key_total, player_act.dungeon_start_normal_bool));
    }

    /// <summary>
    /// The stored best is a text and may have a decimal comma. 5000,5 is more than 4321.5 and stays
    /// as it was written, while 12 and an empty entry give way.
    /// </summary>
    [Theory]
    [InlineData("", "4321.5")]
    [InlineData("5000,5", "5000,5")]
    [InlineData("12", "4321.5")]
    public void The_best_of_the_day_against_the_world_boss_counts(string before, string after)
    {
        store.Set("LAST_LOGIN", "20260314");
        store.Set("WORLD_BOSS_DAMAGE_TOTAL", before);
        Begin(("STAGE_NUM", 30), ("STAGE_SUB_NUM", 2));
        hero.world_boss_start_nomal();
        Until(() => command_start);
        Assert.Equal((555, 2), (stage_num, world_boss_limit));
        // One second is left on the clock, so the fight ends by itself; the time scale near 0 is
        // the sign to wait for.
        hero.boss_time = 1;
        world_boss_damage_total = 4321.5m;
        Until(() => world.Time.Scale < 0.001f);
        Assert.Equal(after, store.GetString("WORLD_BOSS_DAMAGE_TOTAL"));
        hero.world_boss_game_end_confirm();
        Until(() => player_act.battle_ready == 5);
        Assert.Equal((30, 2, 1f, false), (stage_num, stage_sub_num, world.Time.Scale, player_act.world_boss_start_bool));
    }

    [Fact]
    public void Each_place_has_its_music_and_one_ends_where_the_next_begins()
    {
        Begin(("STAGE_SUB_NUM", 4));
        Assert.Equal(["village"], Sounding());
        Fight();
        Assert.Equal(["battle"], Sounding());
        while (stage_sub_num == 4) Kill();
        Until(() => command_start);
        Run(1);
        Assert.Equal(["boss"], Sounding());
        hero.battle_out();
        Run(0.95);
        // Starts the next fight less than a second into the way home, so the changes of tune
        // overlap; after three seconds only one may be left.
        hero.battle_start();
        Run(3);
        Assert.Equal(["battle"], Sounding());
        option_script.instance.music_off_click();
        Assert.Empty(Sounding());
    }

    /// <summary>
    /// Looks at the scene instead of the mixer: a tune counts if its node is shown, its source
    /// enabled and its volume above 0, so one that has faded out is left out.
    /// </summary>
    private IEnumerable<string> Sounding() =>
        world.Root.Tree().Where(n => n.Shown).Select(n => n.Get<Music>()).OfType<Music>().Where(m => m.Enabled && m.Volume > 0).Select(m => m.Tune);

    /// <summary>
    /// In the abyss sub-stage 4 is written as 3, while 2 stays 2. The last row shows that an
    /// unfinished prologue, 99 instead of 100, goes before the world boss.
    /// </summary>
    [Theory]
    [InlineData(false, false, 40, 3, 100, "关卡 40 - 3")]
    [InlineData(true, false, 40, 4, 100, "狂暴模式 40 - 3")]
    [InlineData(true, false, 40, 2, 100, "狂暴模式 40 - 2")]
    [InlineData(false, true, 555, 5, 100, "世界Boss挑战")]
    [InlineData(false, true, 555, 5, 99, "序幕")]
    public void The_plate_says_where_the_party_is(bool abyss, bool worldBoss, int stage, int sub, int prologue, string text)
    {
        Begin();
        (battle_start, is_abyss, player_act.world_boss_start_bool, stage_num, stage_sub_num, intro_chk) = (true, abyss, worldBoss, stage, sub, prologue);
        text_script.instance.stage_num_set();
        Assert.Equal(text, world.Root.Find("stage_num_text")!.Get<Label>()!.Text);
    }

    [Theory]
    [InlineData(0.05)]
    [InlineData(0.3)]
    public void Whoever_goes_home_from_a_blow_is_left_in_peace(double after)
    {
        Boss();
        battle_ui_script.fever_bool = true;
        battle_ui_script.instance.monster_attack();
        Run(after);
        hero.battle_out();
        // Three seconds, checked after every sixtieth, so that even a single frame with commands
        // on, a big attack or slowed time is caught.
        for (int i = 0; i < 180; i++)
        {
            world.Tick(1 / 60.0);
            Assert.Equal((false, false, 1f), (command_start, monster_script.boss_big_attack, world.Time.Scale));
        }
        Fight();
        world.Tick(1 / 60.0);
        Assert.Equal((false, 0), (battle_ui_script.fever_bool, command_script.fever_end_delay));
    }

    [Fact]
    public void The_fallen_cannot_strike_or_fall_again()
    {
        Boss();
        // Strong enough to fell the hero with one blow.
        monster_power = 1e15m;
        battle_ui_script.instance.monster_attack();
        for (int i = 0; i < 200 && !hero.continue_pop_obj.Active; i++)
        {
            int acts = hero.act_ran;
            // Both sides are tried in each frame between the blow and the pop-up, and act_ran must
            // not move.
            game_manager.instance.left_tab();
            game_manager.instance.right_tab();
            Assert.Equal(acts, hero.act_ran);
            world.Tick(1 / 60.0);
        }
        Run(5);
        // A stage starts with 6 continues and a fall takes one, so 5 means that he fell only once.
        Assert.Equal(5, hero.revival_ad_count_int);
    }

    [Fact]
    public void Time_up_against_the_world_boss_ends_the_fight_at_once()
    {
        Begin(("STAGE_NUM", 30));
        hero.world_boss_start_nomal();
        Until(() => command_start);
        // A million health against a power of 1: the hero can't fall in this time, so only the
        // clock can end the fight.
        player_max_hp = battle_ui_script.hp_player_now = 1_000_000;
        monster_power = 1;
        hero.boss_time = 1;
        Until(() => world.Time.Scale < 0.001f, 3);
        hero.world_boss_game_end_confirm();
        Run(5);
        Assert.Equal((360, false, 0), (monster_script.instance.command_attack_y_pos, monster_script.boss_big_attack, command_attack_step));
    }
}
