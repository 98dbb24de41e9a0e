/*
 * Presses the buttons of the wardrobe, the artifact windows and the trophy list by calling their
 * click methods, then reads the result from the static fields of the game and from the store. What
 * a saved game should hold is written to the store before Play, and what changes during play is
 * set in the static fields after it. An upgrade takes two calls: one opens the window for a chosen
 * thing, the other confirms without naming it. Chance is steered by queueing the random number
 * before the confirming call.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>Suits, artifacts, super artifacts and trophies: what they cost, how they succeed, and that nothing is lost between.</summary>
public class GearTests : GameTest
{
    private armor_script wardrobe => armor_script.instance;
    private treasure_script artifacts => treasure_script.instance;
    private better_artifact_script supers => better_artifact_script.instance;

    /// <summary>
    /// Queues the middle of a percent step, so that rounding can't push it into the next one:
    /// Draw(20) gives 0.205. It must come before the call that rolls.
    /// </summary>
    private void Draw(int percent) => world.Random.Next.Enqueue((percent + 0.5) / 100);

    /// <summary>
    /// A failure adds 5 to the pity and a success clears it. Level 15 with pity 5 succeeds at a
    /// draw of 20; at level 16 a pity of 85 carries even a draw of 99.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 30, false)]
    [InlineData(15, 5, 20, true)]
    [InlineData(16, 85, 99, true)]
    public void A_suit_improves_by_chance_and_pity(int level, int pity, int drawn, bool succeeds)
    {
        Play();
        (armor_level[5], armor_script.armor_level_up_bottom, red_gem_total) = (level, pity, 10_000);
        // The confirming click takes no number, so the window must be opened for suit 5 first.
        wardrobe.upgrade_pop_open_set(5);
        Draw(drawn);
        wardrobe.armor_upgrade_btn_ok_click();
        // The price is due whether the attempt succeeds or not: from level 10 it is 11 * 60 = 660,
        // which leaves 9340.
        Assert.Equal(10_000 - (level + 1) * 60, red_gem_total);
        Assert.Equal(succeeds ? level + 1 : level, armor_level[5]);
        Assert.Equal(succeeds ? 0 : pity + 5, armor_script.armor_level_up_bottom);
        // Level and pity must be in the store at once, without waiting for the game to close.
        Assert.Equal((armor_level[5], armor_script.armor_level_up_bottom), (store.GetInt("ARMOR_5_LEVEL"), store.GetInt("ARMOR_LEVEL_UP_BOTTOM")));
    }

    /// <summary>
    /// Suit 2 at level 12 would cost 13 * 60 = 780, one more than there is. Suit 1 and artifact 2
    /// stand at 20, their end, and for the artifact there are gems in plenty.
    /// </summary>
    [Fact]
    public void Nothing_is_paid_with_too_little_or_for_a_thing_at_its_end()
    {
        Play();
        (armor_level[1], armor_level[2], red_gem_total) = (20, 12, 779);
        foreach (int suit in (int[])[1, 2])
        {
            wardrobe.upgrade_pop_open_set(suit);
            wardrobe.armor_upgrade_btn_ok_click();
        }
        (artifact_level[2], gem_total) = (20, 100_000);
        artifacts.treasure_upgrade_click(2);
        artifacts.treasure_upgrade_btn_ok_click();
        Assert.Equal((779, 100_000, 20, 12, 20), (red_gem_total, gem_total, armor_level[1], armor_level[2], artifact_level[2]));
    }

    /// <summary>
    /// A letter stands for a suit by its place in the alphabet, a is 1 and t is 20, while 0 is only
    /// filling. Each different suit adds 5% and a double counts once, so "aab" gives 10.0%. Box 0
    /// shows in all rows, and the others follow the order of the letters, as the leading t shows.
    /// </summary>
    [Theory]
    [InlineData("", "0%", new int[] { 0 })]
    [InlineData("ab000000000000000000k", "15.0%", new[] { 0, 1, 2, 11 })]
    [InlineData("aab", "10.0%", new[] { 0, 1, 2 })]
    [InlineData("tabcdefghijklmnopqrs", "100%", new[] { 0, 20, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19 })]
    public void The_wardrobe_shows_the_owned_suits_in_their_order(string owned, string share, int[] rows)
    {
        store.Set("ARMOR_SAVE_STRING", owned);
        Play();
        wardrobe.armor_get_set();
        Assert.Equal(share, Text("collect_p_text"));
        // Boxes are sorted by height, the highest first, so the numbers come out as a player reads
        // them from top to bottom.
        var shown = Enumerable.Range(0, 21).Where(n => IsOn($"armor_box_{n}")).OrderByDescending(n => world.Root.Find($"armor_box_{n}")!.Y);
        Assert.Equal(rows, shown);
        // A shorter string from the store is filled up on loading, so that there is a place for
        // each of the twenty suits.
        Assert.True(armor_save_string.Length >= 20);
    }

    [Fact]
    public void In_a_suit_s_window_each_line_stands_beside_its_own_picture()
    {
        Play();
        // Shared by all suits: the first word of an effect's text leads to the picture it was
        // first seen with.
        var pictures = new Dictionary<string, string>();
        for (int suit = 1; suit <= 20; suit++)
        {
            wardrobe.upgrade_pop_open_set(suit);
            var window = world.Root.Find("armor_upgrade_pop")!;
            for (int line = 1; line <= 2; line++)
            {
                string about = window.Find($"window_effect_{line}")!.Get<Label>()!.Text.Split(' ')[0], picture = window.Find($"window_mark_{line}")!.Get<Picture>()!.Sprite;
                // A word seen for the first time is stored and compared with itself, which passes;
                // from then on TryAdd refuses it and the stored picture must match. Lines without
                // text are skipped.
                if (about != "") Assert.Equal(picture, pictures.TryAdd(about, picture) ? picture : pictures[about]);
            }
        }
    }

    [Fact]
    public void The_hero_wears_a_suit_everywhere_and_keeps_it()
    {
        Play();
        armor_save_string = "g";
        wardrobe.armor_get_set();
        // Suit 7 is the g put in above. Wearing it must change the figure's skin and the critical
        // damage together, and take away its own wear button while that of suit 0 comes back.
        wardrobe.armor_use_click(7);
        Assert.Equal("devil", player_act.instance.player_skeleton_ani.Skin);
        Assert.Equal(100, cri_damage_bonus);
        Assert.False(IsOn("armor_wear_7"));
        Assert.True(IsOn("armor_wear_0"));
        PlayAgain(10);
        Assert.Equal("devil", player_act.instance.player_skeleton_ani.Skin);
    }

    /// <summary>
    /// The price starts at 300 and rises by 200 with each artifact drawn, so the 24th costs 300 +
    /// 200 * 23 = 4900.
    /// </summary>
    [Fact]
    public void Each_draw_gives_another_artifact_until_all_are_found()
    {
        store.Set("TREASURE_SAVE_STRING", "1"); // found on a run: it raises no price
        store.Set("ARTIFACT_27_LEVEL", 1);
        Play();
        gem_total = 300;
        for (int drawn = 0; drawn < 24; drawn++)
        {
            artifacts.treasure_get_set();
            Assert.Equal(300 + 200 * drawn, treasure_script.treasure_gem_cost);
            // Exactly one price is in the purse, so the further taps below can neither be paid nor
            // bring a second artifact.
            gem_total = treasure_script.treasure_gem_cost;
            artifacts.treasure_get_btn_click();
            artifacts.treasure_get_start();
            artifacts.treasure_get_start(); // a second tap
            artifacts.treasure_get_pop_close();
            artifacts.treasure_get_btn_click();
            Assert.Equal(0, gem_total);
            // Lets the roll run out before the next draw.
            Run(1.6);
        }
        // The string holds one character for each artifact: the 1 from the store and 24 drawn.
        Assert.Equal(25, treasure_script.treasure_save_string.Distinct().Count());
        gem_total = 50_000;
        artifacts.treasure_get_btn_click();
        Assert.Equal(Texts.Find("refusal.2"), Text("treasure_get_set_no_text"));
        // Before this the draw was refused although the gems sufficed; with the story at 500, the
        // artifacts A to D can be drawn too.
        event_ok_count = 500;
        artifacts.treasure_get_btn_click();
        artifacts.treasure_get_start();
        // The 25th draw costs 300 + 200 * 24 = 5100, and 50,000 - 5100 = 44,900.
        Assert.Equal(45_000 - 100, gem_total);
        // A new find is put at the front of the string.
        Assert.Contains(treasure_script.treasure_save_string[0], "ABCD");
    }

    [Fact]
    public void A_sudden_end_in_mid_roll_takes_no_gems_for_nothing()
    {
        Play();
        gem_total = 300;
        artifacts.treasure_get_set();
        artifacts.treasure_get_btn_click();
        artifacts.treasure_get_start();
        Run(0.3);
        // Unlike PlayAgain this doesn't call Quit, so only what was stored when the roll began is
        // left. Price and artifact must therefore be written together at the start, not when the
        // roll ends.
        Restart(); // killed: nobody saves
        Play();
        Assert.Equal(0, gem_total);
        Assert.Equal(1, treasure_script.treasure_save_string.Length);
        Assert.Equal(1, artifact_level.Sum());
    }

    /// <summary>
    /// Artifacts 6 and 7 both stand at 20, but only 6 may pass it. The two attempts together cost
    /// 4000 gems, and the step of the super artifact itself from 2 to 3 costs 300 red gems.
    /// </summary>
    [Fact]
    public void Super_artifact_11_lets_three_artifacts_rise_further()
    {
        Play();
        (artifact_level[6], artifact_level[7], better_artifact_level[11], gem_total, red_gem_total) = (20, 20, 2, 10_000, 10_000);
        artifacts.treasure_upgrade_click(6);
        Draw(14);
        artifacts.treasure_upgrade_btn_ok_click();
        artifacts.treasure_upgrade_click(7);
        artifacts.treasure_upgrade_btn_ok_click();
        Assert.Equal((21, 20, 6000), (artifact_level[6], artifact_level[7], gem_total));
        supers.treasure_upgrade_click(11);
        supers.treasure_upgrade_btn_ok_click();
        Assert.Equal((3, 9700), (better_artifact_level[11], red_gem_total));
    }

    [Fact]
    public void A_collectors_proof_counts_everything_found()
    {
        Play();
        (armor_save_string, treasure_script.treasure_save_string, better_artifact_level[4]) = ("abcdefg0000000000000", "abcdefghijklmnopqrstuvwxABCD1", 2);
        for (int sword = 1; sword <= 50; sword++) sword_level[sword] = 1;
        supers.better_treasure_name_string(4);
        // The shares of suits, artifacts and swords are added and multiplied by the super
        // artifact's level, here 2. Seven suits give 35 and 29 artifacts give 93; the share of the
        // swords is a whole-number division, so its fraction is lost before doubling.
        Assert.Contains($"{2 * (35 + 93 + 50 * 100 / Sword.Last)}%", better_artifact_script.treasure_skill_2_string);
    }

    [Fact]
    public void A_trophy_is_won_at_its_goal_and_not_before()
    {
        Play();
        int trophy = 0;
        foreach (var (goals, reach) in ((int[], Action<int>)[])
        [
            ([11, 51, 101, 251, 501], n => stage_num = n), ([30, 100, 250, 500, 1000], n => player_level = n),
            ([300, 1000, 20_000, 1_000_000, 1_000_000_000], n => damage_total = n),
            ([1000, 5000, 20_000, 50_000, 100_000], n => archive_script.monster_kill_count = n),
            ([20, 100, 300, 600, 1000], n => archive_script.monster_kill_count_2 = n),
            ([50, 100, 200, 500, 1000], n => archive_script.upgrade_count = n), ([10, 20, 30, 40, 50], n => archive_script.blacksmith_make_count = n),
            ([300, 500, 700, 1000, 1500], n => archive_script.combo_max = n), ([5, 10, 25, 50, 100], n => archive_script.dungeon_count = n),
            ([50, 100, 150, 200, 300], n => archive_script.heal_count = n), ([50, 100, 150, 200, 300], n => archive_script.magic_count = n),
            ([2, 5, 10, 20, 40], n => revival_count = n),
        ])
        {
            // The number of a trophy is its place in the table above, counted from 1, so the rows
            // must keep their order.
            trophy++;
            foreach (var (goal, gems) in goals.Zip([50, 100, 200, 350, 500]))
                foreach (var (reached, won) in ((int, int)[])[(goal - 1, 0), (goal, gems)])
                {
                    // One below the goal must pay nothing even when the earlier steps are already
                    // taken: trophy 1 pays nothing at 10, 50 at 11, nothing at 50 and 100 at 51.
                    reach(reached);
                    gem_total = 0;
                    archive_script.instance.archive_btn_click(trophy);
                    // Trophy and count are compared with themselves only so that a failure names
                    // them.
                    Assert.Equal((trophy, reached, won), (trophy, reached, gem_total));
                }
        }
    }

    [Fact]
    public void A_trophy_pays_step_by_step_as_far_as_it_is_reached()
    {
        Play();
        archive_script.dungeon_count = 25;
        archive_script.instance.archive_set();
        Assert.False(IsOn("archive_btn_8"));
        int gems = gem_total;
        // A count of 25 reaches the goals 5, 10 and 25, so three taps pay and the other two do
        // nothing.
        for (int tap = 0; tap < 5; tap++) archive_script.instance.archive_btn_click(9);
        Assert.Equal((50 + 100 + 200, 3), (gem_total - gems, archive_script.archive_step[9]));
        Assert.False(IsOn("archive_btn_9"));
        PlayAgain(10);
        Assert.Equal(3, archive_script.archive_step[9]);
        damage_total = 2e16m;
        // Here no tap is needed: setting up the list alone moves trophy 3 to its last step, as the
        // damage is far beyond its highest goal.
        archive_script.instance.archive_set();
        Assert.Equal(5, archive_script.archive_step[3]);
        archive_script.dungeon_count = 50;
        archive_script.instance.archive_btn_click(9);
        Assert.Equal((4, 5), (store.GetInt("ARCHIVE_STEP_9_DUNGEON"), store.GetInt("ARCHIVE_STEP_3_ATK"))); // its steps don't come back with a weaker hero
    }
}
