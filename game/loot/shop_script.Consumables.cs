/*
 * Exchanges iron and gold in tenths of the stock, and sells three gem packs for jelly. Both
 * exchanges share plus_minus, iron_chk and gold_chk: opening a window resets the tenths, the
 * arrows change them, and the two ok clicks pay from the amounts last worked out. A pack goes from
 * buy_gem_click through payment to buy_gem_ok, which marks it as bought in a field and in the
 * store. Once all three are marked the wait for new packs starts, and buy_gem_refresh clears the
 * marks.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Gems for jelly, once in a while; iron for gold and gold for iron, in tenths of what there is.
public sealed partial class shop_script
{
    /// <summary>
    /// The rate holds both ways: with 1000 iron and 3 tenths chosen, 300 iron give 6000 gold, and
    /// 6000 gold give 300 iron.
    /// </summary>
    private const decimal gold_an_iron = 20;

    private readonly record struct Pack(int Jelly, int Gems, int Name);

    /// <summary>
    /// The empty first entry lets the pack's number be its index. Name is what buttons and store
    /// keys use, not the amount: pack 5500 hands over 7500 gems.
    /// </summary>
    private static readonly Pack[] packs = [default, new(15, 7500, 5500), new(29, 13000, 11000), new(49, 24000, 22000)];

    // How far the arrow hops, picture by picture
    private static readonly int[] arrow_hops = [20, -1, -2, -3, -4, -5, -10];

    private static readonly Wait wait_effect_delay = new(0.033f, real: true);

    [Node] private Node consumables_pop_gold, consumables_pop_iron, consumables_pop_gem;
    [Node] private Label consumables_1_iron_text, consumables_1_gold_text, consumables_2_gem_text, consumables_2_iron_text;
    [Node] private Label[] consumables_share_text;
    [Node] private Picture[] consumables_ok_btn;
    [Node] private Node[] consumables_arrow, buy_gem_out_obj;
    [Node] private Node[] gem_pack;
    [Node] private Flipbook shop_effect_1_Image, buy_gem_effect_Image;

    /// <summary>Tenths of the stock to be exchanged.</summary>
    private int plus_minus;
    private decimal iron_chk, gold_chk;

    /// <summary>
    /// Returns the field itself, so callers can read the mark and also assign it. Any number but 1
    /// and 2 lands on the third pack, so check the range first.
    /// </summary>
    private static ref int bought(int pack)
    {
        if (pack == 1) return ref buy_gem_5500;
        if (pack == 2) return ref buy_gem_11000;
        return ref buy_gem_22000;
    }

    /// <summary>Opens what lies behind the three large tiles: 1 gold for iron, 2 iron for gold, 3 gems.</summary>
    public void gold_change_click(int pop)
    {
        plus_minus = 0;
        sound_script.instance.score_up_play();
        consumables_pop_gold.Active = pop == 1;
        consumables_pop_iron.Active = pop == 2;
        consumables_pop_gem.Active = pop == 3;
        if (pop == 1) set_gold_iron();
        else if (pop == 2) set_iron_gem();
        else packs_show();
    }

    public void consumables_pop_close()
    {
        sound_script.instance.score_up_play();
        consumables_pop_gold.Active = consumables_pop_iron.Active = consumables_pop_gem.Active = false;
    }

    /// <summary>One tenth more (1, 3) or less (2, 4), of the iron (1, 2) or of the gold.</summary>
    public void consumables_plus_minus_click(int button)
    {
        Run(arrow_up(consumables_arrow[button <= 2 ? 1 : 2]));
        // Odd buttons add, even ones take away; at 10 a further plus stays at 10, though the arrow
        // still hops.
        plus_minus = Math.Clamp(plus_minus + (button % 2 == 1 ? 1 : -1), 0, 10);
        if (button <= 2) set_gold_iron();
        else set_iron_gem();
    }

    private void set_gold_iron()
    {
        iron_chk = Big.Mul(iron_total, plus_minus * 0.1m);
        gold_chk = Big.Mul(iron_chk, gold_an_iron);
        exchange_show(1, consumables_1_iron_text, iron_chk, consumables_1_gold_text, gold_chk);
    }

    private void set_iron_gem()
    {
        gold_chk = Big.Mul(gold_total, plus_minus * 0.1m);
        iron_chk = gold_chk / gold_an_iron;
        exchange_show(2, consumables_2_gem_text, gold_chk, consumables_2_iron_text, iron_chk);
    }

    private void exchange_show(int exchange, Label give, decimal given, Label get, decimal got)
    {
        consumables_share_text[exchange].Text = $"{plus_minus * 10}%";
        // Only the look changes here; the ok clicks themselves refuse zero tenths.
        consumables_ok_btn[exchange].Colours = plus_minus > 0 ? "ember" : "locked";
        give.Text = short_text(given);
        get.Text = short_text(got);
    }

    public void consumables_gold_ok_click()
    {
        // What was shown, unless some of it is spent meanwhile
        iron_chk = Math.Min(iron_chk, iron_total);
        if (plus_minus == 0 || !new Price(Currency.Iron, iron_chk).Pay()) return;
        // Worked out again from the iron really paid, not from the gold shown: if 300 iron were
        // shown and 250 are left, 5000 gold come in, not 6000.
        gold_total = Big.Add(gold_total, Big.Mul(iron_chk, gold_an_iron));
        exchanged();
        // Must follow exchanged, which sets the tenths to 0; the window then shows 0% and another
        // ok does nothing until a new share is chosen.
        set_gold_iron();
    }

    public void consumables_iron_ok_click()
    {
        gold_chk = Math.Min(gold_chk, gold_total);
        if (plus_minus == 0 || !new Price(Currency.Gold, gold_chk).Pay()) return;
        iron_total = Big.Add(iron_total, gold_chk / gold_an_iron);
        exchanged();
        set_iron_gem();
    }

    private void exchanged()
    {
        plus_minus = 0;
        game_manager.instance.get_total_set();
        sound_script.instance.item_get_play();
        sound_script.instance.coin_drop_play();
        if (!battle_start) shop_effect_1_Image.Play();
    }

    /// <summary>
    /// The first 5 and the hops add up to 0 (5 + 20 - 25), so the arrow ends where it began. As the
    /// moves are relative, this holds even when quick clicks let several runs overlap.
    /// </summary>
    private static IEnumerator arrow_up(Node arrow)
    {
        sound_script.instance.score_up_play();
        arrow.Y += 5;
        foreach (int hop in arrow_hops)
        {
            yield return wait_effect_delay;
            arrow.Y += hop;
        }
    }

    private void packs_show()
    {
        for (int p = 1; p < packs.Length; p++)
        {
            buy_gem_out_obj[p].Active = bought(p) == 1;
            // Each pack's tree must hold a PriceButton, or First throws.
            gem_pack[p].Tree().Select(node => node.Get<PriceButton>()).First(button => button != null)!.Show(new(Currency.Jelly, packs[p].Jelly));
        }
    }

    /// <summary>Buys the pack of this name: 5500, 11000 or 22000.</summary>
    public void buy_gem_click(int name)
    {
        int pack = Array.FindIndex(packs, p => p.Name == name);
        // An unknown name gives -1 and the name 0 finds the empty entry; both stop here, before
        // bought could take them for the third pack.
        if (pack < 1 || bought(pack) == 1) return;
        if (new Price(Currency.Jelly, packs[pack].Jelly).Pay()) buy_gem_ok(pack);
        else shop_no_dollar_pop_open();
    }

    /// <summary>Hands over a pack that is paid. With the last one begins the wait for new ones.</summary>
    public void buy_gem_ok(int pack)
    {
        // A pack already marked hands over nothing, so a repeated call gives no second load of
        // gems.
        if (pack is >= 1 and <= 3 && bought(pack) == 0)
        {
            sound_script.instance.reward_play();
            game_manager.instance.add_res_reward(0, 0, packs[pack].Gems, 0, 0);
            // Field and store get the 1 in one statement, so they stay in step; buy_gem_refresh
            // does the same with 0.
            World.Store.Set($"BUY_GEM_{packs[pack].Name}", bought(pack) = 1);
            World.Store.Flush();
            // The packs share one effect, so it is moved to the bought one before it plays.
            buy_gem_effect_Image.Node.X = gem_pack[pack].X;
            buy_gem_effect_Image.Play();
            packs_show();
        }
        if (buy_gem_5500 == 1 && buy_gem_11000 == 1 && buy_gem_22000 == 1) game_manager.instance.gem_time_start();
    }

    /// <summary>New packs are there.</summary>
    public void buy_gem_refresh()
    {
        for (int pack = 1; pack < packs.Length; pack++) World.Store.Set($"BUY_GEM_{packs[pack].Name}", bought(pack) = 0);
        World.Store.Flush();
        packs_show();
    }
}
