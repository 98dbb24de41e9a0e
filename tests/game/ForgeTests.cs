/*
 * Follows a blueprint through the forge until it is a sword, and checks that it is paid for once
 * and keeps its level through waiting, restarts and repeated signals. Begin stores blueprints as
 * sword level -1, starts the game and opens the forge window. Tests then pick one with
 * select_make_sword and click for iron, gems or an ad. A level of 1 marks the finished sword,
 * while blacksmith_making_now is 1 as long as the anvil is busy.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>A blueprint becomes a sword once, for one payment, whatever happens on the way.</summary>
public class ForgeTests : GameTest
{
    private blacksmith_script forge = null!;

    private void Begin(params int[] blueprints)
    {
        store.Set("EVENT_OK_COUNT", 5);
        // Stored before Play, since the game reads the levels as it loads.
        foreach (int n in blueprints) store.Set($"SWORD_{n}_LEVEL", -1);
        Play();
        Run(1);
        forge = blacksmith_script.instance;
        home_ui_script.pop_open_name = "blacksmith";
        home_ui_script.instance.pop_open_2();
    }

    [Theory]
    [InlineData(1, 0, 10, 50, "0:30")]
    [InlineData(2, 0, 29, 100, "1:00")]
    [InlineData(2, 3, 28, 100, "1:00")]
    [InlineData(10, 0, 2088, 500, "5:00")]
    [InlineData(35, 30, 3600500, 1750, "17:30")]
    [InlineData(71, 0, 101501476864, 3550, "35:30")]
    public void Iron_gems_and_time_follow_from_the_sword(int num, int discount, long iron, int gems, string time)
    {
        // Gems are 50 and seconds 30 for each step of the sword's number: sword 35 costs 1750 gems
        // and takes 1050 seconds, or 17:30. The discount touches the iron alone: 3 percent off 29
        // leaves 28.
        Begin(num);
        sword_make_bonus = discount;
        forge.select_make_sword(num);
        Assert.Equal(time, Text("blacksmith_maje_time_text"));

        (iron_total, gem_total) = (iron - 1, gems - 1);
        // One short of either price, both clicks must leave purse, level and anvil alone and show
        // the notice.
        forge.blacksmith_make_iron_click();
        forge.blacksmith_make_gem_click();
        Assert.Equal((iron - 1, gems - 1, -1, 0, true), (iron_total, gem_total, sword_level[num], blacksmith_making_now, IsOn("blacksmith_no_cost_obj")));

        (iron_total, gem_total) = (iron, gems);
        forge.blacksmith_make_iron_click();
        // Iron is taken at the start, but the level stays -1 until the time is up.
        Assert.Equal((0m, 1, -1), (iron_total, blacksmith_making_now, sword_level[num]));
        forge.blacksmith_make_gem_click(); // the anvil is taken
        forge.blacksmith_make_iron_click();
        Assert.Equal((gems, 1), (gem_total, archive_script.blacksmith_make_count));
    }

    [Fact]
    public void Gems_make_it_at_once_and_the_hero_can_take_it()
    {
        Begin(3, 17);
        Assert.Equal([3, 17], Enumerable.Range(0, Sword.Count).Where(n => IsOn($"make_box_{n}")));
        gem_total = 150;
        forge.select_make_sword(3);
        forge.blacksmith_make_gem_click();
        // Paid with gems, the sword is finished within the click and already stored, without any
        // time passing.
        Assert.Equal((1, 1, 0, 3, true), (sword_level[3], store.GetInt("SWORD_3_LEVEL"), gem_total, sword_script.new_sword_num, IsOn("new_weapon")));
        Assert.Equal([17], Enumerable.Range(0, Sword.Count).Where(n => IsOn($"make_box_{n}")));

        // The enchantment is put in place before the sword is taken up, as taking it up is what
        // sets enchant_level.
        game_manager.instance.enchant_dic["SWORD_3_ENCHANT"] = "c";
        forge.btn_blacksmith_now_use();
        Assert.Equal((3, 1, ""), (sword_now_num, enchant_level['c'], home_ui_script.pop_open_name));
    }

    [Fact]
    public void It_goes_on_while_the_game_is_closed()
    {
        Begin(40);
        iron_total = 1_000_000_000;
        forge.select_make_sword(40);
        forge.blacksmith_make_iron_click();
        Assert.Equal(1200, blacksmith_time_total);
        Run(10);
        PlayAgain(after: 600);
        Run(1);
        Assert.Equal((-1, 1), (sword_level[40], blacksmith_making_now));
        // Of 1200 seconds, 10 pass in play, 600 while closed and about one after opening, which
        // leaves some 9:49. The next 600 exceed the rest and finish the sword.
        Assert.StartsWith("9:4", Text("blacksmith_maje_time_text"));
        PlayAgain(after: 600);
        Run(1);
        Assert.Equal((1, 0, true), (sword_level[40], blacksmith_making_now, IsOn("forge_done")));
    }

    [Fact]
    public void The_programs_sudden_end_loses_neither_iron_nor_sword()
    {
        Begin(1);
        iron_total = 10;
        forge.select_make_sword(1);
        forge.blacksmith_make_iron_click();
        // 100 seconds outlast the 30 that sword 1 needs, so after the restart the iron must still
        // be spent and the sword finished.
        clock = clock.AddSeconds(100);
        Restart();
        Play();
        Run(1);
        Assert.Equal((0m, 1), (iron_total, sword_level[1]));
    }

    [Fact]
    public void Told_twice_that_it_is_done_it_keeps_the_swords_level()
    {
        Begin(1);
        gem_total = 50;
        forge.select_make_sword(1);
        forge.blacksmith_make_gem_click();
        sword_level[1] = 30;
        // The sword has grown to level 30 by now; a second end may show the final step again but
        // must not put the level back to 1.
        forge.blacksmith_make_end(); // a clip was running as the time ended
        forge.blacksmith_first_set();
        Assert.Equal((30, true), (sword_level[1], IsOn("blacksmith_make_step_4_obj")));
    }

    [Theory]
    [InlineData(0, 0, 7)]
    [InlineData(50, 49, 8)]
    public void With_the_monthly_card_nobody_waits(int allowance, int left, int jelly)
    {
        store.Set("dollar", 7);
        Begin(2);
        (iron_total, vip_days_30, vip_guodong_limit) = (29, 1, allowance);
        forge.select_make_sword(2);
        forge.blacksmith_make_iron_click();
        // An allowance of 50 drops to 49 and adds one to "dollar", 7 to 8. With none left the
        // sword is still finished, but nothing is added.
        forge.blacksmith_make_ad_click();
        Assert.Equal((1, left, jelly), (sword_level[2], vip_guodong_limit, store.GetInt("dollar")));
        Run(3);
        Assert.Equal(0, blacksmith_making_now);
    }

    [Fact]
    public void The_golden_anvil_needs_no_time()
    {
        Begin(5);
        (iron_total, artifact_shop[2]) = (1000, 1);
        forge.select_make_sword(5);
        // Sword 5 would otherwise take 150 seconds. The anvil removes the wait but not the price:
        // 192 of the 1000 iron are spent.
        Assert.Equal("0:00", Text("blacksmith_maje_time_text"));
        forge.blacksmith_make_iron_click();
        Assert.Equal((1, 0, 808m), (sword_level[5], blacksmith_making_now, iron_total));
    }

    [Fact]
    public void A_new_blueprint_is_marked_until_it_was_seen()
    {
        Begin(1, 2);
        // Begin leaves the forge open, so it is closed first; otherwise the mark would be tested
        // with the window already in view.
        home_ui_script.instance.pop_close();
        blacksmith_script.new_sword_get_num = 2;
        forge.new_home_blacksmith_icon_chk();
        Assert.True(IsOn("new_blacksmith"));
        home_ui_script.pop_open_name = "blacksmith";
        home_ui_script.instance.pop_open_2();
        // Opening and closing the forge counts as having seen the blueprint, and the mark must be
        // gone afterwards.
        home_ui_script.instance.pop_close();
        Assert.False(IsOn("new_blacksmith"));
    }
}
