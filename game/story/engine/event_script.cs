namespace AshenBloom.Game;

/// <summary>Plays the story's scenes.</summary>
public sealed partial class event_script : Single<event_script>
{
    public static bool auto_skip_bool;

    /// <summary>A summon was sent away by the story and comes back after it.</summary>
    public static bool event_sommon_hide_bool;

    /// <summary>A stage is cleared: its scene gives what it has to give.</summary>
    public void event_chk()
    {
        if (game_manager.event_ok_count < game_manager.stage_num && SceneEnds.All.TryGetValue(game_manager.stage_num, out var end))
        {
            SavedKeys.Keep([.. end.Grant()]);
            player_act.instance.friend_show_chk();
            game_manager.instance.abyss_btn_obj.Active = game_manager.event_ok_count > 4;
        }
        player_act.instance.next_stage_corou_start();
    }

    public void event_pop_open() { }
    public void event_end() { }
    public void event_skip_stop() { }
    public void event_ok_btn_click() { }
    public void pop_right_up() { }
    public void pop_right_down() { }
    public void big_attack_info() { }
    public void stage_no_delay() { }
}
