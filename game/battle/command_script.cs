using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>One pair of arrows in the two rows of tap commands.</summary>
public sealed partial class command_script : Component
{
    /// <summary>The direction rolled last, shared by all arrows.</summary>
    public static int ran_command;

    /// <summary>Arrows still to pass after fever before misses count again.</summary>
    public static int fever_end_delay;

    public void ran_set() { }
    public void update() { }
}
