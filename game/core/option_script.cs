/*
 * Applies the stored settings when the panel starts and changes them on a click, using the same
 * small set methods for both. Those methods only apply a value; choose, for the paired buttons,
 * and Bind, for the toggles, add the saving and the click sound. The panel also copies an
 * invitation, leads to the cloud copy on the title screen, and deletes the game after a question
 * whose yes button stays locked for some seconds.
 */
namespace AshenBloom.Game;

/// <summary>
/// The settings panel. Every control changes one setting, applies it at once and saves it.
/// Music, sound, frames and sign-in are stored the other way round: 0 is on.
/// </summary>
public sealed partial class option_script : Single<option_script>
{
    public static bool attack_font_bool, res_show_bool, skill_effect_show;

    /// <summary>0: Chinese number units of four digits; otherwise letters for three.</summary>
    public static int jiliang_int;

    private const float reset_resting = 0.55f;
    private const int reset_seconds = 4;

    [Node] private Button reset_yes_btn;
    [Node] private Node music_obj, reset_pop_obj;
    [Node] private Sound sound_manager_AudioSource;
    [Node] private Picture option_btn_music_on_Image, option_btn_music_off_Image, option_btn_sound_on_Image, option_btn_sound_off_Image;
    [Node] private Picture frame_btn_on_Image, frame_btn_off_Image, jiliang_btn_on_Image, jiliang_btn_off_Image;
    [Node] private Toggle boss_speed_add_toggle, attack_font_toggle, res_show_toggle, skill_effect_show_toggle;
    [Node] private Label share_done_text;

    protected override void Start()
    {
        // Unlike the paired buttons, toggles store 1 for on. The number is used when nothing is
        // stored yet: this one starts off, the next three on.
        Bind(boss_speed_add_toggle, "BOSS_SPEED_ADD", 0, on => OffLineReward.auto_speed_add = on);
        Bind(attack_font_toggle, "ATTACK_FONT", 1, on => attack_font_bool = on);
        Bind(res_show_toggle, "RES_SHOW", 1, on => res_show_bool = on);
        Bind(skill_effect_show_toggle, "SKILL_EFFECT_SHOW", 1, on => skill_effect_show = on);

        units_set(World.Store.GetInt("JILIANG_INT"));
        frame_set(World.Store.GetInt("Frame_60_ON_CHK"));
        music_set(World.Store.GetInt("MUSIC_ON_OFF_CHK"));
        sound_set(World.Store.GetInt("SOUND_ON_OFF_CHK"));
        google_set(World.Store.GetInt("GOOGLE_LOGIN_CHK"));
    }

    /// <summary>The panel opens: nothing is left of its last time.</summary>
    public void option_fresh()
    {
        reset_pop_obj.Active = record_pop_obj.Active = false;
        share_done_text.Text = "";
    }

    /// <summary>
    /// The latest wait, kept so that reset_ask can stop it.
    /// </summary>
    private Routine? reset;

    /// <summary>
    /// The stored value is applied and shown before the handler is attached, so opening the panel
    /// neither saves nor clicks.
    /// </summary>
    private void Bind(Toggle toggle, string key, int missing, Action<bool> set)
    {
        bool on = World.Store.GetInt(key, missing) == 1;
        set(on);
        toggle.Show(on);
        toggle.Changed += now =>
        {
            set(now);
            World.Store.Set(key, now ? 1 : 0);
            click();
        };
    }

    /// <summary>
    /// Index 1 is the lit picture and 0 the dark one, so exactly one of a pair is lit.
    /// </summary>
    private static void light(Picture first, Picture second, bool firstLit) => (first.Index, second.Index) = firstLit ? (1, 0) : (0, 1);

    private static void click() => sound_script.sound_singleton.score_up_play();

    private void music_set(int off)
    {
        music_obj.Active = off == 0;
        light(option_btn_music_on_Image, option_btn_music_off_Image, off == 0);
    }

    /// <summary>
    /// This is the source that plays the effects, the click of this panel among them.
    /// </summary>
    private void sound_set(int off)
    {
        sound_manager_AudioSource.Enabled = off == 0;
        light(option_btn_sound_on_Image, option_btn_sound_off_Image, off == 0);
    }

    private void frame_set(int slow)
    {
        World.FrameRate = slow == 0 ? 60 : 30;
        light(frame_btn_on_Image, frame_btn_off_Image, slow == 0);
    }

    private void units_set(int letters)
    {
        jiliang_int = letters;
        light(jiliang_btn_on_Image, jiliang_btn_off_Image, letters == 0);
    }

    /// <summary>
    /// The value is applied before the click sounds, so switching sound on is heard at once and
    /// switching it off is not.
    /// </summary>
    private void choose(Action<int> set, string key, int value)
    {
        set(value);
        World.Store.Set(key, value);
        click();
    }

    public void music_on_click() => choose(music_set, "MUSIC_ON_OFF_CHK", 0);
    public void music_off_click() => choose(music_set, "MUSIC_ON_OFF_CHK", 1);
    public void sound_on_click() => choose(sound_set, "SOUND_ON_OFF_CHK", 0);
    public void sound_off_click() => choose(sound_set, "SOUND_ON_OFF_CHK", 1);
    public void frame_60_click() => choose(frame_set, "Frame_60_ON_CHK", 0);
    public void frame_30_click() => choose(frame_set, "Frame_60_ON_CHK", 1);

    public void jiliang_1_click() => units_click(0);
    public void jiliang_2_click() => units_click(1);

    // The numbers in view follow at once.
    private void units_click(int letters)
    {
        // Must come first: it sets jiliang_int, and the calls below redraw the numbers with it.
        choose(units_set, "JILIANG_INT", letters);
        game_manager.instance.get_total_set();
        battle_ui_script.instance.hp_player_set();
        battle_ui_script.instance.player_exp_set();
    }

    /// <summary>Puts an invitation to the game on the clipboard.</summary>
    public void share_btn_click()
    {
        click();
        string title = Texts.Find("share_subject") ?? "Ashen Bloom";
        // Without a store page only the title is copied, with no empty second line.
        World.Device.Copy(Settings.StorePage == "" ? title : $"{title}\n{Settings.StorePage}");
        share_done_text.Key = "settings.shared";
    }

    /// <summary>The cloud copy is taken and brought back on the title screen, where no running game writes over it.</summary>
    public void cloud_open()
    {
        click();
        game_manager.instance.leave();
        // A changed game speed would otherwise go along to the title screen.
        Time.Scale = 1;
        // Attached before the scene is asked for, so that its Ready can't be missed. The manager
        // is looked up only when card_open runs, in the new scene.
        World.Ready += card_open;
        World.LoadScene("load");

        void card_open()
        {
            // Detaches itself, or every later scene would open the card again.
            World.Ready -= card_open;
            taptap_manager.instance.cloud_open();
        }
    }

    public void reset_ask()
    {
        click();
        reset_pop_obj.Active = true;
        // A wait left from an earlier question would unlock the button too soon and write its own
        // count over the new one.
        reset?.Stop();
        reset = Run(reset_wait());
    }

    // Nobody loses his game by a tap too many: the answer waits until the question can have been read.
    private IEnumerator reset_wait()
    {
        reset_yes_btn.Interactable = false;
        reset_yes_btn.Node.Alpha = reset_resting;
        // The button must have a label somewhere in its tree; First throws if there is none.
        var text = reset_yes_btn.Node.Tree().Select(n => n.Get<Label>()).OfType<Label>().First();
        // Counted in real time, so the game's speed doesn't matter. Rounding up shows 4 at the
        // start and 1 during the last second: 3.2 seconds left reads 4.
        for (double end = Time.Real + reset_seconds; Time.Real < end;)
        {
            text.Text = $"{Texts.Find("reset.delete")} ({Math.Ceiling(end - Time.Real):0})";
            yield return Wait.NextFrame;
        }
        // The key replaces the text with the count before the button is unlocked.
        text.Key = "reset.delete";
        reset_yes_btn.Node.Alpha = 1;
        reset_yes_btn.Interactable = true;
    }

    /// <summary>
    /// The wait may go on behind the closed question; the next reset_ask stops it.
    /// </summary>
    public void reset_keep()
    {
        click();
        reset_pop_obj.Active = false;
    }

    public void reset_yes()
    {
        home_ui_script.instance.option_pop_close();
        game_manager.instance.all_delete();
    }
}
