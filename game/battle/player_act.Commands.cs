using SkiaSharp;

namespace AshenBloom.Game;

// How the stage shakes with the tap commands.
public sealed partial class player_act
{
    private const float marker_size = 2;

    private static readonly float[] kill_pulse = [3, 2.9f, 2.6f, 2.2f], hit_pulse = [2.4f, 2.3f, 2.2f];
    private static readonly SKColor miss_light = new(178, 178, 178), miss_glow = new(110, 20, 20);

    // The ways in which a miss pushes camera and arrows, one after the other; both add up to nothing.
    private static readonly (float Camera, float Arrows)[] miss_shake = [(-25, -15), (15, 15), (-15, -10), (25, 10), (5, 0), (-5, 0)];

    private Routine? marker_pulse;

    /// <summary>The marker's big pulse, after a kill.</summary>
    public void command_shake() => marker_pulse_start(kill_pulse);

    /// <summary>The small one, after a hit.</summary>
    public void command_shake_2() => marker_pulse_start(hit_pulse);

    private void marker_pulse_start(float[] sizes)
    {
        if (game_manager.auto_play) return;
        marker_pulse?.Stop();
        marker_pulse = Run(command_pulse(sizes));
    }

    private IEnumerator command_pulse(float[] sizes)
    {
        foreach (float size in sizes)
        {
            command_now_obj.Scale = new(size);
            yield return wait_003;
        }
        command_now_obj.Scale = new(marker_size);
    }

    public void camera_miss() => Run(camera_shake_miss());

    /// <summary>The monster's blow lands, and the commands are closed until the hero has caught himself.</summary>
    public IEnumerator camera_shake_miss()
    {
        game_manager.command_start = false;
        damage_num_script.instance.damage_num_show_player();
        // A boss's great blow has a long way to fall.
        if (monster_script.boss_big_attack) yield return wait_025;
        player_skeleton_ani.Flash = miss_light;
        if (battle_ui_script.hp_player_now > 0)
            foreach (var (camera, arrows) in miss_shake)
            {
                push(camera_obj, camera);
                push(command_shake_obj, arrows);
                yield return wait_003;
                player_skeleton_ani.Flash = miss_glow;
            }
        yield return wait_01;
        player_skeleton_ani.Flash = SKColors.Black;
        for (int i = 0; i < 3; i++) yield return wait_01;
        game_manager.command_start = fights_on;
    }

    private static void push(Node node, float way) => node.Place += new System.Numerics.Vector3(way, way, 0);
}
