namespace AshenBloom.Game;

/// <summary>The wardrobe.</summary>
public sealed partial class armor_script : Single<armor_script>
{
    /// <summary>Added to the next upgrade's chance.</summary>
    public static int armor_level_up_bottom;
}
