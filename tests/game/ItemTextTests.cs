/*
 * Calls the text methods of a text_script and compares the strings they leave behind, some in its
 * own fields, some in static fields of text_script, treasure_script and archive_script. A test
 * sets the language through Speak, then the levels or flags in game_manager that the text is
 * worked out from, and only then makes the call, since all of this is shared static state. Where a
 * row expects "before", that word was planted in the field and the call must leave it standing,
 * which tells an unknown number, key or language from a text that was emptied.
 */
namespace AshenBloom.Game.Tests;

public class ItemTextTests : GameTest
{
    // It needs no scene.
    private readonly text_script texts = new();

    /// <summary>
    /// The language is static, so it holds for the texts field and for the scene's own instance
    /// alike.
    /// </summary>
    private static void Speak(string language) => text_script.language_string = language;

    /// <summary>
    /// Number 0 names a whole sword but no broken one, while 999 and -1 name neither. The space at
    /// the end of "Axe of Demon God " belongs to the text and is compared too.
    /// </summary>
    [Theory]
    [InlineData("ENGLISH", 59, "Axe of Demon God ", "Broken Axe of Demon God ")]
    [InlineData("ENGLISH", 2, "Traveler's Sword", "Rusty Sword")]
    [InlineData("INDONESIA", 57, "Pedang Tuhan", "Patah Pedang Tuhan")]
    [InlineData("POLAND", 1, null, "Złamany Sztylet")]
    [InlineData("ENGLISH", 0, "wooden sword", "before")]
    [InlineData("ENGLISH", 999, "before", "before")]
    [InlineData("ENGLISH", -1, "before", "before")]
    public void Swords_whole_and_broken(string language, int number, string? name, string broken)
    {
        Speak(language);
        text_script.sword_name_string = text_script.sword_make_name_string = "before";
        texts.sword_name_chk(number);
        texts.sword_make_name_chk(number);
        Assert.Equal(broken, text_script.sword_make_name_string);
        // A null in the row leaves the whole sword's name unchecked.
        if (name != null) Assert.Equal(name, text_script.sword_name_string);
    }

    /// <summary>
    /// Suit 8 shows how levels count: from 10 to 13 the time grows by 3 × 0.1 s, from 2 to 2.3, and
    /// the attack by 3 × 10%, from 170 to 200.
    /// </summary>
    [Theory]
    [InlineData("CHINA", 1, 5, "体力 <color=#5CCC30>+100%</color>")]
    [InlineData("CHINA", 8, 13, "狂热时间 <color=#5CCC30>+2.3s</color>\n攻击力 <color=#5CCC30>+200%</color>")]
    [InlineData("CHINA", 8, 10, "狂热时间 <color=#5CCC30>+2s</color>\n攻击力 <color=#5CCC30>+170%</color>")]
    [InlineData("CHINA", 20, 20, "攻击力 <color=#5CCC30>+700%</color>,防御力 <color=#5CCC30>+30%</color>\n暴击率 <color=#5CCC30>+40%</color>")]
    [InlineData("ENGLISH", 1, 20, "HP <color=#5CCC30>+50%</color>")]
    [InlineData("ENGLISH", 0, 0, "No ability")]
    [InlineData("ENGLISH", 23, 0, "before")]
    public void Suits(string language, int number, int level, string bonus)
    {
        Speak(language);
        // The row with number 23 stores no level; it only shows that the call leaves the text
        // alone.
        if (number < 21) game_manager.armor_level[number] = level;
        texts.armor_skill_string = "before";
        texts.set_text_armor_name(number);
        Assert.Equal(bonus, texts.armor_skill_string);
    }

    /// <summary>
    /// Artifact 13 gives 50% attack a level, so 3 levels make 150% and 9 make 450%. An expected ""
    /// means that the call cleared that line, while "before" means that it touched neither.
    /// </summary>
    [Theory]
    [InlineData("ENGLISH", 5, 2, "ATK <color=#5CCC30>+140%</color>", "Critical ATK <color=#5CCC30>+60%</color>")]
    [InlineData("ENGLISH", 13, 3, "ATK <color=#5CCC30>+150%</color>", "Fever Time <color=#5CCC30>+1.5sec</color>")]
    [InlineData("GERMANY", 13, 9, "ATK <color=#5CCC30>+450%</color>", "Zeit Fieber <color=#5CCC30>+1.8sec</color>")]
    [InlineData("GERMANY", 11, 1, "ATK <color=#5CCC30>+30%</color>", "Waffenkosten(Gold) <color=#5CCC30>-3%</color>")]
    [InlineData("JAPAN", 30, 1, "", "攻撃力 <color=#5CCC30>+200%</color>")]
    [InlineData("ENGLISH", 1, 1, "ATK <color=#5CCC30>+100%</color>", "")]
    [InlineData("ENGLISH", 25, 1, "before", "before")]
    [InlineData("ENGLISH", 34, 1, "before", "before")]
    public void Artifacts(string language, int number, int level, string first, string second)
    {
        Speak(language);
        if (number < 34) game_manager.artifact_level[number] = level;
        treasure_script.treasure_skill_1_string = treasure_script.treasure_skill_2_string = "before";
        texts.treasure_name_string(number);
        Assert.Equal((first, second), (treasure_script.treasure_skill_1_string, treasure_script.treasure_skill_2_string));
    }

    /// <summary>
    /// Each revival is worth 10%: 12 give 120. The sum stops at 10000, where 5000 revivals would
    /// make 50000, and the flag doubles it: 999 × 10 × 2 = 19980.
    /// </summary>
    [Theory]
    [InlineData(12, false, 120)]
    [InlineData(5000, false, 10000)]
    [InlineData(999, true, 19980)]
    public void The_necklace_grows_with_every_revival(int revivals, bool doubled, int bonus)
    {
        Speak("ENGLISH");
        (game_manager.revival_count, game_manager.dark_revival_bonus_bool) = (revivals, doubled);
        texts.treasure_name_string(0);
        Assert.Equal($"Now : <color=#5CCC30>+{bonus}%</color> (HP, ATK, Gold, Iron)", treasure_script.treasure_skill_2_string);
    }

    [Fact]
    public void Summons()
    {
        Speak("ENGLISH");
        (game_manager.summon_ent_lv, game_manager.dark_summon_atk_bool) = (1, true);
        texts.set_text_summon_name(0);
        Assert.Equal(("Summon : ", "Ent"), (texts.summon_string, texts.summon_name_string));
        Assert.Equal("Summon :<color=#5CCC30> 50 Combo</color>\nATK :<color=#5CCC30> 330% X2 / 4sec</color>", texts.summon_skill_string);
        // Number 15 has no name, so the one from the call above must still be there.
        texts.set_text_summon_name(15);
        Assert.Equal("Ent", texts.summon_name_string);

        Speak("EGYPT");
        game_manager.dark_summon_atk_bool = false;
        texts.set_text_summon_name(14);
        Assert.Contains(" Combo 300 </color>", texts.summon_skill_string);
        // With the flag off nothing may stand between the percentage and the slash, where the
        // English text above has X2.
        Assert.EndsWith(" 1500% / 4sec</color>", texts.summon_skill_string);
    }

    /// <summary>
    /// Keys and languages are matched as exact strings: "01_1" is not read as "1_1", and "english"
    /// is no language here.
    /// </summary>
    [Theory]
    [InlineData("ENGLISH", "1_5", "Stage 500 ")]
    [InlineData("ENGLISH", "3_4", "ATK 1000000(1M)")]
    [InlineData("ENGLISH", "100", "Complete")]
    [InlineData("EGYPT", "1_1", "المرحلة 10")]
    [InlineData("TAIWAN", "3_1", "攻撃力300")]
    [InlineData("ENGLISH", "01_1", "before")]
    [InlineData("ENGLISH", "13_1", "before")]
    [InlineData("ENGLISH", "1_6", "before")]
    [InlineData("english", "1_1", "before")]
    public void Goals(string language, string key, string goal)
    {
        Speak(language);
        archive_script.archive_info_text = "before";
        texts.archive_info_text_set(key);
        Assert.Equal(goal, archive_script.archive_info_text);
    }

    [Fact]
    public void POLAND_counts_in_capitals()
    {
        Speak("POLAND");
        texts.archive_info_text_set("4_5");
        Assert.Contains("100K", archive_script.archive_info_text);
    }

    [Fact]
    public void Speakers()
    {
        Play();
        // Hides the field of the same name: this test speaks to the instance that the scene made,
        // so Play has to come first.
        var texts = text_script.instance;
        foreach (var (language, key, name) in new[]
        {
            ("EGYPT", "player", "تافيش"), ("ENGLISH", "ares_people", "Ares"), ("english", "?", "???"), ("CHINA", "elder", "老村民"),
            ("ENGLISH", "elder", "before"), ("ENGLISH", "Player", "before"),
        })
        {
            Speak(language);
            texts.name_string = "before";
            texts.name_string_set(key);
            Assert.Equal(name, texts.name_string);
        }
    }
}
