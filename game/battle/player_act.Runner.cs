using System.Collections;

namespace AshenBloom.Game;

// The hero's side of the runner.
public sealed partial class player_act
{
    public static bool jump_ready;

    public void dungeon_start_adven() { }
    public IEnumerator adven_start_corou() { yield break; }
    public IEnumerator adven_re_start() { yield break; }
    public void player_jump() { }
    public IEnumerator jump_ready_chk_2_corou() { yield break; }
    public IEnumerator adven_failed() { yield break; }
    public IEnumerator adven_win_corou() { yield break; }

    private void runner_end() => adven_bool = false;
}
