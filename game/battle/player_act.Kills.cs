using System.Collections;

namespace AshenBloom.Game;

// What follows a blow: the monster flinches or dies, the hero is hurt or falls.
public sealed partial class player_act
{
    public void monster_kill_chk() { }
    public void exp_plus_set() { }
    public IEnumerator camera_shake_kill() { yield break; }
    public void player_damage_ani() { }
    public void player_die_ani() { }
    public IEnumerator player_damage_ani_corou() { yield break; }
    public IEnumerator player_die_slow() { yield break; }
}
