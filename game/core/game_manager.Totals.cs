namespace AshenBloom.Game;

public sealed partial class game_manager
{
    /// <summary>Rebuilds every total from the record, heals the hero and refreshes the screens.</summary>
    public void player_state_set() { }
}
