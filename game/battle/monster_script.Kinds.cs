namespace AshenBloom.Game;

// Which monster comes, and how strong it is.
public sealed partial class monster_script
{
    public void monster_set() { }
    public void monster_first_set() { }
    public void king_boss_set() { }
    public void monster_dungeon_set_normal() { }
    public void monster_world_boss_set_normal() { }
    public void monster_dungeon_set_boss() { }
    public void monster_power_set() { }
    public void plus_method_set() { }
    public void monster_nomal_set() { }
    public void boss_set() { }
    public void boss_ran_show(int start, int end) { }
    public void boss_set_dungeon() { }
}
