namespace AshenBloom.Game;

public sealed partial class bg_repeat_script
{
    /// <summary>Rolls the current command and all arrows anew.</summary>
    public void command_reset() { }
}
