using System.Collections;
using AshenBloom.Engine;

namespace AshenBloom.Game;

// The skills of the heal pet (1) and the magic pet (2).
public sealed partial class player_act
{
    /// <summary>Seconds until a skill is ready again.</summary>
    public int[] pet_count = new int[3];

    /// <summary>What the heal and the magic hit are worth now, in percent.</summary>
    [Node] public Label heal_per, magic_per;

    public void pet_combo_set() { }
    public void skill_heal(int better_handle) { }
    public void skill_attack(int better_handle) { }
    public IEnumerator pet_heal_count_start() { yield break; }
    public IEnumerator pet_magic_count_start() { yield break; }
    public IEnumerator heal_per_size_corou() { yield break; }
    public IEnumerator magic_per_size_corou() { yield break; }
    public IEnumerator pet_heal_effect_start() { yield break; }
    public IEnumerator heal_re_start() { yield break; }
    public IEnumerator pet_2_attack_re() { yield break; }
    public IEnumerator skill_zoom() { yield break; }
}
