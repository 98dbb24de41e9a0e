namespace AshenBloom.Game;

/// <summary>The roster of summons.</summary>
public sealed partial class summon_script : Single<summon_script>
{
    // The equipped one: attacks until it comes, its attack in percent of the hero's, seconds between its strikes
    public static int summon_show_combo, summon_atk, summon_speed;
}
