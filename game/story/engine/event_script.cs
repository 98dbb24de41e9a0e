namespace AshenBloom.Game;

/// <summary>Plays the story's scenes.</summary>
public sealed partial class event_script : Single<event_script>
{
    public static bool auto_skip_bool;

    /// <summary>A summon was sent away by the story and comes back after it.</summary>
    public static bool event_sommon_hide_bool;

    public void event_chk() => player_act.instance.next_stage_corou_start();
    public void event_pop_open() { }
    public void event_end() { }
    public void event_skip_stop() { }
    public void event_ok_btn_click() { }
    public void big_attack_info() { }
    public void stage_no_delay() { }
}
