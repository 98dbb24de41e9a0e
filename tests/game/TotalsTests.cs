using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

public class TotalsTests : GameTest
{
    private readonly sword_script swords;

    public TotalsTests()
    {
        Play();
        swords = sword_script.instance;
    }

    [Fact]
    public void A_new_hero_has_9_attack_and_30_hit_points()
    {
        Assert.Equal((9m, 30.7m, 30.7m), (damage_total, player_max_hp, battle_ui_script.hp_player_now));
        Assert.Equal((9, 10, 1, 3), (sword_script.sword_atk, swords.damage_next, swords.damage_plus, sword_script.upgrade_cost));
    }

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
        swords.sword_atk_set(sword);
        Assert.Equal((attack, next, cost), (sword_script.sword_atk, swords.damage_next, sword_script.upgrade_cost));
    }

    [Fact]
    public void No_level_makes_a_sword_weak()
    {
        sword_level[70] = int.MaxValue;
        swords.sword_atk_set(70);
        Assert.Equal(long.MaxValue, sword_script.sword_atk);
        Assert.True(sword_script.upgrade_cost >= 0);

        // Nor does an amount grow beyond what there is.
        (sword_now_num, gold_total, better_artifact_level[12], damage_bonus) = (70, decimal.MaxValue, 400, 1e20f);
        swords.damage_total_set();
        Assert.Equal(decimal.MaxValue, damage_total);
    }

    [Theory]
    [InlineData(10, 1.2)]
    [InlineData(11, 1.25)]
    [InlineData(20, 1.7)]
    public void Stars_strengthen_a_sword(int stars, double times)
    {
        game_manager.instance.strengthen_sword_level_list[0] = stars;
        sword_level[0] = 100;
        swords.damage_total_set();
        Assert.Equal(sword_script.sword_atk * (decimal)times, damage_total);
    }

    [Fact]
    public void The_auto_play_rate_ends_at_five_hits_a_second()
    {
        stat_cri = 150;
        swords.item_total_set();
        Assert.Equal((3.5f, 1 / 3.5f), (sword_script.auto_play_hit, auto_play_sec));
        artifact_shop[3] = artifact_lilith = 1;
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
        swords.item_total_set();
        Assert.Equal(2000, swords.rebirth_bonus);
        Assert.Equal(20000 + 50 + 7, gold_bonus);
        Assert.Equal((13, 23), (defense_bonus, cri_rate_bonus));
        Assert.Equal(200 + 12 + 2000 + 3999 + 20000 + 530, damage_bonus);
    }

    [Fact]
    public void A_collection_counts_what_is_found()
    {
        better_artifact_level[4] = 2;
        armor_save_string = "abcde000000000000000";
        treasure_script.treasure_save_string = new string('a', 31);
        sword_level[1] = -1;
        swords.item_total_set();
        Assert.Equal(2 * (25 + 100 + 1), damage_bonus);
    }

    [Fact]
    public void Points_and_the_boost_raise_hit_points()
    {
        (player_level, stat_hp, hp_bonus, x2_int) = (10, 2, 50, 2);
        swords.player_hp_total_set();
        // 109 with half more is 163.5; two points add 2 and 163.5 × 2 × 0.04.
        Assert.Equal(2 * (163.5m + 2 + 13.08m), player_max_hp);
    }
}
