namespace AshenBloom.Game;

/// <summary>The bars of the battle, and the hit points that they show.</summary>
public sealed partial class battle_ui_script : Single<battle_ui_script>
{
    // The bars' places, as the rules count them: each slides between an empty and a full one.
    private const float player_bar_empty = -190, monster_bar_empty = 190, bar_width = 120, exp_bar_empty = -185, exp_bar_width = 117;
    private const float player_bar_speed = 10, monster_bar_speed = 100, exp_bar_speed = 10;

    private static readonly Wait wait_monster_bar_die_sec = new(0.03f);

    public static decimal hp_player_now, hp_monster_now;

    /// <summary>0 to 1; above 0 the hero lives.</summary>
    public static decimal player_hp_percent;

    /// <summary>0 to 100.</summary>
    public static float fever_num;
    public static bool fever_bool;

    /// <summary>The monster's attack timer: it strikes at 185.</summary>
    public static float monstart_attack_x_pos;
    public static float monster_hp_bar_x_pos;
    public static float exp_percent;

    // Set by the prologue to move the bars for show
    public static bool intro_monster_damage_bar_minus, intro_fever_bar_plus;

    [Node] private Picture player_hp_bar, exp_bar, monster_hp_bar, monster_hp_trail, fever_bar;
    [Node] private Node damage_bar_obj, monster_bar_set;
    [Node] private Picture player_face_Image;
    [Node] private Label player_level_text, player_hp_text, player_hp_percent_text, player_exp_text;
    [Node] private Label hp_monster_text, monster_hp_percent_text, lv_monster_text;

    public decimal next_exp;
    public float player_hp_bar_x_pos, exp_bar_x_pos;

    /// <summary>Share of the monster's hit points that its bar shows; never quite empty while it stands.</summary>
    public decimal monster_hp_percent;

    /// <summary>The next refresh fills the hero's hit points.</summary>
    public bool level_up_hp_full;

    // Where the bars are on their way
    private float player_bar_x = player_bar_empty, monster_bar_x = monster_bar_empty, exp_bar_x = exp_bar_empty;
    private string face_skin = "";

    protected override void Start()
    {
        fever_num = 0;
        fever_bool = false;
        monster_hp_percent = player_hp_percent = 1;
        exp_percent = 1;
        player_level_text.Text = "Lv." + game_manager.player_level;
        monstart_attack_x_pos = timer_start;
        Run(warning_pulse());
    }

    protected override void Frame()
    {
        fever_frame();
        monster_bar_set.Active = player_act.battle_ready != 5 && !player_act.instance.jump_deck_obj.Active;

        var hero = player_act.instance.player_skeleton_ani;
        if (!ReferenceEquals(face_skin, hero.Skin)) player_face_Image.Sprite = $"faces/{hero.Figure}.{face_skin = hero.Skin}";
    }

    protected override void Step()
    {
        const float time = Clock.StepLength;
        if (game_manager.intro_chk != 2) bg_black_skill.Alpha = Ease(bg_black_skill.Alpha, 0, 1);

        monster_bar_slide();
        trail_step();

        player_hp_bar_x_pos = (float)player_hp_percent * bar_width + player_bar_empty;
        player_bar_x = Ease(player_bar_x, player_hp_bar_x_pos, player_bar_speed);
        player_hp_bar.Fill = (player_bar_x - player_bar_empty) / bar_width;

        exp_bar_x = Ease(exp_bar_x, exp_bar_x_pos, exp_bar_speed);
        exp_bar.Fill = Math.Clamp((exp_bar_x - exp_bar_empty) / exp_bar_width, 0, 1);

        if (game_manager.intro_chk < 2) intro_step(time);
        else attack_timer_step(time);
    }

    private static float Ease(float from, float to, float speed) => from + (to - from) * MathF.Min(1, speed * Clock.StepLength);

    private static string percent(decimal share) => (int)(share * 100) + "%";
}
