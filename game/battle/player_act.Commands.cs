using System.Collections;

namespace AshenBloom.Game;

// How the stage shakes with the tap commands.
public sealed partial class player_act
{
    public void command_shake() { }
    public void command_shake_2() { }
    public void camera_miss() { }
    public IEnumerator camera_shake_miss() { yield break; }
}
