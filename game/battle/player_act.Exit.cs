using System.Collections;

namespace AshenBloom.Game;

// Leaving a battle.
public sealed partial class player_act
{
    public void battle_out_pop_open() { }
    public void battle_out_pop_close() { }
    public void battle_out() { }
    public IEnumerator chk_home_pop() { yield break; }
}
