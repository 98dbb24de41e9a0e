/*
 * Keeps the list of owned suits and draws the wardrobe from it. armor_save_string holds one letter
 * per suit, filled up with '0'; armor_get_set tidies it, then refreshes names, worn suit and rows.
 * armor_name_set redraws texts and prices alone, which is enough after an upgrade. Arrays are
 * indexed by suit, with 0 for the one that is always there.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>The wardrobe: the hero's suits in the order in which he got them.</summary>
public sealed partial class armor_script : Single<armor_script>
{
    internal const int last_suit = 20;
    private const int red_gem_upgrade_cost = 60;
    private const string collapsed = "abcdefg";

    /// <summary>Added to the next upgrade's chance.</summary>
    public static int armor_level_up_bottom;

    /// <summary>The suit gained last, until it was seen; 0 is none.</summary>
    public static int get_armor_num;

    [Node] private Rows armor_rows, armor_none;
    [Node] private ItemRow[] armor_box = new ItemRow[last_suit + 1];
    [Node] private PriceButton[] armor_up = new PriceButton[last_suit + 1];
    [Node] private Node[] armor_wear = new Node[last_suit + 1], armor_worn = new Node[last_suit + 1];
    [Node] private Picture[] armor_shade = new Picture[last_suit + 1];
    [Node] private Label collect_p_text;
    [Node] private Picture collect_p_bar;

    protected override void Start()
    {
        // Must precede dressing, which uses the number as an index into skins.
        if (armor_now_num is < 0 or > last_suit) armor_now_num = 0;
        if (!in_prologue) armor_equip_set();
        else armor_equip_first_set();
        armor_upgrade_pop.Pity = armor_level_up_bottom;
        for (int suit = 1; suit <= last_suit; suit++) armor_shade[suit].Sprite = face(suit);
        armor_name_set(); // faces known early are drawn before the wardrobe opens
    }

    /// <summary>Lays the wardrobe out anew.</summary>
    public void armor_get_set()
    {
        // The padding goes first, so that equal letters it kept apart become neighbours and the
        // next step can merge them: "a0a" turns into "aa", then "a".
        string found = armor_save_string.Replace("0", "");
        foreach (char letter in collapsed) found = found.Replace($"{letter}{letter}", $"{letter}");
        // Counted before the string is padded again; 7 letters of 20 give "35.0%".
        collect_p_text.Text = Upgrading.Share(found.Length, last_suit);
        collect_p_bar.Fill = MathF.Min(1, found.Length / (float)last_suit);
        armor_save_string = found.PadRight(last_suit, '0');
        armor_name_set();
        armor_equip_set();
        // Letters outside a to t have no row. Suit 0 has no letter and is put in front.
        armor_rows.Place(found.Where(letter => letter is >= 'a' and <= 't').Select(Letter.Number).Prepend(0));
        armor_none.Node.Active = found == "";
    }

    public void armor_name_set()
    {
        for (int suit = 0; suit <= last_suit; suit++)
        {
            // Fills the name and skill strings that the next line reads, so the two must stay
            // together for each suit.
            text_script.instance.set_text_armor_name(suit);
            armor_box[suit].Show(face(suit), text_script.instance.armor_name_string, text_script.instance.armor_skill_string, armor_level[suit] == 0 ? "" : $"+{armor_level[suit]}");
            armor_up[suit].Node.Active = suit > 0;
            if (suit == 0) continue;
            if (armor_level[suit] < Upgrading.Most) armor_up[suit].Show(price(suit));
            else armor_up[suit].ShowMaximum();
        }
    }

    internal static string face(int suit) => $"faces/tavish.{skins[suit]}";
}
