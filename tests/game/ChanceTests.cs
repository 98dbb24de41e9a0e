/*
 * Finds the exact chance of each random event by fixing the draws instead of repeating attempts.
 * Has runs an attempt twice, with a draw slightly below the expected chance and one slightly
 * above, and wants success only for the first. The attempts are small functions that set up the
 * static state, call the game and report from that state whether it worked. They run many times
 * within one test, so each must put back what the previous one changed. Costs are checked by
 * giving exactly the price and expecting nothing left.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>Every chance by draws just below and just above it, and what the attempt costs.</summary>
public class ChanceTests : GameTest
{
    // Less than any draw has sides
    private const double hair = 0.0003;

    private readonly gold_get_script loot;

    /// <summary>
    /// Stage and story both start at 30; tests that depend on either set their own.
    /// </summary>
    public ChanceTests()
    {
        Play();
        loot = gold_get_script.instance;
        (stage_num, event_ok_count) = (30, 30);
    }

    /// <summary>
    /// Empties the queue first, as an attempt that succeeds may leave draws unused.
    /// </summary>
    private void Draw(params double[] shares)
    {
        world.Random.Next.Clear();
        foreach (double share in shares) world.Random.Next.Enqueue(share);
    }

    /// <summary>The draw in question comes after those of <paramref name="before"/>; whatever is drawn later fails.</summary>
    private void Has(double chance, string what, Func<bool> attempt, params double[] before)
    {
        foreach (double share in (double[])[chance - hair, chance + hair])
        {
            if (share is < 0 or > 1) continue;
            Draw([.. before, share, 0.9999]);
            Assert.True(attempt() == share < chance, $"{what}: {share}");
        }
    }

    /// <summary>
    /// Owns the swords 1 to the given number and no others; number 0 stays as it is. The count is
    /// kept apart from the levels, so it has to be renewed here before anything reads it.
    /// </summary>
    private static void Find(int swords)
    {
        for (int n = 1; n < sword_level.Length; n++) sword_level[n] = n <= swords ? 1 : 0;
        sword_script.instance.get_sword_total_count();
    }

    [Fact]
    public void Chests_after_a_boss()
    {
        bool Falls()
        {
            loot.boss_drop_test();
            return player_act.drop_wait_time == 4;
        }
        // The sides are doubles, since 1 / sides would be 0 in whole numbers. Each pair of rows
        // holds both ends of a step: 4 swords still mean one in 2, and 5 mean one in 3.
        foreach (var (swords, sides) in ((int, double)[])
        [
            (0, 2), (4, 2), (5, 3), (9, 3), (10, 4), (14, 4), (15, 5), (19, 5), (20, 6), (24, 6), (25, 7), (29, 7), (30, 8), (39, 8),
            (40, 9), (49, 9), (50, 10), (59, 10), (60, 11), (69, 11), (70, 12), (71, 12),
        ])
        {
            Find(swords);
            Has(1 / sides, $"{swords} swords", Falls, 0.5);
        }
        foreach (var (luck, sides) in ((int, double)[])[(0, 8), (99, 8), (100, 7), (299, 7), (300, 6), (499, 6), (500, 5), (699, 5), (700, 4), (999, 4), (1000, 3)])
        {
            stat_lucky = luck;
            // The 0.9999 makes the draw that depends on the swords fail, so that the one after it,
            // which depends on luck, decides. The swords stay at the 71 of the last loop.
            Has(1 / sides, $"luck {luck}", Falls, 0.5, 0.9999);
        }
    }

    [Fact]
    public void Remains_of_a_sword_in_a_chest()
    {
        foreach (var (swords, sides) in ((int, double)[])[(1, 1), (9, 1), (10, 2), (39, 2), (40, 3), (49, 3), (50, 4), (59, 4), (60, 5), (70, 5)])
            Has(1 / sides, $"{swords} swords", () =>
            {
                stage_num = 740;
                // Also removes the -1 that a successful attempt left behind, which would otherwise
                // make the next one look successful.
                Find(swords);
                loot.sword_get_void();
                return sword_level.Contains(-1);
            });
    }

    [Fact]
    public void What_a_golden_chest_holds()
    {
        monster_script.monster_face_num = 31;
        // Empties the places where a find could land, opens a chest and tells from them what came
        // out. Only sword 1 is owned, so a level on sword 2 means that a sword was found.
        string Opened()
        {
            (armor_save_string, summon_wolf_lv, better_artifact_script.treasure_save_string) = ("", 0, "");
            Find(1);
            loot.gold_chest_roll();
            return armor_save_string.Trim('0') != "" ? "suit" : summon_wolf_lv > 0 ? "summon" : sword_level[2] != 0 ? "sword" : better_artifact_script.treasure_save_string != "" ? "super" : "";
        }
        foreach (var (story, rolls) in ((int, string[])[])
        [
            (18, ["super", "super", "super", "super", "super", "super", "super"]),
            (19, ["suit", "summon", "summon", "sword", "super", "super", "super"]),
            (499, ["suit", "summon", "summon", "sword", "super", "super", "super"]),
            (500, ["suit", "summon", "summon", "sword", "sword", "sword", "super"]),
        ])
        {
            (stage_num, event_ok_count) = (510, story);
            for (int roll = 0; roll < 15; roll++)
            {
                // Aims at the middle of one of 15 equal parts: roll 3 is 3.5 / 15 = 0.233. The
                // lists name seven results, and the last stands for all rolls from 6 to 14.
                Draw((roll + 0.5) / 15, 0, 0);
                Assert.Equal((story, roll, rolls[Math.Min(roll, 6)]), (story, roll, Opened()));
            }
        }
        foreach (var (stage, chances) in ((int, double)[])[(351, 0), (352, 23), (410, 25), (430, 27), (1000, 55)])
        {
            stage_num = stage;
            // The first draw, 0.99, passes by the suits, summons and swords, and the second
            // decides on the super artifact: 23 / 200 = 0.115 at stage 352. At stage 351 the
            // chance is 0, so only the failing side is tried.
            Has(chances / 200, $"stage {stage}", () => Opened() == "super", 0.99);
        }
    }

    [Fact]
    public void Stars_and_what_they_cost()
    {
        better_artifact_level[8] = 20;
        // The rows hold the borders between the steps: certain up to 4 stars, then 80 percent up
        // to 9. From 16 stars on the chance stays at 10.
        foreach (var (stars, percent) in ((int, int)[])
        [
            (0, 100), (4, 100), (5, 80), (9, 80), (10, 25), (11, 15), (12, 14), (13, 13), (14, 12), (15, 11), (16, 10), (30, 10),
        ])
            foreach (int sword in (int[])[0, 71])
                Has(percent / 100.0, $"star {stars}", () =>
                {
                    // Set back each time, so that what an earlier attempt left cannot change the
                    // percentage.
                    sword_script.sword_strengthen_up_bottom = 0;
                    game_manager.instance.strengthen_sword_level_list[sword] = stars;
                    sword_script.select_sword_num = sword;
                    (gem_total, red_gem_total) = (15 * (stars + 1) * (sword + 1), 5 * (stars + 1) * (sword + 1));
                    sword_script.instance.strengthen_sword();
                    // The price is due whether the attempt succeeds or not. For sword 71 with 10
                    // stars it is 15 * 11 * 72 = 11880 gems and 5 * 11 * 72 = 3960 red ones.
                    Assert.Equal((0, 0), (gem_total, red_gem_total));
                    return game_manager.instance.strengthen_sword_level_list[sword] > stars;
                });
    }

    [Fact]
    public void Upgrades_and_what_they_cost()
    {
        var (suits, artifacts, supers) = (armor_script.instance, treasure_script.instance, better_artifact_script.instance);
        better_artifact_level[11] = 2; // artifact 6 may rise above 20
        foreach (var (level, percent) in ((int, int)[])[(1, 100), (9, 100), (10, 30), (11, 20), (12, 19), (13, 18), (14, 17), (15, 16), (16, 15), (19, 15), (20, 15), (21, 30)])
        {
            Tries(1, artifact_level, 6, gems: 200 * level, 0, artifacts.treasure_upgrade_click, artifacts.treasure_upgrade_btn_ok_click);
            // Only artifact 6 is tried at levels 20 and 21, as its limit was raised above.
            if (level >= 20) continue;
            Tries(1, artifact_level, 30, gems: 400 * level, 0, artifacts.treasure_upgrade_click, artifacts.treasure_upgrade_btn_ok_click);
            Tries(0, armor_level, 7, 0, redGems: 60 * (level + 1), suits.upgrade_pop_open_set, suits.armor_upgrade_btn_ok_click);
            Tries(2, better_artifact_level, 7, 0, redGems: 150 * level, supers.treasure_upgrade_click, supers.treasure_upgrade_btn_ok_click);

            // Chooses the thing, improves it and checks price, level and favour. The kinds are 0
            // for suits, 1 for artifacts and 2 for super artifacts, in the order of the favours
            // below. At level 10 a suit costs 60 * 11 = 660 red gems and artifact 30 costs 400 *
            // 10 = 4000 gems.
            void Tries(int kind, int[] levels, int num, int gems, int redGems, Action<int> choose, Action improve) =>
                Has(percent / 100.0, $"number {num} at level {level} for {gems} gems, {redGems} red ones", () =>
                {
                    armor_script.armor_level_up_bottom = treasure_script.artifact_level_up_bottom = better_artifact_script.artifact_level_up_bottom = 0;
                    (levels[num], gem_total, red_gem_total) = (level, gems, redGems);
                    choose(num);
                    improve();
                    Assert.Equal((0, 0), (gem_total, red_gem_total));
                    bool improved = levels[num] > level;
                    // A failure favours the next attempt at its own kind.
                    int[] favours = [armor_script.armor_level_up_bottom, treasure_script.artifact_level_up_bottom, better_artifact_script.artifact_level_up_bottom];
                    // Two checks in one: the own favour is 5 after a failure and 0 after a
                    // success, and the sum equals it, so the other kinds got nothing.
                    Assert.Equal((improved ? 0 : 5, favours.Sum()), (favours[kind], favours[kind]));
                    return improved;
                });
        }
    }

    [Fact]
    public void Letters_for_a_sword_and_finds_of_a_sweep()
    {
        Has(0.3, "three letters", () =>
        {
            sword_script.instance.set_sword_enchant();
            return game_manager.instance.get_now_sword_enchant(0).Length == 3;
        });
        Has(3 / 25.0, "a runner's artifact", () =>
        {
            // Starts from no artifacts, so that a sum of 1 means exactly one find.
            Array.Clear(artifact_level);
            loot.reward_artifact();
            return artifact_level.Sum() == 1;
        });
    }

    [Fact]
    public void The_merchant_his_offers_and_prices()
    {
        var merchant = dark_shop_script.instance;
        event_ok_count = 499;
        // His chance grows with the stage: 351 / 1500 = 0.234. Open mark and remembered stage are
        // put back before each attempt, so that an earlier visit does not decide this one.
        foreach (int stage in (int[])[351, 353, 750, 1499])
            Has(stage / 1500.0, $"he comes at stage {stage}", () =>
            {
                (stage_num, home_ui_script.dark_shop_open_bool) = (stage, false);
                store.Set("REMEMBER_DARK_SHOP_STAGE", 0);
                home_ui_script.instance.ui_chk();
                return home_ui_script.dark_shop_open_bool;
            });

        home_ui_script.dark_shop_open_bool = true;
        string Price(int offer) => world.Root.Find($"dark_offer_{offer}")!.Find("price_amount")!.Get<Label>()!.Text;
        Has(0.25, "two offers", () =>
        {
            merchant.dark_dice_set();
            merchant.dark_shop_set();
            return world.Root.Find("dark_offer_2")!.Active;
        });

        event_ok_count = 500;
        int[] thousands = [40, 15, 15, 20, 20, 20, 20, 20, 15, 30, 30, 25, 25, 30, 25];
        // Prices lie within a fifth of the listed thousands, in steps of 100. The first relic
        // costs from 40 * 800 = 32000 to 40 * 1200 - 100 = 47900.
        for (int relic = 0; relic < 15; relic++)
            foreach (var (share, price) in ((double, int)[])[(0, thousands[relic] * 800), (0.9999, thousands[relic] * 1200 - 100)])
            {
                // Each letter stands for a relic already bought. Taking one out leaves only that
                // relic to offer: for relic 2 it is the c.
                dark_shop_script.dark_item_get_string = "abcdefghijklmno".Remove(relic, 1);
                Draw(0, share); // the only one left, and its price
                merchant.dark_dice_set();
                merchant.dark_shop_set();
                Assert.Equal((relic, Plain.Text(price)), (relic, Price(1)));
            }
    }
}
