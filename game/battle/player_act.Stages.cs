using System.Collections;

namespace AshenBloom.Game;

// The course of a stage: entry, sub-stages, boss, clear, and the next one.
public sealed partial class player_act
{
    /// <summary>The abyss stage chosen for a replay.</summary>
    public int abyss_auto_now;

    public void battle_start() { }
    public void abyss_battle_start(int num) { }
    public IEnumerator battle_first() { yield break; }
    public IEnumerator start_text_ani_corou() { yield break; }
    public void battle_next() { }
    public void stage_clear() { }
    public void next_stage_corou_start() { }
    public IEnumerator next_stage_corou() { yield break; }
    public void all_idle() { }
    public void battle_restart() { }
}
