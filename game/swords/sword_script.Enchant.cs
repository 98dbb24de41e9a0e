/*
 * Lets the player buy random bonus letters for the sword in the pop-up and shows them. The letters
 * of each sword are one string in game_manager's enchant_dic, read and written through enchant_of.
 * weapon_enchant takes the price and calls set_sword_enchant, which draws different numbers, turns
 * them into letters, stores them and refreshes the totals and the display.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Two or three letters on a sword, each a bonus while the hero carries it.
public sealed partial class sword_script
{
    private const int first_enchant = 100, next_enchant = 500, enchant_letters = 13;

    // Red gems make it better.
    private static readonly string[] nothing_yet = ["icons/currency-red-gem", "ui/mark-up"];

    [Node] private Label red_gem_text, sword_enchant_text;
    [Node] private Picture[] enchant_icon;
    [Node] private Node sword_enchant_cost_no_obj;

    /// <summary>
    /// Gives a reference into the dictionary, so assigning to the call stores the letters. Even
    /// reading adds a missing key, with null as its value, hence the checks for null. Don't hold
    /// the reference while entries are added or removed.
    /// </summary>
    private static ref string enchant_of(int num) =>
        ref System.Runtime.InteropServices.CollectionsMarshal.GetValueRefOrAddDefault(game_manager.instance.enchant_dic, $"SWORD_{num}_ENCHANT", out _)!;

    /// <summary>
    /// The price depends on the letters the sword has now: 100 for the first draw, 500 for each
    /// later one. It has to be paid before new letters are set.
    /// </summary>
    private static Price enchant_cost(int num) => new(Currency.RedGem, string.IsNullOrEmpty(enchant_of(num)) ? first_enchant : next_enchant);

    private void enchant_price_look()
    {
        bool payable = enchant_cost(select_sword_num).Affordable;
        enchant_btn_obj.Get<Picture>()!.Colours = payable ? "plum" : "locked";
        red_gem_text.Style = payable ? "number" : "danger";
    }

    /// <summary>New letters for the sword in the pop-up; what it had is lost.</summary>
    public void weapon_enchant()
    {
        int n = select_sword_num;
        // If paying fails, the old letters stay and only the notice opens.
        if (!enchant_cost(n).Pay())
        {
            sword_enchant_cost_no_obj.Active = true;
            return;
        }
        sound_script.instance.sword_upgrade_play();
        set_sword_enchant();
        World.Store.Flush();
        weapon_upgrade_effect_start();
    }

    public void enchant_cost_close() => sword_enchant_cost_no_obj.Active = false;

    /// <summary>Draws two letters, or three at a chance of 30 %.</summary>
    public void set_sword_enchant()
    {
        int n = select_sword_num;
        int count = Random.Whole(0, 10) < 3 ? 3 : 2;
        // The numbers differ, so no letter comes twice: 3 and 0 become "da".
        string letters = string.Concat(CreatAndOutputRandom(enchant_letters, count).Select(get_enchant_for_num));
        World.Log.Write("save_enchant:" + letters);
        enchant_of(n) = letters;
        // Only the sword in the hero's hand counts towards the totals; its bonuses are set before
        // the total is worked out again.
        if (n == sword_now_num)
        {
            game_manager.instance.set_now_enchant_level(n);
            item_total_set();
        }
        enchant_show();
        upgrade_pop_damage_set();
    }

    private void enchant_show()
    {
        string letters = enchant_of(select_sword_num) ?? "";
        red_gem_text.Text = Texts.Get(letters == "" ? "enchant.first" : "enchant.again");
        sword_enchant_text.Text = letters == "" ? Texts.Get("enchant.none")
            : string.Join('\n', letters.Select(letter => Texts.Find("enchant.line", get_enchant_text($"{letter}"))));
        // Icons count from 1 and letters from 0. At least two icons stay visible: without letters
        // they show nothing_yet. The letter c gives icons/enchant-03.
        for (int i = 1; i < enchant_icon.Length; i++)
        {
            enchant_icon[i].Node.Active = i <= Math.Max(letters.Length, nothing_yet.Length);
            if (i <= letters.Length) enchant_icon[i].Sprite = $"icons/enchant-{letters[i - 1] - 'a' + 1:00}";
            else if (letters == "" && i <= nothing_yet.Length) enchant_icon[i].Sprite = nothing_yet[i - 1];
        }
    }

    /// <summary>So many different numbers below maxLen, in random order.</summary>
    public List<int> CreatAndOutputRandom(int maxLen, int outputLen)
    {
        var pool = Enumerable.Range(0, maxLen).ToArray();
        var drawn = new List<int>();
        // Stops at maxLen numbers if more are asked for.
        for (int left = maxLen; drawn.Count < Math.Min(maxLen, outputLen); left--)
        {
            int i = Random.Whole(0, left);
            drawn.Add(pool[i]);
            // The last number still in play fills the gap, and the range shrinks by one. From 0 1
            // 2 3, drawing place 1 leaves 0 3 2, so 1 can't come again.
            pool[i] = pool[left - 1];
        }
        return drawn;
    }

    /// <summary>
    /// 1 gives b and 12 gives m; 0 and numbers out of range give a.
    /// </summary>
    public static string get_enchant_for_num(int num) => num is >= 1 and <= 13 ? $"{(char)('a' + num)}" : "a";

    /// <summary>
    /// Takes exactly one letter from a to m; anything else, "ab" or an empty text included, gives
    /// an empty text.
    /// </summary>
    public static string get_enchant_text(string enchant_type) => enchant_type is [>= 'a' and <= 'm'] ? Texts.Get("enchant." + enchant_type) : "";
}
