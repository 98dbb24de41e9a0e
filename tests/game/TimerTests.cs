/*
 * Tests the game's countdowns, for the bonus chest, the boost and the gem packs, and what chests
 * and the monthly card give. A countdown keeps the seconds already passed, and the label shows the
 * full time less those. Run lets the game play on, while changing clock lets time pass without it,
 * which the game has to add when it comes back. A countdown takes its first step on starting, so
 * the expected times are often a second less than one would think.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

public class TimerTests : GameTest
{
    [Fact]
    public void A_chest_waits_on_while_nobody_plays()
    {
        var game = Play();
        game.bonus_time_go();
        Run(1.5);
        // Of 1800 seconds, one has gone at the start and one after a second: 1798 are left.
        Assert.Equal(("29:58", false), (game.shop_bonus_text.Text, game.bonus_ad_atk_btn_obj.Active));

        bonus_time_progress = 1199;
        Run(1);
        Assert.Equal("10:00", game.shop_bonus_text.Text);
        // 1200 seconds passed, 400 away and the first step make 1601, which leaves 199, or 3:19.
        game = PlayAgain(after: 400);
        Assert.Equal("3:19", game.shop_bonus_text.Text);

        // Another 720 seconds take it past 1800, so the chest is ready again, and that is saved
        // too.
        game = PlayAgain(after: 720);
        Assert.Equal((0, 0, true), (bonus_time_act_chk, store.GetInt("BONUS_TIME_ACT_CHK"), game.bonus_ad_atk_btn_obj.Active));
    }

    [Fact]
    public void Saving_counts_the_time_away_only_once()
    {
        store.Set("BONUS_TIME_ACT_CHK", 1);
        store.Set("BONUS_TIME_PROGRESS", 100);
        store.Set("SAVE_GAME_CLOSE_TIME", "03/14/2026 19:50:00");
        var game = Play();
        // 18:19 left means 701 seconds passed: the 100 saved, 600 away and the first step.
        Assert.Equal("18:19", game.shop_bonus_text.Text);
        // Were the time away added again with each save, the countdown would jump by ten minutes
        // here.
        for (int i = 0; i < 3; i++) game.game_save();
        Run(1.5);
        Assert.Equal("18:18", game.shop_bonus_text.Text);
        Assert.Equal(701, store.GetInt("BONUS_TIME_PROGRESS"));

        // Minimised for a minute.
        world.Pause(true);
        world.Focus(false);
        clock = clock.AddSeconds(60);
        world.Pause(false);
        world.Focus(true);
        // 702 passed before, 60 minimised and this one make 763, which leaves 17:17.
        Run(1);
        Assert.Equal("17:17", game.shop_bonus_text.Text);
    }

    [Fact]
    public void A_computer_that_slept_with_the_game_open_was_away()
    {
        var game = Play();
        game.bonus_time_go();
        Run(5);
        clock = clock.AddSeconds(600);
        world.LoseKeyboard(); // to the lock screen, which saves
        Run(1);
        // 6 seconds passed while playing, 600 asleep and one more make 607, which leaves 19:53.
        // The time offline is cut before its last digit, which may vary.
        Assert.Equal(("19:53", "0:10:0"), (game.shop_bonus_text.Text, Text("text_offline_time")[..6]));
        Run(100);
        Assert.Equal("18:13", game.shop_bonus_text.Text);
    }

    /// <summary>The clock of a dead battery, or one that is a year ahead: at one start, and then right again.</summary>
    [Theory]
    [InlineData(-4000)]
    [InlineData(365)]
    public void A_wrong_clock_makes_nobody_wait_longer_than_from_the_start(int days)
    {
        Play().bonus_time_go();
        Run(600);
        // The second start undoes the jump of the first, so both directions are tried. A jump
        // ahead ends the countdown, which is then started anew; a jump back must not leave a
        // negative progress, which would mean a wait of years.
        foreach (int wrong in (int[])[days, -days])
        {
            var game = PlayAgain(after: wrong * 86400.0);
            if (bonus_time_act_chk == 0) game.bonus_time_go();
            for (int i = 0; i < 2; i++)
            {
                Assert.Equal(("29:5", true), (game.shop_bonus_text.Text[..4], bonus_time_progress >= 0));
                Run(1);
                game.game_save();
            }
        }
    }

    [Fact]
    public void Closed_while_minimised_the_game_was_left_when_it_was_minimised()
    {
        Play().bonus_time_go();
        world.Pause(true);
        world.Focus(false);
        clock = clock.AddSeconds(600);
        // 1 second passed, 600 minimised and the first step leave 1198. Counted from the closing
        // instead, the 600 would be lost.
        Assert.Equal("19:58", PlayAgain(after: 0).shop_bonus_text.Text);
    }

    [Fact]
    public void A_timer_just_started_survives_the_programs_sudden_end()
    {
        Play().game_save();
        // The last save is now 1200 seconds old. Starting a countdown has to save the time as
        // well, or the next start would take these seconds off both.
        clock = clock.AddSeconds(1200); // of playing
        game_manager.instance.bonus_time_go();
        game_manager.instance.x2_time_go_start();
        Restart();
        Assert.Equal(("29:58", "29:58"), (Play().shop_bonus_text.Text, game_manager.instance.top_x2_text.Text));
    }

    /// <summary>
    /// Each start adds 1800 seconds to what is left, up to 36000: 1000 becomes 2800, but 35000
    /// becomes 36000 and not 36800.
    /// </summary>
    [Theory]
    [InlineData(35000, 36000)]
    [InlineData(1000, 2800)]
    public void The_boost_grows_to_ten_hours_at_most(int left, int grown)
    {
        store.Set("X2_INT", 2);
        store.Set("NOW_X2_TIME", 40000);
        store.Set("X2_TIME_PROGRESS", 36000 - left - 1);
        var game = Play();
        Assert.Equal(36000, now_x2_time);
        x2_time_progress = 36000 - left;
        game.x2_time_go_start();
        Assert.Equal(grown, now_x2_time - x2_time_progress);
        Assert.Equal((18m, 2, now_x2_time), (damage_total, store.GetInt("X2_INT"), store.GetInt("NOW_X2_TIME")));

        // With nothing left, the next second ends the boost: the damage halves and the end is
        // saved.
        x2_time_progress = now_x2_time;
        Run(1.1);
        Assert.Equal((9m, 1, 0, 1), (damage_total, x2_int, now_x2_time, store.GetInt("X2_INT")));
    }

    [Fact]
    public void The_gem_packs_come_back_after_twelve_hours_however_often_one_asks()
    {
        store.Set("BUY_GEM_5500", 1);
        store.Set("BUY_GEM_11000", 1);
        store.Set("BUY_GEM_22000", 1);
        var game = Play();
        Assert.Equal("11:59:59", game.gem_bonus_text.Text);
        // Leaves 3:07:11. Two seconds later it must be 3:07:09; a second countdown started by
        // asking again would make it less.
        gem_time_progress = 43200 - (3 * 3600 + 7 * 60 + 11);
        game.gem_time_start();
        Run(2.1);
        Assert.Equal("3:07:09", game.gem_bonus_text.Text);
    }

    /// <summary>
    /// The gold of the last two rows is beyond what an int can hold.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 204, 13, 1)]
    [InlineData(1, 100, 4020000, 150310, 6)]
    [InlineData(2, 1, 20, 13, 3)]
    [InlineData(2, 100, 20000000, 1500310, 23)]
    [InlineData(2, 600, 8640000000, 324001810, 123)]
    [InlineData(2, 1024, 128849018880, 1604324362, 208)]
    public void Chests_hold_more_in_later_stages(int chest, int stage, long gold, long iron, int gems)
    {
        var game = Play();
        stage_num = stage;
        game.bonus_pop_open(chest);
        Assert.Equal((gold, iron, gems), (gold_total, iron_total, gem_total));
    }

    [Fact]
    public void With_the_monthly_card_nobody_waits_for_a_video()
    {
        var game = Play();
        game.x2_time_go();
        Assert.Equal(1, x2_int);
        (vip_days_30, vip_guodong_limit) = (1, 1);
        // With the card the boost starts at once and uses up one of the limit.
        game.x2_time_go();
        Assert.Equal((2, 0), (x2_int, vip_guodong_limit));
    }
}
