namespace AshenBloom.Game;

/// <summary>Rewards for the time away, and the sweep.</summary>
public sealed partial class OffLineReward : Single<OffLineReward>
{
    public static bool auto_speed_add;

    /// <summary>Seconds away.</summary>
    public int comback_second_bonus;

    /// <summary>Whether the device's clock can be trusted.</summary>
    public bool check_time() => true;
    public void add_dollar() { }
    public int GetTheSaoDangProgress() => 0;
    public void RefreshSaodangBtn(bool show) { }
    public void get_rank_reward() { }
}
