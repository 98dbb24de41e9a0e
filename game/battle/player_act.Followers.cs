using System.Collections;

namespace AshenBloom.Game;

// The companions and the baby dragon: who is there, and when they strike.
public sealed partial class player_act
{
    public bool[] friend_activate_bool = new bool[6];
    public bool pet_dragon_activate_bool;

    public void friend_show_chk() { }
    public void state_friend_pos_up() { }
    public void state_friend_pos_down() { }
    public IEnumerator friend_attack_corou(int num) { yield break; }
    public IEnumerator pet_dragon_attack_corou() { yield break; }
    public IEnumerator friend_effect_show(int num) { yield break; }
    public IEnumerator pet_dragon_effect_show() { yield break; }
    public IEnumerator pet_skill_skeleton_ani_delay() { yield break; }
    public IEnumerator friend_idle_delay() { yield break; }
}
