namespace AshenBloom.Game;

// Level-up, boss, fever and summon.
public sealed partial class effect_script
{
    private const float banner_from = 700, banner_at = 40, banner_to = -900, banner_past = -500;
    private const float banner_come_speed = 2, banner_go_speed = 5, text_drift = 18, banner_fade = 80;
    private const float lines_alpha = 0.5f, level_up_in_fight = -66, level_up_at_home = 330;

    // Fever begins in slow motion, so these are long in real time.
    private static readonly Wait wait_fever = new(0.01f), wait_fever_line = new(0.0005f);

    [Node] private banner level_up_skeleton, boss_skeleton;
    [Node] private Flipbook level_up_effect, level_up_light, fever_effect;
    [Node] private Node fever_text_obj, fever_text;

    // Real seconds since the fever banner came
    private double real_time_minus;

    public void level_up_effect_show()
    {
        level_up_light.Play();
        // The village has its menu where a fight has its street.
        level_up_skeleton.Node.Y = home_ui_script.home_ui_close ? level_up_in_fight : level_up_at_home;
        level_up_skeleton.Show();
    }

    /// <summary>The light of a level-up alone, for a revival.</summary>
    public void level_up_effect_show_no_text()
    {
        if (!level_up_effect.Playing) play(level_up_effect, battle_ui_script.hp_player_now > 0 ? 0 : -40);
    }

    /// <summary>An announcement stands where the combo and its praise have their place.</summary>
    internal bool announces => fever_text_obj is { Active: true, X: > banner_past } || boss_skeleton.Node.Active || text_script.instance.stage_shows;

    public void boss_effect_show() => boss_skeleton.Show();

    public void fever_text_show()
    {
        real_time_minus = Time.Real;
        fever_text_obj.X = banner_from;
        fever_text.X = 0;
        fever_bool = true;
        Run(fever_effect_show());
    }

    // In quickly, out to the other side; the text drifts on while it stands.
    private void fever_banner_move()
    {
        if (fever_bool)
        {
            fever_text_obj.X = float.Lerp(fever_text_obj.X, banner_at, MathF.Min(1, banner_come_speed * (float)(Time.Real - real_time_minus)));
            fever_text.X -= text_drift * Time.RealDelta;
        }
        else fever_text_obj.X = float.Lerp(fever_text_obj.X, banner_to, MathF.Min(1, banner_go_speed * Time.Delta));
        fever_text_obj.Alpha = MathF.Min(1, (fever_text_obj.X - banner_to) / banner_fade);
        fever_text_obj.Active = fever_text_obj.Alpha > 0.01f;
    }

    private IEnumerator fever_effect_show()
    {
        yield return wait_fever;
        do
            yield return speed_lines(wait_fever_line);
        while (fever_bool && fever_effect.Count > 1);
    }

    /// <summary>A summon comes.</summary>
    public void summon_effect_show()
    {
        sound_script.instance.thunder_play(0);
        Run(speed_lines(wait_003));
    }

    private IEnumerator speed_lines(Wait step)
    {
        place(fever_effect, 0);
        fever_effect.Alpha = lines_alpha;
        for (int picture = 0; picture < fever_effect.Count - 1; picture++)
        {
            fever_effect.Held = picture;
            yield return step;
        }
        fever_effect.Alpha = 0;
    }
}
