namespace AshenBloom.Game;

/// <summary>Resolves every blow and lets its number fly.</summary>
public sealed partial class damage_num_script : Single<damage_num_script>
{
    /// <summary>The blow being resolved.</summary>
    public static decimal damage_ran;

    /// <summary>The hero's last hit took all that the monster had left.</summary>
    public static bool spike;

    /// <summary>Green of the hero's next number: lower for a critical hit.</summary>
    public float color_G = 0.89f;
    public bool critical => color_G < 0.8f;

    /// <summary>The text that the next number shows.</summary>
    public string damage_total_string = "";

    // Where the next number starts, and how fast
    public int ran_x, ran_y, rigid_x, rigid_y;
}
