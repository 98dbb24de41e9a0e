using System.Collections;

namespace AshenBloom.Game;

// The key dungeon and the world boss.
public sealed partial class player_act
{
    /// <summary>Keys for the runner (1) and the key dungeon (2).</summary>
    public int[] dungeon_key_cost = new int[3];

    /// <summary>Seconds left against the world boss.</summary>
    public int boss_time = 120;

    public void dungeon_no_cost_chk() { }
    public void dungeon_start_nomal() { }
    public void world_pop_open() { }
    public void world_boss_start_nomal() { }
    public IEnumerator dungeon_start_corou() { yield break; }
    public IEnumerator ChangeTime() { yield break; }
    public void world_boss_game_end() { }
    public void world_boss_game_end_confirm() { }
}
