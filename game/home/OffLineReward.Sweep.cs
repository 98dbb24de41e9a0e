/*
 * Runs two boosts, each claimed through an ad and each followed by a rest. For the sweep,
 * bonus_time_go has sweep_pay take keys and hold a random reward, while sweep_timer counts the
 * 1800 seconds until the button returns. For the faster fights, speed_pay sets auto_speed_add and
 * speed_count clears it. Flags in the store keep the dungeon unlocked and let sweep_start take up
 * an unfinished rest.
 */
namespace AshenBloom.Game;

// The sweep, which clears the dungeon at once, and the faster fights.
public sealed partial class OffLineReward
{
    private const int sweep_rest = 1800, unlock_price = 10, speed_time = 1800, speed_rest = 1803;

    /// <summary>
    /// Set by speed_pay and cleared by speed_count after 1800 waits of one second.
    /// </summary>
    public static bool auto_speed_add;

    /// <summary>Seconds of the sweep's rest that are over.</summary>
    public static int saodang_time_progress;

    [Node] private Node saodangBtn, saodangTips, sweep_ad_btn_obj, auto_speed_ad_btn_obj, top_auto_speed_obj;
    [Node] private Label sweep_key_text, sweep_bonus_text, auto_speed_time_text, top_auto_speed_text;

    /// <summary>
    /// Built on first use. It gets references to the progress and to the seconds away, so it
    /// changes those fields themselves, not copies.
    /// </summary>
    private Countdown sweep_timer => field ??= new(_ => ref saodang_time_progress, _ => ref comback_second_bonus, () => sweep_rest)
    {
        Begin = () => sweep_ad_btn_obj.Active = false,
        Show = text => sweep_bonus_text.Text = text,
        End = () =>
        {
            // Without this, sweep_start would begin a finished rest again at the next start.
            World.Store.Set("SAODANG_TIME_ACT_CHK", 0);
            sweep_ad_btn_obj.Active = true;
        },
    };

    private void sweep_start()
    {
        RefreshSaodangBtn(World.Store.GetInt("DUNGEON_WIN") == 1);
        if (World.Store.GetInt("SAODANG_TIME_ACT_CHK") == 1) sweep_timer.Start(this);
    }

    /// <summary>The seconds away are counted among them from now on.</summary>
    public int GetTheSaoDangProgress()
    {
        sweep_timer.Fold();
        return saodang_time_progress;
    }

    public void RefreshSaodangBtn(bool isShow)
    {
        (saodangBtn.Active, saodangTips.Active) = (isShow, !isShow);
        sweep_key_text.Text = Plain.Text(sweep_keys);
    }

    /// <summary>
    /// Keys one sweep costs: level 30 at stage 20 gives 50 * 0.2 + 15 = 25.
    /// </summary>
    private static int sweep_keys => (int)MathF.Round((game_manager.player_level + game_manager.stage_num) * 0.2f + 15);

    /// <summary>Opens the sweep to those who have not won the dungeon yet.</summary>
    public void fruit_unlock_saodang()
    {
        if (!new Price(Currency.Jelly, unlock_price).Pay())
        {
            shop_script.instance.shop_no_dollar_pop_open();
            return;
        }
        sound_script.instance.item_get_play();
        // The same flag that winning sets, so sweep_start shows the button at later starts too.
        World.Store.Set("DUNGEON_WIN", 1);
        World.Store.Flush();
        RefreshSaodangBtn(true);
    }

    public void bonus_time_go()
    {
        // When the claim is refused, no rest begins. The reward itself is left to the callback
        // sweep_pay.
        if (!AnyThinkAdsManager.instance.Claim(AdType.Sao_dang, sweep_pay)) return;
        World.Store.Set("SAODANG_TIME_ACT_CHK", 1);
        sweep_timer.Restart(this);
        game_manager.instance.game_save();
    }

    private void sweep_pay()
    {
        sound_script.instance.reward_play();
        OpenSaoDangPanel();
    }

    /// <summary>Takes the keys, and offers what the dungeon held.</summary>
    public void OpenSaoDangPanel()
    {
        int stage = game_manager.stage_num;
        game_manager.instance.add_res_reward(0, 0, 0, -sweep_keys, 0);
        // The random factor becomes a decimal before it is multiplied by the stage, so high stages
        // can't overflow an int. Gems don't grow with the stage. held_set also hides the reward
        // panel, so the panel has to be opened after it.
        held_set(new(
            Gold: (decimal)Random.Whole(10_000, 30_000) * stage,
            Iron: (decimal)Random.Whole(3_000, 7_000) * stage,
            Gem: Random.Whole(50, 101), Exp: 0, Stages: 0));
        panel_open("sweep.title", away: false);
        gold_get_script.instance.reward_artifact();
    }

    /// <summary>Half an hour of faster ways between the fights.</summary>
    public void auto_speed_time_go()
    {
        if (!AnyThinkAdsManager.instance.Claim(AdType.Auto_speed_add, speed_pay)) return;
        World.Store.Set("AUTO_SPEED_TIME_ACT_CHK", 1);
        Run(speed_count());
    }

    private void speed_pay()
    {
        auto_speed_add = true;
        sound_script.instance.reward_play();
    }

    // The button comes back a moment after the boost is over.
    private IEnumerator speed_count()
    {
        var second = new Wait(1);
        top_auto_speed_obj.X = game_manager.badge_shown;
        auto_speed_ad_btn_obj.Active = false;
        // The boost ends at 1800, but the button stays away for three more rounds, until 1803. Its
        // own text counts from 1802 down to 0.
        for (int over = 0; over < speed_rest; over++)
        {
            if (over == speed_time)
            {
                auto_speed_add = false;
                top_auto_speed_obj.X = game_manager.badge_parked;
            }
            top_auto_speed_text.Text = Countdown.InMinutes(speed_time - over);
            auto_speed_time_text.Text = Countdown.InMinutes(speed_rest - over - 1);
            yield return second;
        }
        World.Store.Set("AUTO_SPEED_TIME_ACT_CHK", 0);
        auto_speed_ad_btn_obj.Active = true;
    }
}
