using System.Collections;
using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>The title screen: looks at network and clock, then lets the player in.</summary>
public sealed class title_script : Single<title_script>
{
    private const int MostSecondsApart = 600;

    /// <summary>What the last time check has found; the game goes on comparing with it.</summary>
    public static NetworkTime trusted_time;

    public static string version => typeof(title_script).Assembly.GetName().Version!.ToString(3);

    [Node] private Label ver_text, start_wait_text;
    [Node] private Node trans_text, no_net_panel, no_ver_panel, time_wrong_panel;
    [Node] private Button start_btn;
    [Node] private FigureView title_hero;
    [Node] private Node privacy_btn;
    [Node] private Music title_music;
    [Node] private Sound title_sound;

    protected override void Wake()
    {
        base.Wake();
        ver_text.Text = "V" + version;
        privacy_btn.Active = Settings.PrivacyPage != "";
        retry();
    }

    protected override void Start()
    {
        title_music.Enabled = World.Store.GetInt("MUSIC_ON_OFF_CHK") == 0;
        title_sound.Enabled = World.Store.GetInt("SOUND_ON_OFF_CHK") == 0;
        title_hero.Skin = armor_script.skins.ElementAtOrDefault(World.Store.GetInt("ARMOR_NOW_NUM")) ?? armor_script.skins[0];
        string saved = World.Store.GetString("LANGUAGE_STRING");
        string device = World.Device.Language;
        World.Log.Write($"systemLanguage = {device}");
        World.Log.Write($"language_string = {saved}");
        // The play scene reads the saved language itself.
        text_script.language_string = text_script.chosen(World, saved) ?? "";
        World.FillTexts();
        if (!World.Unseen) Run(play_prepare());
    }

    // Once the title stands, its player reads; the game uses the time.
    private IEnumerator play_prepare()
    {
        yield return new Wait(0.3f);
        World.Scenes!.Prepare("play", World.CanvasScale, player_act.home_pixels);
    }

    /// <summary>Looks at network and clock (again). The start button waits for the answer.</summary>
    public async void retry()
    {
        no_net_panel.Active = no_ver_panel.Active = time_wrong_panel.Active = false;
        start_open(false, "title.waiting");
        string server = Settings.TimeServer;
        if (server != "" && !World.Device.Online())
        {
            no_net_panel.Active = true;
            start_open(false, "title.no_net");
            return;
        }
        // A new one each time: without any reply the device's clock stays unproven.
        var time = new NetworkTime(Time.Device);
        await time.GetNetworkTime(server);
        if (Removed) return;
        trusted_time = time;
        bool right = Math.Abs(Math.Round((time.initLocalTime - time.initTime).TotalSeconds)) <= MostSecondsApart;
        time_wrong_panel.Active = !right;
        start_open(right, "title.clock");
    }

    // A pale button says what it waits for.
    private void start_open(bool open, string reason)
    {
        start_wait_text.Key = open ? null : reason;
        trans_text.Active = open;
        start_btn.Interactable = open;
        start_btn.Node.Alpha = open ? 1 : 0.6f;
    }

    protected override void Frame()
    {
        if (World.TopPopup is { } top)
        {
            if (World.Keys.Pressed(Key.Back)) home_ui_script.panel_close(top);
            else if (World.Keys.Pressed(Key.Enter)) home_ui_script.only_button(top)?.Press();
        }
        else if ((World.Keys.Pressed(Key.Enter) || World.Keys.Pressed(Key.Space)) && World.ControlAt(World.OnCanvas(start_btn.Node)) == start_btn) start_btn.Press();
    }

    public void loadgame()
    {
        title_sound.Play("score_up");
        World.LoadScene("play");
    }

    public void Quit() => World.QuitAsked = true;
    public void open_privacy() => World.Device.Open(Settings.PrivacyPage);
}
