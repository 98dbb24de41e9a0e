namespace AshenBloom.Game;

public sealed partial class bg_repeat_script
{
    /// <summary>Rolls the current command and all arrows anew.</summary>
    public void command_reset()
    {
        game_manager.command_now_num = Random.Whole(0, 2);
        command_script.ran_set_all();
    }
}
