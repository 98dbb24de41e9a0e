namespace AshenBloom.Game;

/// <summary>Rewards for staying.</summary>
public sealed partial class OnlinePanel : Single<OnlinePanel>
{
    /// <summary>Seconds left.</summary>
    public static float onlineRewardTime;
}
