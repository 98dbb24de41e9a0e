namespace AshenBloom.Game;

// The menu bar: which features are open, the way to the place of each, and what waits there.
public sealed partial class home_ui_script
{
    private const float hero_scale = 175;

    /// <summary>The level from which the hero can be reborn.</summary>
    private static int revival_level => game_manager.revival_count switch { < 100 => first_level, < 300 => 200, _ => 300 };

    private static bool is_open(Panel panel) => game_manager.event_ok_count >= panel.Stage;
    internal static bool is_open(string pop) => is_open(panels.First(p => p.Key == pop));

    [Node] private Node lock_revival, dark_lock_obj;
    [Node] public Node new_blacksmith, new_achive;
    [Node] private Node stat_ready_icon_obj, state_tab_ready, artifact_tab_ready, super_tab_ready, artifact_tab_new, super_tab_new, new_auto_stat;
    [Node] private Label lock_revival_text;

    /// <summary>What the player owned when the marks were set.</summary>
    private (decimal, decimal, int, int, int) marks_for;

    public void btn_sword_click() => menu_click("weapon");
    public void btn_blacksmith_click() => menu_click("blacksmith");
    public void btn_cloth_click() => menu_click("cloth");
    public void btn_artifact_click() => menu_click("artifact");
    public void btn_shop_click() => menu_click("shop");
    public void btn_dungeon_click() => menu_click("dungeon");
    public void btn_achieve_click() => menu_click("archive");
    public void pop_click_summon() => menu_click("summon");

    // A locked feature sends the hero there all the same.
    private void menu_click(string pop)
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
            player.player_obj.Scale = new(ui_select_pos_x < row.Spot ? hero_scale : -hero_scale, hero_scale);
        }
        ui_select_pos_x = row.Spot;
    }

    /// <summary>A tile that only waits for the story.</summary>
    public void locked_click(int stage)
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
            if (row.Lock != "") named(row.Lock)!.Active = !is_open(row);
        lock_revival.Active = game_manager.player_level < revival_level;
        lock_revival_text.Key = "menu.level|" + revival_level;
        merchant_chk();
        marks_set();
        attack_show();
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
            if (named(row.Mark) is { } mark)
                mark.Active = is_open(row) && row.Ready?.Invoke() == true && (row.New == "" || !named(row.New)!.Active);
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
