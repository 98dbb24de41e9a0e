namespace AshenBloom.Game;

// Slashes, blood and sparks.
public sealed partial class effect_script
{
    public void sword_effect_show(int num) { }
    public void FX_hit() { }
    public void kill_effect_show() { }
    public void kill_effect_aron() { }
    public void player_damage_FX_show() { }
    public void FX_item_get_play() { }
    public void FX_command_failed_play() { }
    public void lightning_effect_show() { }
    public void pet_3_effect_show() { }
}
