namespace AshenBloom.Game;

/// <summary>The village: its menu, the way to each of its places, and the interface that slides between village and fight.</summary>
public sealed partial class home_ui_script : Single<home_ui_script>
{
    private const float hero_speed = 3, camera_speed = 5, village_parallax = 0.4f;
    private const float slide_speed = 5, cloud_speed = 0.4f, clouds_from = 3000, clouds_to = -6500;

    /// <summary>From a battle's entry until the party is home: the menu rests.</summary>
    public static bool home_ui_close;

    /// <summary>The open pop-up, or the empty text.</summary>
    public static string pop_open_name = "";

    /// <summary>Where in the village the camera glides to.</summary>
    public static int ui_select_pos_x;
    public static bool dark_shop_open_bool;

    [Node] private Node home_bg_obj, home_cloud_set;
    [Node] private Node home_bottom_ui_set, command_set_obj, battle_bottom_bar_set_obj, battle_top_obj, state_area_obj, home_rest_obj;
    [Node] private Label state_attack_text;

    // The attack on the village's plate, and the units it was written in
    private (decimal, int) attack_shown;

    private player_act player => player_act.instance;

    protected override void Wake()
    {
        base.Wake();
        tiles_place();
    }

    protected override void Start()
    {
        ui_select_pos_x = 0;
        pop_open_name = "";
        home_ui_close = pop_delay_bool = false;
        // Whoever walks to a panel leaves time for its pictures; these open at once.
        foreach (var row in panels)
            if (row.Spot == 0) World.Prepare(object_of(row));
    }

    protected override void Frame()
    {
        if (home_ui_close && !home_rest_obj.Active) panels_leave();
        keys_follow();
        veil_follow();
        marks_follow();
        home_rest_obj.Active = home_ui_close;
        if (player_act.battle_ready != 5) return;
        if (attack_shown != (game_manager.damage_total, option_script.jiliang_int)) attack_show();
        float time = Time.Delta;
        Node hero = player.player_obj, camera = player.camera_obj;
        if (pop_open_name is not ("state" or "cloth"))
            hero.X = float.Lerp(hero.X, camera.X - player.beside_camera, MathF.Min(1, time * hero_speed));
        camera.X = float.Lerp(camera.X, ui_select_pos_x, MathF.Min(1, time * camera_speed));
        home_bg_obj.X = camera.X * village_parallax;
    }

    protected override void Step()
    {
        if (game_manager.battle_start || player_act.battle_ready >= 4)
        {
            slide(home_bottom_ui_set, home_ui_close ? 0 : 604);
            slide(command_set_obj, home_ui_close ? -290 : -357);
            slide(battle_top_obj, home_ui_close ? 0 : 240);
            slide(battle_bottom_bar_set_obj, home_ui_close ? -225 : -145);
            state_area_obj.X += ((home_ui_close ? 280 : 90) - state_area_obj.X) * slide_speed * Clock.StepLength;
        }
        if (game_manager.battle_start) return;
        home_cloud_set.X -= cloud_speed;
        if (home_cloud_set.X < clouds_to) home_cloud_set.X = clouds_from;
    }

    private static void slide(Node group, float y) => group.Y += (y - group.Y) * slide_speed * Clock.StepLength;

    /// <summary>The party is home, or begins another stage: everything as it should be there.</summary>
    public void home_set(int skip_stage)
    {
        battle_ui_script.hp_player_now = game_manager.player_max_hp;
        game_manager.stage_monster_kill = 0;
        battle_ui_script.instance.hp_player_set();
        if (game_manager.stage_sub_num == player_act.boss_sub_stage) game_manager.stage_sub_num--;
        else if (game_manager.stage_sub_num > player_act.boss_sub_stage) game_manager.stage_sub_num = 1;
        if (skip_stage == 0) game_manager.combo_count = 0;
        text_script.instance.stage_num_set();
        ui_chk();
        player_act.adven_bool = player_act.dungeon_start_normal_bool = false;
        game_manager.instance.command_re_set();
        monster_script.rush_atk_bool = gold_get_script.new_home_armor_bool = gold_get_script.new_home_summon_bool = false;
    }
}
