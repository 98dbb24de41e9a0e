namespace AshenBloom.Game;

public sealed partial class battle_ui_script
{
    public void next_exp_set() { }

    /// <summary>Levels up as far as the experience allows and shows both.</summary>
    public void player_exp_set() { }
}
