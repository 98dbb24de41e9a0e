using System.Collections;

namespace AshenBloom.Game;

// One attack of the hero, and the texts that count his combo.
public sealed partial class player_act
{
    public void player_act_ani() { }
    public IEnumerator combo_text_ani() { yield break; }
    public IEnumerator combo_text_2_ani() { yield break; }
    public IEnumerator combo_text_3_ani() { yield break; }
    public void combo_text_3_ani_start() { }
    public IEnumerator combo_text_chk_ani() { yield break; }
    public IEnumerator combo_text_effect() { yield break; }
}
