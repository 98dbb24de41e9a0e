using System.Collections;
using AshenBloom.Engine;

namespace AshenBloom.Game;

// Which panel is open, and the back key that closes it.
public sealed partial class home_ui_script
{
    // Game time nearly stands while the back key's question is open.
    private const float asking_time = 0.000001f;
    private const float asking_delay = 0.5f, closed_delay = 0.2f;

    [Node] private Node end_pop_obj, option_pop_obj;

    private bool pop_delay_bool;

    /// <summary>Opens the panel that pop_open_name names.</summary>
    public void pop_open_2()
    {
        var row = panels.FirstOrDefault(p => p.Key == pop_open_name);
        if (row == null || !is_open(row)) return;
        if (World.Root.Find(row.Object) is not { } pop)
        {
            // This feature has no panel yet.
            pop_open_name = "";
            return;
        }
        pop.Active = true;
        foreach (var node in pop.Tree()) node.Get<ScrollList>()?.To(0);
        sound_script.instance.pop_open_play();
        if (row.New != "") World.Root.Find(row.New)!.Active = false;
        row.Fill?.Invoke();
    }

    /// <summary>Closes whatever is open.</summary>
    public void pop_close()
    {
        sound_script.instance.score_up_play();
        sound_script.instance.pop_open_play();
        foreach (var row in panels)
            if (World.Root.Find(row.Object) is { Active: true } pop)
            {
                pop.Active = false;
                row.Closed?.Invoke();
            }
        end_pop_obj.Active = false;
        if (pop_open_name == "state") state_pop_click();
        pop_open_name = "";
        Time.Scale = 1;
        if (!game_manager.auto_play) game_manager.instance.player_state_set();
    }

    /// <summary>The settings; the fight stands still behind them.</summary>
    public void option_click()
    {
        if (pop_open_name != "" || monster_script.boss_big_attack) return;
        sound_script.instance.score_up_play();
        Time.Scale = player_act.battle_ready == 5 && !game_manager.auto_play ? 1 : 0;
        pop_open_now("option");
    }

    public void option_pop_close()
    {
        pop_open_name = "";
        sound_script.instance.pop_open_play();
        option_pop_obj.Active = false;
        Time.Scale = 1;
    }

    private void back_key()
    {
        if (!(World.Keys.Held(Key.Back) || World.Keys.Pressed(Key.Back)) || pop_delay_bool || AnyThinkAdsManager.instance.Covers) return;
        if (monster_script.boss_big_attack || player_act.adven_bool || battle_ui_script.hp_player_now <= 0) return;
        if (pop_open_name != "") back_close();
        else if (notice_close()) Run(pop_delay(closed_delay));
        else back_ask();
    }

    // Panels of the village without a name
    private bool notice_close()
    {
        if (game_manager.instance.bonus_pop.Active) game_manager.instance.bonus_pop_close();
        else if (player.abyss_pop_panel.Active) player.abyss_pop_close();
        else if (player.tips_boss_obj.Active) player.world_pop_close();
        else return false;
        return true;
    }

    private void back_ask()
    {
        if (game_manager.command_start && game_manager.intro_chk == 100)
        {
            player.battle_out_pop_open();
            if (!player.home_back_pop_obj.Active) return;
        }
        else if (game_manager.command_start || player_act.battle_ready == 5) end_pop_open();
        else return;
        Time.Scale = asking_time;
        Run(pop_delay(asking_delay));
    }

    private void end_pop_open()
    {
        sound_script.instance.score_up_play();
        pop_open_name = "end_pop";
        end_pop_obj.Active = true;
    }

    private void back_close()
    {
        switch (pop_open_name)
        {
            case "auto": player.auto_play_pop_close(); break;
            case "auto_no": player.auto_play_no_pop_close(); break;
            case "home_back": player.battle_out_pop_close(); break;
            case "option": option_pop_close(); break;
            default: pop_close(); break;
        }
        Time.Scale = 1;
        pop_open_name = "";
        Run(pop_delay(closed_delay));
    }

    // A held key would open and close in every frame.
    private IEnumerator pop_delay(float seconds)
    {
        pop_delay_bool = true;
        for (double end = Time.Real + seconds; Time.Real < end;) yield return Wait.NextFrame;
        pop_delay_bool = false;
    }
}
