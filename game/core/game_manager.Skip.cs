using System.Numerics;

namespace AshenBloom.Game;

public sealed partial class game_manager
{
    private const int skip_limit_with_artifact = 1500;

    // The story needs these stages one after another, and some bosses leave what no other does: the widest jump begins five stages before them.
    private static readonly (int From, int To)[] never_skipped =
        [(249, 250), (349, 350), (399, 400), (506, 510), (595, 600), (695, 700), (795, 800), (995, 1000), (1096, 1100), (1195, 1200), (1395, 1400)];

    [Node] public Toggle skip_stage_toggle;
    [Node] public Label stage_skip_text;

    public bool skip_stage;

    private void skip_toggle_start()
    {
        skip_stage_toggle.Changed += on => skip_stage = on;
        skip_stage_toggle.On = true;
        skip_stage = true;
    }

    public void set_active_skip_toggle() => skip_stage_toggle.Node.Active = revival_count > 0;

    /// <summary>After a clear: may jump ahead over stages whose story is known.</summary>
    public void lunhui_stage_plus()
    {
        if (!skip_stage || player_act.is_target_abyss) return;
        World.Log.Write("lunhui_stage_plus~ event_ok_count==" + event_ok_count);
        World.Log.Write("lunhui_stage_plus~ stage_num==" + stage_num);

        int limit = better_artifact_level[6] >= 1 ? skip_limit_with_artifact : event_ok_count;
        if (stage_num >= limit) return;

        int draw = Random.Whole(0, 100);
        int chance = damage_num_script.spike ? 80 : Math.Min(revival_count + 25, 60);
        if (draw >= chance || stage_num >= limit - 1) return;
        if (damage_num_script.spike) World.Log.Write("秒杀跳关成功!!");
        stage_jump();
    }

    private void stage_jump()
    {
        if (never_skipped.Any(range => stage_num >= range.From && stage_num <= range.To)) return;

        int jump = 1, level = better_artifact_level[6];
        if (level >= 1)
        {
            int draw = Random.Whole(0, 100);
            jump = draw < level + 24 ? 3 : draw < 2 * level + 28 ? 5 : 1;
        }
        stage_num += jump;
        stage_num_max = Math.Max(stage_num_max, stage_num);
        text_script.instance.stage_num_set();
        home_ui_script.instance.home_set(1);
        set_tip_anim($"跳关x{jump}成功!");
    }

    /// <summary>A notice takes the place of the combo.</summary>
    internal bool tip_shows => stage_skip_text.Text != "" && stage_skip_text.Node.Scale.X > 0;

    /// <summary>A short notice across the stage.</summary>
    public void set_tip_anim(string tip_str)
    {
        stage_skip_text.Text = tip_str;
        stage_skip_text.Node.Scale = Vector2.Zero;
        Run(combo_text_2_ani());
    }
}
