namespace AshenBloom.Game;

/// <summary>The artifacts.</summary>
public sealed partial class treasure_script : Single<treasure_script>
{
    /// <summary>Added to the next upgrade's chance.</summary>
    public static int artifact_level_up_bottom;

    /// <summary>Letters of the owned artifacts.</summary>
    public static string treasure_save_string = "";
}
