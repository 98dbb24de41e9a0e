using System.Collections;

namespace AshenBloom.Game;

public sealed partial class game_manager
{
    /// <summary>The arrow at the marker: 0 left, 1 right, 2 either.</summary>
    public static int command_now_num;

    /// <summary>Where the two rows of arrows slide to.</summary>
    public static float[] command_now_x_pos = new float[3];

    /// <summary>A boss's command attack: -1 being laid out, 1 to 6 the next arrow, 0 none.</summary>
    public static int command_attack_step;

    public void left_tab() { }
    public void right_tab() { }
    public void command_match() { }
    public void combo_max_chk() { }
    public void miss_func() { }
    public void first_command_roll() { }
    public void command_re_set() { }
    public void command_attack_command_set() { }
    public void command_success() { }

    /// <summary>The tip's pop animation.</summary>
    public IEnumerator combo_text_2_ani() { yield break; }
}
