/*
 * Runs five countdowns, for the double attack, two chests, the gem packs and the smith, which also
 * count the time the game was closed. game_comeback_chk measures that absence and gives each
 * countdown its own copy of the seconds; timers_repair puts loaded values in order, and
 * timers_resume starts whatever its mark says was running. Each countdown works on this class's
 * own progress and absence fields and reports back through Begin, Show and End. The absence must
 * therefore be known, and the marks repaired, before timers_resume runs.
 */
using System.Globalization;

namespace AshenBloom.Game;

// The boosts, chests and refreshes that go on while the game is closed.
// Starting one saves the game: its mark alone, without its seconds and the time at which they were counted, would leave
// a boost that is over or a chest that is ready if the program then ended suddenly.
public sealed partial class game_manager
{
    /// <summary>
    /// In seconds: a grant is half an hour, and at most ten hours can be stacked.
    /// </summary>
    private const int x2_grant = 1800, x2_most = 36000;
    private const int bonus_time_total = 1800, bonus_time_total_2 = 3600, gem_time_total = 43200;
    /// <summary>
    /// The day comes first in the forms with dots and hyphens, which a plain invariant parse would
    /// not assume.
    /// </summary>
    private static readonly string[] regional_times = ["d.M.yyyy H:mm:ss", "d-M-yyyy H:mm:ss", "yyyy. M. d. H:mm:ss"];
    internal const int badge_shown = 220, badge_parked = 500;

    [Node] public Node top_x2_obj, bonus_ad_atk_btn_obj, bonus_ad_atk_btn_obj_2, gem_ad_atk_btn_obj;
    [Node] public Label top_x2_text, shop_bonus_text, shop_bonus_text_2, gem_bonus_text;
    [Node] public Label blacksmith_maje_time_text, blacksmith_maje_time_text_home;

    /// <summary>
    /// Built on first use, because an initializer could not reach the instance. The ref lambdas let
    /// the countdown work on the manager's fields themselves, and the total is a function because
    /// x2_time_go_start raises it while the timer runs.
    /// </summary>
    private Countdown x2_timer => field ??= new(_ => ref x2_time_progress, _ => ref comback_second_x2, () => now_x2_time)
    {
        Begin = () => top_x2_obj.X = badge_shown,
        Show = text => top_x2_text.Text = text,
        End = x2_end,
    };

    private Countdown bonus_timer => field ??= new(_ => ref bonus_time_progress, _ => ref comback_second_bonus, () => bonus_time_total)
    {
        Show = text =>
        {
            shop_bonus_text.Text = text;
            // Hidden here as well as in bonus_time_go, because a chest resumed after a restart
            // never passes through the claim.
            bonus_ad_atk_btn_obj.Active = false;
        },
        End = () =>
        {
            World.Store.Set("BONUS_TIME_ACT_CHK", bonus_time_act_chk = 0);
            bonus_ad_atk_btn_obj.Active = true;
        },
    };

    private Countdown bonus_timer_2 => field ??= new(_ => ref bonus_time_progress_2, _ => ref comback_second_bonus_2, () => bonus_time_total_2)
    {
        Show = text =>
        {
            shop_bonus_text_2.Text = text;
            bonus_ad_atk_btn_obj_2.Active = false;
        },
        End = () =>
        {
            World.Store.Set("BONUS_TIME_ACT_CHK_2", bonus_time_act_chk_2 = 0);
            bonus_ad_atk_btn_obj_2.Active = true;
        },
    };

    /// <summary>
    /// The other way round from the chests: this object is in view while the wait runs and goes
    /// when it ends.
    /// </summary>
    private Countdown gem_timer => field ??= new(_ => ref gem_time_progress, _ => ref comback_second_gem, () => gem_time_total)
    {
        Hours = true,
        Begin = () => gem_ad_atk_btn_obj.Active = true,
        Show = text => gem_bonus_text.Text = text,
        End = () =>
        {
            World.Store.Set("GEM_TIME_ACT_CHK", gem_time_act_chk = 0);
            gem_ad_atk_btn_obj.Active = false;
            shop_script.instance.buy_gem_refresh();
        },
    };

    private Countdown blacksmith_timer => field ??= new(_ => ref blacksmith_time_progress, _ => ref comback_second, () => blacksmith_time_total)
    {
        Goes = () =>
        {
            // The home label is emptied here too, so that no old time stays there when nothing is
            // being forged.
            if (blacksmith_making_now != 1) blacksmith_maje_time_text_home.Text = "";
            return blacksmith_making_now == 1;
        },
        Show = text => blacksmith_maje_time_text.Text = blacksmith_maje_time_text_home.Text = text,
        End = () =>
        {
            blacksmith_script.instance.blacksmith_make_end();
            blacksmith_maje_time_text_home.Text = "";
        },
    };

    /// <summary>Whole seconds since 1970, everywhere the same.</summary>
    public long GetTimeStamp() => (long)Math.Round((Time.Device().UtcDateTime - DateTime.UnixEpoch).TotalSeconds);

    /// <summary>Works out how long nobody played.</summary>
    public void game_comeback_chk()
    {
        game_close_time = World.Store.GetString("SAVE_GAME_CLOSE_TIME");
        // Without a stamp the saved closing time is used, compared with local time; if that can't
        // be read either, the absence comes out as practically zero.
        long left = Plain.Long(World.Store.GetString("LastTimeStamp"));
        // The stamp knows no zones and no summer time.
        var span = left > 0 ? TimeSpan.FromSeconds(Math.Clamp((double)GetTimeStamp() - left, int.MinValue, int.MaxValue))
            : Time.Device().DateTime - (close_time(game_close_time) ?? Time.Device().DateTime);
        // Half the int range leaves room to add a progress without overflow. The result is
        // negative if the clock was set back.
        int seconds = (int)Math.Clamp(span.TotalSeconds, int.MinValue / 2, int.MaxValue / 2);
        comback_second = comback_second_x2 = comback_second_bonus = comback_second_bonus_2 = comback_second_gem = seconds;
        OffLineReward.instance.comback_second_bonus = seconds;

        // The first step reached, for the log only: 7.5 hours gives 6, and less than 3 gives 0.
        int hours = ((int[])[12, 10, 8, 6, 5, 4, 3]).FirstOrDefault(h => span.TotalHours >= h);
        World.Log.Write(hours == 0 ? "0~3 hour come back" : $"{hours} hour come back!");
        World.Log.Write("comback_second = " + seconds);
    }

    // Other versions wrote the time as the device's region does.
    private static DateTime? close_time(string text)
    {
        var plain = CultureInfo.InvariantCulture;
        // The exact forms go first: 3-4 with hyphens is the third of April there, but the
        // invariant parse would make it the fourth of March.
        return DateTime.TryParseExact(text, regional_times, plain, DateTimeStyles.None, out var time) || DateTime.TryParse(text, plain, out time) ? time : null;
    }

    /// <summary>
    /// Must come before timers_resume, which reads these marks. With all three gem packs taken the
    /// gem mark is set again, or nothing would start the wait that brings them back.
    /// </summary>
    private void timers_repair()
    {
        now_x2_time = Math.Min(now_x2_time, x2_most);
        if (x2_int != 2) x2_int = 1;
        if (buy_gem_5500 == 1 && buy_gem_11000 == 1 && buy_gem_22000 == 1)
        {
            World.Store.Set("GEM_TIME_ACT_CHK", gem_time_act_chk = 1);
            World.Store.Flush();
        }
    }

    private void timers_resume()
    {
        if (x2_int == 2) x2_timer.Start(this);
        if (bonus_time_act_chk == 1) bonus_timer.Start(this);
        if (bonus_time_act_chk_2 == 1) bonus_timer_2.Start(this);
        if (gem_time_act_chk == 1) gem_timer.Start(this);
        // Goes through the method that also starts a new job, so resuming writes the mark and
        // saves again.
        if (blacksmith_making_now == 1) blacksmith_make_time_go();
    }

    private void timers_fold()
    {
        // Reading the properties builds any countdown not used so far, so all five exist here.
        foreach (var timer in (Countdown[])[blacksmith_timer, x2_timer, bonus_timer, bonus_timer_2, gem_timer]) timer.Fold();
    }

    /// <summary>Grants half an hour of double attack.</summary>
    public void x2_time_go_start()
    {
        // An absence from before the grant must not be charged to the new boost.
        comback_second_x2 = 0;
        // The mark changes first, since player_state_set rebuilds the damage total.
        World.Store.Set("X2_INT", x2_int = 2);
        shop_script.instance.shop_item_get_set(0);
        player_state_set();

        if (!x2_timer.Running)
        {
            now_x2_time = x2_grant;
            x2_time_progress = 0;
            x2_timer.Start(this);
        }
        else
        {
            // Over the limit, the excess comes off total and progress alike, so the time left
            // stays right. With 35000 total and 1000 used, a grant makes 36800; the excess of 800
            // leaves 200 used of 36000, which is 35800 left. With only 500 used, progress stops at
            // 0 and the rest of the grant is lost.
            if ((now_x2_time += x2_grant) > x2_most)
            {
                x2_time_progress = Math.Max(0, x2_time_progress + x2_most - now_x2_time);
                now_x2_time = x2_most;
            }
            World.Log.Write("now_x2_time:" + now_x2_time);
        }
        game_save();
    }

    /// <summary>
    /// The mark is cleared before the totals are worked out again, and the health bar is filled
    /// last, from the new maximum.
    /// </summary>
    private void x2_end()
    {
        World.Store.Set("X2_INT", x2_int = 1);
        x2_time_progress = now_x2_time = 0;
        top_x2_obj.X = badge_parked;
        sword_script.instance.damage_total_set();
        sword_script.instance.player_hp_total_set();
        battle_ui_script.instance.hp_player_fill();
    }

    /// <summary>Claims the free chest.</summary>
    public void bonus_time_go()
    {
        bonus_pop_open(1);
        World.Store.Set("BONUS_TIME_ACT_CHK", bonus_time_act_chk = 1);
        bonus_ad_atk_btn_obj.Active = false;
        // Restart, not Start: nothing here clears the old progress and absence, as
        // x2_time_go_start does for its own.
        bonus_timer.Restart(this);
        game_save();
    }

    /// <summary>Claims the chest that costs a video.</summary>
    public void bonus_time_go_2_start()
    {
        bonus_pop_open(2);
        World.Store.Set("BONUS_TIME_ACT_CHK_2", bonus_time_act_chk_2 = 1);
        bonus_ad_atk_btn_obj_2.Active = false;
        bonus_timer_2.Restart(this);
        game_save();
    }

    /// <summary>All three gem packs are taken: they come back after a while. Asked again, it waits on.</summary>
    public void gem_time_start()
    {
        if (gem_timer.Running) return;
        World.Store.Set("GEM_TIME_ACT_CHK", gem_time_act_chk = 1);
        gem_timer.Restart(this);
        game_save();
    }

    public void blacksmith_make_time_go()
    {
        World.Store.Set("BLACKSMITH_MAKING_NOW", blacksmith_making_now = 1);
        // Start, not Restart, because timers_resume comes this way with progress that has to be
        // kept.
        blacksmith_timer.Start(this);
        game_save();
    }
}
