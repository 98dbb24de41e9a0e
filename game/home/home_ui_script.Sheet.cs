/*
 * Opens, fills and closes the character sheet, which has one page for spending stat points and one
 * for the detailed values. Both ways in go through sheet_click, which picks the page, the height
 * and the heading, opens the panel by way of pop_open_now and, beside a fight, slows the game.
 * state_open moves the hero to the sheet's edge and keeps his depth in p_z, which state_closed
 * needs to put him back, so the two belong together. state_set and state_detail_set write the
 * texts from the values in game_manager and can be called again whenever those change.
 */
namespace AshenBloom.Game;

// The character sheet: at home the party stands on its edge; beside a fight it lies lower over the stage and nobody is seen.
public sealed partial class home_ui_script
{
    /// <summary>
    /// At 0.0001 of the usual rate, one second of game time lasts 10,000 real seconds. Whatever
    /// must go on behind the sheet has to wait in real time, as press_start does.
    /// </summary>
    private const float standing_height = -6, beside_fight = 0.0001f, sheet_at_home = 61, sheet_in_fight = 200;
    private const float arrow_from = -300, arrow_to = -250, arrow_step = 2;

    [Node] private Node state_pop_obj, state_stat_pop_obj, state_detail_obj, state_name_set, state_title_set, stat_how_arrow, stat_info_pop;
    [Node] private Picture state_tab_stat, state_tab_detail, state_exp_bar;
    [Node] private Label state_text_level_Text, state_text_exp_Text, state_text_name_text;
    /// <summary>
    /// Lines count from 1 to 15, and slot 0 stays unused.
    /// </summary>
    [Node] private Label[] state_name = new Label[16], state_value = new Label[16];
    [Node] private Cover[] state_stripe = new Cover[16];
    [Node] private Label state_text_name_left_text, state_text_name_right_text, state_text_name_pudy_text, state_text_name_nero_text, state_text_name_pet_3_text;

    /// <summary>The help was read since the game began.</summary>
    private bool stat_how_ok_bool;

    private float p_z;

    /// <summary>The portrait in the village.</summary>
    public void state_pop_click()
    {
        if (!home_ui_close) sheet_click(fight: false);
    }

    /// <summary>The button beside a fight, which nearly stands still meanwhile.</summary>
    public void state_pop_click_auto() => sheet_click(fight: true);

    /// <summary>
    /// A second press closes the sheet again. The page and the arrow are set before the prologue
    /// check, so in the prologue they change though the panel doesn't open.
    /// </summary>
    private void sheet_click(bool fight)
    {
        sound_script.instance.score_up_play();
        pop_stat_point_open();
        stat_how_arrow.Active = false;
        // The arrow is for beginners: no rebirth yet, no point in any of the four stats, and the
        // help unread.
        if (game_manager.revival_count == 0 && Enumerable.Range(1, 4).All(n => points(n) == 0) && !stat_how_ok_bool) Run(stat_how_arrow_corou());
        if (game_manager.in_prologue) return;
        if (state_pop_obj.Active)
        {
            panels_hide();
            pop_open_name = "";
            Time.Scale = 1;
            marks_set();
            return;
        }
        (state_name_set.Active, state_title_set.Active) = (!fight, fight);
        state_pop_obj.Y = fight ? sheet_in_fight : sheet_at_home;
        pop_open_now("state");
        // After the opening, and only for a fight; the way out above sets the rate back to 1, as
        // pop_close does.
        if (fight) Time.Scale = beside_fight;
    }

    private void state_open()
    {
        var hero = player.player_obj;
        // Must be read before Place below overwrites it with lifted_depth.
        p_z = hero.Z;
        if (home_ui_close) player.player_hide();
        else
        {
            player.player_show();
            hero.Place = new(ui_select_pos_x, lifted_height, lifted_depth);
            player.player_skeleton_ani.Set("idle", loop: true);
            // A figure turned round has a negative X scale. Dropping the sign makes them all face
            // one way and keeps their size. The friends and pets start at index 1.
            foreach (var who in (ReadOnlySpan<Node>)[hero, .. player.friend_obj.AsSpan(1), .. player.pet_obj.AsSpan(1)])
                who.Scale = who.Scale with { X = MathF.Abs(who.Scale.X) };
        }
        state_set();
        stat_pop_set();
    }

    /// <summary>
    /// Away from home the hero was only hidden, not moved, so there he is shown again without a new
    /// place.
    /// </summary>
    private void state_closed()
    {
        if (!home_ui_close) player.player_obj.Place = new(player.camera_obj.X - player.beside_camera, standing_height, p_z);
        player.state_friend_pos_down();
        player.player_show();
        // stat_pop_set only hands the points to the store at each click; here they are written out
        // in one go.
        World.Store.Flush();
    }

    /// <summary>Fills the sheet.</summary>
    public void state_set()
    {
        companions_set();
        state_text_name_text.Key = "speaker.player";
        state_text_name_pudy_text.Key = game_manager.pet_level[1] > 0 ? "speaker.pudy" : null;
        state_text_name_nero_text.Key = game_manager.pet_level[2] > 0 ? "speaker.nero" : null;
        state_text_name_pet_3_text.Key = game_manager.pet_level[3] > 0 ? "speaker.pet_3" : null;
        // Its counterpart, state_friend_pos_down, runs when the sheet closes.
        player.state_friend_pos_up();

        game_manager.player_now_exp = Math.Max(0, game_manager.player_now_exp);
        var bars = battle_ui_script.instance;
        // Has to come before next_exp is read for the text and the bar below.
        bars.next_exp_set();
        state_text_level_Text.Text = "LEVEL " + game_manager.player_level;
        state_text_exp_Text.Text = $"EXP : {game_manager.short_text(game_manager.player_now_exp)}/{game_manager.short_text(bars.next_exp)}";
        // The clamp keeps the bar within its frame when more experience has gathered than the next
        // level needs.
        state_exp_bar.Fill = Math.Clamp((float)(game_manager.player_now_exp / bars.next_exp), 0, 1);
        state_detail_set();
    }

    /// <summary>The fifteen values, one a line, beside their names.</summary>
    public void state_detail_set()
    {
        string doubled = game_manager.x2_int == 2 ? boost(" (X 2)") : "", exp_doubled = game_manager.artifact_shop[4] == 1 ? boost(" , X 2") : "";
        // A blow each 0.2 seconds makes 5 a second, so from there on the fixed text is shown
        // instead of a number.
        string speed = game_manager.auto_play_sec <= 0.2f ? "5 Hit/sec" + boost("(Max)") : Plain.Text(sword_script.auto_play_hit) + " Hit/sec";
        int heal = game_manager.pet_heal_bonus, magic = game_manager.pet_skill_bonus;
        string[] names = Texts.Get("state_text_1_Text").Split('\n'), values =
        [
            game_manager.short_text(game_manager.player_max_hp) + plus(game_manager.hp_bonus) + doubled,
            game_manager.short_text(game_manager.damage_total) + plus(game_manager.damage_bonus) + doubled,
            $"{game_manager.cri_damage + game_manager.cri_damage_bonus + game_manager.stat_cri}%" + plus(game_manager.cri_damage_bonus),
            $"{game_manager.cri_rate + game_manager.cri_rate_bonus}%" + plus(game_manager.cri_rate_bonus),
            speed,
            $"{game_manager.defense_bonus}%",
            Plain.Text(game_manager.fever_time + game_manager.fever_time_bonus) + " sec" + green($" (+{Plain.Text(game_manager.fever_time_bonus)})"),
            $"+{game_manager.gold_bonus}%",
            $"+{game_manager.iron_bonus}%",
            $"+{game_manager.exp_bonus}%" + exp_doubled,
            $"-{game_manager.upgrade_bonus}%",
            $"-{game_manager.sword_make_bonus}%",
            game_manager.pet_level[1] == 1 ? $"{heal + 10}%{plus(heal)}(+0.1% Combo)" : "0",
            game_manager.pet_level[2] == 1 ? $"{magic + 200}%{plus(magic)}(+1% Combo)" : "0",
            $"{game_manager.revival_count}",
        ];
        // One more value than fifteen would run past the end of the 16 slots. Even lines get the
        // stripe.
        for (int i = 1; i <= values.Length; i++)
            (state_name[i].Text, state_value[i].Text, state_stripe[i].Enabled) = (names.ElementAtOrDefault(i - 1) ?? "", values[i - 1], i % 2 == 0);
    }

    private static string green(string text) => $"<color=#5CCC30>{text}</color>";
    private static string boost(string text) => $"<color=#e000ff>{text}</color>";
    /// <summary>
    /// Brings its own leading space and shows a bonus of zero too, as (+0%).
    /// </summary>
    private static string plus(float percent) => green($" (+{Plain.Text(percent)}%)");

    public void pop_stat_point_open() => page_show(stats: true);

    /// <summary>
    /// The arrow belongs to the page of stat points and must not stay over the details.
    /// </summary>
    public void pop_stat_point_close()
    {
        page_show(stats: false);
        stat_how_arrow.Active = false;
    }

    public void stat_tab_click(int page)
    {
        sound_script.instance.score_up_play();
        if (page == 0) pop_stat_point_open();
        else pop_stat_point_close();
    }

    /// <summary>
    /// Sets both pages and both tabs together, so just one is ever shown and marked. Each tab needs
    /// a child named "label" that has a Label, or this throws.
    /// </summary>
    private void page_show(bool stats)
    {
        (state_stat_pop_obj.Active, state_detail_obj.Active) = (stats, !stats);
        (state_tab_stat.Index, state_tab_detail.Index) = stats ? (1, 0) : (0, 1);
        (state_tab_stat.Node.Find("label")!.Get<Label>()!.Style, state_tab_detail.Node.Find("label")!.Get<Label>()!.Style) = stats ? ("body", "number") : ("number", "body");
    }

    public void stat_info_pop_open()
    {
        sound_script.instance.pop_open_play();
        // The flag keeps sheet_click from starting the arrow again. It is not put into the store
        // here.
        stat_info_pop.Active = stat_how_ok_bool = true;
        stat_how_arrow.Active = false;
    }

    public void stat_info_pop_close()
    {
        sound_script.instance.pop_open_play();
        stat_info_pop.Active = false;
    }

    // Points at the help until somebody has spent a point.
    private IEnumerator stat_how_arrow_corou()
    {
        stat_how_arrow.Active = true;
        stat_how_arrow.Y = game_manager.auto_play ? arrow_to : arrow_from;
        // Climbs by 2 from -300 and stops at -248, the first height above arrow_to, after 26 waits
        // or about 0.4 seconds of game time. With auto_play on, it stands at -250 at once and the
        // loop doesn't run.
        for (var step = new Wait(0.016f); !game_manager.auto_play && stat_how_arrow.Y <= arrow_to; stat_how_arrow.Y += arrow_step) yield return step;
    }
}
