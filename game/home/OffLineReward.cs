using System.Globalization;

namespace AshenBloom.Game;

/// <summary>What comes with time: the reward for being away, the limits of each day, the sweep and the faster fights.</summary>
public sealed partial class OffLineReward : Single<OffLineReward>
{
    private const int video_allowance = 50, world_boss_tries = 3, online_tiers = 5;

    /// <summary>Gifts for playing that were taken today, 1 to 5.</summary>
    public static int[] online_reward = new int[online_tiers + 1];

    /// <summary>Seconds away.</summary>
    public int comback_second_bonus;

    [Node] public Node ad_time_tips_obj;
    [Node] public Label ad_time_tips_text;

    protected override void Start()
    {
        day_begin();
        sweep_start();
        world_boss_get_btn_obj.Active = World.Store.GetInt("BOSS_RANK_REWARD") == 0;
        Run(held_settle_first());
        away_begin();
        GetWebTime();
    }

    /// <summary>Puts back what is counted by the day, on the first start of a new one.</summary>
    private void day_begin()
    {
        var store = World.Store;
        bool new_day = CheckLastLogIn();
        if (new_day)
        {
            store.Set("VIP_GUODONG_LIMIT", game_manager.vip_guodong_limit = video_allowance);
            store.Set("WORLD_BOSS_LIMIT", game_manager.world_boss_limit = world_boss_tries);
            store.Set("ONLINE_REWARD_TIME", Plain.Text(OnlinePanel.onlineRewardTime = OnlinePanel.day_seconds));
            store.Set("BOSS_RANK_REWARD", 0);
            store.Set("WORLD_BOSS_DAMAGE_TOTAL", "");
        }
        for (int tier = 1; tier <= online_tiers; tier++)
        {
            if (new_day) store.Set($"ONLINE_REWARD{tier}", 0);
            online_reward[tier] = store.GetInt($"ONLINE_REWARD{tier}");
        }
        store.Set("LAST_LOGIN", Time.Device().ToString("yyyyMMdd", CultureInfo.InvariantCulture));
        if (new_day) store.Flush();
        OnlinePanel.instance.HandleOnlineBtnActable();
    }

    /// <summary>Whether the last start was on another day. A clock that was turned back makes no new one.</summary>
    private bool CheckLastLogIn() =>
        !DateTime.TryParseExact(World.Store.GetString("LAST_LOGIN"), "yyyyMMdd", CultureInfo.InvariantCulture, default, out var day)
        || (Time.Device().DateTime - day).Days != 0;

    /// <summary>The jelly that every finished video pays, whatever else it pays.</summary>
    public void add_dollar()
    {
        shop_script.jelly++;
        World.Store.Flush();
    }

    [Node] private Node vip_reward_panel;

    /// <summary>Gives the monthly card, and says so.</summary>
    public void card_show()
    {
        taptap_manager.card_give(World);
        vip_reward_panel.Active = true;
    }

    public void card_close() => vip_reward_panel.Active = false;

    public void Quit() => World.QuitAsked = true;
}
