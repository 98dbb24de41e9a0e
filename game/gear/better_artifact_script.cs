/*
 * Shows the owned super artifacts and improves them with red gems. Levels live in
 * better_artifact_level, and effect turns a level into the numbers that texts, gists and the
 * upgrade window show. treasure_get_set lays out the whole page, treasure_name_set its texts and
 * prices. A click opens the window through upgrade_pop_open_set, and the OK button tries the
 * upgrade and then refreshes both.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>The super artifacts a to m: the second page of the artifacts. They are found, never drawn.</summary>
public sealed partial class better_artifact_script : Single<better_artifact_script>
{
    internal const int last = 13;
    private const int gem_upgrade_cost = 150, opens_artifacts = 11;

    /// <summary>Added to the next upgrade's chance.</summary>
    public static int artifact_level_up_bottom;

    /// <summary>Letters of the owned super artifacts, in the order in which they were found.</summary>
    public static string treasure_save_string = "";

    /// <summary>The one gained last, until it was seen; 0 is none.</summary>
    public static int get_treasure_num;

    /// <summary>
    /// Shared by all of them and overwritten at each call of better_treasure_name_string, so read
    /// them right after it.
    /// </summary>
    public static string treasure_name_string = "", treasure_skill_1_string = "", treasure_skill_2_string = "";

    /// <summary>Whether the hero's blows may call the pets' lightning and healing.</summary>
    public static bool better_skill_thuder, better_skill_heal;

    // What each is good for, in a picture and a number: its texts are Chinese in every language.
    private static readonly (string Icon, string Value)[] gists =
    [
        ("", ""), ("enchant-13", "-{0}%"), ("shop-02", "{0}%"), ("pet-magic", "{0}%"), ("stat-02", "+{0}%"), ("pet-heal", "{0}%"), ("skip", "{0}%"), ("heart", "{0}%"),
        ("enchant-09", "+{0}"), ("experience", "+{0}"), ("menu-summon", "{0}%"), ("menu-artifact", "+{0}"), ("currency-gold", "{0}%"), ("enchant-13", "+{0}"),
    ];

    [Node] private Rows super_rows;
    [Node] private Node super_none;
    [Node] private Picture[] super_gist_icon = new Picture[last + 1];
    [Node] private Label[] super_gist_value = new Label[last + 1];
    [Node] private ItemRow[] super_box = new ItemRow[last + 1];
    [Node] private PriceButton[] super_up = new PriceButton[last + 1];
    [Node] private Toggle skill_thuder_show_toggle, skill_heal_show_toggle;
    [Node] private Label text_better_treasure_progress;
    [Node] private UpgradeWindow super_upgrade_pop;

    /// <summary>
    /// 0 until one was chosen, which the OK button takes as nothing to do.
    /// </summary>
    private int select_upgrade_treasure;

    protected override void Start()
    {
        (skill_thuder_show_toggle.On, skill_heal_show_toggle.On) = (better_skill_thuder, better_skill_heal);
        // Attached after the toggles got their stored state, so that setting them up does not
        // write to the store.
        skill_thuder_show_toggle.Changed += on => World.Store.Set("BETTER_THUDER_OPEN", (better_skill_thuder = on) ? 1 : 0);
        skill_heal_show_toggle.Changed += on => World.Store.Set("BETTER_HELL_OPEN", (better_skill_heal = on) ? 1 : 0);
        super_upgrade_pop.Pity = artifact_level_up_bottom;
    }

    internal static string icon(int num) => $"icons/super-{num:00}";

    /// <summary>
    /// Level 3 costs 450 red gems. At level 0 the price would be 0, which is why upgrade_waits asks
    /// for a level above 0 first.
    /// </summary>
    private static Price price(int num) => new(Currency.RedGem, gem_upgrade_cost * better_artifact_level[num]);

    /// <summary>There are red gems for one of them.</summary>
    internal static bool upgrade_waits() =>
        Enumerable.Range(1, last).Any(num => better_artifact_level[num] > 0 && better_artifact_level[num] < Upgrading.Most && price(num).Affordable);

    public void treasure_get_set()
    {
        // Zeros are no finds; they must be gone before the length is used as the count, where five
        // letters give "5/13".
        treasure_save_string = treasure_save_string.Replace("0", "");
        treasure_name_set();
        game_manager.instance.player_state_set();
        super_rows.Place(treasure_save_string.Where(letter => letter is >= 'a' and <= 'm').Select(Letter.Number));
        super_none.Active = treasure_save_string == "";
        text_better_treasure_progress.Text = $"{treasure_save_string.Length}/{last}";
    }

    public void treasure_name_set()
    {
        // Covers those not owned too, so a row is ready when its letter turns up.
        for (int num = 1; num <= last; num++)
        {
            better_treasure_name_string(num);
            super_box[num].Show(icon(num), treasure_name_string, $"{treasure_skill_1_string}\n{treasure_skill_2_string}", $"lv.{better_artifact_level[num]}");
            super_gist_icon[num].Sprite = "icons/" + gists[num].Icon;
            super_gist_value[num].Text = gist(num, better_artifact_level[num]);
            if (better_artifact_level[num] < Upgrading.Most) super_up[num].Show(price(num));
            else super_up[num].ShowMaximum();
        }
    }

    /// <summary>Writes the name and both lines of one of them.</summary>
    public void better_treasure_name_string(int num)
    {
        // A number out of range leaves the strings of the previous call in place.
        if (num is < 1 or > last) return;
        var values = effect(num);
        treasure_name_string = Texts.Get($"super.{num}");
        treasure_skill_1_string = Texts.Get($"super.{num}.1", values);
        // At level 0 the effect of number 4 is a product with 0, so it gets a text of its own.
        treasure_skill_2_string = Texts.Get(num == 4 && better_artifact_level[4] < 1 ? "super.4.2.none" : $"super.{num}.2", values);
    }

    /// <summary>
    /// Uses the first value alone: number 1 at level 5 has 82 - 10 = 72 and shows "-72%".
    /// </summary>
    private static string gist(int num, int level) => gists[num].Value.Replace("{0}", $"{effect(num, level)[0]}");

    private static object[] effect(int num) => effect(num, better_artifact_level[num]);

    /// <summary>
    /// The order of the values is the order of the placeholders in the texts. Number 6 at level 3
    /// gives 27 and 7; the last case serves number 13, with 1200 at level 4.
    /// </summary>
    private static object[] effect(int num, int level) =>
        num switch
        {
            1 => [82 - 2 * level],
            2 => [2 * level + 13],
            3 => [Plain.Text(0.5f * level + 2)],
            4 => [sword_script.instance.collection() * level],
            5 or 10 => [level + 2],
            6 => [level + 24, level + 4],
            7 => [9 * level + 31],
            8 => [2 * level + 4],
            9 => [500 * level],
            11 => [level],
            12 => [5 * level],
            _ => [300 * level],
        };

    public void treasure_upgrade_click(int num)
    {
        // Even without enough gems the window opens, with a message that says so.
        if (!price(num).Affordable)
        {
            treasure_set_no_pop_open(num);
            return;
        }
        select_upgrade_treasure = num;
        upgrade_pop_open_set();
    }

    public void upgrade_pop_open_set()
    {
        int num = select_upgrade_treasure;
        better_treasure_name_string(num);
        bool most = better_artifact_level[num] >= Upgrading.Most;
        if (!most)
        {
            // One of the lines tells what the next level adds.
            object[] values = num == 4 ? [better_artifact_level[4], .. effect(4)] : effect(num);
            // Where a line has no text for the next level, the ordinary one stays. Number 4 gets
            // its level in front of its value, so its placeholders here differ from those of its
            // ordinary texts.
            treasure_skill_1_string = Texts.Find($"super.{num}.1.up", values) ?? treasure_skill_1_string;
            treasure_skill_2_string = Texts.Find($"super.{num}.2.up", values) ?? treasure_skill_2_string;
        }
        super_upgrade_pop.Show(icon(num), $"lv.{better_artifact_level[num]}", treasure_name_string, treasure_skill_1_string, treasure_skill_2_string, most ? null : price(num));
        // Number 7 at level 2 shows 49% now and 58% next. At the maximum, null hides the second
        // number and the sign between them.
        super_upgrade_pop.Sum("icons/" + gists[num].Icon, gist(num, better_artifact_level[num]), most ? null : gist(num, better_artifact_level[num] + 1));
    }

    public void treasure_upgrade_pop_close() => super_upgrade_pop.close();

    public void treasure_upgrade_btn_ok_click()
    {
        int num = select_upgrade_treasure;
        if (num < 1 || better_artifact_level[num] >= Upgrading.Most) return;
        // Try does not look at whether the payment succeeded, so this test has to come before it.
        if (!price(num).Affordable) super_upgrade_pop.Say("sword.enchant_no_gems");
        else if (super_upgrade_pop.Try(price(num), ref better_artifact_level[num], ref artifact_level_up_bottom, 3))
        {
            // The artifact page is laid out again too when number 11 gains a level.
            if (num == opens_artifacts) treasure_script.instance.treasure_get_set();
            treasure_get_set();
            // Comes last because treasure_get_set leaves the shared strings on number 13; this
            // writes those of the chosen one again.
            upgrade_pop_open_set();
        }
    }

    public void treasure_set_no_pop_open(int num)
    {
        select_upgrade_treasure = num;
        upgrade_pop_open_set();
        // Said after opening, since a window that was closed hides its message when it is shown.
        super_upgrade_pop.Say("sword.enchant_no_gems");
    }
}
