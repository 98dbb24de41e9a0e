using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>Account, cloud copy, gift codes and mail, and whatever may come from outside.</summary>
public sealed class OnlineTests : GameTest, IDisposable
{
    private const string Code = "abcdefghij1234567890X";

    private readonly string folder = Directory.CreateTempSubdirectory("online-").FullName;

    public OnlineTests() => Settings.Folder = folder;

    void IDisposable.Dispose()
    {
        Settings.Folder = "";
        Settings.Set();
        Directory.Delete(folder, true);
        Dispose();
    }

    private string Tables { set => File.WriteAllText(Path.Combine(folder, "tables.json"), value); }
    private void Until(Func<bool> done)
    {
        for (int i = 0; i < 2000 && !done(); i++)
        {
            Thread.Sleep(1);
            world.Tick(0.001);
        }
        Assert.True(done());
    }

    private taptap_manager Title()
    {
        world.Open("load");
        return taptap_manager.instance;
    }

    [Theory]
    [InlineData(25_000_000, 2_000_000, true)]
    [InlineData(25_000_001, 0, false)]
    [InlineData(0, 2_000_001, false)]
    public void A_save_that_nobody_can_have_played_does_not_start(int gems, int redGems, bool starts)
    {
        store.Set("GEM_TOTAL", gems);
        store.Set("RED_GEM_TOTAL", redGems);
        Title();
        Assert.Equal((starts, !starts), (Shows("start_btn"), Shows("data_wrong_obj_quit")));
    }

    [Theory]
    [InlineData(500, true)]
    [InlineData(1095, true)]
    [InlineData(1000, false)]
    [InlineData(1030, false)]
    [InlineData(77, true)]
    public void The_play_time_rules_open_and_close_the_start(int code, bool starts)
    {
        Title().compliance_result(code);
        Assert.Equal(starts, Shows("start_btn"));
    }

    [Fact]
    public void A_save_goes_through_the_cloud_to_another_device()
    {
        store.Set("REVIVAL_COUNT", 1);
        store.Set("GOLD_TOTAL", "5000");
        store.Set("LastTimeStamp", "111");
        Title().save_game();
        Until(() => store.Has("UPLOAD_NEXT_TIME"));
        Assert.Equal("36小时00分钟后刷新", Text("cloud_game_save_time"));

        store = new PreferenceStore(); // the other device
        store.Set("LastTimeStamp", "222");
        store.Set("GOLD_TOTAL", "7");
        Restart();
        var cloud = Title();
        Until(() => Text("cloud_game_save").Contains("5000"));
        cloud.get_current_user_gamesaves();
        cloud.get_current_user_gamesaves();
        Until(() => store.GetString("GOLD_TOTAL") == "5000");
        Assert.Equal(("222", false), (store.GetString("LastTimeStamp"), Shows("taptap_download")));
        Play();
        Assert.Equal((5000m, 1), (gold_total, revival_count));
    }

    private void Press(string name) => world.Root.Find(name)!.Get<Button>()!.Press();

    // Another device, or the same one later, on the title with this game
    private void Device(int kills, string gold, int hours = 0)
    {
        store = new PreferenceStore();
        store.Set("REVIVAL_COUNT", 1);
        store.Set("MONSTER_KILL_COUNT", kills);
        store.Set("GOLD_TOTAL", gold);
        clock = clock.AddHours(hours);
        Restart();
        Title();
        Run(1);
    }

    [Fact]
    public void The_last_copy_is_the_newest_whatever_the_clock_said()
    {
        Device(kills: 1, "1", hours: 9600);
        Press("taptap_upload");
        Until(() => store.Has("UPLOAD_NEXT_TIME"));
        string wait = store.GetString("UPLOAD_NEXT_TIME");
        for (int i = 2; i < 5; i++)
        {
            Device(kills: i, $"{i}", hours: -9600 / 3);
            Press("taptap_upload");
            Until(() => store.Has("UPLOAD_NEXT_TIME"));
        }
        store = new PreferenceStore();
        store.Set("UPLOAD_NEXT_TIME", wait);
        Restart();
        Title();
        Until(() => Text("cloud_game_save").Contains("金币:4\n"));
        Assert.True(IsOn("taptap_upload")); // nobody waits for 400 days
    }

    [Fact]
    public void Neither_device_nor_cloud_loses_a_game_that_had_come_further_unasked()
    {
        Device(kills: 500, "500");
        Press("taptap_upload");
        Until(() => store.Has("UPLOAD_NEXT_TIME"));

        Device(kills: 100, "100");
        Until(() => Text("cloud_game_save").Contains("500"));
        Press("taptap_upload");
        Until(() => IsOn("replace_panel"));
        taptap_manager.instance.replace_close();

        Device(kills: 900, "900");
        Until(() => Text("cloud_game_save").Contains("500"));
        Press("taptap_download");
        Until(() => IsOn("replace_panel"));
        Assert.Equal("900", store.GetString("GOLD_TOTAL"));
        taptap_manager.instance.replace_yes();
        Until(() => store.GetString("GOLD_TOTAL") == "500");
    }

    [Fact]
    public void Who_takes_over_a_game_can_not_redeem_again_what_was_redeemed_in_it()
    {
        Settings.Set(("code.gem", "gemsforeveryo"));
        Tables = """{"email":[{"objectId":"m1","emailType":"gem","rewardNum":"5"}]}""";
        Device(kills: 0, "0");
        foreach (string mark in (string[])["gemsforeveryo", "m1", "m2"]) store.Set(mark, 1);
        taptap_manager.instance.save_game();
        Until(() => store.Has("UPLOAD_NEXT_TIME"));
        Device(kills: 0, "0");
        taptap_manager.instance.get_current_user_gamesaves();
        Until(() => store.Has("gemsforeveryo"));
        Assert.Equal((true, false), (store.Has("m1"), store.Has("m2")));
    }

    [Fact]
    public void A_damaged_copy_is_told_and_costs_no_waiting()
    {
        Directory.CreateDirectory(Path.Combine(folder, "cloud"));
        foreach (string ending in (string[])["json", "xml"]) File.WriteAllText(Path.Combine(folder, "cloud", "20260101-000000-000." + ending), "<map><int");
        Device(kills: 0, "0");
        Until(() => world.Root.Find("taptap_download")!.Get<Button>()!.Interactable);
        Press("taptap_download");
        Until(() => IsOn("data_wrong_obj"));
        Assert.False(store.Has("DOWNLOAD_NEXT_TIME"));
    }

    [Fact]
    public void A_cloud_that_can_not_be_used_says_so()
    {
        File.WriteAllText(Path.Combine(folder, "cloud"), "no folder");
        Device(kills: 5, "5");
        Press("taptap_upload");
        Until(() => IsOn("cloud_failed_obj"));
        Assert.Equal((true, false), (IsOn("taptap_upload"), store.Has("UPLOAD_NEXT_TIME")));

        File.Delete(Path.Combine(folder, "cloud"));
        Run(1);
        Press("taptap_upload");
        Until(() => store.Has("UPLOAD_NEXT_TIME"));
        string[] buttons = ["taptap_upload", "taptap_download", "cloud_delete_btn"];
        taptap_manager.instance.logout();
        Assert.DoesNotContain(buttons, name => world.Root.Find(name)!.Get<Button>()!.Interactable);
        taptap_manager.instance.login();
        Until(() => buttons.All(name => world.Root.Find(name)!.Get<Button>()!.Interactable));
    }

    [Theory]
    [InlineData("""{"email":[{"obj""")]
    [InlineData(null)] // the folder it lies in can't be reached
    public void Without_the_table_of_codes_no_copy_is_taken_over(string? tables)
    {
        Device(kills: 5, "5");
        store.Set("m1", 1);
        taptap_manager.instance.save_game();
        Until(() => store.Has("UPLOAD_NEXT_TIME"));
        Settings.Set(("tablesFile", Path.Combine(folder, "tables.json")));
        if (tables != null) Tables = tables;
        Device(kills: 0, "0");
        Until(() => world.Root.Find("taptap_download")!.Get<Button>()!.Interactable);
        Press("taptap_download");
        Until(() => IsOn("cloud_failed_obj"));
        Assert.Equal(("0", false), (store.GetString("GOLD_TOTAL"), store.Has("DOWNLOAD_NEXT_TIME")));
    }

    [Fact]
    public void The_settings_lead_to_the_cloud()
    {
        Play();
        option_script.instance.cloud_open();
        Run(0.1);
        Assert.True(Shows("cloud_panel"));
        Play();
        Title();
        Assert.False(Shows("cloud_panel"));
    }

    [Fact]
    public void Two_quick_taps_delete_nothing()
    {
        Device(kills: 1, "1");
        Press("taptap_upload");
        Until(() => store.Has("UPLOAD_NEXT_TIME"));
        taptap_manager.instance.cloud_open();
        Press("cloud_delete_btn");
        Press("cloud_delete_btn");
        Run(0.4);
        Assert.NotEmpty(Directory.GetFiles(Path.Combine(folder, "cloud")));
        Press("cloud_delete_btn");
        Until(() => Directory.GetFiles(Path.Combine(folder, "cloud")).Length == 0);
    }

    [Theory]
    [InlineData("<int name='GEM_TOTAL' value='20000001'/>")]
    [InlineData("<string name='GEM_TOTAL'>20000001</string>")]
    [InlineData("<int name='RED_GEM_TOTAL' value='2000001'/>")]
    public void Copies_richer_than_anyone_can_be_change_nothing(string riches)
    {
        Title().ConfigXML($"<map><string name='GOLD_TOTAL'>9</string>{riches}</map>");
        Assert.Equal((false, true), (store.Has("GOLD_TOTAL"), world.Root.Find("data_wrong_obj")!.Active));
    }

    [Fact]
    public void Only_the_games_own_numbers_and_texts_are_taken_over()
    {
        Title().ConfigXML("<map><int name='GEM_TOTAL' value='12'/><int name='KEY_TOTAL' value='many'/><float name='dollar' value='3'/><int name='SOMETHING' value='1'/><int value='1'/></map>"
            .Replace("<int value='1'/>", "<int name='' value='1'/>"));
        Assert.Equal((12, false, false, false), (store.GetInt("GEM_TOTAL"), store.Has("KEY_TOTAL"), store.Has("dollar"), store.Has("SOMETHING")));
    }

    [Fact]
    public void Ten_thousand_damaged_files_leave_the_save_whole_or_take_it_over_whole()
    {
        var chance = new Random(1);
        var copy = new PreferenceStore();
        copy.Set("GOLD_TOTAL", "123456");
        copy.Set("GEM_TOTAL", 4321);
        copy.Set("PLAYER_LEVEL", 99);
        string whole = copy.Export(), mail = """{"email":[{"objectId":"m1","itemId":"A letter","emailType":"gem","rewardNum":"5"}],"cdkay":[],"version":[{"itemId":"1.0.0"}]}""";
        var title = Title();
        for (int i = 0; i < 5000; i++)
        {
            store.DeleteAll();
            title.ConfigXML(Damage(whole));
            Assert.Contains(store.Keys.Count, (int[])[0, 3]);
            if (store.Keys.Count == 3) Assert.Equal(("123456", 4321, 99), (store.GetString("GOLD_TOTAL"), store.GetInt("GEM_TOTAL"), store.GetInt("PLAYER_LEVEL")));

            try { AshenBloom.Game.Tables.Read(Damage(mail)); }
            catch (InvalidDataException) { }
        }

        string Damage(string text)
        {
            int at = chance.Next(text.Length), length = chance.Next(1, 12);
            string noise = string.Concat(Enumerable.Range(0, chance.Next(12)).Select(_ => (char)(chance.Next(3) == 0 ? chance.Next(0x10000) : chance.Next(32, 127))));
            return text[..at] + noise + text[Math.Min(text.Length, at + length)..];
        }
    }

    [Fact]
    public void A_gift_code_pays_once_for_good()
    {
        Settings.Set(("code.gold", "goldforeveryo"), ("code.developer", "work12345678901"), ("code.gem", ""));
        store.Set("STAGE_NUM", 250);
        Play();
        Enter("goldforeveryo");
        Assert.Equal(75_000_000, gold_total);
        Enter("goldforeveryo");
        Assert.Equal((75_000_000m, Texts.Find("code.used")), (gold_total, Text("code_answer")));
        Enter("");
        Enter("nothing");
        Assert.Equal((75_000_000m, Texts.Find("code.unknown")), (gold_total, Text("code_answer")));
        Enter("work12345678901");
        Enter("work12345678901");
        Assert.Equal((400, 3000), (store.GetInt("dollar"), key_total));
        Assert.DoesNotContain(world.Log.Lines, line => line.Contains("forevery"));
    }

    [Fact]
    public void The_key_that_redeems_a_code_does_not_close_what_tells_of_the_gift()
    {
        Settings.Set(("code.gem", "gemsforeveryo"));
        Play();
        CdkeyReward.instance.OpenEmailPanel();
        var input = world.Root.Find("input")!.Get<TextField>()!;
        (world.Writing, input.Text) = (input, "gemsforeveryo");
        world.Keys.Down(Key.Enter);
        Run(0.5);
        Assert.Equal((2000, true), (gem_total, Shows("gift_reward_panel")));
    }

    private void Enter(string code)
    {
        Run(0.4);
        world.Root.Find("input")!.Get<TextField>()!.Text = code;
        CdkeyReward.instance.BtnClick();
    }

    [Theory]
    [InlineData("002", 9000)]
    [InlineData("no such pack", 0)]
    public void A_code_of_the_table_is_paid_and_gone_and_the_rest_stays(string pack, int gems)
    {
        string others = string.Join(',', Enumerable.Range(0, 3000).Select(i => $$"""{"objectId":"other{{i}}","itemId":"003","batch":{{i}}.50,"for":["Zoë"]}"""));
        Tables = $$"""{"cdkay":[{{others}},{"objectId":"{{Code}}","itemId":"{{pack}}"}],"owner":[2026]}""";
        Play();
        Enter(Code);
        CdkeyReward.instance.BtnClick();
        Until(() => !File.ReadAllText(Path.Combine(folder, "tables.json")).Contains(Code) && !store.Has(Code));
        Enter(Code);
        Until(() => Text("code_answer") == Texts.Find("code.unknown"));
        Assert.Equal(gems, gem_total);
        string left = string.Concat(File.ReadAllText(Path.Combine(folder, "tables.json")).Where(c => !char.IsWhiteSpace(c)));
        Assert.Equal($$"""{"cdkay":[{{others}}],"owner":[2026]}""", left);
    }

    private sealed class FullDisk : PreferenceStore
    {
        public override bool Settle() => false;
    }

    [Fact]
    public void A_code_stays_in_the_table_until_what_it_paid_is_written()
    {
        Tables = $$"""{"cdkay":[{"objectId":"{{Code}}","itemId":"002"}]}""";
        store = new FullDisk();
        Restart();
        Play();
        Enter(Code);
        Until(() => gem_total == 9000);
        Until(() =>
        {
            if (Text("code_answer") == Texts.Find("code.used")) return true;
            Enter(Code); // as long as the first answer is on its way, nothing happens
            return false;
        });
        Assert.Contains(Code, File.ReadAllText(Path.Combine(folder, "tables.json")));
        Assert.Equal(9000, gem_total);
    }

    [Fact]
    public void A_full_mailbox_makes_room_for_new_letters_and_takes_no_endless_names()
    {
        Tables = $$"""{"email":[{"objectId":"{{new string('x', 900_000)}}"},{{string.Join(',', Enumerable.Range(0, 35).Select(i => $$"""{"objectId":"m{{i}}","itemId":"Letter {{i}}"}"""))}}]}""";
        foreach (int read in (int[])[0, 1, 2, 3, 5]) store.Set($"m{read}", 1);
        Play();
        Until(() => Shows("emailRedPoint"));
        Assert.Equal(("Letter 4", "Letter 34"), (Text("emailBtnsTitle_0"), Text("emailBtnsTitle_29")));
    }

    [Fact]
    public void Letters_give_once_what_they_hold_and_can_touch_nothing_else()
    {
        Tables = """
            {"email":[{"objectId":"m1","itemId":"Gift","emailDes":"For you","emailType":"gemAll","rewardNum":"50"}, 7, {"objectId":"GEM_TOTAL","emailType":""},
            {"objectId":"m2","itemId":"News","emailType":""}, {"objectId":"m3","emailType":"gem","rewardNum":"2000000000"}, {"objectId":"m1","emailType":"gem","rewardNum":"9"}]}
            """;
        Play();
        Until(() => Shows("emailRedPoint"));
        var box = CdkeyReward.instance;
        for (int i = 0; i < 5; i++)
        {
            box.OpenEmail(i);
            box.EmailReward();
            box.EmailReward();
        }
        Assert.Equal((50, 1000, 1), (gem_total, red_gem_total, store.GetInt("m2")));
        PlayAgain(after: 1);
        Until(() => Shows("emailRedPoint")); // the letter that can't be believed
        Assert.Equal(50, gem_total);
    }

    [Fact]
    public void A_damaged_table_is_no_business_of_the_player()
    {
        Tables = """{"email":[{"obj""";
        Play();
        Until(() => world.Log.Lines.Any(line => line.Contains("the tables are damaged")));
        CdkeyReward.instance.OpenEmailPanel();
        Assert.True(Shows("mail_empty"));
    }
}
