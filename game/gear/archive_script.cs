namespace AshenBloom.Game;

/// <summary>The achievements, and what they count.</summary>
public sealed partial class archive_script : Single<archive_script>
{
    /// <summary>Ordinary kills, and bosses.</summary>
    public static long monster_kill_count, monster_kill_count_2;
    public static string archive_info_text = "";
    public static int upgrade_count, blacksmith_make_count, combo_max, dungeon_count, heal_count, magic_count;
}
