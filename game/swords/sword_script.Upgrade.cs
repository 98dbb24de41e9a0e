/*
 * Shows one sword in a pop-up and sells its levels for gold. sword_click stores the choice in
 * select_sword_num, which the pop-up, the upgrade and the star window all read. Opening sets the
 * parts that hang on the hero's level and then calls upgrade_pop_damage_set for the numbers;
 * weapon_upgrade_click pays, raises the level and redraws every view. Attack and cost pass through
 * the fields of sword_atk_set, which hold one sword at a time.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// One sword in detail, and its levels for gold.
public sealed partial class sword_script
{
    private const float beside = 129, too_early_height = -260, too_early_alone = -190;

    /// <summary>The sword that the pop-up shows.</summary>
    public static int select_sword_num;

    [Node] private Node weapon_upgrade_pop, weapon_next_row, enchant_btn_obj, sword_use_btn, weapon_too_early;
    [Node] private Picture weapon_box_select_Image, up_icon_select;
    [Node] private Label weapon_select_name_text, weapon_select_lv_text, weapon_select_damage_text, star_text;
    [Node] private Label weapon_upgrade_plus_text, weapon_upgrade_next_text;
    [Node] private PriceButton weapon_upgrade_btn;

    /// <summary>Says which hero level the sword needs; empty if the hero may wield it.</summary>
    [Node] private Label weapon_use_no_level;

    [Node] private Flipbook[] weapon_upgrade_effect_Image;

    /// <summary>
    /// The stars are looked up whenever the text is written, so they belong to the sword selected
    /// at that moment.
    /// </summary>
    private RunningNumber attack_selected => field ??= new(this, attack => weapon_select_damage_text.Text = attack_text(attack, stars_of(select_sword_num)));

    /// <summary>Opens the pop-up of a sword in the list.</summary>
    public void sword_click(int num)
    {
        // Has to come first: everything the opening calls works on select_sword_num.
        select_sword_num = num;
        sword_upgrade_pop_open();
        // Only a click on the marked sword clears the mark; looking at another one leaves
        // new_sword_num as it is.
        if (!weapon_box[num].New) return;
        new_sword_num = 0;
        weapon_box[num].New = false;
    }

    private void sword_upgrade_pop_open()
    {
        int n = select_sword_num;
        sound_script.instance.score_up_play();
        sound_script.instance.pop_open_play();
        weapon_upgrade_pop.Active = true;

        // This text is also the state that sword_use_click and upgrade_pop_damage_set test, so it
        // must be set before the lines below. If the language has no words for it, the number
        // alone still keeps it from being empty.
        weapon_use_no_level.Text = player_level < sword_limit[n] ? unbroken(Texts.Find("use_lv_no") + Plain.Text(sword_limit[n])) : "";
        enchant_btn_obj.Active = sword_use_btn.Active = weapon_use_no_level.Text == "";
        weapon_too_early.Active = !sword_use_btn.Active;
        // The notice makes room for the strengthening button when that is shown.
        weapon_too_early.Y = sword_strengthen_btn.Active ? too_early_height : too_early_alone;
        // One of the two alone stands in the middle.
        bool both = sword_strengthen_btn.Active && enchant_btn_obj.Active;
        (sword_strengthen_btn.X, enchant_btn_obj.X) = both ? (-beside, beside) : (0, 0);
        weapon_box_select_Image.Sprite = $"weapons/{n}";
        weapon_select_name_text.Text = name_of(n);
        enchant_show();
        // Comes after the level check, because it chooses between arrow and lock by
        // weapon_use_no_level.
        upgrade_pop_damage_set();
    }

    // The level stays on one line with the word before it.
    private static string unbroken(string text) => text.Replace(" : ", "\u00A0:\u00A0").Replace(" ： ", "\u00A0：\u00A0");

    public void sword_upgrade_pop_close()
    {
        sound_script.instance.pop_open_play();
        sound_script.instance.score_up_play();
        weapon_upgrade_pop.Active = false;
    }

    /// <summary>The selected sword's numbers.</summary>
    private void upgrade_pop_damage_set()
    {
        int n = select_sword_num, stars = stars_of(n);
        // Brings the shared numbers to this sword; damage_total_set may have left those of the
        // equipped one in them.
        sword_atk_set(n);
        weapon_select_lv_text.Text = Texts.Get("level.item", sword_level[n]);
        // Passes the bare attack; attack_text puts the stars' part behind it.
        attack_selected.Show(sword_atk, of: n);
        star_text.Node.Parent!.Active = stars > 0;
        star_text.Text = Plain.Text(stars);

        sword_use_btn.Get<Picture>()!.Colours = n == sword_now_num ? "wood" : "";
        bool most = at_top(n);
        weapon_next_row.Active = !most;
        weapon_upgrade_plus_text.Text = "+" + short_text(damage_plus);
        weapon_upgrade_next_text.Text = short_text(damage_next);
        if (most) weapon_upgrade_btn.ShowMaximum();
        else weapon_upgrade_btn.Show(new(Currency.Gold, upgrade_cost));

        bool too_early = weapon_use_no_level.Text != "";
        // Both sides are compared without their stars. Equal attacks show nothing, so the equipped
        // sword gets no arrow against itself.
        up_icon_select.Node.Active = too_early || sword_atk > attack_of(sword_now_num);
        up_icon_select.Index = too_early ? 1 : 0;
    }

    /// <summary>
    /// With &gt;=, a level beyond the limit counts as the top too.
    /// </summary>
    private static bool at_top(int num) => sword_level[num] >= Sword.All[num].MostLevel;

    /// <summary>One level more, at today's price.</summary>
    public void weapon_upgrade_click()
    {
        int n = select_sword_num;
        // upgrade_cost may belong to the sword computed last, so it is worked out again before
        // paying.
        sword_atk_set(n);
        // The limit is tested first, so that at the top nothing is paid; a failed payment leaves
        // the level as it is.
        if (at_top(n) || !new Price(Currency.Gold, upgrade_cost).Pay()) return;

        sword_level[n]++;
        archive_script.upgrade_count++;
        World.Store.Flush();

        sound_script.instance.sword_upgrade_play();
        weapon_upgrade_effect_start();
        // damage_total_set moves the shared numbers to the equipped sword, so
        // upgrade_pop_damage_set comes last and brings back the selected one.
        damage_total_set();
        sword_now_set();
        sword_get_set();
        upgrade_pop_damage_set();
    }

    // Quick taps overlap; a fourth flash would only whiten the rest.
    private void weapon_upgrade_effect_start()
    {
        // Starts the first flash that is idle and skips empty places; if all are playing, the tap
        // shows none.
        foreach (var flash in weapon_upgrade_effect_Image)
            if (flash is { Playing: false })
            {
                flash.Play();
                return;
            }
    }
}
