using System.Collections;

namespace AshenBloom.Game;

// The equipped summon in the fight.
public sealed partial class player_act
{
    /// <summary>Hits it can still take.</summary>
    public int summon_hp;

    public void summon_first_set() { }
    public void summon_setactive(int num) { }
    public void summon_chk(bool is_skill) { }
    public void summon_show() { }
    public IEnumerator summon_act() { yield break; }
    public IEnumerator summon_effect_show() { yield break; }
    public void summon_hide() { }
    public IEnumerator summon_hide_corou() { yield break; }
    public void summon_walk() { }
    public void summon_idle() { }
    public void summon_walk_idle() { }
}
