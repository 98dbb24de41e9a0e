namespace AshenBloom.Game;

public sealed partial class battle_ui_script
{
    public void hp_player_set() { }
    public void hp_monster_first_set() { }
    public void hp_monster_set() { }
    public void monster_hp_down() { }
    public void hp_boss_die() { }
}
