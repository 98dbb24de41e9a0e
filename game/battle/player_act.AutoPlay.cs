using System.Collections;

namespace AshenBloom.Game;

// The hero fights by himself.
public sealed partial class player_act
{
    public void auto_play_pop_open() { }
    public void auto_play_pop_close() { }
    public void auto_play_no_pop_close() { }
    public void auto_play_btn() { }
    public void auto_play_end() { }
    public void auto_play_end_event() { }
    public void auto_play_event_end_re_show() { }
    public IEnumerator auto_play_start() { yield break; }
    public IEnumerator auto_play_overlab_chk() { yield break; }
    public IEnumerator auto_play_damage_delay() { yield break; }
}
