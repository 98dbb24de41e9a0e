namespace AshenBloom.Game;

/// <summary>The roster of summons.</summary>
public sealed partial class summon_script : Single<summon_script>
{
    // The equipped one: attacks until it comes, its attack in percent of the hero's, seconds between its strikes
    public static int summon_show_combo, summon_atk, summon_speed;

    /// <summary>The summon gained last, whose row is marked as new; -1 for none.</summary>
    public static int get_summon_num = -1;

    /// <summary>Lays the roster out anew.</summary>
    public void summon_get_set() { }
}
