namespace AshenBloom.Game;

/// <summary>
/// The hero, and with him the course of a battle. What the topics share stands here; each topic has a file of its own.
/// </summary>
public sealed partial class player_act : Single<player_act>
{
    private static readonly Wait wait_01 = new(0.1f), wait_003 = new(0.03f);
    private const float ground = -6, hero_scale = 175;

    /// <summary>1 fighting, 2 running out of the village, 3 arriving, 4 leaving, 5 at home, 10 leaving for a special mode, 100 runner.</summary>
    public static int battle_ready;

    /// <summary>The party walks on to the right.</summary>
    public static bool player_go_right_bool;

    // Special modes
    public static bool is_target_abyss, dungeon_start_normal_bool, world_boss_start_bool, adven_bool;

    /// <summary>Today's world boss.</summary>
    public static int boss_random_num = 20;

    /// <summary>Pause after a boss kill, in seconds; set by its drop.</summary>
    public static float drop_wait_time = 2;

    /// <summary>Companions present, 0 to 5.</summary>
    public static int friend_total;

    /// <summary>The current hit is the magic pet's.</summary>
    public static bool skill_attack_bool;
    public static int magic_combo_count;
    public static decimal heal_plus;
    public static decimal exp_plus;
    public static bool continue_video_wait;

    public int heal_combo_count, summon_combo_count;
    public float chk_magic_combo_count;
    public float player_taget_x;
    public bool player_act_command_act_chk_bool, player_act_load_first;
    public bool monster_kill_bool, boss_die, event_chk_bool;
    public bool auto_play_overlab_bool;
    public int revival_ad_count_int, game_auto_revival_count;
    public bool remember_sub_stage_bool;
    public int remember_sub_stage;

    // How the followers keep their places
    public int ran_pet_skill_speed, ran_pet_heal_speed, ran_pet_dragon_speed, ran_pet_sin_speed;
    public int[] friend_x_pos = new int[6];
    public float summon_pos_x;

    /// <summary>Hover heights: 1 the heal pet, 2 the magic pet, 3 the baby dragon, 4 the fourth.</summary>
    public float[] pet_y_pos = [0, 220, 170, 270, 200];
}
