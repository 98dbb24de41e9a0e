/*
 * Checks what the game pays for time spent closed, and the daily limits and timers that depend on
 * the clock. A test plays, saves, moves the clock, restarts and plays again, so the second start
 * finds the gap and opens the reward panel. Buttons are pressed by name, and the result is read
 * from the static totals, the store and the texts on screen. Several tests restart once more,
 * because a reward must be paid exactly once however the game ended.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>Closing the game for a while, and what that pays.</summary>
public class AwayTests : GameTest
{
    /// <summary>
    /// Ticks with zero time after the press, so that its consequences are handled without any clock
    /// or animation moving on. A name that is not in the tree fails the test here.
    /// </summary>
    private void Press(string name)
    {
        world.Root.Find(name)!.Get<Button>()!.Press();
        world.Tick(0);
    }

    /// <summary>
    /// The save must come before the clock moves, or the next start would find no gap of this
    /// length. The furthest stage limits how far the road may move on; a negative number of seconds
    /// turns the clock back.
    /// </summary>
    private void Away(double seconds, int stage = 1, int furthest = 100)
    {
        Play();
        (stage_num, normal_stage_num, stage_num_max) = (stage, stage, furthest);
        game_manager.instance.game_save();
        clock = clock.AddSeconds(seconds);
        Restart();
        Play();
        Run(0.05);
    }

    /// <summary>
    /// Five minutes is the least that pays: 299 s give nothing, 300 s give 4 gems. An hour gives
    /// 48, and 576 = 12 * 48 shows that pay stops growing at twelve hours, so 20 hours and 7 days
    /// pay the same.
    /// </summary>
    [Theory]
    [InlineData(299, 1, 0, 0, 0, "0", 1)]
    [InlineData(300, 1, 632, 211, 4, "4.16万", 2)]
    [InlineData(3600, 10, 75744, 25248, 48, "5000.0万", 14)]
    [InlineData(20 * 3600, 1, 90893, 30298, 576, "600.00万", 45)]
    [InlineData(7 * 86400, 1, 90893, 30298, 576, "600.00万", 45)]
    public void The_time_away_pays_once_and_moves_the_road_on(int seconds, int stage, int gold, int iron, int gems, string exp, int stageAfter)
    {
        Away(seconds, stage);
        Assert.Equal(seconds >= 300, Shows("offline_rewardPanel"));
        Assert.Equal(stageAfter, stage_num);
        Run(1.2); // the amounts count up
        if (seconds >= 300) Assert.Equal(exp, world.Root.Find("reward_exp")!.Get<PrizeCard>()!.Text);
        Press("offline_take_btn");
        Assert.Equal((gold, iron, gems), (gold_total, iron_total, gem_total));
        Press("offline_take_btn"); // by a second tap on its way out
        Assert.Equal((gold, gems), (gold_total, gem_total));

        Restart(); // and at once again, as after a power cut
        Play();
        Run(0.1);
        Assert.Equal((false, (decimal)gold), (Shows("offline_rewardPanel"), gold_total));
    }

    [Theory]
    [InlineData(-11)]
    [InlineData(1)]
    public void Neither_a_journey_nor_summer_time_changes_what_is_paid(int hours)
    {
        Play().game_save();
        // The moment is 600 s later in both cases; only its offset from universal time differs. A
        // gap reckoned from local times would be wrong by the hours given.
        clock = clock.AddSeconds(600).ToOffset(clock.Offset + TimeSpan.FromHours(hours));
        Restart();
        Play();
        Run(0.05);
        Assert.Equal("0:10:00", Text("text_offline_time"));
    }

    [Fact]
    public void A_clock_turned_back_pays_nothing()
    {
        Away(-86400);
        Assert.False(Shows("offline_rewardPanel") || Shows("offline_wrong_panel"));
    }

    [Fact]
    public void A_reward_left_on_its_panel_is_paid_all_the_same_and_only_once()
    {
        // The panel is open but never pressed. The next start has to pay the 632 gold and 4 gems
        // of the 300 s row by itself, without showing the panel again.
        Away(300);
        Restart(); // the power went off
        Play();
        Run(0.1);
        Assert.Equal((632m, 4, false), (gold_total, gem_total, Shows("offline_rewardPanel")));
        Restart();
        Play();
        Run(0.1);
        Assert.Equal(632m, gold_total);
    }

    [Theory]
    [InlineData(false, 1, 0)]
    [InlineData(true, 5, 1)]
    public void A_video_makes_it_five_fold_if_it_is_watched(bool watched, int times, int jelly)
    {
        // Watched to the end, 75744 gold becomes 378720 and 48 gems become 240, and the road ends
        // at the furthest stage, 24. Closed after a second, the video leaves the simple reward and
        // stage 14.
        Away(3600, stage: 10, furthest: 24); // 14 now, and 10 more stages to go
        Press("offline_five_btn");
        Assert.False(Shows("offline_rewardPanel"));
        Run(watched ? 8.1 : 1);
        Press(watched ? "video_done_btn" : "video_close_btn");
        Run(1);
        Assert.Equal((75744m * times, 48 * times, jelly), (gold_total, gem_total, store.GetInt("dollar")));
        Assert.Equal(watched ? (24, "10") : (14, "10"), (stage_num, watched ? Text("summary_stage") : "10"));
        Assert.Equal(watched, Shows("summary_stage_obj"));
    }

    [Fact]
    public void The_five_fold_reward_is_paid_also_if_the_game_is_minimised_during_its_video()
    {
        Away(3600, stage: 10, furthest: 14);
        Press("offline_five_btn");
        Run(1);
        world.Pause(true);
        // These ten minutes fall into the pause and earn a reward of their own. It must neither
        // replace the five-fold one nor be lost: the panel shows it afterwards, and taking it adds
        // to the gold.
        clock = clock.AddSeconds(600);
        world.Pause(false);
        Run(8);
        Press("video_done_btn");
        Run(1);
        // Only the first six characters are compared, since the last digit of the seconds may
        // differ.
        Assert.Equal((75744m * 5, "0:10:0"), (gold_total, Text("text_offline_time")[..6]));
        Press("offline_take_btn");
        Assert.True(gold_total > 75744m * 5);
    }

    /// <summary>
    /// The test's today is 20260314. Every other day brings the limits back except the 15th, one
    /// day ahead, which counts as the same day; two days ahead, an empty entry or an unreadable one
    /// count as new.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("20260314", false)]
    [InlineData("20260313", true)]
    [InlineData("20260311", true)]
    [InlineData("20260315", false)]
    [InlineData("20260316", true)]
    [InlineData("2026-03-14 or so", true)]
    public void A_new_day_brings_its_limits_back(string last, bool fresh)
    {
        store.Set("LAST_LOGIN", last);
        store.Set("WORLD_BOSS_LIMIT", 1);
        store.Set("WORLD_BOSS_DAMAGE_TOTAL", "77");
        store.Set("ONLINE_REWARD3", 1);
        store.Set("ONLINE_REWARD_TIME", "12.5");
        Play();
        Assert.Equal(fresh ? (3, 50, "", 0, 3600f) : (1, 0, "77", 1, 12.5f),
            (world_boss_limit, vip_guodong_limit, store.GetString("WORLD_BOSS_DAMAGE_TOTAL"), OffLineReward.online_reward[3], OnlinePanel.onlineRewardTime));
        Assert.Equal("20260314", store.GetString("LAST_LOGIN"));
    }

    /// <summary>
    /// A hundred million still belongs to the lower prize and one more to the next. The last row is
    /// the largest decimal, which must be read without overflow.
    /// </summary>
    [Theory]
    [InlineData("100000000", 2000, 300)]
    [InlineData("100000001", 4000, 500)]
    [InlineData("79228162514264337593543950335", 10000, 1800)]
    public void The_best_fight_of_the_day_is_rewarded_once(string damage, int gems, int redGems)
    {
        // Today's date keeps the start from treating this as a new day and wiping the damage that
        // the reward is reckoned from.
        store.Set("LAST_LOGIN", "20260314");
        store.Set("WORLD_BOSS_DAMAGE_TOTAL", damage);
        Play();
        OffLineReward.instance.get_rank_reward();
        OffLineReward.instance.get_rank_reward();
        Assert.Equal((gems, redGems), (gem_total, red_gem_total));
    }

    [Fact]
    public void The_sweep_costs_keys_and_rests_while_nobody_plays()
    {
        store.Set("DUNGEON_WIN", 1);
        store.Set("LAST_LOGIN", "20260314");
        store.Set("VIP30DAYS", 1);
        store.Set("VIP30DAYS_TIME", "99999999999");
        store.Set("PLAYER_LEVEL", 100);
        store.Set("STAGE_NUM", 50);
        store.Set("KEY_TOTAL", 60);
        Play();
        OffLineReward.instance.bonus_time_go();
        // The sweep takes 45 of the 60 keys.
        Assert.Equal((15, Texts.Find("sweep.title")), (key_total, Text("title")));
        Press("offline_take_btn");
        Assert.InRange(gold_total, 500_000, 1_499_950);
        Assert.InRange(iron_total, 150_000, 349_950);
        Assert.InRange(gem_total, 50, 100);
        Assert.Equal(0, player_now_exp);
        Assert.Equal("29:59", Text("sweep_bonus_text"));
        Run(10);
        PlayAgain(after: 290);
        Run(0.1);
        // The wait of half an hour runs on across the restart: 10 s played and 290 s away leave
        // about 25 minutes. Another 1500 s end it, which clears the stored mark.
        Assert.Equal("24:58", Text("sweep_bonus_text"));
        PlayAgain(after: 1500);
        Assert.Equal(0, store.GetInt("SAODANG_TIME_ACT_CHK"));
    }

    /// <summary>
    /// The price is 10: with 9 nothing opens and nothing is taken.
    /// </summary>
    [Theory]
    [InlineData(9, 0, 9)]
    [InlineData(10, 1, 0)]
    public void The_sweep_can_be_bought(int jelly, int open, int left)
    {
        store.Set("dollar", jelly);
        Play();
        OffLineReward.instance.fruit_unlock_saodang();
        Assert.Equal((open, left), (store.GetInt("DUNGEON_WIN"), store.GetInt("dollar")));
    }

    [Fact]
    public void Faster_fights_last_half_an_hour()
    {
        Play();
        vip_days_30 = 1;
        OffLineReward.instance.auto_speed_time_go();
        Run(1.5);
        Assert.Equal(("29:59", true), (Text("top_auto_speed_text"), OffLineReward.auto_speed_add));
        world.Time.Scale = 100;
        // At a scale of 100 each tick of 0.01 counts as one second, so 1801 ticks pass the half
        // hour without a long run.
        for (int i = 0; i < 1801; i++) world.Tick(0.01);
        Assert.False(OffLineReward.auto_speed_add);
    }
}
