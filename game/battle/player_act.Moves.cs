using System.Collections;

namespace AshenBloom.Game;

// Where the hero, the camera, the background and his party are in every frame.
public sealed partial class player_act
{
    public void player_hide() { }
    public void player_show() { }
    public void new_battle_home_show() { }
    public void new_battle_home_hide() { }
    public void player_ghost_enabled() { }
    public IEnumerator intro_start() { yield break; }
}
