namespace AshenBloom.Game;

/// <summary>The current opponent.</summary>
public sealed partial class monster_script : Single<monster_script>
{
    /// <summary>Full hit points of the monster just made.</summary>
    public static decimal monster_hp;

    /// <summary>1 an ordinary monster, 0 a boss.</summary>
    public static int now_monster_num;
    public static int monster_face_num;

    /// <summary>The hero outclasses the stage.</summary>
    public static bool rush_atk_bool;

    /// <summary>A boss's command attack runs.</summary>
    public static bool boss_big_attack;
    public static float command_attack_time_bar_speed;

    /// <summary>Auto-play goes on after the interruption.</summary>
    public static bool auto_play_true_chk;

    /// <summary>Real seconds since the start.</summary>
    public static float real_time;

    // The holders are moved through the world, the figures in them only tremble.
    [Node] public Node monster_set_1_obj, boss_set_obj;
    [Node] public FigureView slime_skeleton_ani, goblin_skeleton_ani;
    [Node] public FigureView[] boss_skeleton_ani = new FigureView[5];
    [Node] public FigureView boss_king_skeleton_ani, boss_devil_skeleton_ani;
    [Node] public Picture monster_face_Image;
    [Node] public Label monster_lv_text;

    public long monster_level;

    /// <summary>How much stronger than its level the stage makes a monster.</summary>
    public decimal plus_method;

    /// <summary>The boss's family, which chooses its animations.</summary>
    public string boss_name = "";
    public string monster_what = "", normal_monster_name = "";

    private static player_act player => player_act.instance;
    private static Node hero => player_act.instance.player_obj;
}
