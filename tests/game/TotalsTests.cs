/*
 * Pins the numbers that sword_script works out from levels, bonuses and equipment. A test writes
 * the static fields of game_manager directly, calls one or more of the setters sword_atk_set,
 * item_total_set, damage_total_set and player_hp_total_set, and then reads what they left in
 * shared fields. Nothing is recomputed on reading, so the setter has to come after the fields it
 * reads. Where totals build on each other the order counts too: the bonuses of item_total_set go
 * into the attack of damage_total_set.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

public class TotalsTests : GameTest
{
    private readonly sword_script swords;

    /// <summary>
    /// xUnit builds a new instance for each test and for each row of a theory, so each of them
    /// starts with its own Play.
    /// </summary>
    public TotalsTests()
    {
        Play();
        // Fetched after Play, so that it belongs to the game which that call has started. Instance
        // results such as damage_next are read through it, static ones such as sword_atk through
        // the type.
        swords = sword_script.instance;
    }

    [Fact]
    public void A_new_hero_has_9_attack_and_30_hit_points()
    {
        Assert.Equal((9m, 30.7m, 30.7m), (damage_total, player_max_hp, battle_ui_script.hp_player_now));
        Assert.Equal((9, 10, 1, 3), (sword_script.sword_atk, swords.damage_next, swords.damage_plus, sword_script.upgrade_cost));
    }

    /// <summary>
    /// One call fills attack, next attack and cost together. The second and third rows differ only
    /// in the discount, which touches the cost alone: 667369 less 30 percent is 467158.3, and
    /// 467158 is expected. Levels 0 and -1 are legal input and still give a result, with a cost of
    /// 1 and -1.
    /// </summary>
    [Theory]
    [InlineData(0, 10, 0, 29, 32, 83)]
    [InlineData(10, 100, 0, 138820, 141589, 667369)]
    [InlineData(10, 100, 30, 138820, 141589, 467158)]
    [InlineData(0, 0, 0, 8, 9, 1)]
    [InlineData(0, -1, 0, 7, 8, -1)]
    public void A_sword_grows_with_its_level(int sword, int level, int discount, long attack, long next, long cost)
    {
        sword_level[sword] = level;
        upgrade_bonus = discount;
        // The level and the discount must be in place before this call, since the three values
        // below are its results and not live properties.
        swords.sword_atk_set(sword);
        Assert.Equal((attack, next, cost), (sword_script.sword_atk, swords.damage_next, sword_script.upgrade_cost));
    }

    /// <summary>
    /// Guards the upper end of the numbers: a huge level has to stop at the largest value of the
    /// type instead of wrapping round to a negative one.
    /// </summary>
    [Fact]
    public void No_level_makes_a_sword_weak()
    {
        sword_level[70] = int.MaxValue;
        swords.sword_atk_set(70);
        Assert.Equal(long.MaxValue, sword_script.sword_atk);
        // A wrapped sum would show as a negative cost, so the sign is enough to tell an overflow.
        Assert.True(sword_script.upgrade_cost >= 0);

        // Nor does an amount grow beyond what there is.
        (sword_now_num, gold_total, better_artifact_level[12], damage_bonus) = (70, decimal.MaxValue, 400, 1e20f);
        // With all the gold a decimal can hold and a bonus of 1e20 the product exceeds decimal,
        // whose arithmetic throws on overflow. The total must come out as the maximum instead.
        swords.damage_total_set();
        Assert.Equal(decimal.MaxValue, damage_total);
    }

    /// <summary>
    /// From 10 to 20 stars each star adds 0.05: 10 give 1.2, 11 give 1.25, and 20 give 1.2 + 10 ×
    /// 0.05 = 1.7.
    /// </summary>
    [Theory]
    [InlineData(10, 1.2)]
    [InlineData(11, 1.25)]
    [InlineData(20, 1.7)]
    public void Stars_strengthen_a_sword(int stars, double times)
    {
        game_manager.instance.strengthen_sword_level_list[0] = stars;
        sword_level[0] = 100;
        swords.damage_total_set();
        // The cast from double to decimal rounds to about 15 digits, so 1.2 becomes exactly 1.2
        // and the products can be compared without a tolerance.
        Assert.Equal(sword_script.sword_atk * (decimal)times, damage_total);
    }

    /// <summary>
    /// The interval is the reciprocal of the rate, so the two are checked as a pair: 3.5 hits give
    /// 1 / 3.5 seconds, 5 hits give 0.2.
    /// </summary>
    [Fact]
    public void The_auto_play_rate_ends_at_five_hits_a_second()
    {
        stat_cri = 150;
        swords.item_total_set();
        Assert.Equal((3.5f, 1 / 3.5f), (sword_script.auto_play_hit, auto_play_sec));
        artifact_shop[3] = artifact_lilith = 1;
        // The changed shop item has no effect until the totals are worked out again.
        swords.item_total_set();
        Assert.Equal((5f, 0.2f), (sword_script.auto_play_hit, auto_play_sec));
    }

    [Fact]
    public void Bonuses_add_up()
    {
        (revival_count, dark_revival_bonus_bool) = (1200, true);
        (artifact_shop[5], artifact_shop[7], stage_num, player_level) = (1, 1, 1000, 3999);
        (armor_now_num, armor_level[20], armor_level[5]) = (20, 3, 50);
        (artifact_level[1], artifact_level[15], stat_lucky, enchant_level['b']) = (2, 1, 7, 1);
        // Runs once after all the fields are set; the sums below are results of this single pass.
        swords.item_total_set();
        Assert.Equal(2000, swords.rebirth_bonus);
        Assert.Equal(20000 + 50 + 7, gold_bonus);
        Assert.Equal((13, 23), (defense_bonus, cri_rate_bonus));
        // The terms are kept apart to show where a wrong sum comes from: 2000 is the rebirth bonus
        // checked above and 3999 the player level. Together they make 26741.
        Assert.Equal(200 + 12 + 2000 + 3999 + 20000 + 530, damage_bonus);
    }

    /// <summary>
    /// Expects 2 × 126 = 252 from the collections. The save strings hold a character for each
    /// piece: five letters and fifteen zeros for the armour, 31 letters for the treasures.
    /// </summary>
    [Fact]
    public void A_collection_counts_what_is_found()
    {
        better_artifact_level[4] = 2;
        armor_save_string = "abcde000000000000000";
        treasure_script.treasure_save_string = new string('a', 31);
        // -1 is the level of a sword that is found but not forged yet, so it differs both from 0
        // and from a usable sword.
        sword_level[1] = -1;
        swords.item_total_set();
        Assert.Equal(2 * (25 + 100 + 1), damage_bonus);
    }

    [Fact]
    public void Points_and_the_boost_raise_hit_points()
    {
        (player_level, stat_hp, hp_bonus, x2_int) = (10, 2, 50, 2);
        // Worked through: 163.5 + 2 + 13.08 = 178.58, and the boost doubles it to 357.16.
        swords.player_hp_total_set();
        // 109 with half more is 163.5; two points add 2 and 163.5 × 2 × 0.04.
        Assert.Equal(2 * (163.5m + 2 + 13.08m), player_max_hp);
    }

    /// <summary>
    /// Gold, iron, experience, critical rate and damage, heal, magic, defence, upgrade, forge, rebirth gems, damage, hit points, fever; and the attack.
    /// </summary>
    [Theory]
    [InlineData(0, "23777 18577 115 15 560 37 375 54 47 39 66 44662 50830 3.7 550418613")]
    [InlineData(1, "23777 18577 115 15 560 37 375 54 47 39 66 44662 50910 3.7 550418613")]
    [InlineData(2, "23777 18577 115 15 560 37 375 54 47 39 66 44782 50830 3.7 551089947")]
    [InlineData(3, "23777 18577 115 15 560 37 375 54 47 39 66 44772 50940 3.7 551034002")]
    [InlineData(4, "23967 18717 115 15 560 37 375 54 47 39 66 44662 50830 3.7 550418613")]
    [InlineData(5, "23777 18577 115 15 560 37 375 75 47 39 66 44872 50830 3.7 551593447")]
    [InlineData(6, "23777 18577 115 15 560 37 375 77 47 39 66 44662 51060 3.7 550418613")]
    [InlineData(7, "23777 18577 115 15 810 37 375 54 47 39 66 44912 50830 3.7 551817225")]
    [InlineData(8, "23777 18577 115 15 560 37 375 54 47 39 66 44902 50830 6.4 551761280")]
    [InlineData(9, "23777 18577 115 54 950 37 375 54 47 39 66 44662 50830 3.7 550418613")]
    [InlineData(10, "23777 18577 115 15 970 37 375 54 47 39 66 44942 50830 3.7 551985058")]
    [InlineData(11, "23777 18577 280 15 560 37 375 54 47 39 66 44662 50830 3.7 550418613")]
    [InlineData(12, "23777 18577 115 15 560 182 825 54 47 39 66 44662 50830 3.7 550418613")]
    [InlineData(13, "23777 18577 115 15 560 37 375 54 47 39 66 45012 51180 3.7 552376669")]
    [InlineData(14, "24167 18577 115 15 560 37 375 54 47 39 66 45002 50830 3.7 552320725")]
    [InlineData(15, "24137 18987 115 15 560 37 375 54 47 39 66 44662 50830 3.7 550418613")]
    [InlineData(16, "23777 18577 300 15 560 37 375 54 47 39 66 44662 51230 3.7 550418613")]
    [InlineData(17, "23777 18577 115 15 560 37 825 54 47 39 66 45112 50830 3.7 552936114")]
    [InlineData(18, "23777 18577 115 15 560 232 375 54 47 39 66 44662 51300 3.7 550418613")]
    [InlineData(19, "23777 18577 115 74 560 37 375 54 47 39 66 45122 50830 3.7 552992059")]
    [InlineData(20, "23777 18577 115 76 560 37 375 105 47 39 66 45572 50830 3.7 555509559")]
    public void Who_owns_everything_is_as_strong_as_worked_out_by_hand(int suit, string expected)
    {
        // Goes into the store before Restart, so that the new game can load it. The fields further
        // down are set after Play, in the running game.
        store.Set("DARK_ITEM_GET_STRING", "abcdefghijklmno");
        Restart();
        Play();
        // Each artifact gets a level of its own, 4 for the first, 5 for the second and so on, so
        // that two mixed-up artifacts change the sums. Numbers 25 and 26 stay at 0.
        for (int n = 1; n < artifact_level.Length; n++) artifact_level[n] = n is 25 or 26 ? 0 : n + 3;
        // Odd levels, 3 for suit 1 and 41 for suit 20, again tell the suits apart.
        for (int n = 1; n <= armor_script.last_suit; n++) armor_level[n] = 2 * n + 1;
        for (char letter = 'a'; letter <= 'm'; letter++) enchant_level[letter] = 1;
        foreach (int item in (int[])[5, 6, 7, 8]) artifact_shop[item] = 1;
        Array.Fill(sword_level, 100);
        armor_save_string = new string('a', 20);
        treasure_script.treasure_save_string = new string('a', 31);
        (better_artifact_level[4], better_artifact_level[12], gold_total) = (2, 3, 1e9m);
        (sword_now_num, game_manager.instance.strengthen_sword_level_list[10], x2_int) = (10, 12, 2);
        (stage_num, player_level, revival_count) = (900, 3000, 700);
        (stat_atk, stat_cri, stat_lucky) = (11, 13, 17);

        // The only thing that differs between the rows; 0 wears no suit. Compared with that row,
        // suit 1 adds 80 to the hit points bonus, and suit 4 adds 190 to gold and 140 to iron.
        armor_now_num = suit;
        // Has to run before damage_total_set, which uses the damage bonus it leaves: rows with a
        // bonus of 44662 share the attack 550418613, and a higher bonus gives a higher attack.
        sword_script.instance.item_total_set();
        sword_script.instance.damage_total_set();
        // The invariant culture keeps the decimal point whatever the machine's language is. G6
        // hides the rounding noise of the fever time, and Floor drops the fraction of the attack.
        Assert.Equal(expected, FormattableString.Invariant($"{gold_bonus} {iron_bonus} {exp_bonus} {cri_rate_bonus} {cri_damage_bonus} {pet_heal_bonus} {pet_skill_bonus} {defense_bonus} ")
            + FormattableString.Invariant($"{upgrade_bonus} {sword_make_bonus} {revival_gem_bonus} {damage_bonus} {hp_bonus} {fever_time_bonus:G6} {Math.Floor(damage_total)}"));
    }
}
