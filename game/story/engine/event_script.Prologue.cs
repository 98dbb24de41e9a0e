namespace AshenBloom.Game;

public sealed partial class event_script
{
    public void intro_1_start() { }
    public void intro_2_start() { }
    public void intro_3_player_die_start() { }
}
