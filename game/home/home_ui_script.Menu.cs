namespace AshenBloom.Game;

// The menu bar: which features are open, the way to the place of each, and what waits there.
public sealed partial class home_ui_script
{
    private const int abyss_from = 5, tile_columns = 5;
    private const float tile_width = 139, tile_height = 132;

    /// <summary>The level from which the hero can be reborn.</summary>
    private static int revival_level => game_manager.revival_count switch { < 100 => first_level, < 300 => 200, _ => 300 };

    private static bool is_open(Panel panel) => game_manager.event_ok_count >= panel.Stage;
    internal static bool is_open(string pop) => is_open(panels.First(p => p.Key == pop));

    [Node] private Node menu_tiles, abyss_btn_obj;
    [Node] private Label abyss_condition;
    [Node] private Node stat_ready_icon_obj, state_tab_ready, artifact_tab_ready, super_tab_ready, artifact_tab_new, super_tab_new, new_auto_stat;

    /// <summary>What the player owned when the marks were set.</summary>
    private (decimal, decimal, int, int, int) marks_for;

    // Two lines; more than ten tiles stand closer.
    private void tiles_place()
    {
        Node[] tiles = [.. panels.Select(row => named(row.Tile)).OfType<Node>()];
        int columns = Math.Max(tile_columns, (tiles.Length + 1) / 2);
        menu_tiles.Scale = new((float)tile_columns / columns);
        for (int i = 0; i < tiles.Length; i++)
        {
            menu_tiles.Add(tiles[i]);
            (tiles[i].X, tiles[i].Y) = ((i % columns - (columns - 1) / 2f) * tile_width, (0.5f - i / columns) * tile_height);
        }
    }

    // A locked feature sends the hero there all the same.
    public void menu_click(string pop)
    {
        sound_script.instance.score_up_play();
        if (home_ui_close || player.player_skeleton_ani.Animation != "idle") return;
        var row = row_of(pop);
        if (is_open(row)) pop_open_name = pop;
        else condition_tell("menu.opens_stage", row.Stage);
        if (ui_select_pos_x == row.Spot) pop_open_2();
        else
        {
            World.Prepare(object_of(row));
            player.party_run_a_way();
            Run(pop_open(pop_open_name));
            player.hero_turn(ui_select_pos_x < row.Spot);
        }
        ui_select_pos_x = row.Spot;
    }

    public void abyss_locked_click() => locked_click(abyss_from);

    private void locked_click(int stage)
    {
        sound_script.instance.score_up_play();
        condition_tell("menu.opens_stage", stage);
    }

    private void condition_tell(string key, int value) => game_manager.instance.set_tip_anim(Texts.Fill($"{key}|{value}", null)!);

    private IEnumerator pop_open(string pop)
    {
        yield return new Wait(1);
        // On the way the player may have thought better of it, or something else opened.
        if (pop_open_name != pop) yield break;
        if (World.TopPopup == null) pop_open_2();
        else pop_open_name = "";
    }

    public void btn_revival_click()
    {
        if (revival_bool) return;
        sound_script.instance.score_up_play();
        if (home_ui_close) return;
        pop_open_now("revival");
    }

    /// <summary>The shop's button in a fight, which nearly stands still meanwhile.</summary>
    public void btn_shop_battle_click()
    {
        if (!is_open(row_of("shop")))
        {
            locked_click(row_of("shop").Stage);
            return;
        }
        pop_open_now("shop");
        Time.Scale = beside_fight;
    }

    /// <summary>The swords' button there.</summary>
    public void btn_sword_click_auto()
    {
        if (player.player_skeleton_ani.Animation is "damage" or "idle") return;
        player.new_battle_home_hide();
        sound_script.instance.score_up_play();
        pop_open_now("weapon");
        Time.Scale = beside_fight;
    }

    /// <summary>Shows what the story has opened, and what waits to be used.</summary>
    public void ui_chk()
    {
        foreach (var row in panels)
            if (tile_of(row) is { } tile) tile.Lock = lock_of(row);
        abyss_btn_obj.Active = game_manager.event_ok_count >= abyss_from;
        abyss_condition.Key = $"menu.stage|{abyss_from}";
        merchant_chk();
        marks_set();
        attack_show();
    }

    private static string? lock_of(Panel row)
    {
        if (!is_open(row)) return $"menu.stage|{row.Stage}";
        return row.Level?.Invoke() is { } level && game_manager.player_level < level ? $"menu.level|{level}" : null;
    }

    private void attack_show()
    {
        attack_shown = (game_manager.damage_total, option_script.jiliang_int);
        state_attack_text.Key = "menu.attack|" + game_manager.short_text(game_manager.damage_total);
    }

    // The same rule lights a panel's mark and, in the panel, those of its rows. "New" says more and takes its place.
    private void marks_set()
    {
        news_set();
        news_changed = false;
        foreach (var row in panels)
            if (tile_of(row) is { } tile)
                tile.Ready = is_open(row) && row.Ready?.Invoke() == true && !tile.New;
        auto_new_stat_chk();
        stat_ready_icon_obj.Active = state_tab_ready.Active = game_manager.stat_total > 0;
        (artifact_tab_ready.Active, super_tab_ready.Active) = (!artifact_tab_new.Active && artifacts_wait(), !super_tab_new.Active && better_artifact_script.upgrade_waits());
    }

    // Chests and boosts come in while the player looks on.
    private void marks_follow()
    {
        var owned = (game_manager.gold_total, game_manager.iron_total, game_manager.gem_total, game_manager.red_gem_total, game_manager.stat_total);
        news_set();
        if (!news_changed && owned == marks_for) return;
        marks_for = owned;
        marks_set();
    }

    // A notice beside the auto-play button
    public void auto_new_stat_chk() => new_auto_stat.Active = game_manager.stat_total > 0;

    private static bool artifacts_wait() => treasure_script.upgrade_waits() || treasure_script.draw_waits();
}
