namespace AshenBloom.Game;

public sealed partial class sword_script
{
    public static float auto_play_hit;

    // The sword computed last, which need not be the equipped one
    public static long sword_atk, upgrade_cost;
    public static int sword_get_total_int;
    public decimal damage_sword;
    public long sword_first_atk, damage_next, damage_plus;
    public int sword_increase_level;

    public int rebirth_bonus;
    public decimal hp_max;

    public void item_total_set() { }
    public void get_sword_total_count() { }
    public void sword_atk_set(int num) { }
    public void damage_total_set() { }
    public void player_hp_total_set() { }
}
