using System.Collections;
using AshenBloom.Engine;

namespace AshenBloom.Game;

// Which panel is open, and the back key that closes it.
public sealed partial class home_ui_script
{
    // Game time nearly stands while the back key's question is open.
    private const float asking_time = 0.000001f;
    private const float asking_delay = 0.5f, closed_delay = 0.2f;

    [Node] private Node weapon_pop_obj, blacksmith_pop_obj, cloth_pop_obj, artifact_pop_obj, better_artifact_pop_obj, revival_pop_obj;
    [Node] private Node dungeon_pop_obj, shop_pop_obj, archive_pop_obj, option_pop_obj, summon_pop_obj, dark_pop_obj, end_pop_obj;

    private bool pop_delay_bool;

    private Node? panel(string pop) => pop switch
    {
        "weapon" => weapon_pop_obj, "blacksmith" => blacksmith_pop_obj, "cloth" => cloth_pop_obj, "artifact" => artifact_pop_obj,
        "revival" => revival_pop_obj, "dungeon" => dungeon_pop_obj, "shop" => shop_pop_obj, "archive" => archive_pop_obj,
        "option" => option_pop_obj, "summon" => summon_pop_obj, "dark" => dark_pop_obj, "end_pop" => end_pop_obj,
        _ => null,
    };

    private Node? new_badge(string pop) => pop switch
    {
        "blacksmith" => new_blacksmith, "cloth" => new_cloth_obj, "artifact" => new_item, "dungeon" => new_dungeon,
        "shop" => new_shop, "archive" => new_achive, "summon" => new_summon, _ => null,
    };

    /// <summary>Opens the panel that pop_open_name names.</summary>
    public void pop_open_2()
    {
        if (panel(pop_open_name) is not { } pop || !is_open(pop_open_name)) return;
        pop.Active = true;
        if (!pop.Shown)
        {
            // This feature has no panel yet.
            pop_open_name = "";
            return;
        }
        sound_script.instance.pop_open_play();
        if (new_badge(pop_open_name) is { } badge) badge.Active = false;
        panel_fill();
    }

    // Each feature refreshes its panel here.
    private void panel_fill()
    {
        switch (pop_open_name)
        {
            case "option": option_script.instance.option_fresh(); break;
            case "dungeon":
                player.dungeon_no_cost_chk();
                break;
        }
    }

    /// <summary>Closes whatever is open.</summary>
    public void pop_close()
    {
        sound_script.instance.score_up_play();
        sound_script.instance.pop_open_play();
        foreach (var pop in (ReadOnlySpan<Node>)[weapon_pop_obj, blacksmith_pop_obj, cloth_pop_obj, artifact_pop_obj, better_artifact_pop_obj, revival_pop_obj,
            dungeon_pop_obj, shop_pop_obj, archive_pop_obj, option_pop_obj, summon_pop_obj, dark_pop_obj, end_pop_obj])
            pop.Active = false;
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
