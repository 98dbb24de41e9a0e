namespace AshenBloom.Game;

/// <summary>
/// The hub of the play scene. Its static fields are the whole state of a player's game: everybody reads and writes
/// them directly, and whoever changes a value that is shown calls the refresh that shows it.
/// Arrays are indexed by the item's number, or by its letter: <c>enchant_level['c']</c>; numbers that no item has stay 0.
/// </summary>
public sealed partial class game_manager : Single<game_manager>
{
    // Currencies
    public static decimal gold_total, iron_total;
    public static int key_total, gem_total, red_gem_total;

    // Hero
    public static int player_level;
    public static decimal player_now_exp;
    public static int stat_total, stat_hp, stat_atk, stat_cri, stat_lucky;
    public static int revival_count;
    public static int auto_stat_get, auto_stat_int;

    // Stages: the pair now played, and each mode's own
    public static int stage_num, stage_sub_num;
    public static int normal_stage_num, normal_stage_sub_num;
    public static int abyss_stage_num, abyss_stage_sub_num;
    public static int stage_num_max;
    public static bool is_abyss;
    public static int stage_monster_kill;

    /// <summary>Highest stage whose story scene has been played.</summary>
    public static int event_ok_count;

    /// <summary>Step of the prologue: 0 before it, 100 once it is over.</summary>
    public static int intro_chk;
    public const int prologue_over = 100;
    public static bool in_prologue => intro_chk < prologue_over;

    // The running fight
    public static bool battle_start, command_start;
    public static bool auto_play, auto_play_boss_die;
    public static float auto_play_sec;
    public static bool summon_active_bool;
    public static int combo_count;
    public static decimal world_boss_damage_total;
    public static decimal monster_power;

    // Totals, rebuilt by player_state_set
    public static decimal player_max_hp, damage_total;
    public static float fever_time;
    public static int cri_damage, cri_rate;
    public static int revival_gem_bonus, sword_make_bonus, defense_bonus, upgrade_bonus;
    public static int gold_bonus, iron_bonus, exp_bonus;
    public static int cri_damage_bonus, cri_rate_bonus, pet_heal_bonus, pet_skill_bonus;
    public static float damage_bonus, hp_bonus, fever_time_bonus;

    // Swords: level 0 is not found, -1 a blueprint
    public static int sword_now_num;
    public static int[] sword_level = new int[Sword.Count];
    public static int[] sword_limit = new int[Sword.Count];
    public static int[] enchant_level = new int['m' + 1];
    public static int auto_sword_get;

    // Gear
    public static int[] armor_level = new int[armor_script.last_suit + 1];
    public static int armor_now_num;
    public static string armor_save_string = "";
    public static int[] artifact_level = new int[treasure_script.last_artifact + 1];
    public static int[] better_artifact_level = new int[34];
    public static int[] artifact_shop = new int[9];
    public static int[] artifact_shop_set = new int[4];
    public static int artifact_lilith, artifact_mammon;
    public static int[] shenxiang_level = new int[9];

    // Companions, pets and summons
    public static int[] friend_get_bool = new int[6];
    public static int[] friend_up_bool = new int[3];
    public static int[] pet_level = new int[5];
    public static int[] pet_up = new int[3];
    public static string summon_save_string = "", summon_now_string = "";
    public static int summon_ent_lv, summon_wolf_lv, summon_white_wolf_lv, summon_lizard_lv, summon_turtle_lv;
    public static int summon_crab_lv, summon_golem_lv, summon_ice_golem_lv, summon_fire_golem_lv, summon_sandman_lv;
    public static int summon_iron_golem_lv, summon_skeleton_lv, summon_oger_lv, summon_oger_king_lv;

    // Perks of the dark shop
    public static int dark_d_int, dark_e_int, dark_h_int, dark_o_int;
    public static int[] dark_f_int = new int[3];
    public static int[] dark_g_int = new int[3];
    public static bool dark_defence_item_bool, dark_summon_atk_bool, dark_revival_bonus_bool;

    // Boosts and timers, in seconds
    public static int x2_int, now_x2_time;
    public static int bonus_time_act_chk, bonus_time_act_chk_2, gem_time_act_chk;
    public static int x2_time_progress, bonus_time_progress, bonus_time_progress_2, gem_time_progress;
    public static int blacksmith_time_progress, blacksmith_time_total, blacksmith_making_now;
    public static int comback_second, comback_second_x2, comback_second_bonus, comback_second_bonus_2, comback_second_gem;
    public static int buy_gem_5500, buy_gem_11000, buy_gem_22000;
    public static string game_close_time = "";
    public static long last_time_stamp;
    public static int vip_days_30, vip_guodong_limit, world_boss_limit;

    /// <summary>What number_string_convert and its twin made last.</summary>
    public static string number_string = "", number_string_2 = "";

    /// <summary>Stars of every sword.</summary>
    public List<int> strengthen_sword_level_list = [];

    /// <summary>Letters enchanted on every sword, by "SWORD_0_ENCHANT" and so on.</summary>
    public Dictionary<string, string> enchant_dic = [];
}
