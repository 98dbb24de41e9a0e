namespace AshenBloom.Game;

// What the topics share of the scene. An object that no scene file has yet is there all the same, hidden.
public sealed partial class player_act
{
    [Node] public Node camera_obj;
    [Node] public Camera main_camera;

    [Node] public Node player_obj;
    [Node] public FigureView player_skeleton_ani;

    // The objects friend_1 to friend_5, pet_1 (heals), pet_2 (magic), pet_3 (dragon) and pet_4 are the figures themselves.
    [Node] public Node[] friend_obj = new Node[6];
    [Node] public FigureView[] friend_skeleton_ani = new FigureView[6];
    [Node] public Node[] pet_obj = new Node[5];
    [Node] public FigureView[] pet_skeleton_ani = new FigureView[5];
    [Node] public Node summon_obj;

    // Layers of the road that stay behind the hero, each in its own measure
    [Node] public Node bg_1_set, bg_2_set, wood_set;

    /// <summary>The village; the road shows while it is hidden.</summary>
    [Node] public Node home_obj;

    /// <summary>Black behind the fighters while the party changes places.</summary>
    [Node] public Cover bg_black_bg_obj;

    /// <summary>The story's overlay; ask whether it is <see cref="Node.Shown"/>.</summary>
    [Node] public Node event_pop_obj;

    // The marker of the tap commands, and the big texts above the fight
    [Node] public Node command_now_obj, command_shake_obj, combo_text_obj;
    [Node] public Label combo_text_text, combo_text_2_text, combo_text_3_text, combo_text_chk_text;

    // Waits for the exit pop-up; something new waits at home
    [Node] public Node home_pop_wait_obj, new_battle_home_obj;

    // Village buttons, and the choice of an abyss stage
    [Node] public Node world_boss_btn_obj;
    [Node] public Slider slider_auto_abyss;
    [Node] public Label text_abyss_tip_num_now, text_abyss_max_now, text_abyss_num_now;
}
