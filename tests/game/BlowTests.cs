/*
 * Checks the size of single blows and what they take from the health of monster and hero. The
 * constructor sets a plain state, 1000 damage and no critical chance, so that expected numbers can
 * be worked out by hand. Each test queues the random draws, calls a method of damage_num_script
 * and reads damage_ran or the health left. All of this state is static, so a test changes only
 * what it is about.
 */
using static AshenBloom.Game.battle_ui_script;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

public class BlowTests : GameTest
{
    private readonly damage_num_script numbers;

    public BlowTests()
    {
        Play();
        numbers = damage_num_script.instance;
        (damage_total, hp_monster_now, monster_script.monster_hp) = (1000, 1_000_000, 1_000_000);
        (cri_rate, cri_rate_bonus, cri_damage, cri_damage_bonus, stat_cri) = (0, 0, 200, 0, 0);
    }

    /// <summary>Fixes the next draws, as shares of their ranges.</summary>
    private void Draw(params double[] shares)
    {
        foreach (double share in shares) world.Random.Next.Enqueue(share);
    }

    /// <summary>
    /// For a plain hit the first draw decides whether it is critical and the second how strong it
    /// is. A critical one uses only the first.
    /// </summary>
    private decimal Hit(params double[] draws)
    {
        Draw(draws);
        numbers.monster_damage_total_set();
        return damage_num_script.damage_ran;
    }

    [Fact]
    public void A_hit_varies_and_a_critical_one_does_not()
    {
        // With 1000 damage the spread goes from 800 at draw 0 to 1210 at draw 1. The two together
        // take the 2010 that the monster has lost below.
        Assert.Equal(800, Hit(0.5, 0));
        Assert.Equal(1210, Hit(0.5, 1));
        Assert.Equal(0.89f, numbers.color_G);
        Assert.Equal(1_000_000 - 2010, hp_monster_now);

        // The draw 0 is critical even without a chance, and every draw is from 99 on.
        Assert.Equal(2000.02m, Hit(0));
        Assert.Equal(0.59f, numbers.color_G);
        cri_rate = 99;
        Assert.Equal(2000.02m, Hit(0.999));
    }

    [Fact]
    public void Combo_bonuses_compound_up_to_their_limits()
    {
        (combo_count, dark_o_int, enchant_level['m'], better_artifact_level[13]) = (20000, 1, 1, 2);
        // At combo 50 both factors are 1 + 50 / 100 = 1.5. At 20000 the same sum would be 201, but
        // the factors stop at 101 and 107.
        Assert.Equal(800m * 101 * 107, Hit(0.5, 0));
        combo_count = 50;
        Assert.Equal(800m * 1.5m * 1.5m, Hit(0.5, 0));
    }

    [Fact]
    public void The_magic_pet_hits_by_its_own_count()
    {
        (player_act.skill_attack_bool, player_act.magic_combo_count, dark_o_int, combo_count) = (true, 37, 1, 500);
        (better_artifact_level[7], player_max_hp) = (1, 100);
        // The count of 37 goes into the 2370.024, and 40 are added on top. The ordinary combo of
        // 500 is set only to show that it has no part in this.
        Assert.Equal(1000 * 2.370024m + 40, Hit());
        Assert.Equal(0.59f, numbers.color_G);
    }

    [Fact]
    public void An_exact_kill_counts_as_one_and_the_rest_stays_negative()
    {
        // The hit takes exactly 800, so 800 health falls to zero and counts as a kill. The next
        // hit goes on to -800 without being held at zero, and 801 leaves the monster with 1.
        hp_monster_now = 800;
        Hit(0.5, 0);
        Assert.True(damage_num_script.spike);
        Hit(0.5, 0);
        Assert.Equal(-800, hp_monster_now);
        hp_monster_now = 801;
        Hit(0.5, 0);
        Assert.False(damage_num_script.spike);
    }

    [Fact]
    public void Only_the_hero_counts_against_the_world_boss()
    {
        player_act.world_boss_start_bool = true;
        Hit(0.5, 0);
        numbers.damage_num_pet_3();
        numbers.damage_num_friend(3);
        // The pet and the friend take more than 3000 from the monster as well, but only the hero's
        // 800 enter the total.
        Assert.Equal(800, world_boss_damage_total);
        Assert.True(hp_monster_now < 1_000_000 - 3800);
    }

    [Fact]
    public void Followers_hit_by_their_own_measure()
    {
        (artifact_level[21], artifact_level[23], shenxiang_level[5], shenxiang_level[7], friend_up_bool[1]) = (2, 3, 50, 20, 1);
        (summon_script.summon_atk, dark_summon_atk_bool) = (300, true);
        // Worked out: 1000 * 4.8 * 1.5 = 7200 for the first friend, whose own bonus the fourth
        // lacks, leaving 4300. The summon varies by a fifth around 6000.
        Assert.Equal(1000 * (3.8m + 1) * 1.5m, Blow(() => numbers.damage_num_friend(1)));
        Assert.Equal(1000 * (3.3m + 1), Blow(() => numbers.damage_num_friend(4)));
        Assert.Equal(1000 * 3.2m, Blow(numbers.damage_num_pet_3));
        Assert.InRange(Blow(numbers.damage_num_summon), 4800, 7200);

        // Clears the queue after each blow, so that draws left over cannot shift those of the next
        // one.
        decimal Blow(Action blow)
        {
            // The mark beside the number draws first.
            Draw(0, 0);
            blow();
            world.Random.Next.Clear();
            return damage_num_script.damage_ran;
        }
    }

    /// <summary>
    /// The middle draw makes the blow 100. A defence of 20 leaves 80, the dark item takes a fifth
    /// of that and leaves 64, and a combo of 900 brings it down to 8.
    /// </summary>
    [Theory]
    [InlineData(0, false, 0, 100)]
    [InlineData(20, false, 0, 80)]
    [InlineData(20, true, 0, 64)]
    [InlineData(20, true, 900, 8)]
    public void Defence_cuts_the_monsters_blow(int defence, bool dark, int combo, int taken)
    {
        (monster_power, defense_bonus, dark_defence_item_bool, combo_count) = (100, defence, dark, combo);
        (player_max_hp, hp_player_now) = (1000, 1000);
        Draw(0.5);
        numbers.damage_num_show_player();
        Assert.Equal(1000 - taken, hp_player_now);
    }

    [Fact]
    public void Nothing_overflows()
    {
        (damage_total, combo_count, dark_o_int, hp_monster_now) = (decimal.MaxValue, 10000, 1, -5);
        Assert.Equal(decimal.MaxValue, Hit(0.5, 1));
        Assert.Equal(decimal.MinValue, hp_monster_now);
    }
}
