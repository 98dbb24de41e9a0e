using System.Collections;

namespace AshenBloom.Game;

// Which music plays, and how one fades into the other.
public sealed partial class player_act
{
    public void battle_music_on() { }
    public void sad_music_on() { }
    public IEnumerator house_music_off() { yield break; }
    public IEnumerator battle_music_off() { yield break; }
    public IEnumerator boss_music_on() { yield break; }
    public IEnumerator boss_king_music_on() { yield break; }
    public IEnumerator boss_music_off() { yield break; }
}
