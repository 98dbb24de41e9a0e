/*
 * Keeps the stage label and its row of pips up to date, and flies a two-part banner past when a
 * sub-stage begins. stage_text_view writes the banner's texts and starts stage_view_ani_corou,
 * which moves nothing itself: it only sets the two step fields at timed moments. Frame reads those
 * fields and slides the number and the name accordingly, so the two share nothing but the steps.
 */
namespace AshenBloom.Game;

// Where the party is: the plate above the fight, and the banner that flies by when a sub-stage begins.
public sealed partial class text_script
{
    private const float parked = 2, sliding_in = 1, sliding_out = 0, parked_x = 800, in_sight = 600, slide_in_speed = 10;
    private const int frames = 60;

    private static readonly Wait wait_02 = new(0.2f), wait_1 = new(1), wait_15 = new(1.5f);

    [Node] private Label stage_num_text_Text, menu_stage_text;
    [Node] private Node stage_pips_obj;
    [Node] private Picture[] stage_pip = new Picture[6];

    [Node] private Label stage_num, stage_name;
    [Node] private Node stage_num_obj, stage_name_obj;

    /// <summary>
    /// At 2 a part is left where it is, at 1 it is drawn to the middle, and below 1 the value is
    /// its outward speed, which starts at 0 and falls with each frame.
    /// </summary>
    private float stage_view_ani_step = parked, stage_view_ani_step_2 = parked;

    public void stage_num_set()
    {
        // A stage counts until the party goes on, wherever it goes then.
        if (player_act.instance.event_chk_bool) return;
        int sub = game_manager.stage_sub_num;
        // The special titles need a started battle; before that the plain number shows even if a
        // flag is set. In the abyss, sub-stages 2 and 3 both show as 2, and 4 and 5 as 3.
        string text = !game_manager.battle_start || !(player_act.world_boss_start_bool || game_manager.is_abyss)
            ? $"关卡 {game_manager.stage_num} - {sub}"
            : player_act.world_boss_start_bool ? "世界Boss挑战"
            : $"狂暴模式 {game_manager.stage_num} - {sub switch { 2 or 3 => 2, 4 or 5 => 3, _ => 1 }}";
        if (game_manager.in_prologue) text = "序幕";
        stage_num_text_Text.Text = text;
        menu_stage_text.Text = $"{game_manager.stage_num} - {sub}";

        // Only a stage has sub-stages to go through.
        stage_pips_obj.Active = !player_act.world_boss_start_bool && !player_act.dungeon_start_normal_bool && !player_act.adven_bool && !game_manager.in_prologue;
        // Slot 0 is left alone: sub-stage 3 lights slots 1 to 3 and darkens those after them.
        for (int i = 1; i < stage_pip.Length; i++) stage_pip[i].Index = i <= sub ? 1 : 0;
    }

    /// <summary>Announces the sub-stage; the boss has an entrance of its own.</summary>
    public void stage_text_view()
    {
        stage_num.Text = $"关卡 {game_manager.stage_num} - {game_manager.stage_sub_num}";
        // Has to come before the routine runs, since that blanks the name again on all but the
        // first sub-stage.
        stage_name_language_set();
        if (game_manager.stage_sub_num < player_act.boss_sub_stage) Run(stage_view_ani_corou());
        else if (!OffLineReward.auto_speed_add) effect_script.instance.boss_effect_show();
        if (game_manager.in_prologue) stage_num.Text = "PROLOGUE";
    }

    /// <summary>The title of the story's scene that waits in this stage.</summary>
    public void stage_name_language_set()
    {
        int stage = game_manager.stage_num;
        string key = $"stage.{stage}";
        bool titled = Texts.In(Texts.First, key) != null || Texts.In("CHINA", key) != null;
        // With 20 events done, nothing waits in stage 20 any more, but stage 21 still has its
        // scene.
        bool waits = stage switch
        {
            1 or 501 => true,
            1000 => game_manager.better_artifact_level[13] == 0,
            _ => game_manager.event_ok_count < stage,
        };
        // A waiting scene whose title is missing in the current language leaves the label as it
        // was.
        if (!titled || !waits) stage_name.Text = "";
        else if (Texts.Find(key) != null) stage_name.Key = key;
    }

    public IEnumerator stage_view_ani_corou()
    {
        bool first = game_manager.stage_sub_num == 1;
        if (!first) stage_name.Text = "";
        stage_view_ani_step = sliding_in;
        yield return wait_02;
        stage_view_ani_step_2 = sliding_in;
        // On sub-stage 1 the number leaves after 1.7 seconds and the name after 1.9; on the
        // others, after 1.2 and 1.4.
        yield return first ? wait_15 : wait_1;
        stage_view_ani_step = sliding_out;
        yield return wait_02;
        stage_view_ani_step_2 = sliding_out;
        yield return wait_1;
        stage_view_ani_step = stage_view_ani_step_2 = parked;
    }

    internal bool stage_shows => MathF.Abs(stage_num_obj.X) < in_sight;

    protected override void Frame()
    {
        // The jump back to the right waits until both are parked, so a part that has flown out
        // stays on the left until the other is done too.
        if (stage_view_ani_step == parked && stage_view_ani_step_2 == parked) stage_num_obj.X = stage_name_obj.X = parked_x;
        else
        {
            slide(stage_num_obj, ref stage_view_ani_step);
            slide(stage_name_obj, ref stage_view_ani_step_2);
        }
    }

    // In gently, out faster and faster.
    private void slide(Node part, ref float step)
    {
        // The cap keeps a frame longer than 0.1 seconds from overshooting the middle. On the way
        // out, at 60 frames a second, the step goes -1, -2, -3 and X goes -1, -3, -6, passing 600
        // after 35 frames.
        if (step == sliding_in) part.X = float.Lerp(part.X, 0, MathF.Min(1, Time.Delta * slide_in_speed));
        else if (step < sliding_in) part.X += (step -= Time.Delta * frames) * Time.Delta * frames;
    }
}
