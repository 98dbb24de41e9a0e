using System.Collections;

namespace AshenBloom.Game;

// After the hero's fall: the light, and going on.
public sealed partial class player_act
{
    public void revival_light_start() { }
    public IEnumerator revival_light_start_corou() { yield break; }
    public void continue_pop_open() { }
    public void game_continue() { }
    public IEnumerator game_continue_corou() { yield break; }

    /// <summary>The video for a continue was seen or closed: the next press revives.</summary>
    public void continue_unlocked() { }
}
