using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>The title screen: looks at network and clock, then lets the player in.</summary>
public sealed class title_script : Single<title_script>
{
    private const int MostSecondsApart = 600;

    // The note on the translation, by saved language code and by the device's language. Others leave the scene's own text.
    private static readonly (string Code, string Device, string Note)[] Notes =
    [
        ("KOREA", "ko", "로딩 중입니다. 잠시만 기다려주세요! "),
        ("RUSIA", "ru", "Спасибо нашему переводчику!"),
        ("ENGLISH", "en", "I'm sorry! Translation is not perfect.\nI will do my best for a good translation."),
        ("JAPAN", "ja", "申し訳ありません！翻訳が完璧ではない。\n[Option]で言語を変更することが可能です。"),
        ("CHINA", "zh-Hans", "对不起！ 翻译不完美。\n您可以在[选项]中更改语言。"),
        ("TAIWAN", "zh-Hant", "對不起！ 翻譯不完美。\n您可以在[選項]中更改語言。"),
        ("GERMANY", "de", "Entschuldigung !! Übersetzung ist nicht perfekt.\nSie können die Sprache in [Option] ändern."),
        ("ITALY", "it", "Mi dispiace! La traduzione non è perfetta\nÈ possibile modificare la lingua in [Opzione]."),
        ("FRANCE", "fr", "Désolé! La traduction n'est pas parfaite.\nVous pouvez changer la langue dans [Option]."),
        ("TURKEY", "tr", "Üzgünüm ! Çeviri mükemmel değildir.\nDili [Seçenek] 'de değiştirebilirsiniz."),
        ("INDONESIA", "id", "Maaf ! Terjemahannya tidak sempurna.\nAnda dapat mengubah bahasa dalam [Pilihan]."),
        ("PORTUGAL", "pt", "Desculpe ! A tradução não é perfeita.\nVocê pode alterar o idioma em [Option]."),
        ("SPAIN", "et", "Lo siento! La traducción no es perfecta\nPuede cambiar el idioma en [Opción]."),
        ("POLAND", "pl", "Przepraszam! Tłumaczenie nie jest doskonałe.\nMożesz zmienić język w [Opcja]."),
    ];

    [Node] private Label title_text, trans_text, ver_text;
    [Node] private Node no_net_panel, no_ver_panel, time_wrong_panel;
    [Node] private Button start_btn;
    [Node] private Node privacy_btn;
    [Node] private Music title_music;
    [Node] private Sound title_sound;

    protected override void Wake()
    {
        base.Wake();
        ver_text.Text = "V" + typeof(title_script).Assembly.GetName().Version!.ToString(3);
        privacy_btn.Active = Settings.PrivacyPage != "";
        retry();
    }

    protected override void Start()
    {
        title_music.Enabled = World.Store.GetInt("MUSIC_ON_OFF_CHK") == 0;
        title_sound.Enabled = World.Store.GetInt("SOUND_ON_OFF_CHK") == 0;
        string saved = World.Store.GetString("LANGUAGE_STRING");
        string device = World.Device.Language;
        World.Log.Write($"systemLanguage = {device}");
        World.Log.Write($"language_string = {saved}");
        string? note = Notes.FirstOrDefault(n => saved != "" ? n.Code == saved : IsLanguage(device, n.Device)).Note;
        if (note == null) return;
        title_text.Text = "RPG Adventure";
        trans_text.Text = note;
    }

    private static bool IsLanguage(string device, string wanted)
    {
        if (!wanted.StartsWith("zh-")) return device == wanted || device.StartsWith(wanted + "-");
        if (!device.StartsWith("zh")) return false;
        bool traditional = device.Contains("Hant") || device.EndsWith("-TW") || device.EndsWith("-HK") || device.EndsWith("-MO");
        return traditional == (wanted == "zh-Hant");
    }

    /// <summary>Looks at network and clock (again). The start button waits for the answer.</summary>
    public async void retry()
    {
        no_net_panel.Active = no_ver_panel.Active = time_wrong_panel.Active = false;
        start_open(false);
        string server = Settings.TimeServer;
        if (server != "" && !World.Device.Online())
        {
            no_net_panel.Active = true;
            return;
        }
        // A new one each time: without any reply the device's clock stays unproven.
        var time = new NetworkTime(Time.Device);
        await time.GetNetworkTime(server);
        if (Removed) return;
        bool right = Math.Abs(Math.Round((time.initLocalTime - time.initTime).TotalSeconds)) <= MostSecondsApart;
        time_wrong_panel.Active = !right;
        start_open(right);
    }

    private void start_open(bool open)
    {
        start_btn.Interactable = open;
        start_btn.Node.Alpha = open ? 1 : 0.6f;
    }

    public void loadgame()
    {
        title_sound.Play("score_up");
        World.LoadScene("play");
    }

    public void Quit() => World.QuitAsked = true;
    public void open_privacy() => World.Device.Open(Settings.PrivacyPage);
}
