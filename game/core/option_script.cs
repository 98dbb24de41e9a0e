namespace AshenBloom.Game;

/// <summary>The settings panel.</summary>
public sealed partial class option_script : Single<option_script>
{
    public static bool attack_font_bool, res_show_bool, skill_effect_show;

    /// <summary>0: Chinese number units of four digits; otherwise letters for three.</summary>
    public static int jiliang_int;
    public static int google_login_chk;

    public void music_on_click() { }
    public void music_off_click() { }
    public void sound_on_click() { }
    public void sound_off_click() { }
    public void jiliang_1_click() { }
    public void jiliang_2_click() { }
    public void frame_60_click() { }
    public void frame_30_click() { }
    public void google_log_in_click() { }
    public void google_log_out_click() { }
    public void google_api_ranking_show() { }
    public void google_api_archive_show() { }
    public void share_btn_click() { }
}
