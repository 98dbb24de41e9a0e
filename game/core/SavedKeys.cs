/*
 * Ties the names in the save to the static fields they stand for, as one ordered table. Each row
 * carries a delegate that returns a reference to its field, so the same row can load into it and
 * save from it, and nothing is held twice. The small builders below the table set what differs
 * between rows: default, range, condition, and whether the row goes along with every save. Rows
 * for keys that features handle themselves move no data and only make name and type known. The set
 * of names is drawn from the finished table and answers whether a name belongs to the game.
 */
using System.Runtime.InteropServices;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>
/// What is saved, in the order in which it is written and read. A key that is missing reads as 0 or the empty text
/// unless its row says otherwise. Old saves must load: never change a key or a type.
/// </summary>
internal static class SavedKeys
{
    /// <summary>
    /// Lowest sword level a load lets through. With it as the lower bound a stored -1 survives and
    /// a stored -5 is raised to -1; under the usual bound of 0 both would turn into level 0. A
    /// missing key still reads as 0, not as this.
    /// </summary>
    private const int blueprint = -1;

    /// <summary>
    /// The delegates run at each load and save, not when the table is built. The rows for
    /// strengthening and enchanting therefore need game_manager.instance by then, and the
    /// strengthening list must already hold an entry for each sword, because indexing its span
    /// doesn't grow it; the enchant row adds its dictionary entry itself. Order counts where a
    /// default reads another field: STAGE_NUM_MAX falls back to normal_stage_num, so STAGE_NUM has
    /// to be loaded before it. Numbers left out of a family, such as artifacts 25 and 26, are
    /// neither read nor written by it.
    /// </summary>
    public static readonly SavedKey[] All =
    [
        One("VIP_GUODONG_LIMIT", _ => ref vip_guodong_limit),
        One("WORLD_BOSS_LIMIT", _ => ref world_boss_limit, () => 3),
        One("LastTimeStamp", _ => ref last_time_stamp),
        One("ONLINE_REWARD_TIME", _ => ref OnlinePanel.onlineRewardTime, () => 3600f),
        One("LANGUAGE_STRING", _ => ref text_script.language_string),
        One("SAVE_GAME_CLOSE_TIME", _ => ref game_close_time),

        One("GOLD_TOTAL", _ => ref gold_total),
        One("IRON_TOTAL", _ => ref iron_total),
        One("EVENT_OK_COUNT", _ => ref event_ok_count),
        One("KEY_TOTAL", _ => ref key_total),
        One("GEM_TOTAL", _ => ref gem_total),
        One("RED_GEM_TOTAL", _ => ref red_gem_total),
        One("FEE_GEM", _ => ref player_act.fee_gem),
        One("FEE_KEY", _ => ref player_act.fee_key),
        One("FEE_TRY", _ => ref player_act.fee_try),
        One("PLAYER_NOW_EXP", _ => ref player_now_exp),
        new SavedKey<int>("PLAYER_LEVEL", 0, 0, _ => ref player_level, null) { Most = 10_000_000 }, // its fourth power is still a number

        One("STAGE_NUM", _ => ref normal_stage_num, when: stage_counts),
        One("ABYSS_STAGE_NUM", _ => ref abyss_stage_num, () => 1, stage_counts),
        One("STAGE_SUB_NUM", _ => ref normal_stage_sub_num, when: stage_counts),
        One("ABYSS_STAGE_SUB_NUM", _ => ref abyss_stage_sub_num, () => 1, stage_counts),
        One("STAGE_NUM_MAX", _ => ref stage_num_max, () => normal_stage_num),

        Time("BLACKSMITH_TIME_PROGRESS", _ => ref blacksmith_time_progress),
        One("NOW_X2_TIME", _ => ref now_x2_time),
        Time("X2_TIME_PROGRESS", _ => ref x2_time_progress),
        Time("BONUS_TIME_PROGRESS", _ => ref bonus_time_progress),
        Time("SAODANG_TIME_PROGRESS", _ => ref OffLineReward.saodang_time_progress),
        Time("BONUS_TIME_PROGRESS_2", _ => ref bonus_time_progress_2),
        Time("GEM_TIME_PROGRESS", _ => ref gem_time_progress),

        One("MONSTER_KILL_COUNT", _ => ref archive_script.monster_kill_count),
        One("MONSTER_KILL_COUNT_2", _ => ref archive_script.monster_kill_count_2),
        One("UPGRADE_COUNT", _ => ref archive_script.upgrade_count),
        One("BLACKSMITH_MAKE_COUNT", _ => ref archive_script.blacksmith_make_count),
        One("COMBO_MAX", _ => ref archive_script.combo_max),
        One("DUNGEON_COUNT", _ => ref archive_script.dungeon_count),
        One("HEAL_COUNT", _ => ref archive_script.heal_count),
        One("MAGIC_COUNT", _ => ref archive_script.magic_count),

        One("DARK_ITEM_GET_STRING", _ => ref dark_shop_script.dark_item_get_string),
        One("ARMOR_LEVEL_UP_BOTTOM", _ => ref armor_script.armor_level_up_bottom),
        One("ARTIFACT_LEVEL_UP_BOTTOM", _ => ref treasure_script.artifact_level_up_bottom),
        One("BETTER_ARTIFACT_LEVEL_UP_BOTTOM", _ => ref better_artifact_script.artifact_level_up_bottom),
        One("SWORD_STRENGTHEN_UP_BOTTOM", _ => ref sword_script.sword_strengthen_up_bottom),

        Gear("ARMOR_#_LEVEL", 1, armor_script.last_suit, n => ref armor_level[n]),
        One("SWORD_NOW_NUM", _ => ref sword_now_num),
        Many("SWORD_#_LEVEL", 0, Sword.Last, n => ref sword_level[n], least: blueprint),
        Many("STRENGTHEN_SWORD_#", 0, Sword.Last, n => ref CollectionsMarshal.AsSpan(game_manager.instance.strengthen_sword_level_list)[n]),
        Many("SWORD_#_ENCHANT", 0, Sword.Last, n => ref CollectionsMarshal.GetValueRefOrAddDefault(game_manager.instance.enchant_dic, $"SWORD_{n}_ENCHANT", out _)!),

        One("TREASURE_SAVE_STRING", _ => ref treasure_script.treasure_save_string),
        One("BETTER_TREASURE_SAVE_STRING", _ => ref better_artifact_script.treasure_save_string),
        Gear("ARTIFACT_#_LEVEL", 1, 24, n => ref artifact_level[n]),
        Gear("ARTIFACT_#_LEVEL", 27, treasure_script.last_artifact, n => ref artifact_level[n]),
        Gear("BETTER_ARTIFACT_#_LEVEL", 1, better_artifact_script.last, n => ref better_artifact_level[n]),
        Gear("SHEN_XIANG_#", 1, 8, n => ref shenxiang_level[n]),
        Many("ARTIFACT_SHOP_#", 1, 8, n => ref artifact_shop[n]),
        Many("ARTIFACT_SHOP_SET_#", 1, 3, n => ref artifact_shop_set[n]),
        One("ARTIFACT_LILITH", _ => ref artifact_lilith),
        One("ARTIFACT_MAMMON", _ => ref artifact_mammon),

        Many("FRIEND_#_GET_BOOL", 1, 5, n => ref friend_get_bool[n]),
        Many("PET_#_LEVEL", 1, 2, n => ref pet_level[n]),
        Many("PET_#_LEVEL", 4, 4, n => ref pet_level[n]),
        Many("FRIEND_#_UP_BOOL", 1, 2, n => ref friend_up_bool[n]),
        One("ARMOR_SAVE_STRING", _ => ref armor_save_string),
        One("ARMOR_NOW_NUM", _ => ref armor_now_num),

        One("SUMMON_ENT_LV", _ => ref summon_ent_lv),
        One("SUMMON_WOLF_LV", _ => ref summon_wolf_lv),
        One("SUMMON_WHITE_WOLF_LV", _ => ref summon_white_wolf_lv),
        One("SUMMON_LIZARD_LV", _ => ref summon_lizard_lv),
        One("SUMMON_TURTLE_LV", _ => ref summon_turtle_lv),
        One("SUMMON_CRAB_LV", _ => ref summon_crab_lv),
        One("SUMMON_GOLEM_LV", _ => ref summon_golem_lv),
        One("SUMMON_ICE_GOLEM_LV", _ => ref summon_ice_golem_lv),
        One("SUMMON_FIRE_GOLEM_LV", _ => ref summon_fire_golem_lv),
        One("SUMMON_SANDMAN_LV", _ => ref summon_sandman_lv),
        One("SUMMON_IRON_GOLEM_LV", _ => ref summon_iron_golem_lv),
        One("SUMMON_SKELETON_LV", _ => ref summon_skeleton_lv),
        One("SUMMON_OGER_LV", _ => ref summon_oger_lv),
        One("SUMMON_OGER_KING_LV", _ => ref summon_oger_king_lv),
        One("SUMMON_SAVE_STRING", _ => ref summon_save_string),
        One("SUMMON_NOW_STRING", _ => ref summon_now_string),

        One("STAT_TOTAL", _ => ref stat_total),
        One("STAT_HP", _ => ref stat_hp),
        One("STAT_ATK", _ => ref stat_atk),
        One("STAT_CRI", _ => ref stat_cri),
        One("STAT_LUCKY", _ => ref stat_lucky),

        // From here on: written at once by whoever changes them, so only read here.
        Read("REVIVAL_COUNT", _ => ref revival_count),
        Read("INTRO_CHK", _ => ref intro_chk),
        Read("AUTO_SWORD_GET", _ => ref auto_sword_get),
        Read("AUTO_STAT_GET", _ => ref auto_stat_get),
        Read("AUTO_STAT_INT", _ => ref auto_stat_int),
        Read("VIP30DAYS", _ => ref vip_days_30),
        Read("BUY_GEM_5500", _ => ref buy_gem_5500),
        Read("BUY_GEM_11000", _ => ref buy_gem_11000),
        Read("BUY_GEM_22000", _ => ref buy_gem_22000),
        Read("X2_INT", _ => ref x2_int),
        Read("BONUS_TIME_ACT_CHK", _ => ref bonus_time_act_chk),
        Read("BONUS_TIME_ACT_CHK_2", _ => ref bonus_time_act_chk_2),
        Read("GEM_TIME_ACT_CHK", _ => ref gem_time_act_chk),
        Read("BLACKSMITH_TIME_TOTAL", _ => ref blacksmith_time_total),
        Read("BLACKSMITH_MAKING_NOW", _ => ref blacksmith_making_now),

        // Switches
        Read("DARK_AUTO_SWORD_OPEN", _ => ref dark_shop_script.dark_auto_sword, () => true),
        Read("BETTER_HELL_OPEN", _ => ref better_artifact_script.better_skill_heal, () => true),
        Read("BETTER_THUDER_OPEN", _ => ref better_artifact_script.better_skill_thuder, () => true),

        .. archive_script.keys.Select((key, i) => Read(key, _ => ref archive_script.archive_step[i + 1])),

        // Read and written by their features alone
        .. Own<int>("dollar", "SELECT_MAKE_SWORD_NUM", "ZHUFUZHI", "DUNGEON_WIN", "REMEMBER_DARK_SHOP_STAGE", "AGREE_PRIVACY"),
        .. Own<float>("select_frame_pos_x", "select_frame_pos_y", "select_frame_pos_z"),
        .. Own<int>("BOSS_RANK_REWARD", "SAODANG_TIME_ACT_CHK", "AUTO_SPEED_TIME_ACT_CHK"),
        .. Own<string>("VIP30DAYS_TIME", "WORLD_BOSS_DAMAGE_TOTAL", "LAST_LOGIN", "HELD_REWARD", "AWAY_SINCE", "DOWNLOAD_NEXT_TIME", "UPLOAD_NEXT_TIME"),
        new OwnKey("ONLINE_REWARD#", 1, 5, typeof(int)) { Saved = false },
        new OwnKey("BETTER_ARTIFACT_#_LEVEL", 14, 24, typeof(int)) { Saved = false },
        new OwnKey("BETTER_ARTIFACT_#_LEVEL", 27, 33, typeof(int)) { Saved = false },
        .. Own<int>("BOSS_SPEED_ADD", "Frame_60_ON_CHK", "JILIANG_INT", "MUSIC_ON_OFF_CHK", "SOUND_ON_OFF_CHK", "SOUND_CHK", "GOOGLE_LOGIN_CHK",
            "ATTACK_FONT", "RES_SHOW", "SKILL_EFFECT_SHOW", "AUTO_SAVE"),
    ];

    /// <summary>
    /// Has to stay below the table: static fields are initialised from top to bottom, and above it
    /// All would still be null. Families are spelled out, so "ONLINE_REWARD#" from 1 to 5 enters as
    /// ONLINE_REWARD1 to ONLINE_REWARD5, and the pattern itself is not a known name. Rows that
    /// share a name are no trouble in a set.
    /// </summary>
    private static readonly HashSet<string> names = [.. All.SelectMany(key => key.Names)];

    /// <summary>Whether the game itself keeps something under this name.</summary>
    public static bool Knows(string name) => names.Contains(name);

    // A replayed abyss stage and the world boss leave no trace in the progress.
    private static bool stage_counts() => !player_act.is_target_abyss && !player_act.world_boss_start_bool;

    /// <summary>
    /// The range 0 to 0 makes load and save run once, and a key without "#" is used as it stands.
    /// The default is asked for at every load, even if the key is there, and without one the type's
    /// own default serves. The condition holds back writing only: while it is false the store keeps
    /// its earlier value, and a load still reads that.
    /// </summary>
    private static SavedKey One<T>(string key, Place<T> place, Func<T>? missing = null, Func<bool>? when = null) =>
        new SavedKey<T>(key, 0, 0, place, missing) { When = when };

    /// <summary>
    /// Timed is a mark for those who walk the table; loading and saving treat the row like any
    /// other whole number. It is written with every save, and a stored negative value comes back as
    /// 0.
    /// </summary>
    private static SavedKey Time(string key, Place<int> place) => new SavedKey<int>(key, 0, 0, place, null) { Timed = true };

    /// <summary>
    /// Both ends belong to the family, and the number put in place of "#" is also the index handed
    /// to the delegate, so an array needs last + 1 elements. A gap takes two rows: pets 1 to 2 and
    /// 4 to 4 leave PET_3_LEVEL out. The lower bound works on int values alone; other types load
    /// without it.
    /// </summary>
    private static SavedKey Many<T>(string key, int first, int last, Place<T> place, int least = 0) =>
        new SavedKey<T>(key, first, last, place, null) { Least = least };

    // Nobody gets near the most, and the sums of all bonuses stay numbers.
    private static SavedKey Gear(string key, int first, int last, Place<int> place) => new SavedKey<int>(key, first, last, place, null) { Most = 1_000_000 };

    /// <summary>
    /// Save itself doesn't look at Saved, so whoever writes the whole table must pass these rows
    /// over. Loading works as usual: a switch with the default true is on while its key is missing,
    /// off at a stored 0, and on at 1 alone.
    /// </summary>
    private static SavedKey Read<T>(string key, Place<T> place, Func<T>? missing = null) =>
        new SavedKey<T>(key, 0, 0, place, missing) { Saved = false };

    /// <summary>
    /// The type argument only sets Kind, which must be the type the feature really stores: a float
    /// here is reported as float, whereas a float in a loaded row is kept as text and reported as
    /// string. Families need an OwnKey of their own, since no range can be given here.
    /// </summary>
    private static IEnumerable<SavedKey> Own<T>(params string[] keys) => keys.Select(key => new OwnKey(key, 0, 0, typeof(T)) { Saved = false });
}
