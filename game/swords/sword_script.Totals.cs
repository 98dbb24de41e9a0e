/*
 * Computes the hero's attack, hit points, hit rate and bonuses from swords, suit, artifacts,
 * enchantments and points. item_total_set fills the percent bonuses, so it has to run before
 * damage_total_set and player_hp_total_set, which apply them. sword_atk_set works out one sword
 * and leaves the result in shared fields that the pop-up reads too; whoever reads them must first
 * compute the sword that is meant. attack_of gives a sword's attack without touching those fields.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Turns swords, gear, perks and points into the hero's numbers.
// Balance counts in single precision, from left to right: the order of factors is part of it.
public sealed partial class sword_script
{
    private const int most_revivals = 1000;
    private const float most_hits = 5;
    private const decimal most_gold_counted = 1e28m;

    public static float auto_play_hit;

    // The sword computed last, which need not be the equipped one
    public static long sword_atk, upgrade_cost;
    public static int sword_get_total_int;
    /// <summary>
    /// Bare attack after sword_atk_set; damage_total_set then adds the stars of the equipped sword.
    /// </summary>
    public decimal damage_sword;
    public long sword_first_atk, damage_next, damage_plus;
    public int sword_increase_level;

    public int rebirth_bonus;
    /// <summary>
    /// Hit points before the factor x2_int; player_max_hp has it included.
    /// </summary>
    public decimal hp_max;

    /// <summary>
    /// Each bonus starts with a plain assignment and only then grows, so calling this again doesn't
    /// add anything twice.
    /// </summary>
    public void item_total_set()
    {
        auto_play_hit = (artifact_shop[3] == 1, artifact_lilith == 1) switch
        {
            (true, true) => 5,
            (true, false) => 4,
            (false, true) => 3,
            _ => 2,
        };
        // Hits per second: a base of 2 to 5, and 0.01 for each point.
        auto_play_hit += stat_cri * 0.01f;
        auto_play_sec = 1 / auto_play_hit;
        // Rate and interval are capped together so that they stay each other's inverse. A base of
        // 5 with 50 points gives 5.5 hits, which becomes 5 hits at 0.2 seconds.
        if (auto_play_sec < 1 / most_hits) (auto_play_sec, auto_play_hit) = (1 / most_hits, most_hits);

        // Rebirths count up to 1000 and may then be doubled, so 10 * rb gives at most 20000
        // percent.
        int rb = rebirth_bonus = Math.Min(revival_count, most_revivals) * (dark_revival_bonus_bool ? 2 : 1);
        // Enchantments are indexed by the letter's character code: 'a' is place 97, and the array
        // must reach 'l', 108.
        int[] a = artifact_level, e = enchant_level;

        gold_bonus = 10 * rb + worn(Bonus.Gold) + dark_h_int + 50 * (a[15] + a[17] + a[20] + a[27]) + 100 * a[29] + stat_lucky + 10 * e['g'];
        iron_bonus = 10 * rb + worn(Bonus.Iron) + 50 * (a[15] + a[16] + a[20] + a[28]) + stat_lucky + 10 * e['h'];
        exp_bonus = worn(Bonus.Exp) + 5 * a[18] + 10 * e['i'];
        cri_damage_bonus = worn(Bonus.CriticalDamage) + dark_g_int[2] + 30 * a[5] + 20 * e['f'];
        cri_rate_bonus = worn(Bonus.CriticalRate) + a[7] + 5 * e['e'];
        pet_heal_bonus = 15 * e['k'] + 2 * a[8] + worn(Bonus.PetHeal);
        pet_skill_bonus = 15 * e['j'] + 30 * a[9] + worn(Bonus.PetSkill);
        defense_bonus = 2 * a[14] + dark_f_int[2] + worn(Bonus.Defence);
        sword_make_bonus = 3 * a[10];
        upgrade_bonus = 3 * a[11] + 5 * e['l'];
        revival_gem_bonus = 3 * a[19];
        // Uses worn_part because worn would cut the fraction off. The brackets add the two small
        // shares first, which matters in single precision.
        fever_time_bonus = worn_part(Bonus.FeverTime) + (0.2f * a[13] + 0.5f * e['d']);

        damage_bonus = 100 * (a[1] + a[2] + a[32] + a[33]) + 70 * (a[5] + a[6] + a[7]) + 50 * (a[9] + a[13])
            + 30 * (a[10] + a[11] + a[12] + a[17]) + 20 * (a[21] + a[23]) + 200 * a[30] + 12 * e['b'] + collection() * better_artifact_level[4];
        damage_bonus += by_stage(5);
        damage_bonus += by_level(7);
        damage_bonus += 10 * rb;
        damage_bonus += worn(Bonus.Damage);
        damage_bonus += dark_d_int;
        damage_bonus += dark_g_int[1];
        damage_bonus += dark_o_int;

        hp_bonus = 100 * (a[3] + a[4] + a[27] + a[28] + a[32] + a[33]) + 50 * (a[8] + a[14] + a[29])
            + 30 * (a[6] + a[16] + a[18] + a[19]) + 20 * (a[22] + a[24]) + 70 * a[12] + 200 * a[31] + 10 * e['a'];
        hp_bonus += by_stage(6);
        hp_bonus += by_level(8);
        hp_bonus += dark_e_int;
        hp_bonus += dark_f_int[1];
        hp_bonus += 10 * rb;
        hp_bonus += worn(Bonus.HitPoints);
    }

    private static int worn(Bonus bonus) => (int)worn_part(bonus);

    private static float worn_part(Bonus bonus)
    {
        // The first part with this bonus counts; a suit without it gives 0.
        foreach (var part in SuitBonus.All[armor_now_num])
            if (part.Bonus == bonus) return part.At(armor_level[armor_now_num]);
        return 0;
    }

    /// <summary>
    /// Two percent a stage, full at stage 1000, and nothing unless the shop item is 1.
    /// </summary>
    private static int by_stage(int shopItem) => artifact_shop[shopItem] == 1 ? Math.Min(2 * stage_num, 2000) : 0;
    private static int by_level(int shopItem) => artifact_shop[shopItem] == 1 ? Math.Min(player_level, 4000) : 0;

    // Percents of all suits, artifacts and swords that are found, added up
    internal int collection()
    {
        // Without the artifact the result would be multiplied by 0 anyway, so the counting is
        // spared.
        if (better_artifact_level[4] < 1) return 0;
        get_sword_total_count();
        // Three shares of at most 100 each, rounded down: 1 of 8 counts as 12. The sum can reach
        // 300.
        return percent(letters(armor_save_string), armor_script.last_suit) + percent(letters(treasure_script.treasure_save_string), treasure_script.all_letters) + percent(sword_get_total_int, Sword.Last);

        static int percent(int found, float all) => Math.Min(100, (int)MathF.Floor(found / all * 100));
        // The wardrobe fills its empty places with zeros.
        static int letters(string found) => found.Count(letter => letter != '0');
    }

    /// <summary>
    /// Sword 0 is left out, which matches Sword.Last as the full number.
    /// </summary>
    public void get_sword_total_count() => sword_get_total_int = sword_level.Skip(1).Count(level => level != 0);

    /// <summary>One sword's attack, what the next level adds, and what that costs.</summary>
    public void sword_atk_set(int num)
    {
        // A number out of range keeps the attack and level of the sword before, and the lines
        // below compute that one again.
        if (num >= 0 && num < Sword.Count) (sword_first_atk, sword_increase_level) = (Sword.All[num].Attack, sword_level[num]);

        sword_atk = attack_at(sword_first_atk, sword_increase_level);
        damage_sword = sword_atk;
        damage_next = attack_at(sword_first_atk, sword_increase_level + 1L);
        damage_plus = damage_next - sword_atk;

        // With first attack 100 at level 10, attack is 245 and the next 274, so damage_plus is 29
        // and the cost 2 * 10 * 35 + 29 = 729. An upgrade_bonus of 10 takes off 73, leaving 656.
        // At level 0 the cost is damage_plus alone.
        upgrade_cost = limited((Int128)2 * sword_increase_level * (long)MathF.Round(damage_plus * 1.2f) + damage_plus);
        upgrade_cost -= (long)MathF.Round(upgrade_bonus * 0.01f * upgrade_cost);
    }

    /// <summary>What a sword has at its level, whichever was computed last.</summary>
    private static long attack_of(int num) => attack_at(Sword.All[num].Attack, sword_level[num]);

    /// <summary>
    /// Grows with the square of the level: 100 at level 10 gives 100 + 135 + 10 = 245.
    /// </summary>
    private static long attack_at(long first, long level) =>
        limited((Int128)first + (long)MathF.Round(first * 0.09f * (level * level) * 0.15f) + level);

    /// <summary>
    /// The sums are made in Int128 so that they can't wrap round before they are cut to a long.
    /// </summary>
    private static long limited(Int128 value) => (long)Int128.Min(value, long.MaxValue);

    /// <summary>What a sword's stars add, as a share of its attack.</summary>
    private static decimal star_share(int stars) => Big.From(stars <= 10 ? stars * 0.02f : (stars - 10) * 0.05f + 0.19999999f);

    /// <summary>The hero's attack.</summary>
    public void damage_total_set()
    {
        // Sets damage_sword back to the bare attack; without this the stars would pile up with
        // each call.
        sword_atk_set(sword_now_num);
        damage_sword = Big.Add(damage_sword, Big.Mul(damage_sword, star_share(stars_of(sword_now_num))));

        // Bonuses multiply in turn. 245 with 5 stars is about 269.5, a damage_bonus of 200 makes
        // it 808.5, and 2 points add 2 and 10 percent: 891.35.
        damage_total = plus(damage_sword, damage_bonus * 0.01f);
        damage_total = Big.Add(damage_total, Big.Add(stat_atk, Big.Mul(damage_total, Big.From(stat_atk * 0.05f))));
        if (better_artifact_level[12] >= 1)
            damage_total = Big.Add(damage_total, Big.Mul(Math.Min(gold_total, most_gold_counted), Big.From(better_artifact_level[12] * 0.05f)));
        damage_total = Big.Mul(damage_total, x2_int);

        // The prologue shows the hero as he will be one day.
        if (intro_chk == 0) weapon_now_main_Image.Sprite = $"weapons/{prologue_sword}";
        summon_script.instance.summon_now_set();
    }

    public void player_hp_total_set()
    {
        decimal level = player_level, points = stat_hp;
        // Level 10 gives 70 + 39 = 109, and an hp_bonus of 100 doubles it to 218.
        hp_max = plus(level * level * 0.7m + (level + 29), hp_bonus * 0.01f);
        // The points enter the product twice, so their gain grows with the square: 5 points on 218
        // add 5 + 218 * 5 * 0.1 = 114.
        hp_max = Big.Add(Big.Add(hp_max, points), Big.Mul(Big.Mul(hp_max, points), Big.From(stat_hp * 0.02f)));
        player_max_hp = Big.Mul(hp_max, x2_int);
    }

    private static decimal plus(decimal amount, float share) => Big.Add(amount, Big.Mul(amount, Big.From(share)));
}
