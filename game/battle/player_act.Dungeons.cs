/*
 * Runs the two special fights that are reached through the gate instead of along the road. A start
 * method checks that the fight is allowed, takes its price, sets the flag of its mode and hands
 * over to dungeon_start_corou, which takes the party out and in again and asks
 * world_boss_start_bool which monster to set. The world boss also has a countdown, ChangeTime,
 * which ends in the result panel; confirming that leads to battle_out. What was paid stays noted
 * in the fee fields until fee_spent clears them.
 */
namespace AshenBloom.Game;

// The key dungeon and the world boss.
public sealed partial class player_act
{
    private const int world_boss_stage = 555, world_boss_seconds = 120, last_seconds = 5;
    private const float result_time = 0.0001f;

    [Node] private Node dungeon_pop_obj, saodang_btn_obj;
    /// <summary>
    /// Slot 0 of these arrays stays unused: 1 and 2 match dungeon_key_cost, and adven_get_obj is
    /// used from 1 to 3.
    /// </summary>
    [Node] private Label[] dungeon_key_text = new Label[3];
    [Node] private Node[] dungeon_no_cost_obj = new Node[3], dungeon_btn_obj = new Node[3], adven_get_obj = new Node[4];
    [Node] public Node tips_boss_obj;
    [Node] private FigureView world_boss_view;
    [Node] private Node boss_time_pop;
    [Node] private Label boss_limit_text, boss_time_text, boss_total_damage_text;

    /// <summary>Keys for the runner (1) and the key dungeon (2).</summary>
    public int[] dungeon_key_cost = new int[3];

    /// <summary>Seconds left against the world boss.</summary>
    public int boss_time = world_boss_seconds;

    private Routine? world_boss_time_cor;

    /// <summary>Prices the dungeon panel, and opens what can be paid.</summary>
    public void dungeon_no_cost_chk()
    {
        // Level 40 on stage 60 gives power 100, so the runner costs 100 * 0.2 + 15 = 35 keys and
        // the dungeon 100 * 0.15 + 10 = 25.
        int power = game_manager.player_level + game_manager.stage_num;
        dungeon_key_cost[1] = (int)MathF.Round(power * 0.2f + 15);
        dungeon_key_cost[2] = (int)MathF.Round(power * 0.15f + 10);
        for (int i = 1; i <= 2; i++)
        {
            bool paid = game_manager.key_total >= dungeon_key_cost[i];
            dungeon_key_text[i].Text = Plain.Text(dungeon_key_cost[i]);
            dungeon_no_cost_obj[i].Active = !paid;
            dungeon_btn_obj[i].Active = paid;
        }
        saodang_btn_obj.Active = dungeon_btn_obj[1].Active;
        OffLineReward.instance.RefreshSaodangBtn(World.Store.GetInt("DUNGEON_WIN") == 1);
        for (int i = 1; i <= 3; i++)
            if (game_manager.artifact_level[26 + i] > 0) adven_get_obj[i].Active = true;
    }

    private void dungeon_pay(int mode)
    {
        // The inner assignment notes the price in fee_key, from which fee_return can refund it.
        // The caller must already know that the keys suffice.
        game_manager.key_total -= fee_key = dungeon_key_cost[mode];
        gold_get_script.instance.key_total_set();
        archive_script.dungeon_count++;
    }

    public void dungeon_start_nomal()
    {
        // The panel's own state is the test: dungeon_no_cost_chk shows this node when the keys
        // fall short, so it has to run first.
        if (dungeon_no_cost_obj[2].Active) return;
        dungeon_pay(2);
        dungeon_start_normal_bool = true;
        special_begin(dungeon_pop_obj);
        if (!home_ui_script.home_ui_close) RunBattle(dungeon_start_corou());
    }

    private void special_begin(Node panel)
    {
        bg_repeat_script.instance.bg_set();
        panel.Active = false;
        home_ui_script.pop_open_name = "";
        friend_show_chk();
        combo_text_text.Text = "";
        game_manager.combo_count = 0;
    }

    /// <summary>
    /// Opening the panel and starting the fight both ask this, since the answer may change while
    /// the panel is open.
    /// </summary>
    private bool world_boss_waits => !game_manager.battle_start && game_manager.world_boss_limit > 0 && !world_boss_start_bool;

    public void world_pop_open()
    {
        if (!world_boss_waits) return;
        sound_script.instance.pop_open_play();
        world_boss_tries_show();
        monster.world_boss_show(world_boss_view);
        tips_boss_obj.Active = true;
    }

    public void world_pop_close()
    {
        sound_script.instance.pop_open_play();
        tips_boss_obj.Active = false;
    }

    private void world_boss_tries_show() => boss_limit_text.Text = game_manager.world_boss_limit + "/3";

    public void world_boss_start_nomal()
    {
        if (!world_boss_waits) return;
        game_manager.world_boss_limit -= fee_try = 1;
        world_boss_tries_show();
        game_manager.world_boss_damage_total = 0;
        world_boss_start_bool = true;
        boss_time = world_boss_seconds;
        // Normal progress isn't lost: stage_keep puts stage_num back from normal_stage_num when
        // the fight is left.
        if (!home_ui_script.home_ui_close) game_manager.stage_num = world_boss_stage;
        special_begin(tips_boss_obj);
        if (home_ui_script.home_ui_close) return;
        RunBattle(dungeon_start_corou());
        // The handle lets stage_keep stop the clock. The clock starts together with the walk to
        // the gate, so the 120 seconds include the way in.
        world_boss_time_cor = Run(ChangeTime());
    }

    /// <summary>Through the gate on the left, to the key dungeon or the world boss.</summary>
    public IEnumerator dungeon_start_corou()
    {
        gate_leave();
        music_start(world_boss_start_bool ? boss_king_AudioSource : dungeon_music_AudioSource);
        yield return new Wait(run_out_time);

        hero_turn(right: true);
        road_enter();
        yield return new Wait(arrive_time);

        if (world_boss_start_bool) monster.monster_world_boss_set_normal();
        else monster.monster_dungeon_set_normal();
        bars.hp_monster_set();
        stand_ready();
        yield return new Wait(0.5f);

        summon_first_set();
        battle_open();
        buttons_rest(false);
    }

    // What the ways through the gate have in common
    private void gate_leave()
    {
        buttons_rest(true);
        // home_come takes this flag as the sign that the party returns by the gate, and then
        // restores the sub-stage saved here.
        remember_sub_stage_bool = true;
        remember_sub_stage = game_manager.stage_sub_num;
        battle_renew();
        hero_turn(right: false);
        home_ui_script.home_ui_close = true;
        game_manager.command_start = game_manager.battle_start = false;
        Run(house_music_off());
        party_leave(phase: 10);
    }

    /// <summary>Counts the time against the world boss.</summary>
    public IEnumerator ChangeTime()
    {
        var second = new Wait(1);
        while (boss_time > 0)
        {
            // The second passes before the count, so the first text shows 119, and the tip comes
            // just before the text shows 5.
            yield return second;
            boss_time--;
            if (boss_time == last_seconds) game_manager.instance.set_tip_anim("最后5秒!");
            boss_time_text.Text = "倒计时:" + boss_time;
        }
        monster.command_failed();
        yield return new Wait(0.8f);
        world_boss_game_end();
    }

    public void world_boss_game_end()
    {
        // Time almost stands still. can_strike and battle_out_pop_open both want a scale of
        // exactly 1, so no follower's blow lands and the question of leaving can't open over the
        // result.
        Time.Scale = result_time;
        boss_time_text.Text = "";
        boss_total_damage_text.Text = game_manager.short_text(game_manager.world_boss_damage_total);
        string best = World.Store.GetString("WORLD_BOSS_DAMAGE_TOTAL");
        // The record is stored as text and parsed for the comparison; an equal total leaves it as
        // it is.
        if (best == "" || game_manager.world_boss_damage_total > Plain.Decimal(best))
            World.Store.Set("WORLD_BOSS_DAMAGE_TOTAL", Plain.Text(game_manager.world_boss_damage_total));
        fee_spent();
        sound_script.instance.get_achive_play();
        boss_time_pop.Active = true;
    }

    public void world_boss_game_end_confirm()
    {
        Time.Scale = 1;
        boss_time_pop.Active = false;
        battle_out();
    }
}
