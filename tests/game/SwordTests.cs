/*
 * Checks swords from the table Sword.All through sword_script to the labels, the static fields and
 * the store. Begin starts the game and must run before swords is used; Select clicks a sword and
 * waits half a second, since upgrading, wielding, enchanting and adding stars work on the selected
 * one. Levels, gold and gems are written straight into the static fields. Where chance decides,
 * the test queues its shares in world.Random.Next, so that the outcome is known.
 */
using System.Globalization;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>One sword after another: its numbers, its price, and everything that makes it better.</summary>
public class SwordTests : GameTest
{
    private sword_script swords = null!;

    private void Begin()
    {
        Play();
        swords = sword_script.instance;
    }

    private void Select(int num)
    {
        swords.sword_click(num);
        Run(0.5);
    }

    [Theory]
    [InlineData(0, 1, 0, 9, 10, 3)]
    [InlineData(5, 20, 0, 922, 1001, 3879)]
    [InlineData(12, 50, 10, 75701, 78670, 323342)]
    [InlineData(30, 100, 0, 251776114, 256799603, 1210660889)]
    [InlineData(62, 1, 0, 297770055003, 0, 40456777473)]
    [InlineData(71, 500, 0, 28104235532210029, 0, 0)]
    public void Level_and_number_make_the_attack(int num, int level, int discount, long attack, long next, long cost)
    {
        Begin();
        (sword_level[num], upgrade_bonus) = (level, discount);
        swords.sword_atk_set(num);
        Assert.Equal(attack, sword_script.sword_atk);
        // A 0 in the row means that this value isn't compared, as with both in the last row.
        if (next > 0) Assert.Equal(next, swords.damage_next);
        if (cost > 0) Assert.Equal(cost, sword_script.upgrade_cost);
    }

    // A slip in the long table shows: every sword strikes, costs and asks for so much more than the one before.
    [Fact]
    public void Swords_grow_evenly()
    {
        // Each sword is measured against the one before it, so the first pair is 12 and 11;
        // smaller numbers aren't covered.
        for (int n = 12; n < Sword.Count; n++)
        {
            var (sword, before) = (Sword.All[n], Sword.All[n - 1]);
            Assert.InRange((double)sword.Attack / before.Attack, 1.4499, 1.4602);
            Assert.InRange((double)sword.NeedWithRelic / sword.Need, 0.69, 0.712);
            Assert.InRange((double)sword.Need / before.Need, 1.03, 1.21);
            // The iron of the king's sword stands outside the series. It is skipped, and the sword
            // after it is compared with the one before the king's.
            if (n != Sword.King) Assert.InRange((double)sword.Iron / (n == Sword.King + 1 ? Sword.All[n - 2] : before).Iron, 1.295, 1.303);
        }
    }

    [Fact]
    public void Gold_buys_a_level_at_exactly_its_price()
    {
        Begin();
        // Exactly the price of the first step, as in the first row of the table above. The second
        // click finds 0 gold and must change neither level nor count.
        gold_total = 3;
        Select(0);
        Assert.Equal(("lv.1", "9", "+1", "10"), (Text("weapon_select_lv_text"), Text("weapon_select_damage_text"), Text("weapon_upgrade_plus_text"), Text("weapon_upgrade_next_text")));
        swords.weapon_upgrade_click();
        Run(0.5);
        Assert.Equal(("lv.2", "10", 0m, 1), (Text("weapon_select_lv_text"), Text("weapon_select_damage_text"), gold_total, archive_script.upgrade_count));
        Assert.Equal((2, "0"), (store.GetInt("SWORD_0_LEVEL"), store.GetString("GOLD_TOTAL")));

        swords.weapon_upgrade_click();
        Assert.Equal((2, 0m, 1), (sword_level[0], gold_total, archive_script.upgrade_count));
    }

    [Fact]
    public void The_price_is_that_of_the_selected_sword_whatever_was_computed_since()
    {
        Begin();
        (sword_level[30], gold_total) = (100, 2_000_000_000);
        Select(30);
        // Computes again between the choice and the click. The price taken must still be
        // 1210660889, that of sword 30 at level 100, whatever this call left in the shared
        // upgrade_cost.
        swords.damage_total_set(); // a new stage in auto-play
        swords.weapon_upgrade_click();
        Assert.Equal((101, 2_000_000_000m - 1210660889), (sword_level[30], gold_total));
    }

    [Fact]
    public void The_last_sword_has_a_top_and_costs_nothing_there()
    {
        // The most gold a decimal can hold, so a lack of gold can't be the reason why level 500
        // isn't raised.
        Begin();
        (sword_level[71], gold_total) = (500, decimal.MaxValue);
        Select(71);
        swords.weapon_upgrade_click();
        Assert.Equal((500, decimal.MaxValue, 0), (sword_level[71], gold_total, archive_script.upgrade_count));
    }

    /// <summary>
    /// The hero is level 2 and sword 1 asks for 3: the upgrade goes through, but sword 0 stays in
    /// his hand.
    /// </summary>
    [Fact]
    public void Who_is_too_young_may_improve_a_sword_but_not_wield_it()
    {
        Begin();
        (player_level, sword_level[1], gold_total) = (2, 1, 1000);
        Select(1);
        Assert.EndsWith("3", Text("weapon_use_no_level"));
        Assert.False(IsOn("enchant_btn_obj"));
        swords.sword_use_click();
        swords.weapon_upgrade_click();
        Assert.Equal((0, 2), (sword_now_num, sword_level[1]));

        // Relic "i" lowers the level that swords ask for. It takes effect through sword_limit_set,
        // so the sword is selected again only after that.
        dark_shop_script.dark_item_get_string = "i";
        game_manager.instance.sword_limit_set();
        Select(1);
        swords.sword_use_click();
        Assert.Equal((1, 1), (sword_now_num, store.GetInt("SWORD_NOW_NUM")));
    }

    /// <summary>
    /// Swords 63 and 65 show each other's picture. Sword 64 shows its own from intro 3 on, but 036
    /// at intro 2.
    /// </summary>
    [Theory]
    [InlineData(63, 100, "weapon/065")]
    [InlineData(65, 100, "weapon/063")]
    [InlineData(64, 3, "weapon/064")]
    [InlineData(64, 2, "weapon/036")] // the prologue shows the hero as he will be one day
    public void The_hand_holds_what_is_equipped(int num, int intro, string hand)
    {
        Begin();
        (player_level, sword_level[num]) = (9000, 1);
        Select(num);
        swords.sword_use_click();
        // Set only after the sword is in use; sword_now_set then draws the hand again for this
        // state of the prologue.
        intro_chk = intro;
        swords.sword_now_set();
        Assert.Equal(hand, player_act.instance.player_skeleton_ani.Attached("weapon"));
    }

    /// <summary>
    /// The higher number wins, not the higher level: 9 at level 1 goes before 5 at level 200. Hero
    /// level 23 is too low for sword 9 unless relic "i" helps, and level 2 is too low for both, so
    /// 0 stays.
    /// </summary>
    [Theory]
    [InlineData(30, "", 9)]
    [InlineData(23, "", 5)]
    [InlineData(23, "i", 9)]
    [InlineData(2, "", 0)]
    public void The_relic_takes_up_the_highest_sword_that_the_hero_may_wield(int level, string relics, int chosen)
    {
        Begin();
        (player_level, sword_level[5], sword_level[9], dark_shop_script.dark_item_get_string) = (level, 200, 1, relics);
        game_manager.instance.enchant_dic["SWORD_9_ENCHANT"] = "b";
        game_manager.instance.sword_limit_set();
        swords.auto_sword_set();
        Assert.Equal(0, sword_now_num); // without it nothing changes
        auto_sword_get = 1;
        swords.auto_sword_set();
        // Letter b belongs to sword 9 and counts only if that sword was chosen.
        Assert.Equal((chosen, chosen == 9 ? 1 : 0), (sword_now_num, enchant_level['b']));
    }

    [Fact]
    public void The_list_shows_what_is_owned_and_what_is_new()
    {
        Begin();
        (sword_level[3], sword_level[4], sword_level[7], player_level) = (-1, 1, 2, 10);
        sword_script.new_sword_num = 7;
        swords.weapon_all_set();
        // Sword 3, with level -1, isn't owned and stays off the list.
        Assert.Equal([0, 4, 7], Enumerable.Range(0, Sword.Count).Where(n => IsOn($"weapon_box_{n}")));
        // The first sword isn't counted: 2 of the other 71 make 2.8%, whereas 3 of 72 would make
        // 4.2%.
        Assert.Equal(("2.8%", true), (Text("sword_collect_p_text"), IsOn("new_weapon")));
        Assert.True(IsOn("up_icon_4") && IsOn("up_icon_7"));

        // Looking at the new sword is enough to take its sign away.
        swords.sword_click(7);
        swords.sword_get_set();
        Assert.False(IsOn("new_weapon"));
        for (int n = 1; n < Sword.Count; n++) sword_level[n] = 1;
        swords.sword_get_set();
        Assert.Equal("100%", Text("sword_collect_p_text"));
    }

    [Theory]
    [InlineData(3, 200)] // where the player left it
    [InlineData(70, 794)] // where the sword in his hand can be seen
    public void The_list_opens_where_it_is_of_use(int worn, float at)
    {
        Begin();
        for (int n = 1; n < Sword.Count; n++) sword_level[n] = 1;
        sword_now_num = worn;
        var list = world.Root.Find("weapon_rows")!.Parent!.Parent!.Get<ScrollList>()!;
        for (int time = 0; time < 2; time++)
        {
            home_ui_script.pop_open_name = "weapon";
            home_ui_script.instance.pop_open_2();
            Run(0.1);
            // The first opening only sets the place; the second is measured. With sword 3 worn the
            // list stays at 200, with 70 it moves on to 794.
            if (time == 0) list.To(200);
            else Assert.Equal(at, list.Offset, 1f);
            home_ui_script.instance.pop_close();
        }
    }

    [Fact]
    public void The_demon_kings_sword_keeps_the_level_it_has()
    {
        Begin();
        swords.king_sword_get();
        Assert.Equal((1, 1, 0, true), (sword_level[62], store.GetInt("SWORD_62_LEVEL"), sword_now_num, IsOn("new_weapon")));
    }

    [Fact]
    public void An_enchantment_costs_100_red_gems_and_every_further_one_500()
    {
        Begin();
        // One gem short of the first price, so nothing is drawn and nothing paid.
        red_gem_total = 99;
        Select(0);
        swords.weapon_enchant();
        Assert.Equal((99, ""), (red_gem_total, game_manager.instance.get_now_sword_enchant(0)));

        red_gem_total = 600;
        // The second share picks index 1 of 13, which is b. The third picks index 3 of the 12 left
        // and gives d, so the letters behind the gap have not moved up; otherwise it would be e.
        foreach (double share in (double[])[0.5, 1.5 / 13, 3.5 / 12]) world.Random.Next.Enqueue(share); // two letters: the second, then the fourth of what is left
        swords.weapon_enchant();
        Assert.Equal(("bd", 500, 1, 1), (store.GetString("SWORD_0_ENCHANT"), red_gem_total, enchant_level['b'], enchant_level['d']));
        Assert.Equal("<color=#00FFFC>攻击力 +12%</color>\n<color=#00FFFC>狂热时间 +0.5s</color>", Text("sword_enchant_text"));

        // The sword has letters now, so this draw takes the remaining 500. The one after it can't
        // be paid and leaves the gems at 0.
        swords.weapon_enchant();
        Assert.Equal((0, 2), (red_gem_total, game_manager.instance.get_now_sword_enchant(0).Distinct().Take(2).Count()));
        swords.weapon_enchant();
        Assert.Equal(0, red_gem_total);
    }

    [Fact]
    public void The_letters_of_another_sword_wait_until_it_is_equipped()
    {
        Begin();
        (sword_level[1], player_level, red_gem_total) = (1, 9, 100);
        Select(1);
        swords.weapon_enchant();
        // The letters were drawn for sword 1 while sword 0 is in the hand; they start to count
        // when sword 1 is put to use.
        Assert.Equal(0, enchant_level.Sum());
        swords.sword_use_click();
        Assert.True(enchant_level.Sum() >= 2);
    }

    [Fact]
    public void A_draw_never_repeats_itself()
    {
        Begin();
        Assert.Equal(5, swords.CreatAndOutputRandom(13, 5).Distinct().Count(n => n is >= 0 and < 13));
        // Five are asked of three, so the draw ends with the three there are.
        Assert.Equal([0, 1, 2], swords.CreatAndOutputRandom(3, 5).Order());
        // Numbers 0 to 12 are the letters a to m. 13 gives n, which has no text, and 14 falls back
        // to a.
        Assert.Equal(("a", "m", "n", "a", ""), (sword_script.get_enchant_for_num(0), sword_script.get_enchant_for_num(12), sword_script.get_enchant_for_num(13),
            sword_script.get_enchant_for_num(14), sword_script.get_enchant_text("n")));
    }

    /// <summary>
    /// Gives sword 0 its stars and exactly the price of one more, 15 gems and 5 red gems for each
    /// star counted with the new one: from 10 stars that is 165 and 55. Artifact 8 at level 20
    /// keeps its limit out of the way, and clearing the queue makes share the next draw.
    /// </summary>
    private void Strengthen(int stars, int pity, double share)
    {
        game_manager.instance.strengthen_sword_level_list[0] = stars;
        sword_script.sword_strengthen_up_bottom = pity;
        (gem_total, red_gem_total, better_artifact_level[8]) = (15 * (stars + 1), 5 * (stars + 1), 20);
        world.Random.Next.Clear();
        world.Random.Next.Enqueue(share);
        swords.strengthen_sword();
    }

    /// <summary>
    /// At 10 stars with a favour of 15, a draw of 0.395 wins and 0.405 loses, so the chance is
    /// about 40%. A failure adds 5 to the favour and a win sets it to 0, except at 4 stars, where
    /// the 15 stay.
    /// </summary>
    [Theory]
    [InlineData(4, 15, 0.99, 5, 15)] // sure, and the favour waits
    [InlineData(10, 15, 0.395, 11, 0)]
    [InlineData(10, 15, 0.405, 10, 20)]
    [InlineData(16, 90, 0.999, 17, 0)]
    public void A_failed_star_costs_the_same_and_favours_the_next(int stars, int pity, double share, int then, int pityThen)
    {
        Begin();
        Select(0);
        Strengthen(stars, pity, share);
        Assert.Equal((then, pityThen, 0, 0), (game_manager.instance.strengthen_sword_level_list[0], sword_script.sword_strengthen_up_bottom, gem_total, red_gem_total));
        Assert.Equal((then, pityThen), (store.GetInt("STRENGTHEN_SWORD_0"), store.GetInt("SWORD_STRENGTHEN_UP_BOTTOM")));
    }

    [Fact]
    public void Stars_end_where_the_artifact_ends_and_are_never_given_for_too_little()
    {
        Begin();
        Select(0);
        // At artifact level 1 six stars are the end, so the try is refused and the 1000 gems stay.
        better_artifact_level[8] = 1;
        (gem_total, red_gem_total, game_manager.instance.strengthen_sword_level_list[0]) = (1000, 1000, 6);
        swords.strengthen_sword();
        Assert.Equal((6, 1000, true, false), (game_manager.instance.strengthen_sword_level_list[0], gem_total, IsOn("sword_strengthen_no_better_lv_pop"), IsOn("strengthen_btn")));

        (red_gem_total, game_manager.instance.strengthen_sword_level_list[0]) = (4, 0);
        // Gems are plenty, but 4 red gems are one short of the 5 for the first star, and neither
        // kind is taken.
        swords.strengthen_sword();
        Assert.Equal((0, 1000, 4, true), (game_manager.instance.strengthen_sword_level_list[0], gem_total, red_gem_total, IsOn("sword_strengthen_no_gem_pop")));
    }

    /// <summary>
    /// now and next are shares of the attack: with 10028 and 4 stars, 0.08 adds 802.24 before the
    /// number is shortened. They are written as text because an attribute can't hold a decimal.
    /// </summary>
    [Theory]
    [InlineData(4, "0.08", "0.09999999")]
    [InlineData(10, "0.2", "0.25")]
    [InlineData(12, "0.3", "0.35")]
    public void Stars_add_to_what_is_shown(int stars, string now, string next)
    {
        Begin();
        (sword_level[0], better_artifact_level[8]) = (300, 20); // 10028
        game_manager.instance.strengthen_sword_level_list[0] = stars;
        Select(0);
        swords.open_strengthen_win();
        Run(0.5);
        Assert.Equal($"{Short(1)}<color=#67D3EB>+{Short(decimal.Parse(now, CultureInfo.InvariantCulture))}</color>", Text("weapon_select_damage_text"));
        Assert.Equal(("+" + Short(decimal.Parse(now, CultureInfo.InvariantCulture)), "+" + Short(decimal.Parse(next, CultureInfo.InvariantCulture))),
            (Text("strengthen_damage_text"), Text("strengthen_add_damage_text")));
    }

    private static string Short(decimal share)
    {
        // The result comes back through the static number_string, which the next conversion
        // overwrites. sword_atk must already belong to the sword in question, so Select comes
        // first.
        game_manager.instance.number_string_convert(sword_script.sword_atk * share);
        return number_string;
    }
}
