/*
 * Plays the bomb's end as a timeline: one coroutine counts steps and looks each up in the tables
 * for size, growth, alpha and flashes, so the timing is changed there. It starts from
 * bomb_ani_count, the picture the glow loop has reached, and that loop keeps turning the pictures
 * meanwhile. At step 43 bomb_burst changes the scene around it.
 */
using System.Numerics;

namespace AshenBloom.Game;

// The bomb's end: it swells, bursts and fades, in steps of 0.03 s.
public sealed partial class effect_script
{
    private const int king_comes = 499, king_falls = 500;
    private const int born = 1, swelling = 13, bursting = 43, over = 55;

    // Only where the king is, the bomb grows from nothing first.
    private static readonly Dictionary<int, float> birth_sizes = new() { [2] = 0.2f, [4] = 0.5f, [6] = 0.9f, [8] = 1.5f, [10] = 2.3f, [12] = bomb_size };

    /// <summary>
    /// Added to the current size, not set, so each entry shifts the sizes after it: from 2.35 the
    /// bomb reaches 5.93 at step 42 and then shrinks to 4.63.
    /// </summary>
    private static readonly Dictionary<int, float> growth = new()
    {
        [14] = 0.01f, [16] = 0.02f, [18] = 0.03f, [20] = 0.04f, [22] = 0.05f, [24] = 0.06f, [26] = 0.07f, [28] = 0.08f, [30] = 0.09f,
        [32] = 0.10f, [33] = 0.12f, [34] = 0.14f, [35] = 0.17f, [36] = 0.20f, [37] = 0.25f, [38] = 0.30f, [39] = 0.35f, [40] = 0.40f, [41] = 0.50f, [42] = 0.60f,
        [45] = -0.5f, [47] = -0.4f, [49] = -0.2f, [51] = -0.1f, [53] = -0.1f,
    };

    /// <summary>
    /// The last entry must be exactly 0, as the glow loop runs until it finds that alpha.
    /// </summary>
    private static readonly Dictionary<int, float> alphas = new() { [bursting] = 0.9f, [47] = 0.8f, [49] = 0.6f, [51] = 0.4f, [53] = 0.2f, [over] = 0 };

    private static readonly HashSet<int> flashes = [18, 22, 26, 30, 35, 39, bursting];

    [Node] private Node npc_boss_fire_obj;

    public void bomb_effect_end() => Run(bomb_effect_end_corou());

    private IEnumerator bomb_effect_end_corou()
    {
        bool grows = game_manager.stage_num is king_comes or king_falls;
        bomb_effect.Alpha = 1;
        bomb_effect.Held = bomb_ani_count;
        place(bomb_effect, bomb_ahead);
        bg_white_on_void();
        bomb_effect.Node.Scale = new(grows ? 0 : bomb_size);

        // Both ways meet at step 13 with size 2.35. The two king stages take 55 steps, about 1.65
        // s, the others 43, about 1.29 s.
        for (int step = grows ? born : swelling; step <= over; step++)
        {
            yield return wait_003;
            if (flashes.Contains(step)) bg_white_on_void();
            if (birth_sizes.TryGetValue(step, out float size)) bomb_effect.Node.Scale = new(size);
            if (growth.TryGetValue(step, out float more)) bomb_effect.Node.Scale += new Vector2(more);
            if (alphas.TryGetValue(step, out float alpha)) bomb_effect.Alpha = alpha;
            if (step == bursting) bomb_burst();
        }
        FX_command_failed_play();
        // Comes after the bomb has faded, unlike the king's entrance at 499, which happens at the
        // burst.
        if (game_manager.stage_num == king_falls) npc_script.instance.npc_boss_king_hide();
    }

    private void bomb_burst()
    {
        bg_white_on_void_2();
        kill_effect_aron();
        kill_effect_show();
        if (game_manager.stage_num == king_comes) npc_script.instance.king_boss_view();
        sound_script.instance.thunder_play(0);
        sound_script.instance.kill_play_3();
        player.friend_obj[4].Active = false;
        npc_script.instance.wolf_die();
        npc_boss_fire_obj.Active = false;
        player.player_skeleton_ani.Set("damage", loop: true);
        player.player_skeleton_ani.Queue("idle", loop: true);
    }
}
