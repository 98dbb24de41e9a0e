namespace AshenBloom.Game;

/// <summary>The super artifacts.</summary>
public sealed partial class better_artifact_script : Single<better_artifact_script>
{
    /// <summary>Added to the next upgrade's chance.</summary>
    public static int artifact_level_up_bottom;

    /// <summary>Letters of the owned super artifacts.</summary>
    public static string treasure_save_string = "";

    public static bool better_skill_thuder, better_skill_heal;
}
