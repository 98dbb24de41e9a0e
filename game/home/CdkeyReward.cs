namespace AshenBloom.Game;

/// <summary>Gift codes, the mailbox and saving by the clock.</summary>
public sealed partial class CdkeyReward : Single<CdkeyReward>;
