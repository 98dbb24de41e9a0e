namespace AshenBloom.Game;

// The fever gauge and the monster's attack timer, which push each other back.
public sealed partial class battle_ui_script
{
    public void monster_attack() { }
    public void fever_plus() { }
    public void fever_start() { }
    public void fever_minus() { }
    public void summon_start_effect() { }
    public void set_command_line_up() { }
}
