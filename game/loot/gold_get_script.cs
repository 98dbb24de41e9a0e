using System.Collections;

namespace AshenBloom.Game;

/// <summary>What falls from the fallen, and the counters that it flies to.</summary>
public sealed partial class gold_get_script : Single<gold_get_script>
{
    public static bool adven_item_get_bool;
    public static bool new_home_armor_bool, new_home_summon_bool;
    public static float drop_wait_time_normal = 2;


    public void item_drop() { }
    public void dungeon_drop() { }
    public void adven_drop() { }
    public IEnumerator boss_drop() { yield break; }
    public IEnumerator boss_king_drop() { yield break; }
    public IEnumerator friend_aromr_drop() { yield break; }
    public void treasure_chest_open_summon_get() { }
    public void friend_armor_get(int num) { }
    public IEnumerator friend_aromr_reset() { yield break; }
    public void pet_sin_get() { }
}
