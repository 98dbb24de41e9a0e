namespace AshenBloom.Game;

/// <summary>
/// The player's account on the title screen, the play-time rules and the cloud copy of the save. Without a service behind it,
/// the device's own player is logged in, no rule keeps him from playing, and the cloud is a folder.
/// </summary>
public sealed partial class taptap_manager : Single<taptap_manager>
{
    private const int card_seconds = 30 * 24 * 60 * 60;

    // No one has played for more.
    internal const int most_gems = 25_000_000, most_red_gems = 2_000_000;

    // What the play-time rules answer
    private const int may_play = 500, account_switched = 1000, switch_pressed = 1001, time_is_up = 1030, may_play_too = 1095, name_needed = 9002;

    [Node] private Node start_btn, taptap_btn, btn_login_out_obj, head_icon, taptap_shiming_pop_obj, data_wrong_obj_quit, data_wrong_obj, update_app_tips, account_consent_obj;
    [Node] private Label user_name;

    private static bool logged_out;

    protected override void Start()
    {
        var store = World.Store;
        start_btn.Active = false;
        option_script.jiliang_int = store.GetInt("JILIANG_INT"); // the settings are not here yet
        if (store.GetInt("GEM_TOTAL") > most_gems || store.GetInt("RED_GEM_TOTAL") > most_red_gems)
        {
            data_wrong_obj_quit.Active = true;
            return;
        }
        account_consent_obj.Active = Settings.PrivacyPage != "" && store.GetInt("AGREE_PRIVACY") == 0;
        cloud_buttons();
        Try(handle_cloud_version);
        login_state();
    }

    private void Try(Func<Task> operation) => Service.Try(World, operation);

    public void login_state()
    {
        refresh_local_text(false);
        taptap_btn.Active = logged_out;
        btn_login_out_obj.Active = head_icon.Active = !logged_out;
        cloud_light();
        if (logged_out) return;
        user_name.Text = Texts.Get("account.name", Foreign.Text(Environment.UserName, 24));
        Try(update_cloud_game_save);
        compliance_result(may_play);
    }

    public void login()
    {
        logged_out = false;
        login_state();
    }

    /// <summary>The name stays where it stands.</summary>
    public void logout()
    {
        logged_out = true;
        taptap_btn.Active = true;
        btn_login_out_obj.Active = false;
        cloud_light();
        World.Log.Write("退出登录");
    }

    /// <summary>The play-time rules have decided.</summary>
    internal void compliance_result(int code)
    {
        switch (code)
        {
            case may_play or may_play_too: start_btn.Active = true; break;
            case account_switched or time_is_up: start_btn.Active = false; break;
            case switch_pressed: World.Log.Write("点击切换账号按钮"); break;
            case name_needed: taptap_shiming_pop_obj.Active = true; break;
        }
    }

    public void shiming_close() => taptap_shiming_pop_obj.Active = false;

    public void agree()
    {
        World.Store.Set("AGREE_PRIVACY", 1);
        World.Store.Flush();
        account_consent_obj.Active = false;
        login_state();
    }

    private async Task handle_cloud_version()
    {
        var rows = await new Tables(Settings.TablesFile).Find("version");
        string newest = rows.FirstOrDefault()?["itemId"] ?? "";
        if (!Removed && newest != "" && newest != title_script.version) update_app_tips.Active = true;
    }

    public void update_close() => update_app_tips.Active = false;
    public void Quit() => World.QuitAsked = true;

    /// <summary>The short text of an amount.</summary>
    public static string number_string_convert(decimal number) => game_manager.short_text(number);

    /// <summary>Gives the monthly card for a month from now, or from the end of the one that still runs.</summary>
    public static void card_give(World world)
    {
        long now = game_manager.instance.GetTimeStamp(), from = game_manager.vip_days_30 == 1 ? Math.Max(now, Plain.Long(world.Store.GetString("VIP30DAYS_TIME"))) : now;
        game_manager.vip_days_30 = 1;
        world.Store.Set("VIP30DAYS", 1);
        world.Store.Set("VIP30DAYS_TIME", Plain.Text(from + card_seconds));
        world.Store.Flush();
        sound_script.instance.reward_play();
    }
}
