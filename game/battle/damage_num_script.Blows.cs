/*
 * Works out how hard each blow lands and passes the result on. A blow on the monster sets
 * damage_ran from game_manager.damage_total, adds its bonuses and goes through monster_hit, which
 * lowers the monster's health and writes damage_total_string. The hero's number then flies through
 * number_show, the others' through number_fly. A blow on the hero starts from monster_power
 * instead and runs as a coroutine. They share damage_ran and damage_total_string, so a blow must
 * be finished, or its text kept, before the next begins.
 */
namespace AshenBloom.Game;

// How much each blow takes.
public sealed partial class damage_num_script
{
    private const float percent = 0.01f, critical_percent = 0.0100001f;
    private const float normal_green = 0.89f, critical_green = 0.59f;
    private const int most_combo = 10000, skill_base = 200;
    private const int big_hit_chance = 2, big_hit_times = 8;

    private static readonly Wait wait_04 = new(0.4f);

    // Times the hero's attack, and what an upgrade adds
    private static readonly (float From, float To, int Upgrade)[] friend_blows =
        [default, (1.8f, 2.2f, 2), (2.8f, 3.2f, 3), (3.8f, 4.2f, 0), (3.3f, 3.6f, 0), (3.6f, 4, 0)];

    // The last draws and bonuses
    public int cri_rate, dark_damage_bonus, pet_damage_plus;
    public float ran_chk, defence_total_chk;

    /// <summary>The hero hits.</summary>
    public void damage_num_show()
    {
        // Must come first, as number_show reads the text and the critical state set here. With
        // numbers switched off the damage still counts, but the hero's hit marks, drawn by
        // number_show, stay away too.
        monster_damage_total_set();
        if (option_script.attack_font_bool) number_show();
    }

    public void monster_damage_total_set()
    {
        if (player_act.skill_attack_bool) skill_blow();
        else sword_blow();

        int vigour = game_manager.better_artifact_level[7];
        // Added after critical and combo, so neither multiplies it: level 1 gives 40 % of
        // player_max_hp, level 2 gives 49 %.
        if (vigour >= 1) damage_ran = Big.Add(damage_ran, Big.Mul(game_manager.player_max_hp, Big.From((9 * vigour + 31) * percent)));
        // Compared before monster_hit lowers the health; afterwards the test would be against what
        // is left.
        spike = damage_ran >= battle_ui_script.hp_monster_now;
        if (player_act.world_boss_start_bool)
            game_manager.world_boss_damage_total = Big.Add(game_manager.world_boss_damage_total, damage_ran);
        monster_hit();
    }

    private void sword_blow()
    {
        cri_rate = Random.Whole(0, 100);
        bool critical = cri_rate <= game_manager.cri_rate + game_manager.cri_rate_bonus;
        // The colour carries the outcome: critical reads it, and it stays after this strike, so
        // companions' hit marks are sized by it too.
        color_G = critical ? critical_green : normal_green;
        if (critical)
        {
            sound_script.instance.critical_play();
            blow((game_manager.cri_damage + game_manager.stat_cri + game_manager.cri_damage_bonus) * critical_percent);
        }
        else blow(ran_chk = Random.Real(0.8f, 1.21f));

        // Each combo hit is worth one percent, and the two bonuses compound: 50 hits with both
        // give 1.5 × 1.5 = 2.25 times.
        if (game_manager.dark_o_int != 0) combo_bonus(dark_damage_bonus = Math.Min(game_manager.combo_count, most_combo));
        if (game_manager.enchant_level['m'] >= 1)
            combo_bonus(Math.Min(game_manager.combo_count, most_combo + 300 * game_manager.better_artifact_level[13]));
    }

    private void skill_blow()
    {
        color_G = critical_green;
        // Nothing is drawn by lot here: 200 + 30 + 20 gives 250, about 2.5 times damage_total, and
        // the number is shown as critical.
        pet_damage_plus = skill_base + game_manager.pet_skill_bonus + player_act.magic_combo_count;
        float times = pet_damage_plus * critical_percent;
        blow(times);
        World.Log.Write("SKILL DAMAGE = " + Plain.Text(times));
    }

    private static void blow(float times) => blow(Big.From(times));
    private static void blow(decimal times) => damage_ran = Big.Mul(game_manager.damage_total, times);

    private static void combo_bonus(int hits) => damage_ran = Big.Add(damage_ran, Big.Mul(damage_ran, Big.From(hits * percent)));

    private void monster_hit()
    {
        battle_ui_script.hp_monster_now = Big.Sub(battle_ui_script.hp_monster_now, damage_ran);
        damage_view_string_set();
        battle_ui_script.instance.monster_hp_down();
    }

    public void damage_view_string_set()
    {
        damage_total_string = game_manager.short_text(damage_ran);
    }

    /// <summary>A companion hits.</summary>
    public void damage_num_friend(int num)
    {
        hit_effect_show();
        // Companions count from 1, as entry 0 is empty. An upgrade of 0 means there is none;
        // companion 1 with its upgrade draws 1.8 to 2.2 and adds 2, so about 3.8 to 4.2 times.
        var (from, to, upgrade) = friend_blows[num];
        float times = Random.Real(from, to);
        if (upgrade > 0 && game_manager.friend_up_bool[num] == 1) times += upgrade;
        blow(Big.From(times) + (game_manager.artifact_level[21] + game_manager.artifact_level[23]) * 0.2m);
        if (num <= 2) damage_ran = Big.Mul(damage_ran, 1 + game_manager.shenxiang_level[num + 4] * 0.01m);
        monster_hit();
        number_fly(Flyer.Friend + num - 1);
    }

    public void damage_num_summon()
    {
        hit_effect_show();
        blow(Random.Real(0.8f, 1.2f) * (summon_script.summon_atk * percent));
        if (game_manager.dark_summon_atk_bool) damage_ran = Big.Mul(damage_ran, 2);
        monster_hit();
        number_fly(Flyer.Summon);
    }

    /// <summary>The baby dragon hits.</summary>
    public void damage_num_pet_3()
    {
        hit_effect_show();
        blow(3 + game_manager.shenxiang_level[7] * 0.01m);
        monster_hit();
        number_fly(Flyer.Dragon);
    }

    /// <summary>The monster hits the hero.</summary>
    public void damage_num_show_player() => Run(damage_num_player_show());

    private IEnumerator damage_num_player_show()
    {
        World.Log.Write("damage_num_player_show:");
        damage_ran = Big.Mul(game_manager.monster_power, Big.From(ran_chk = Random.Real(0.8f, 1.2f)));
        float defence = game_manager.defense_bonus * percent;
        defend(defence);
        // The second cut works on what the first one left: 30 % defence and a combo of 100 give
        // 0.7 × 0.6, so 42 % gets through.
        if (game_manager.dark_defence_item_bool) defend(defence_total_chk = MathF.Min(defence + game_manager.combo_count * 0.001f, 0.9f));

        bool big_attack = monster_script.boss_big_attack;
        if (big_attack && Random.Whole(0, 100) <= big_hit_chance)
        {
            damage_ran = Big.Mul(damage_ran, big_hit_times);
            World.Log.Write("The boss hits eightfold");
        }
        damage_view_string_set();
        // Kept aside because other blows may overwrite damage_total_string during the 0.4 s wait;
        // number_fly reads that field, so the text is put back just before.
        string text = damage_total_string;
        battle_ui_script.instance.fever_minus();
        if (big_attack)
        {
            yield return wait_04;
            sound_script.instance.kill_play_2();
            effect_script.instance.player_damage_FX_show();
            damage_total_string = text;
        }
        number_fly(Flyer.Hurt);
    }

    private static void defend(float part) => damage_ran = Big.Sub(damage_ran, Big.Mul(damage_ran, Big.From(part)));

    /// <summary>Shows what was healed.</summary>
    public void heal_start()
    {
        // Goes round damage_ran, so a heal leaves the last blow's amount alone.
        damage_total_string = game_manager.short_text(player_act.heal_plus);
        number_fly(Flyer.Heal);
    }
}
