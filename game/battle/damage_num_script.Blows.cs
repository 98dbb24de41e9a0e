namespace AshenBloom.Game;

// How much each blow takes.
public sealed partial class damage_num_script
{
    public void damage_num_show() { }
    public void monster_damage_total_set() { }
    public void damage_view_string_set() { }
    public void damage_num_friend(int num) { }
    public void damage_num_summon() { }
    public void damage_num_pet_3() { }
    public void damage_num_show_player() { }
    public void heal_start() { }
}
