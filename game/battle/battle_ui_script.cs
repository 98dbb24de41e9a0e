namespace AshenBloom.Game;

/// <summary>The bars of the battle, and the hit points that they show.</summary>
public sealed partial class battle_ui_script : Single<battle_ui_script>
{
    public static decimal hp_player_now, hp_monster_now;

    /// <summary>0 to 1; above 0 the hero lives.</summary>
    public static decimal player_hp_percent;

    /// <summary>0 to 100.</summary>
    public static float fever_num;
    public static bool fever_bool;

    /// <summary>The monster's attack timer: it strikes at 185.</summary>
    public static float monstart_attack_x_pos;
    public static float exp_percent;

    // Set by the prologue to move the bars for show
    public static bool intro_monster_damage_bar_minus, intro_fever_bar_plus;

    public decimal next_exp;
    public float exp_bar_x_pos;

    /// <summary>The next refresh fills the hero's hit points.</summary>
    public bool level_up_hp_full;
}
