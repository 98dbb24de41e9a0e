namespace AshenBloom.Game;

/// <summary>Rewards for the time away, and the sweep.</summary>
public sealed partial class OffLineReward : Single<OffLineReward>
{
    public static bool auto_speed_add;

    /// <summary>Seconds of the sweep's rest that were over at the last save.</summary>
    public static int saodang_time_progress;

    /// <summary>Seconds away.</summary>
    public int comback_second_bonus;

    /// <summary>Whether the device's clock can be trusted.</summary>
    public bool check_time() => true;
    public void add_dollar() { }
    public int GetTheSaoDangProgress() => saodang_time_progress;
    public void RefreshSaodangBtn(bool show) { }
    public void get_rank_reward() { }
}
