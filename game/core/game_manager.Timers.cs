using System.Collections;

namespace AshenBloom.Game;

public sealed partial class game_manager
{
    public long GetTimeStamp() => 0;
    public void game_comeback_chk() { }

    public IEnumerator x2_time_go_corou() { yield break; }
    public IEnumerator bonus_time_go_corou() { yield break; }
    public IEnumerator bonus_time_go_corou_2() { yield break; }
    public IEnumerator gem_time_go_corou() { yield break; }
    public IEnumerator blacksmith_make_start_corou() { yield break; }

    public void x2_time_go() { }
    public void x2_time_go_start() { }
    public void bonus_time_go() { }
    public void bonus_time_go_2() { }
    public void bonus_time_go_2_start() { }
    public void gem_time_start() { }
    public void blacksmith_make_time_go() { }
    public void reset_properties() { }
    public void bonus_pop_open(int num) { }
    public void bonus_pop_close() { }
}
