namespace AshenBloom.Game;

// Which panel is open, and the back key that closes it. Only one is open at a time.
public sealed partial class home_ui_script
{
    // Game time nearly stands while the back key's question is open.
    private const float asking_time = 0.000001f;
    private const float asking_delay = 0.5f, closed_delay = 0.2f;

    [Node] private Node end_pop_obj, dungeon_info_pop_obj;

    private bool pop_delay_bool;

    private static Panel row_of(string pop) => panels.First(p => p.Key == pop);

    // Looked up once: the tree is large.
    private readonly Dictionary<string, Node> objects = [];

    private Node? named(string name)
    {
        // One walk through the thousands of objects, not one for each name
        if (objects.Count == 0)
            foreach (var node in World.Root.Tree()) objects.TryAdd(node.Name, node);
        return objects.GetValueOrDefault(name);
    }

    private Node object_of(Panel row) => named(row.Object)!;

    private MenuTile? tile_of(Panel row) => named(row.Tile)?.Get<MenuTile>();

    /// <summary>Opens the panel that pop_open_name names.</summary>
    public void pop_open_2()
    {
        var row = panels.FirstOrDefault(p => p.Key == pop_open_name);
        if (row == null || !is_open(row)) return;
        panels_hide();
        var pop = object_of(row);
        pop.Active = true;
        if (!row.StaysPut)
            foreach (var node in pop.Tree()) node.Get<ScrollList>()?.To(0);
        sound_script.instance.pop_open_play();
        just_opened.Remove(row.Key);
        row.Fill?.Invoke();
        news_set();
        if (row.Lifted != "") lift(row); // where the figures stand by now
    }

    private void pop_open_now(string pop)
    {
        pop_open_name = pop;
        pop_open_2();
    }

    private void panels_hide()
    {
        foreach (var row in panels)
            if (object_of(row) is { Active: true } pop)
            {
                pop.Active = false;
                row.Closed?.Invoke();
            }
        end_pop_obj.Active = dark_no_pop_obj.Active = false;
    }

    /// <summary>Closes whatever is open.</summary>
    public void pop_close()
    {
        sound_script.instance.score_up_play();
        sound_script.instance.pop_open_play();
        panels_hide();
        pop_open_name = "";
        Time.Scale = 1;
        if (!game_manager.auto_play) game_manager.instance.player_state_set();
        marks_set();
    }

    /// <summary>What was open doesn't follow into a fight or a scene, nor the time that stood still behind it.</summary>
    internal void panels_leave()
    {
        Time.Scale = 1;
        panels_hide();
        while (World.TopPopup is { } pop) pop.Node.Parent!.Active = false;
        pop_open_name = "";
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
        panels_hide();
        Time.Scale = 1;
    }

    public void dungeon_info_pop_open()
    {
        sound_script.instance.pop_open_play();
        dungeon_info_pop_obj.Active = true;
    }

    public void dungeon_info_pop_close()
    {
        sound_script.instance.pop_open_play();
        dungeon_info_pop_obj.Active = false;
    }

    private void keys_follow()
    {
        if (revival_bool || AnyThinkAdsManager.instance.Plays) return;
        back_key();
        if (World.Keys.Pressed(Key.Enter) && World.TopPopup is { } top) only_button(top)?.Press();
    }

    private void back_key()
    {
        if (!(World.Keys.Held(Key.Back) || World.Keys.Pressed(Key.Back)) || pop_delay_bool) return;
        if (monster_script.boss_big_attack || player_act.adven_bool || battle_ui_script.hp_player_now <= 0) return;
        if (World.TopPopup is { } top) back_close(top);
        else if (pop_open_name == "") back_ask();
        else pop_open_name = ""; // on the way to a panel
    }

    private void back_close(Popup top)
    {
        panel_close(top);
        Run(pop_delay(closed_delay));
    }

    /// <summary>As the panel's close button does, or the only one it has.</summary>
    internal static void panel_close(Popup top)
    {
        if (top.Back != null) top.Back();
        else way_out(top)?.Press();
    }

    /// <summary>What Enter presses: the one button of a window that leaves no choice.</summary>
    internal static Button? only_button(Popup top) => buttons_of(top).Where(b => b.Node.Shown).ToArray() is [var only] ? only : null;

    private static IEnumerable<Button> buttons_of(Popup top) => top.Node.Parent!.Tree().Where(n => n.Active).Select(n => n.Get<Button>()).OfType<Button>();

    internal static Button? way_out(Popup top)
    {
        Button[] buttons = [.. buttons_of(top)];
        return buttons.FirstOrDefault(b => b.Node.Get<Picture>()?.Sprite == "ui/close") ?? (buttons.Length == 1 ? buttons[0] : null);
    }

    private void back_ask()
    {
        if (game_manager.command_start && !game_manager.in_prologue)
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

    // A held key would open and close in every frame.
    private IEnumerator pop_delay(float seconds)
    {
        pop_delay_bool = true;
        yield return new Wait(seconds, real: true);
        pop_delay_bool = false;
    }
}
