namespace AshenBloom.Game;

/// <summary>Rewards for staying.</summary>
public sealed partial class OnlinePanel : Single<OnlinePanel>
{
    public const float day_seconds = 3600;

    public void HandleOnlineBtnActable() { }

    /// <summary>Seconds left.</summary>
    public static float onlineRewardTime;
}
