namespace AshenBloom.Game;

/// <summary>The game's language: chosen by the device at first, then by the player.</summary>
public sealed partial class text_script : Single<text_script>
{
    /// <param name="Device">Begins the system's name of the language, as in "de-AT".</param>
    public sealed record Language(string Code, string Device);

    /// <summary>The languages that can be chosen; their buttons count from 1.</summary>
    public static readonly Language[] languages =
    [
        new(Texts.First, "en"), new("KOREA", "ko"), new("RUSIA", "ru"), new("GERMANY", "de"), new("FRANCE", "fr"), new("ITALY", "it"), new("CHINA", "zh-Hans"),
        new("TAIWAN", "zh-Hant"), new("JAPAN", "ja"), new("POLAND", "pl"), new("SPAIN", "es"), new("PORTUGAL", "pt"), new("TURKEY", "tr"), new("INDONESIA", "id"),
    ];

    private const int asks_from = 4;

    /// <summary>"KOREA", "ENGLISH" … "EGYPT". Another text, from a damaged save, has no texts but those that are the same everywhere.</summary>
    public static string language_string = "";

    public static string king_sword_name = "", pet_sin_name = "";
    public string use_lv_no = "";

    [Node] private Picture btn_english_Image, btn_korea_Image, btn_rusia_Image, btn_german_Image, btn_france_Image, btn_italy_Image, btn_china_Image;
    [Node] private Picture btn_taiwan_Image, btn_japan_Image, btn_poland_Image, btn_spain_Image, btn_portugal_Image, btn_turky_Image, btn_indonesia_Image;
    [Node] private Label[] signpost_text;
    [Node] private Node language_set_pop;
    [Node] private Label language_set_pop_text, language_set_pop_text_yes, language_set_pop_text_no;

    private int language_set_pop_select_int;

    protected override void Start()
    {
        World.Log.Write($"systemLanguage = {World.Device.Language}");
        World.Log.Write($"language_string = {language_string}");
        if (chosen(World, language_string) is { } code) fill(code);
        else btn_language_set(0);
        stage_view_ani_step = stage_view_ani_step_2 = parked;
        stage_num_set();
    }

    /// <summary>The saved language, or the device's if none is saved. A saved one without a button leaves everything in ENGLISH: null.</summary>
    public static string? chosen(World world, string saved)
    {
        if (saved != "") return Array.Find(languages, l => l.Code == saved)?.Code;
        return Array.Find(languages, l => is_language(world.Device.Language, l.Device))?.Code ?? Texts.First;
    }

    public static bool is_language(string device, string wanted)
    {
        if (!wanted.StartsWith("zh-")) return device == wanted || device.StartsWith(wanted + "-");
        if (!device.StartsWith("zh")) return false;
        bool traditional = device.Contains("Hant") || device.EndsWith("-TW") || device.EndsWith("-HK") || device.EndsWith("-MO");
        return traditional == (wanted == "zh-Hant");
    }

    /// <summary>Changes the language of everything that shows.</summary>
    public void fill(string code)
    {
        language_string = code;
        btn_language_set(Math.Max(1, Array.FindIndex(languages, l => l.Code == code) + 1));
        write(ref use_lv_no, "use_lv_no");
        write(ref king_sword_name, "king_sword_name");
        write(ref pet_sin_name, "pet_sin_name");
        World.FillTexts();
        treasure_script.instance.treasure_text_set();
    }

    /// <summary>Lights the button of the language, which also stands on top of the signpost, above its neighbours.</summary>
    public void btn_language_set(int num)
    {
        Picture[] buttons =
        [
            btn_english_Image, btn_korea_Image, btn_rusia_Image, btn_german_Image, btn_france_Image, btn_italy_Image, btn_china_Image,
            btn_taiwan_Image, btn_japan_Image, btn_poland_Image, btn_spain_Image, btn_portugal_Image, btn_turky_Image, btn_indonesia_Image,
        ];
        var names = Array.ConvertAll(buttons, button => button.Node.Find("label")!.Get<Label>()!);
        for (int i = 0; i < buttons.Length; i++) (buttons[i].Index, names[i].Style) = i == num - 1 ? (1, "number") : (0, "body");
        for (int board = 1; board < signpost_text.Length; board++) signpost_text[board].Text = names[(Math.Max(num, 1) + board - 2) % names.Length].Text;
    }

    /// <summary>A button of the settings.</summary>
    public void language_click(int num)
    {
        sound_script.sound_singleton.score_up_play();
        if (num < asks_from) fill(languages[num - 1].Code);
        else language_set_pop_open(num);
    }

    /// <summary>Writes the note that a translation is young, and changes the language without waiting for an answer.</summary>
    public void language_set_pop_open(int num)
    {
        if (num < asks_from || num > languages.Length) return;
        language_set_pop_select_int = num;
        string code = languages[num - 1].Code;
        language_set_pop_text.Text = Texts.In(code, "language_set_pop_text")!;
        language_set_pop_text_yes.Text = Texts.In(code, "language_set_pop_text_yes")!;
        language_set_pop_text_no.Text = Texts.In(code, "language_set_pop_text_no")!;
        btn_language_select();
    }

    public void btn_language_select()
    {
        language_set_pop.Active = false;
        if (language_set_pop_select_int >= asks_from) fill(languages[language_set_pop_select_int - 1].Code);
    }

    public void language_set_pop_close()
    {
        language_set_pop.Active = false;
        language_set_pop_select_int = 0;
    }

    // Where the language has no such text, the last one stays.
    private static void write(ref string text, string key, params ReadOnlySpan<object?> values) => text = Texts.Find(key, values) ?? text;
}
