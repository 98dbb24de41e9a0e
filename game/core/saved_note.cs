namespace AshenBloom.Game;

/// <summary>A label that has the game saved when it comes into view, and says so once it is true.</summary>
public sealed class saved_note : Component
{
    private long seen = -1;

    protected override void Frame()
    {
        if (Time.Frame != seen + 1) game_manager.instance.game_save();
        seen = Time.Frame;
        var store = World.Store;
        Node.Get<Label>()!.Key = game_manager.in_prologue ? null // nothing is kept of the prologue
            : store.Trouble != "" ? "save.trouble" : store.Safe ? "save.done" : "common.wait";
    }
}
