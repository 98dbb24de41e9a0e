namespace AshenBloom.Game;

/// <summary>What falls from the fallen, flies to the counters, lies in chests, and is given to the player.</summary>
public sealed partial class gold_get_script : Single<gold_get_script>
{
    /// <summary>The last run's win brought an artifact.</summary>
    public static bool adven_item_get_bool;

    /// <summary>A suit or a summon was gained since the party was last at home.</summary>
    public static bool new_home_armor_bool, new_home_summon_bool;

    // Between pulses and bursts; the second is really as short as this.
    private static readonly Wait get_num_ani_delay_time = new(0.03f), wait_01 = new(0.05f), adven_gold_delay_time = new(0.2f);
    private static readonly Wait wait_0015 = new(0.015f), wait_0033 = new(0.033f), wait_03 = new(0.3f), wait_1 = new(1);

    /// <summary>Stage and face of the boss that fell last, as long as its loot falls: a skipped stage must not change it.</summary>
    private (int Stage, int Face)? fallen;

    private int foe_stage => fallen?.Stage ?? game_manager.stage_num;
    private int foe_face => fallen?.Face ?? monster_script.monster_face_num;

    private static Node hero => player_act.instance.player_obj;
}
