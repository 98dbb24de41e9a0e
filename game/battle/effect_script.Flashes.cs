namespace AshenBloom.Game;

// Flashes of the whole screen, the red aura and the bomb.
public sealed partial class effect_script
{
    public void bg_white_on_void() { }
    public void bg_white_on_void_2() { }
    public void bg_white_on_big() { }
    public void friend_5_red_effect_start() { }
    public void bomb_effect_start() { }
    public void bomb_effect_end() { }
}
