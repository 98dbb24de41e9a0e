namespace AshenBloom.Game;

/// <summary>
/// Saves beside the running game, at each new stage and once a minute: a power cut takes no more than that. Tells the
/// player while nothing can be written.
/// </summary>
public sealed class saving_script : Component
{
    private const double longest = 60;

    [Node] private Node save_trouble_obj;

    private double saved;
    private int stage;

    protected override void Start() => (saved, stage) = (Time.Real, game_manager.stage_num);

    protected override void Frame()
    {
        save_trouble_obj.Active = World.Store.Trouble != "";
        if (Time.Real - saved < longest && stage == game_manager.stage_num) return;
        Start();
        game_manager.instance.game_save();
    }
}
