/*
 * Checks how the game reads its save at the start, writes it back and brings bad values into
 * bounds. Values prepared in the store must be there before Play, since the start reads them; the
 * tests then look at the game's static fields or at the store. Restart and PlayAgain lead through
 * another start, which shows what was really saved. The tests also change the culture, the clock
 * and the store itself, and near the end use a real folder.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

public class SaveTests : GameTest
{
    /// <summary>
    /// These keys need values that the plain filling below can't give: numbers beyond int,
    /// fractions, and texts that the game has to recognise. The gold is the largest decimal, and
    /// 12.50 must come back with its last zero.
    /// </summary>
    private static readonly Dictionary<string, object> special = new()
    {
        ["PLAYER_LEVEL"] = 5000, ["STAGE_SUB_NUM"] = 3, ["GEM_TOTAL"] = 24_000_000,
        ["GOLD_TOTAL"] = "79228162514264337593543950335", ["IRON_TOTAL"] = "30.7", ["PLAYER_NOW_EXP"] = "12.50",
        ["ONLINE_REWARD_TIME"] = "1234.5", ["MONSTER_KILL_COUNT"] = "5000000000", ["MONSTER_KILL_COUNT_2"] = "7",
        ["LANGUAGE_STRING"] = "GERMANY", ["SUMMON_NOW_STRING"] = "b", ["EVENT_OK_COUNT"] = 2000,
        ["FEE_GEM"] = 0, ["FEE_KEY"] = 0, ["FEE_TRY"] = 0, // go back into the purse
    };

    [Theory]
    [InlineData("")]
    [InlineData("de-DE")]
    [InlineData("ar-EG")]
    [InlineData("zh-CN")]
    public void Everything_saved_comes_back(string region)
    {
        // The culture is set before the game starts, so both writing and reading happen under it;
        // the empty name is the invariant culture.
        CultureInfo.CurrentCulture = new CultureInfo(region);
        Play().game_save();
        Assert.Equal("03/14/2026 20:00:00", store.GetString("SAVE_GAME_CLOSE_TIME"));
        string[] keys = [.. SavedKeys.All.Where(k => k.Saved).SelectMany(k => k.Names)];
        // A name listed twice would make ToDictionary throw further down; this check reports it by
        // name.
        Assert.Distinct(keys);
        int count = 0;
        // These two keep what the save has just written, but they are still compared at the end.
        foreach (string key in keys.Except(["LastTimeStamp", "SAVE_GAME_CLOSE_TIME"]))
        {
            // Whether a key holds a number or a text is taken from the first save. Numbers run
            // from 1 to 7 and over again, so neighbouring keys differ and a mix-up between them
            // shows.
            if (special.TryGetValue(key, out var value)) Set(key, value);
            else Set(key, store.Get(key) is int ? count++ % 7 + 1 : "ab");
        }
        // Taken before the restart, so the second save has to write out again what the start has
        // read.
        var before = keys.ToDictionary(k => k, k => store.Get(k));

        Restart();
        Play().game_save();

        Assert.Equal(before, keys.ToDictionary(k => k, k => store.Get(k)));
    }

    private void Set(string key, object value)
    {
        if (value is int number) store.Set(key, number);
        else store.Set(key, (string)value);
    }

    [Fact]
    public void Every_key_that_the_game_uses_is_in_the_table()
    {
        var files = Directory.GetFiles(Path.Combine(GameWorld.FindFolder(), "game"), "*.cs", SearchOption.AllDirectories);
        // Finds calls on a store whose first argument starts with one sign and then a plain word,
        // such as a quoted key. A variable as the argument isn't matched, nor is an interpolated
        // key.
        var used = files.SelectMany(f => Regex.Matches(File.ReadAllText(f), @"[Ss]tore\.\w+\(\W(\w+)\W")).Select(m => m.Groups[1].Value).ToHashSet();
        // Guards the next check, which would pass on an empty set if the folder or the pattern
        // found nothing.
        Assert.Contains("dollar", used);
        Assert.Empty(used.Except(SavedKeys.All.SelectMany(k => k.Names)));
    }

    [Theory]
    [InlineData(-3)] // flown west
    [InlineData(1)] // summer begins
    public void The_time_away_is_the_same_in_every_zone(int hours)
    {
        Play().game_save();
        // Ten minutes pass and the offset changes with them. At -3 hours the local time reads 2 h
        // 50 min earlier than at the save, yet the time away must be 600 s.
        clock = (clock + TimeSpan.FromMinutes(10)).ToOffset(clock.Offset + TimeSpan.FromHours(hours));
        Restart();
        Play();
        Assert.Equal(600, comback_second);
    }

    [Fact]
    public void A_save_with_decimal_commas_still_reads()
    {
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        store.Set("IRON_TOTAL", "30,7");
        // The sign between the digits is the Arabic decimal separator, which must be read like a
        // comma or a point.
        store.Set("PLAYER_NOW_EXP", "1٫25");
        store.Set("ONLINE_REWARD_TIME", "12,5");
        store.Set("LAST_LOGIN", "20260314");
        // Text that is no number gives 0 gold, and the text itself is kept under a key of its own,
        // so nothing is lost at the next save.
        store.Set("GOLD_TOTAL", "a lot");
        // Written with the day first; ten minutes before the clock's 20:00, hence the 600 s.
        store.Set("SAVE_GAME_CLOSE_TIME", "14.03.2026 19:50:00");
        Play();
        Assert.Equal((30.7m, 1.25m, 12.5f, 600), (iron_total, player_now_exp, OnlinePanel.onlineRewardTime, comback_second));
        Assert.Equal((0m, "a lot"), (gold_total, store.GetString("GOLD_TOTAL_UNREADABLE")));
    }

    [Fact]
    public void A_new_game_starts_at_the_beginning()
    {
        Play();
        Assert.Equal((0m, 0m, 0m, 0), (gold_total, iron_total, player_now_exp, stat_total));
        Assert.Equal((1, 1, 1, 1, 1), (player_level, stage_num, stage_sub_num, abyss_stage_num, abyss_stage_sub_num));
        Assert.Equal((1, 0, 1, 7000), (sword_level[0], sword_level[1], sword_limit[0], sword_limit[71]));
        Assert.Equal((0, 0, 1, 3), (comback_second, vip_days_30, x2_int, world_boss_limit));
        Assert.True(dark_shop_script.dark_auto_sword && option_script.attack_font_bool);
        Assert.DoesNotContain(world.Log.Lines, line => line.StartsWith("属性点出错"));
    }

    [Fact]
    public void Before_the_prologue_the_hero_is_what_he_will_be_and_nothing_is_saved()
    {
        store.Delete("INTRO_CHK");
        var game = Play();
        Assert.Equal(4159, player_level);
        // Pausing must save nothing while intro_chk is 99; from 100 on a save goes through.
        intro_chk = 99;
        world.Pause(true);
        Assert.False(store.Has("SAVE_GAME_CLOSE_TIME"));
        intro_chk = 100;
        game.game_save();
        Assert.True(store.Has("SAVE_GAME_CLOSE_TIME"));
    }

    [Theory]
    [InlineData(3, 2, 0, 0, 4, 0)]
    [InlineData(2, 1, 0, 1, 0, 2)]
    public void Too_many_spent_points_are_given_back(int hp, int atk, int cri, int lucky, int total, int hpAfter)
    {
        // A hero of level 5 has 4 points. In the first case 3 + 2 = 5 are spent, so all are taken
        // back and 4 are free; in the second 2 + 1 + 1 = 4 fit and stay.
        store.Set("PLAYER_LEVEL", 5);
        store.Set("STAT_HP", hp);
        store.Set("STAT_ATK", atk);
        store.Set("STAT_CRI", cri);
        store.Set("STAT_LUCKY", lucky);
        Play();
        Assert.Equal((total, hpAfter), (stat_total, stat_hp));
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(500, 1)]
    public void The_monthly_card_ends_in_time_and_another_one_lasts_on(int seconds, int active)
    {
        store.Set("VIP30DAYS", 1);
        // The end of the card is stored as text in Unix seconds, here one second past or 500
        // seconds ahead.
        store.Set("VIP30DAYS_TIME", Plain.Text(clock.ToUnixTimeSeconds() + seconds));
        Play();
        Assert.Equal((active, active), (vip_days_30, active));
        taptap_manager.card_give(world);
        // A running card is extended from its old end, so its 500 s are kept; an expired one
        // counts from now. Either way 30 days, or 2,592,000 s, are added.
        Assert.Equal(clock.ToUnixTimeSeconds() + active * seconds + 30 * 24 * 60 * 60, Plain.Long(store.GetString("VIP30DAYS_TIME")));
    }

    [Fact]
    public void A_card_that_ran_out_by_a_wrong_clock_comes_back_and_a_cancelled_one_does_not()
    {
        Play();
        taptap_manager.card_give(world);
        PlayAgain(after: 365 * 86400);
        Assert.Equal(0, vip_days_30);
        // The end time must outlast the start at which the card had run out, or turning the clock
        // back couldn't revive it.
        PlayAgain(after: -365 * 86400);
        Assert.Equal(1, vip_days_30);

        Settings.Set(("code.cardCancel", "nomorecardsnow"));
        world.Root.Find("input")!.Get<TextField>()!.Text = "nomorecardsnow";
        CdkeyReward.instance.BtnClick();
        Settings.Set();
        // By this clock the card's 30 days are not over, so only the cancelling explains the 0.
        PlayAgain(after: 1);
        Assert.Equal(0, vip_days_30);
    }

    [Fact]
    public void A_full_purse_takes_no_more_than_the_title_lets_in()
    {
        var game = Play();
        (gem_total, red_gem_total) = (25_000_000, 2_000_000);
        // Both purses are already full, so neither this reward nor the two drops below may add
        // anything.
        game.add_res_reward(0, 0, 9, 0, 9);
        option_script.res_show_bool = false;
        gold_get_script.instance.gem_drop();
        gold_get_script.instance.red_gem_drop();
        Assert.Equal((25_000_000, 2_000_000), (gem_total, red_gem_total));
        player_act.fee_gem = 300; // comes back with the next start
        PlayAgain(after: 1);
        Run(1);
        // Quitting brings the state into the store, which shows that the returned fee didn't push
        // the purse over its limit either.
        world.Quit();
        Assert.Equal((25_000_000, 2_000_000), (store.GetInt("GEM_TOTAL"), store.GetInt("RED_GEM_TOTAL")));
    }

    [Fact]
    public void Dark_items_and_enchantments_work_from_the_start()
    {
        store.Set("DARK_ITEM_GET_STRING", "fia");
        store.Set("SWORD_NOW_NUM", 3);
        store.Set("SWORD_3_ENCHANT", "cm");
        // One above the highest level of 500; the start lowers it and writes the lowered value
        // back to the store.
        store.Set("SWORD_71_LEVEL", 501);
        Play();
        // The limit of sword 71 is 7000 in a new game and 4900 with these items, or 70 percent.
        Assert.Equal((1, 1500, 20, 4900), (pet_level[3], dark_f_int[1], dark_f_int[2], sword_limit[71]));
        // Only the letters in the worn sword's enchantment count, here c and m.
        Assert.Equal((0, 1, 1), (enchant_level['a'], enchant_level['c'], enchant_level['m']));
        Assert.Equal((500, 500), (sword_level[71], store.GetInt("SWORD_71_LEVEL")));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(99)]
    public void Gear_that_does_not_exist_is_put_away(int number)
    {
        store.Set("SWORD_NOW_NUM", number);
        store.Set("ARMOR_NOW_NUM", number);
        store.Set("SELECT_MAKE_SWORD_NUM", number);
        // Something is in the making for a sword that doesn't exist, so the start has to end the
        // work too.
        store.Set("BLACKSMITH_MAKING_NOW", 1);
        Play();
        Assert.Equal((0, 0, 0), (sword_now_num, armor_now_num, blacksmith_making_now));
    }

    [Fact]
    public void Each_mode_keeps_its_own_stage()
    {
        store.Set("STAGE_NUM", 40);
        var game = Play();
        (is_abyss, stage_num, stage_sub_num) = (true, 57, 2);
        game.game_save();
        // In the abyss the shared stage field goes to the abyss keys, and the 40 of the normal
        // mode stays.
        Assert.Equal((40, 57, 2), (store.GetInt("STAGE_NUM"), store.GetInt("ABYSS_STAGE_NUM"), store.GetInt("ABYSS_STAGE_SUB_NUM")));

        (is_abyss, stage_num, player_act.world_boss_start_bool) = (false, 555, true);
        // During the world boss the stage of 555 belongs to neither mode, so both keys keep their
        // values.
        game.game_save();
        Assert.Equal((40, 57), (store.GetInt("STAGE_NUM"), store.GetInt("ABYSS_STAGE_NUM")));
    }

    [Fact]
    public void The_running_game_saves_at_each_new_stage_and_once_a_minute()
    {
        Play();
        gold_total = 5;
        Run(59);
        // After 59 s the gold is still only in memory; the next 1.1 s cross the minute and save
        // it.
        Assert.NotEqual("5", store.GetString("GOLD_TOTAL"));
        Run(1.1);
        Assert.Equal("5", store.GetString("GOLD_TOTAL"));
        (gold_total, stage_num) = (6, 2);
        // A tenth of a second is enough here, because the new stage triggers the save and not the
        // minute.
        Run(0.1);
        Assert.Equal(("6", 2), (store.GetString("GOLD_TOTAL"), store.GetInt("STAGE_NUM")));
    }

    private sealed class FullDisk : PreferenceStore
    {
        /// <summary>
        /// Changing this text while the game runs makes the disk fail or recover: Trouble and Safe
        /// both follow from it.
        /// </summary>
        public string Why = "";
        public override string Trouble => Why;
        public override bool Safe => Why == "";
    }

    [Fact]
    public void A_full_disk_is_told_while_playing_and_no_save_is_claimed()
    {
        var disk = new FullDisk();
        // The store has to be replaced before the restart, so that the new game works with this
        // one.
        store = disk;
        Restart();
        Play();
        // Finds the label through the saved_note on its node and reads it anew at each call, as
        // the text changes while the window is open.
        string Note() => world.Root.Find("end_pop_obj")!.Tree().First(n => n.Get<saved_note>() != null).Get<Label>()!.Text;
        world.Root.Find("end_pop_obj")!.Active = true;
        Run(0.1);
        Assert.Equal((Texts.Find("save.done"), false), (Note(), world.Root.Find("save_trouble_obj")!.Active));
        disk.Why = "No space left on device";
        Run(0.1);
        Assert.Equal((Texts.Find("save.trouble"), true), (Note(), world.Root.Find("save_trouble_obj")!.Active));
    }

    [Theory]
    [InlineData("PLAYER_LEVEL", int.MinValue, 1)]
    [InlineData("PLAYER_LEVEL", int.MaxValue, 10_000_000)]
    public void A_value_out_of_all_bounds_is_brought_into_them(string key, int value, int level)
    {
        store.Set(key, value);
        Play();
        // The bounded level also has to carry the game through some frames.
        Run(0.1);
        Assert.Equal(level, player_level);
    }

    [Fact]
    public void Gear_out_of_all_bounds_still_brings_a_bonus()
    {
        foreach (string key in SavedKeys.All.SelectMany(k => k.Names).Where(k => k.Contains("ARTIFACT") && k.EndsWith("LEVEL"))) store.Set(key, int.MaxValue);
        Play();
        // Products of such levels would turn negative if they overflowed an int, which the
        // comparison shows; an infinite bonus would already fail in the cast to decimal.
        Assert.All([gold_bonus, iron_bonus, exp_bonus, (decimal)damage_bonus, (decimal)hp_bonus, damage_total, player_max_hp], bonus => Assert.True(bonus > 0));
    }

    [Fact]
    public void Currencies_are_never_negative_and_stored_at_once()
    {
        var game = Play();
        gem_total = -30;
        game.add_res_reward(0, 0, 15, 2, 0);
        // -30 + 15 is still below zero and becomes 0. The store is right without a call to
        // game_save.
        Assert.Equal((0, 0, 2), (gem_total, store.GetInt("GEM_TOTAL"), store.GetInt("KEY_TOTAL")));
    }

    [Fact]
    public void Whatever_was_saved_survives_the_programs_sudden_end()
    {
        string folder = Directory.CreateTempSubdirectory("bloom").FullName, left = folder + "-left";
        try
        {
            using (var disk = new SaveFolder(folder))
            {
                store = disk;
                Restart();
                Play();
                gold_total = 123;
                game_manager.instance.game_save();
                // Waits until the first save is on the disk; without that the copy below might
                // lack the 123.
                Assert.True(disk.Settle());
                // The next save had just begun.
                gold_total = 456;
                game_manager.instance.get_total_set();
                // A file cut off in the middle of a tag stands for a save that was interrupted
                // while being written.
                File.WriteAllText(Path.Combine(folder, "save.new.xml"), "<map><string na");
                Directory.CreateDirectory(left);
                // The copy is made while the folder is still open, so nothing that closing it
                // might write gets in.
                foreach (string file in Directory.GetFiles(folder, "*.xml")) File.Copy(file, Path.Combine(left, Path.GetFileName(file)));
            }
            using var again = new SaveFolder(left);
            store = again;
            Restart();
            Play();
            // The start must pass over the broken file and find the last complete save, not the
            // 456.
            Assert.Equal(123, gold_total);
        }
        finally
        {
            // Both stores are disposed by now, as their using scopes end inside the try. The copy
            // may be missing if a step before it failed.
            Directory.Delete(folder, true);
            if (Directory.Exists(left)) Directory.Delete(left, true);
        }
    }

    [Fact]
    public void A_deleted_game_does_not_come_back()
    {
        store.Set("DARK_ITEM_GET_STRING", "abcdefghijklmno");
        store.Set("GOLD_TOTAL", "5000");
        var game = Play();
        // Game time stands still, so the deletion can't depend on it running.
        world.Time.Scale = 0;
        game.all_delete_intro_skip();
        Assert.Equal(["INTRO_CHK"], store.Keys);
        gold_total = 7000;
        // The old game is still in memory with its values. Neither this call nor losing the focus
        // may write them into the emptied store.
        game.get_total_set();
        world.Focus(false);
        Assert.Equal(["INTRO_CHK"], store.Keys);

        world.Open("play");
        // The fields are static and outlive the old game, so opening it anew has to reset even
        // what the dark items had set. After that, saving works again.
        Assert.Equal((0m, 0, 0, 0), (gold_total, pet_level[3], pet_up[1], dark_o_int));
        gold_total = 8;
        game_manager.instance.game_save();
        Assert.Equal("8", store.GetString("GOLD_TOTAL"));
    }
}
