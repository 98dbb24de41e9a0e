namespace AshenBloom.Game;

/// <summary>What a finished video pays.</summary>
public enum AdType
{
    Other,
    Five_times_revenue_offline,
    Reset_properties,
    Attack_collection_improved_ten_minutes,
    Big_box,
    Double_revenu_online_12_minutes,
    Dungeon_keys,
    Skip_production_time,
    Battle_revival,
    Sao_dang,
    Auto_speed_add,
}

/// <summary>Rewarded videos.</summary>
public sealed partial class AnyThinkAdsManager : Single<AnyThinkAdsManager>
{
    /// <summary>True when a video is shown.</summary>
    public bool ShowRewardAd(AdType type) => false;
}
