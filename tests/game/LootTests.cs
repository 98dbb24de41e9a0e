/*
 * Drops loot through gold_get_script and compares the totals in game_manager, first for single
 * pickups, then for kills, bosses, chests and won runs. Pickups normally fly and pay on arrival;
 * PaidAtOnce switches that off where only the amounts matter. Draw lines up the random numbers
 * that item_drop will use, and pieces turns a total back into a number of pickups. Drops of a kill
 * still come out over a short time, which is why Run follows them.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>What falls with monsters and bosses, and how it reaches the player.</summary>
public class LootTests : GameTest
{
    private readonly gold_get_script loot;

    public LootTests()
    {
        Play();
        loot = gold_get_script.instance;
        (stage_num, monster_script.now_monster_num) = (1, 1);
    }

    private void PaidAtOnce() => option_script.res_show_bool = false;

    /// <summary>Random draws as shares, so that a draw of n sides comes out as the wanted side.</summary>
    private void Draw(params (int Side, int Sides)[] draws)
    {
        // Aims at the middle of a side, so that rounding can't tip it into the next: side 45 of
        // 100 becomes 0.455. The draws are used up in order, so they must be queued as the code
        // rolls them.
        foreach (var (side, sides) in draws) world.Random.Next.Enqueue((side + 0.5) / sides);
    }

    /// <summary>
    /// The worth fits 0.3 × stage² + 1: stage 10 gives 31, and a bonus of 50% adds 15.5, counted as
    /// 16, which makes 47. Beyond stage 500 it is multiplied: 75301 × 2 = 150602 at 501, 243001 × 5
    /// at 900 and 243541 × 6 at 901.
    /// </summary>
    [Fact]
    public void A_coin_is_worth_more_in_later_stages()
    {
        foreach (var (stage, bonus, worth) in ((int stage, int bonus, int worth)[])
        [
            (1, 0, 1), (5, 0, 9), (10, 0, 31), (10, 50, 47), (100, 250, 10503), (500, 0, 75001), (501, 0, 150602), (900, 0, 1215005),
            (901, 0, 1461246),
        ])
        {
            PaidAtOnce();
            (stage_num, gold_bonus, gold_total) = (stage, bonus, 0);
            loot.gold_drop();
            Assert.Equal((stage, worth), (stage, gold_total));
        }
    }

    /// <summary>
    /// Iron fits 0.1 × stage² + 1, so 491 at stage 70, and is six times that at 2400. Keys fit
    /// stage / 20 + 1: 70 / 20 = 3.5 counts as 4 and gives 5. The statue's level changes neither of
    /// them, and a gem is always one.
    /// </summary>
    [Fact]
    public void So_are_iron_keys_and_red_gems()
    {
        foreach (var (stage, statue, iron, keys, red_gems) in ((int stage, int statue, int iron, int keys, int red_gems)[])
        [
            (5, 0, 3, 1, 1), (10, 0, 11, 1, 1), (11, 0, 13, 2, 1), (51, 0, 261, 4, 2), (70, 0, 491, 5, 2), (150, 50, 2251, 9, 5),
            (2400, 20, 3456006, 121, 31),
        ])
        {
            PaidAtOnce();
            (stage_num, shenxiang_level[8]) = (stage, statue);
            (iron_total, key_total, gem_total, red_gem_total) = (0, 0, 0, 0);
            loot.iron_drop();
            loot.key_drop();
            loot.gem_drop();
            loot.red_gem_drop();
            Assert.Equal((stage, iron, keys, 1, red_gems), (stage, (int)iron_total, key_total, gem_total, red_gem_total));
        }
    }

    [Fact]
    public void Pickups_pay_when_they_arrive_and_those_that_find_no_place_are_lost()
    {
        stage_num = 10;
        for (int i = 0; i < 25; i++) loot.gold_drop();
        Run(0.9);
        Assert.Equal(0, gold_total);
        Run(1.1);
        // Only 20 of the 25 coins found a place to fly from.
        Assert.Equal(20 * 31, gold_total);
        loot.gold_drop();
        // Changed while the coin is in the air: it pays 9, the worth at stage 5, so the stage
        // counts on arrival.
        stage_num = 5;
        Run(2);
        Assert.Equal(20 * 31 + 9, gold_total);
    }

    [Fact]
    public void Everything_arrives_wherever_the_party_runs_or_the_camera_looks()
    {
        foreach (float view in new[] { 400f, 620f, 900f })
            foreach (int boss in new[] { 0, 1 })
            {
                (key_total, gem_total, monster_script.now_monster_num) = (0, 0, boss);
                loot.key_drop();
                loot.gem_drop();
                // For 2.5 seconds the camera moves on by 12 in each frame, 1800 in all. The totals
                // must be exactly 1, so a pickup is neither left behind nor paid twice.
                for (int i = 0; i < 150; i++)
                {
                    player_act.instance.main_camera.HalfHeight = view;
                    player_act.instance.camera_obj.X += 12;
                    Run(1 / 60.0);
                }
                Assert.Equal((view, boss, 1, 1), (view, boss, key_total, gem_total));
            }
    }

    [Fact]
    public void A_gift_is_paid_even_if_nothing_is_left_to_fly()
    {
        for (int i = 0; i < 15; i++) loot.gem_drop();
        loot.gem_drop_event();
        Run(0.3);
        // These 15 are the gift alone; the 15 gems dropped before it are still flying and make it
        // 30 later.
        Assert.Equal(15, gem_total);
        Run(2);
        Assert.Equal(30, gem_total);
    }

    /// <summary>
    /// Gold and iron are numbers of pieces here, not amounts. The rows stand on both sides of the
    /// limits, such as rolls 20 and 21 or stages 500 and 501.
    /// </summary>
    [Fact]
    public void A_kill_drops_what_its_roll_says()
    {
        foreach (var (roll, stage, gold, iron) in ((int roll, int stage, int gold, int iron)[])
        [
            (0, 1, 3, 1), (1, 1, 2, 1), (2, 1, 2, 1), (9, 1, 2, 1), (10, 1, 2, 2), (20, 1, 2, 2), (21, 1, 1, 1), (40, 1, 1, 1), (41, 1, 1, 0),
            (49, 250, 1, 0), (50, 250, 3, 0), (60, 200, 2, 0), (70, 101, 2, 0), (70, 100, 1, 0), (71, 250, 1, 0), (89, 450, 1, 0),
            (90, 1, 3, 0), (99, 101, 4, 0), (95, 201, 5, 0), (95, 301, 6, 0), (95, 401, 7, 0),
            (45, 500, 1, 0), (45, 501, 2, 0), (45, 600, 2, 0), (45, 601, 3, 0), (45, 800, 3, 0), (45, 801, 4, 0),
        ])
        {
            PaidAtOnce();
            (stage_num, gold_total, iron_total) = (stage, 0, 0);
            Draw((roll, 100));
            loot.item_drop();
            Run(0.5);
            Assert.Equal((roll, stage, gold, iron), (roll, stage, pieces(gold_total, loot.gold_drop, () => gold_total), pieces(iron_total, loot.iron_drop, () => iron_total)));
        }
    }

    [Fact]
    public void In_the_abyss_some_kills_drop_a_red_gem()
    {
        PaidAtOnce();
        is_abyss = true;
        // All hundred rolls are tried, and just six of them, 1 to 6, may drop a gem.
        foreach (int roll in Enumerable.Range(0, 100))
        {
            red_gem_total = 0;
            Draw((roll, 100));
            loot.item_drop();
            Assert.Equal((roll, roll is >= 1 and <= 6 ? 1 : 0), (roll, red_gem_total));
        }
    }

    private static int pieces(decimal total, Action one, Func<decimal> now)
    {
        one();
        // The worth of one piece is what the total grows by when one more is paid: 93 gold at
        // stage 10 grows to 124, and 93 / 31 = 3. The parameter still holds the total from before
        // that payment. It needs PaidAtOnce, since without any growth the division would fail.
        return (int)(total / (now() - total));
    }

    [Fact]
    public void A_mimic_is_full()
    {
        PaidAtOnce();
        (stage_num, monster_script.monster_face_num) = (350, 13);
        // The roll that gives an ordinary monster one coin and no iron.
        Draw((45, 100));
        loot.item_drop();
        Run(0.5);
        Assert.Equal((9, 5), (pieces(gold_total, loot.gold_drop, () => gold_total), pieces(iron_total, loot.iron_drop, () => iron_total)));
    }

    [Fact]
    public void A_king_pays_a_great_shower_and_a_golden_chest()
    {
        PaidAtOnce();
        (stage_num, event_ok_count, monster_script.now_monster_num, is_abyss) = (250, 249, 0, true);
        loot.item_drop();
        Assert.Equal(4, player_act.drop_wait_time);
        Run(0.6);
        // One key is worth 13 at stage 250 and one red gem 3, so the divisions count pieces here
        // too.
        Assert.Equal((14, 6, 2, 5, 3), (pieces(gold_total, loot.gold_drop, () => gold_total), pieces(iron_total, loot.iron_drop, () => iron_total),
            key_total / 13, gem_total, red_gem_total / 3));
        Run(3);
        Assert.Equal("icons/artifact-25", shown("armor_card"));
        // The artifact is shown on its card but isn't entered among the ordinary ones.
        Assert.Equal("", treasure_script.treasure_save_string);
    }

    [Fact]
    public void Some_bosses_leave_something_of_their_own_until_the_player_has_it()
    {
        PaidAtOnce();
        // All these stages count as reached already, and their bosses must still leave what the
        // player lacks.
        event_ok_count = 2000;
        foreach (var (stage, has) in ((int, Func<bool>)[])
        [
            (600, () => friend_up_bool[1] == 1), (700, () => friend_up_bool[2] == 1), (800, () => armor_save_string.Contains('t')),
            (1000, () => better_artifact_level[13] == 1), (1200, () => better_artifact_level[8] == 1), (1400, () => better_artifact_level[9] == 1),
            (1600, () => better_artifact_level[10] == 1), (1800, () => better_artifact_level[11] == 1), (2000, () => better_artifact_level[12] == 1),
        ])
        {
            (stage_num, monster_script.now_monster_num) = (stage, 0);
            Assert.Equal((stage, false), (stage, has()));
            loot.item_drop();
            for (int i = 0; i < 40; i++) world.Tick(0.1);
            Assert.Equal((stage, true), (stage, has()));
        }
    }

    private string shown(string card) => world.Root.Find(card)!.Find("card_thing")!.Get<Picture>()!.Sprite;

    [Theory]
    [InlineData(1, 0, 4)]
    [InlineData(0, 0, 4)]
    [InlineData(1, 3, 2)]
    public void The_party_waits_for_a_boss_s_loot(int sword_chest, int gold_chest, float wait)
    {
        (stage_num, event_ok_count, monster_script.now_monster_num) = (30, 28, 0);
        // The order of the three rolls matters. With side 0 on the last one the party waits 4
        // seconds whatever the second says.
        Draw((0, 3), (sword_chest, 2), (gold_chest, 8));
        loot.item_drop();
        Assert.Equal(wait, player_act.drop_wait_time);
    }

    [Fact]
    public void The_first_boss_leaves_the_first_sword()
    {
        monster_script.now_monster_num = 0;
        loot.item_drop();
        Run(4);
        // A level of -1 goes with the broken sword's picture, and it must be in the store as well
        // as in memory.
        Assert.Equal((-1, -1), (sword_level[1], store.GetInt("SWORD_1_LEVEL")));
        Assert.Equal("weapons/1-broken", shown("weapon_card"));
    }

    [Fact]
    public void A_skipped_stage_doesn_t_take_the_boss_s_own_reward_away()
    {
        PaidAtOnce();
        (stage_num, event_ok_count, monster_script.now_monster_num) = (700, 700, 0);
        loot.item_drop();
        Assert.Equal(5, player_act.drop_wait_time);
        Run(0.4);
        // The stage moves on while the reward is still under way. Unlike a coin's worth, the
        // reward is settled by the stage where the boss fell, so it is the friend of stage 700 who
        // comes.
        stage_num = 703;
        Run(4);
        Assert.Equal((0, 1, 1), (friend_up_bool[1], friend_up_bool[2], store.GetInt("FRIEND_2_UP_BOOL")));
    }

    /// <summary>
    /// Without a bonus this fits stage × (3 × stage² + 1): 1 × 4 = 4, and 500 × 750001 = 375000500.
    /// </summary>
    [Fact]
    public void A_run_wins_gold()
    {
        foreach (var (stage, bonus, gold) in ((int stage, int bonus, long gold)[])
        [
            (1, 0, 4), (500, 0, 375000500), (600, 50, 1166400768),
        ])
        {
            (stage_num, gold_bonus, gold_total) = (stage, bonus, 0);
            loot.treasure_chest_open_gold_icon_get();
            Assert.Equal((stage, gold), (stage, gold_total));
        }
    }

    [Theory]
    [InlineData(8.3, false)]
    [InlineData(0.5, true)]
    [InlineData(4, true)]
    [InlineData(12, true)]
    public void A_won_run_pays_for_eight_seconds_or_when_the_game_is_left(double seconds, bool left)
    {
        if (!left) PaidAtOnce();
        (stage_num, artifact_level[27], artifact_level[28], artifact_level[29]) = (10, 1, 1, 1);
        loot.adven_drop();
        Run(seconds);
        // Quitting has to pay what is still outstanding. After 0.5 or 4 seconds that is a part of
        // it, and after 12 nothing may be paid a second time.
        if (left) world.Quit();
        // The gold is 59 coins of 31 and the 3010 that a run wins at stage 10; the iron is ten
        // pieces of 11.
        Assert.Equal((59 * 31 + 3010, 110, 9, false), ((int)gold_total, (int)iron_total, gem_total, gold_get_script.adven_item_get_bool));
    }
}
