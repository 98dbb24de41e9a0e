/*
 * Shows the forge in one of four states, and view is the place where a state is turned into
 * visible nodes, pictures and prices. Choosing a blueprint leads to Selected, paying with iron
 * that needs time to Forging, and blacksmith_make_end to Finished, which stays until it is
 * acknowledged. While a sword is being forged, Frame moves the bar and the glow towards the share
 * of time that has passed. The number on the anvil, select_make_sword_num, must be set before view
 * is called, as view reads it.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// The forge's panel: what waits to be forged, and what lies on the anvil.
public sealed partial class blacksmith_script
{
    /// <summary>
    /// The list's alpha while the anvil is busy, and the rate per second at which the bar catches
    /// up in Frame.
    /// </summary>
    private const float fading = 0.5f, growing = 3;

    private enum View { Idle, Selected, Forging, Finished }

    /// <summary>The blueprint that was found last, until it was seen; 0 is none.</summary>
    public static int new_sword_get_num;

    [Node] private Rows make_rows, make_place_rows;
    /// <summary>
    /// The place in the array is the sword's number.
    /// </summary>
    [Node] private ItemCell[] make_box;
    [Node] private Node blacksmith_make_text_obj, blacksmith_make_step_2_obj, blacksmith_make_step_4_obj;
    [Node] private Node blacksmith_make_step_2_btn_set_obj, blacksmith_make_step_3_btn_set_obj, blacksmith_no_cost_obj;
    [Node] private Node forge_heat_obj, forge_edge_obj, forge_flame_obj, forge_shine_obj, forge_done;
    [Node] private Label weapon_make_name_text, weapon_make_end_name_text, weapon_make_end_attack_text;
    [Node] private PriceButton make_iron_btn, make_gem_btn;
    [Node] private Picture weapon_box_make, weapon_box_make_raw, forge_time_bar;
    [Node] private Flipbook weapon_make_effect;
    [Node] private FigureView forge_smith;
    [Node] private Particles forge_burst;

    /// <summary>
    /// Outlives the closing of the panel, so that a result nobody has looked at is shown at the
    /// next opening.
    /// </summary>
    private View seen;

    /// <summary>The panel opens.</summary>
    public void blacksmith_first_set()
    {
        // blacksmith_make_end lights this mark if the sword is done while another panel is open;
        // opening the forge puts it out.
        forge_done.Active = false;
        sword_make_get_set();
        forge_smith.Skin = npc_script.instance.Find("blacksmith_home").Figure.Skin;
        forge_smith.Attach("anvil", "none"); // this one is his
        // A running job comes first. Otherwise a waiting result is kept, and a mere selection is
        // dropped.
        if (blacksmith_making_now == 1) blacksmith_make_start();
        else view(seen == View.Finished ? View.Finished : View.Idle);
    }

    /// <summary>Lists every blueprint.</summary>
    public void sword_make_get_set()
    {
        // Level -1 marks a blueprint that isn't forged yet. blacksmith_make_end raises it to 1, so
        // the sword drops out when the list is built again.
        var found = Enumerable.Range(0, Sword.Count).Where(n => Sword.Forged(n) && sword_level[n] == -1).ToList();
        make_rows.Place(found);
        make_place_rows.Node.Active = found.Count <= make_place_rows.Count;
    }

    /// <summary>Lays a blueprint on the anvil, unless it is in use.</summary>
    public void select_make_sword(int num)
    {
        if (blacksmith_making_now != 0) return;
        sound_script.instance.score_up_play();
        select_make_sword_num = num;
        view(View.Selected);
        // The mark goes out at the first look; blueprints seen before leave new_sword_get_num
        // alone.
        if (!make_box[num].New) return;
        new_sword_get_num = 0;
        make_box[num].New = false;
    }

    private void blacksmith_make_start()
    {
        // The stored number is used, since the selection is held only in memory and may be another
        // one when the panel opens during a job.
        select_make_sword_num = forged_sword_num;
        view(View.Forging);
        // Must follow view, which sets the blade's fill to 1. It puts the bar at its place at
        // once, without gliding there from an old value.
        heat(share_done);
    }

    /// <summary>
    /// A total of 0 counts as done and avoids dividing by zero. With 300 seconds in all, 60 counted
    /// and 90 from comback_second, the share is 150 / 300 = 0.5.
    /// </summary>
    private static float share_done => blacksmith_time_total <= 0 ? 1 : Math.Clamp((blacksmith_time_progress + comback_second) / (float)blacksmith_time_total, 0, 1);

    private void view(View now)
    {
        seen = now;
        int n = select_make_sword_num;
        bool job = now is View.Selected or View.Forging;
        blacksmith_make_text_obj.Active = now == View.Idle;
        blacksmith_make_step_2_obj.Active = job;
        blacksmith_make_step_2_btn_set_obj.Active = now == View.Selected;
        blacksmith_make_step_3_btn_set_obj.Active = forge_heat_obj.Active = forge_edge_obj.Active = weapon_box_make_raw.Node.Active = now == View.Forging;
        blacksmith_make_step_4_obj.Active = forge_shine_obj.Active = now == View.Finished;
        blacksmith_no_cost_obj.Active = false;
        forge_smith.Set(now == View.Forging ? "blacksmith_work" : "idle", loop: true);
        make_rows.Node.Alpha = now == View.Forging ? fading : 1;
        // OfType skips empty places in the array. Without a job no cell is marked.
        foreach (var box in make_box.OfType<ItemCell>()) box.Worn = job && box == make_box[n];

        weapon_box_make.Node.Active = now != View.Idle;
        weapon_box_make.Sprite = now == View.Selected ? $"weapons/{n}-broken" : $"weapons/{n}";
        weapon_box_make_raw.Sprite = $"weapons/{n}";
        // Takes back what heat left, or a finished blade could stay partly coloured.
        weapon_box_make.Fill = 1;
        // Sword 10 takes 10 * 30 = 300 seconds or 500 gems. Its iron is 174 * 10 * 1.2 = 2088; a
        // sword_make_bonus of 10 takes off 209 and leaves 1879.
        if (now == View.Selected)
        {
            int time = make_time(n);
            game_manager.instance.blacksmith_maje_time_text.Text = Countdown.InMinutes(time);
            make_iron_btn.Show(iron_cost(n));
            make_gem_btn.Show(gem_cost(n));
        }
        // The name is read from a static string that takes no number, so it has to be asked for
        // with n first.
        text_script.instance.sword_make_name_chk(n);
        weapon_make_name_text.Text = text_script.sword_make_name_string;
        if (now != View.Finished) return;
        weapon_make_end_name_text.Text = sword_script.name_of(n);
        weapon_make_end_attack_text.Text = sword_script.attack_short(n);
    }

    // 1 iron, 2 gems
    private void no_cost_show(int what)
    {
        // Stays up until the next call of view, which hides it.
        blacksmith_no_cost_obj.Active = true;
        text_script.blacksmith_no_cost_what = what;
        text_script.instance.blacksmith_no_cost_text_view();
    }

    protected override void Frame()
    {
        if (seen != View.Forging || !weapon_box_make.Node.Shown) return;
        // Each frame covers a part of what is left: at 0.02 seconds 6 % of it. The limit of 1
        // keeps a long frame from shooting past the goal.
        heat(float.Lerp(forge_time_bar.Fill, share_done, MathF.Min(1, Time.RealDelta * growing)));
    }

    // The blade gets its colours from the hilt on; the heat stands where it has come to.
    private void heat(float share)
    {
        weapon_box_make.Fill = forge_time_bar.Fill = share;
        // Measured from the middle: a share of 0.5 gives 0, and on a blade 100 wide the ends are
        // -40 and 40. X and Y are equal, so the edge moves along the diagonal.
        forge_edge_obj.X = forge_edge_obj.Y = weapon_box_make.Size.X * 0.8f * (share - 0.5f);
        forge_flame_obj.X = forge_time_bar.Node.WorldX + forge_time_bar.Size.X * (share - 0.5f);
    }

    /// <summary>Opens the swords' panel from the result.</summary>
    public void btn_blacksmith_show_weapon_pop()
    {
        // Comes first so that the forge is back at Idle when it is next opened. The name must be
        // set before pop_open_2, which is not given one.
        end_pop_close_chk();
        home_ui_script.instance.pop_close();
        home_ui_script.pop_open_name = "weapon";
        home_ui_script.instance.pop_open_2();
    }

    /// <summary>A blueprint was found.</summary>
    public void new_home_blacksmith_icon_chk()
    {
        sword_make_get_set();
        home_ui_script.instance.news_set();
        if (auto_play) player_act.instance.new_battle_home_show();
    }

    /// <summary>The panel closes. Beside a fight the result waits on.</summary>
    public void result_seen()
    {
        // With auto_play the state stays Finished, and blacksmith_first_set shows it again.
        if (!auto_play) end_pop_close_chk();
    }

    public void end_pop_close_chk()
    {
        // A running job or a selection is left as it is.
        if (seen == View.Finished) view(View.Idle);
    }
}
