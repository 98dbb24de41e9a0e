namespace AshenBloom.Game;

public sealed partial class game_manager
{
    public void set_active_skip_toggle() { }

    /// <summary>After a clear: may jump ahead over stages whose story is known.</summary>
    public void lunhui_stage_plus() { }

    /// <summary>A short notice across the stage.</summary>
    public void set_tip_anim(string tip_str) { }
}
