namespace AshenBloom.Game;

/// <summary>The artifacts.</summary>
public sealed partial class treasure_script : Single<treasure_script>
{
    /// <summary>Added to the next upgrade's chance.</summary>
    public static int artifact_level_up_bottom;

    /// <summary>Letters of the owned artifacts.</summary>
    public static string treasure_save_string = "";

    // What text_script wrote last
    public static string treasure_name_string = "", treasure_skill_1_string = "", treasure_skill_2_string = "", treasure_no_text_string = "";
    public static string top_d_text = "", top_hp_text = "";

    /// <summary>Writes all names and effects anew in the player's language.</summary>
    public void treasure_text_set() { }
}
