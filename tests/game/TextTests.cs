/*
 * Tests how texts get onto the screen: finding a key in the current language, filling in values,
 * choosing the language at the start, changing it later and showing a stage's title. The language
 * and the stage are static fields of text_script and game_manager, which tests set directly where
 * they need a certain case. What the game reads when it starts, the store and the device's
 * language, has to be set before Play.
 */
namespace AshenBloom.Game.Tests;

public class TextTests : GameTest
{
    [Fact]
    public void Labels_with_a_key_follow_the_language()
    {
        Play();
        var label = new Node(world, "label", world.Root).Add(new Label());
        label.Key = "text_sword";
        Assert.Equal("Weapon", label.Text);

        text_script.instance.fill("GERMANY");
        Assert.Equal(Texts.In("GERMANY", "text_sword"), label.Text);

        // Setting the text directly frees the label from its key, so the next fill must leave "42"
        // alone.
        label.Text = "42";
        text_script.instance.fill("KOREA");
        Assert.Equal("42", label.Text);
    }

    /// <summary>
    /// The first key has no text of its own to expect but shares that of the source key. With no
    /// language chosen yet, ENGLISH is used.
    /// </summary>
    [Theory]
    [InlineData("GERMANY", "btn_armor_pop_close_text", "btn_game_end_pop_close_text")] // a copy
    [InlineData("", "text_sword", "text_sword")] // no language yet
    public void Keys_lead_to_texts(string language, string key, string source)
    {
        text_script.language_string = language;
        Assert.Equal(Texts.In(language == "GERMANY" ? language : "ENGLISH", source), Texts.Find(key));
        Assert.Null(Texts.Find("no such key"));
    }

    [Fact]
    public void Values_stand_in_their_places()
    {
        Assert.Equal("重连(7)", Texts.Find("offline.reconnect", 7));
        // The 7 after the bar goes into the place of the first text; the part after the plus
        // follows on a new line, where @ marks a key to look up.
        Assert.Equal("重连(7)\nWeapon", Texts.Fill("offline.reconnect|7+@text_sword", null));
    }

    /// <summary>
    /// The device's language counts only when none is saved, and nl-NL leads to ENGLISH. Saved
    /// codes without a button, EGYPT and the lower-case english, are kept as they are, but the
    /// label shows the ENGLISH text. The last value is the place of the lit button counted from 1,
    /// so 8 is taiwan, and 0 means that none is lit.
    /// </summary>
    [Theory]
    [InlineData("", "ko-KR", "KOREA", 2)]
    [InlineData("", "zh-TW", "TAIWAN", 8)]
    [InlineData("", "nl-NL", "ENGLISH", 1)]
    [InlineData("POLAND", "ko-KR", "POLAND", 10)]
    [InlineData("EGYPT", "ko-KR", "EGYPT", 0)]
    [InlineData("english", "ko-KR", "english", 0)]
    public void The_saved_language_goes_before_the_devices(string saved, string device, string code, int lit)
    {
        store.Set("LANGUAGE_STRING", saved);
        world.Device.Language = device;
        Play();
        Assert.Equal(code, text_script.language_string);
        Assert.Equal(Texts.In(lit == 0 ? "ENGLISH" : code, "text_revival"), world.Root.Find("menu_revival")!.Find("label")!.Get<Label>()!.Text);
        string[] buttons = ["english", "korea", "rusia", "german", "france", "italy", "china", "taiwan", "japan", "poland", "spain", "portugal", "turky", "indonesia"];
        Assert.Equal(lit == 0 ? [] : [buttons[lit - 1]], buttons.Where(name => world.Root.Find("btn_" + name)!.Get<Picture>()!.Index == 1));
    }

    [Fact]
    public void A_later_language_is_changed_at_once_but_its_note_is_written()
    {
        store.Set("LANGUAGE_STRING", "KOREA");
        Play();
        var texts = text_script.instance;
        // None of these numbers may change the language, not even after the select button.
        foreach (int number in new[] { 0, 3, 15 }) texts.language_set_pop_open(number);
        texts.btn_language_select();
        Assert.Equal("KOREA", text_script.language_string);

        // The change happens on opening the note, before anything is confirmed, and closing the
        // note doesn't take it back.
        texts.language_set_pop_open(7);
        Assert.Equal("CHINA", text_script.language_string);
        Assert.Equal(("翻译并不完美。\n你想切换吗？", "是", "号"), (Text("language_set_pop_text"), Text("language_set_pop_text_yes"), Text("language_set_pop_text_no")));
        texts.sword_name_chk(62);
        Assert.Equal(("恶魔之王的剑", "玩家等级很低！等级 : "), (text_script.sword_name_string, texts.use_lv_no));

        texts.language_set_pop_close();
        texts.btn_language_select();
        Assert.Equal("CHINA", text_script.language_string);
    }

    [Fact]
    public void A_stage_has_its_title_until_its_scene_is_over()
    {
        Play();
        var title = world.Root.Find("stage_name")!.Get<Label>()!;
        // Each row has the stage, the count of finished events, the language and the expected
        // title. "before" is what the label held already, so expecting it means that the method
        // must not touch the label, while "" means that it must clear it.
        foreach (var (stage, cleared, language, text) in new[]
        {
            (2, 1, "ENGLISH", "Save the forest!"), (2, 2, "ENGLISH", ""), (1, 1100, "ENGLISH", "The beginning of a new tale!"), (501, 1100, "ENGLISH", "The unknown world ..."),
            (7, 0, "ENGLISH", ""), (-1, -5, "english", ""), (2, 0, "english", "before"), (510, 500, "CHINA", "老村民的恩惠"), (510, 500, "ENGLISH", "before"), (510, 510, "ENGLISH", ""),
            (1000, 2000, "ENGLISH", "Ancient existence"), (1000, 0, "EGYPT", "before"),
        })
        {
            (game_manager.stage_num, game_manager.event_ok_count, text_script.language_string, title.Text) = (stage, cleared, language, "before");
            text_script.instance.stage_name_language_set();
            // The stage is on both sides only so that a failure tells which row it was.
            Assert.Equal((stage, text), (stage, title.Text));
        }
    }

    /// <summary>
    /// Without a title everything happens half a second sooner. The three times are seconds from
    /// the start: the number leaves, the title leaves, both are gone.
    /// </summary>
    [Theory]
    [InlineData(1, "Save the forest!", 1.7, 1.9, 2.9)]
    [InlineData(3, "", 1.2, 1.4, 2.4)]
    public void The_stage_flies_in_and_out(int sub, string title, double numberLeaves, double titleLeaves, double over)
    {
        Play();
        (game_manager.stage_num, game_manager.stage_sub_num, game_manager.event_ok_count) = (2, sub, 1);
        text_script.instance.stage_text_view();
        Assert.Equal(($"关卡 2 - {sub}", title), (Text("stage_num"), Text("stage_name")));
        Node number = world.Root.Find("stage_num_obj")!, name = world.Root.Find("stage_name_obj")!;
        double passed = 0;
        // Runs on to a moment counted from the start. The old value is negated before the new one
        // is assigned, so going from 0.15 to 1.65 runs 1.5 seconds.
        void Until(double moment) => Run(-passed + (passed = moment));

        Until(0.15);
        Assert.True(number.X < 400 && name.X == 800);
        Until(numberLeaves - 0.05);
        Assert.True(number.X is >= 0 and < 1 && name.X is >= 0 and < 10, $"{number.X} {name.X}");
        Until(titleLeaves - 0.05);
        Assert.True(number.X < -10 && name.X >= 0, $"{number.X} {name.X}");
        Until(over - 0.05);
        Assert.True(number.X < -720 && name.X < -720, $"{number.X} {name.X}");
        // Once out on the left, both are put back at 800 on the right, where the next flight
        // begins.
        Until(over + 0.05);
        Assert.Equal((800, 800), (number.X, name.X));
    }
}
