using System.Collections;
using AshenBloom.Engine;

namespace AshenBloom.Game;

// The menu bar: which features are open, and the way to the place of each.
public sealed partial class home_ui_script
{
    private const int merchant_stage = 351;
    private const float hero_scale = 175;

    private static int revival_level => game_manager.revival_count switch { < 100 => 100, < 300 => 200, _ => 300 };

    private static bool is_open(Panel panel) => game_manager.event_ok_count >= panel.Stage;
    internal static bool is_open(string pop) => is_open(panels.First(p => p.Key == pop));

    [Node] private Node lock_revival, dark_lock_obj;
    [Node] public Node new_blacksmith, new_shop, new_item, new_dungeon, new_achive, new_summon, new_cloth_obj;
    [Node] private Node stat_ready_icon_obj, item_ready_icon_obj, new_auto_stat, new_auto_sword;
    [Node] private Label lock_revival_text;

    // Pale tiles for features that are still to be built
    private void soon_set()
    {
        foreach (var (tile, icon, pop) in (ReadOnlySpan<(string, string, string)>)
            [("menu_sword", "sword", "weapon"), ("menu_forge", "forge", "blacksmith"), ("menu_wardrobe", "wardrobe", "cloth"), ("menu_shop", "shop", "shop"),
             ("menu_artifact", "artifact", "artifact"), ("menu_trophy", "trophy", "archive"), ("menu_revival", "revival", "revival"),
             ("menu_summon", "summon", "summon"), ("menu_merchant", "merchant", "dark"),
             ("auto_sword", "sword", "weapon"), ("auto_state", "wardrobe", "state"), ("auto_shop", "shop", "shop")])
        {
            if (pop != "state" && World.Root.Find(panels.First(p => p.Key == pop).Object) != null) continue;
            var node = World.Root.Find(tile)!;
            string text = "@" + node.Find("label")!.Get<Label>()!.Key;
            foreach (var part in node.Children) part.Alpha = 0; // notices at the corners would look out
            World.Scenes!.Add("tilesoon", node, ("icon", "menu-" + icon), ("text", text));
        }
    }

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
        int place = panels.First(p => p.Key == pop).Spot;
        sound_script.instance.score_up_play();
        if (home_ui_close || player.player_skeleton_ani.Animation != "idle") return;
        if (is_open(pop)) pop_open_name = pop;
        if (ui_select_pos_x == place) pop_open_2();
        else
        {
            player.party_run_a_way();
            Run(pop_open());
            player.player_obj.Scale = new(ui_select_pos_x < place ? hero_scale : -hero_scale, hero_scale);
        }
        ui_select_pos_x = place;
    }

    private IEnumerator pop_open()
    {
        yield return new Wait(1);
        // A fight may have begun on the way.
        if (home_ui_close) pop_open_name = "";
        else pop_open_2();
    }

    public void btn_revival_click()
    {
        sound_script.instance.score_up_play();
        if (!home_ui_close) pop_open_now("revival");
    }

    /// <summary>The shop's button in a fight.</summary>
    public void btn_shop_battle_click()
    {
        if (is_open("shop")) pop_open_now("shop");
    }

    private void pop_open_now(string pop)
    {
        pop_open_name = pop;
        pop_open_2();
    }

    /// <summary>Shows what the story has opened, and what waits to be used.</summary>
    public void ui_chk()
    {
        foreach (var row in panels)
            if (row.Lock != "") World.Root.Find(row.Lock)!.Active = !is_open(row);
        lock_revival.Active = game_manager.player_level < revival_level;
        lock_revival_text.Key = "menu.level|" + revival_level;
        dark_lock_obj.Active = game_manager.event_ok_count < merchant_stage;
        stat_ready_icon_chk();
        item_ready_icon_chk();
        attack_show();
    }

    private void attack_show()
    {
        attack_shown = (game_manager.damage_total, option_script.jiliang_int);
        game_manager.instance.number_string_convert(game_manager.damage_total);
        state_attack_text.Key = "menu.attack|" + game_manager.number_string;
    }

    // Notices beside the auto-play button
    public void auto_new_stat_chk() => new_auto_stat.Active = game_manager.stat_total > 0;
    public void auto_new_sword_show() => new_auto_sword.Active = true;
    public void auto_new_sword_hide() => new_auto_sword.Active = false;

    private void stat_ready_icon_chk() => stat_ready_icon_obj.Active = game_manager.stat_total > 0;

    // The next artifact can be paid, and there is one left to draw.
    private void item_ready_icon_chk()
    {
        const int first_price = 300, price_step = 200, all_artifacts = 28, early_artifacts = 24, late_artifacts_stage = 500;
        int owned = World.Store.GetString("TREASURE_SAVE_STRING").Count(letter => letter is not ('1' or '2' or '3'));
        bool none_left = owned == all_artifacts || (owned == early_artifacts && game_manager.event_ok_count < late_artifacts_stage);
        item_ready_icon_obj.Active = !none_left && game_manager.gem_total >= price_step * owned + first_price;
    }
}
