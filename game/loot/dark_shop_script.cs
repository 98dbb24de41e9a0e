/*
 * Sells relics for gems: dark_dice_set draws one or two offers for a visit, dark_shop_set lays
 * them out, dark_buy asks about one, and dark_item_buy takes the gems and hands the relic over.
 * What the player owns is one string of letters, dark_item_get_string; the pool to draw from and
 * the list of owned relics are worked out from it when needed. dark_sell holds the offers until
 * the next draw, and selected carries the chosen one from question to purchase. After a change to
 * the string or the offers, dark_shop_set has to run for the player to see it.
 */
using System.Numerics;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>The dark merchant: fifteen relics, one or two at a time, at a price of his mood.</summary>
public sealed partial class dark_shop_script : Single<dark_shop_script>
{
    internal const int relics = 15;
    private const int offers = 2, more_relics_stage = 500, auto_sword_relic = 2;
    private const string early_relics = "abcilmn", all_relics = "abcdefghijklmno";
    private const float eyes_reach = 4, width_beside_toggle = 284;

    // Gems, by relic
    private static readonly int[] base_prices =
        [0, 40000, 15000, 15000, 20000, 20000, 20000, 20000, 20000, 15000, 30000, 30000, 25000, 25000, 30000, 25000];

    /// <summary>Letters of the owned relics, the newest first.</summary>
    public static string dark_item_get_string = "";

    /// <summary>The hero takes his best sword by himself, once the relic for it is owned.</summary>
    public static bool dark_auto_sword;

    /// <summary>He has nothing left to sell, and went.</summary>
    public static bool dark_cat_hide_bool;

    [Node] private Rows dark_offer_rows, dark_item_rows;
    /// <summary>
    /// Relics and offers are counted from 1, so slot 0 is not used.
    /// </summary>
    [Node] private ItemRow[] dark_offer = new ItemRow[offers + 1], dark_item = new ItemRow[relics + 1];
    [Node] private Node dark_cat_obj, dark_cat_eyes, dark_cat_paws, dark_text_1_obj, dark_text_2_obj, dark_sold_obj, dark_no_500_text_obj, gem_no_pop;
    [Node] private Label dark_collect_text;
    [Node] private Picture dark_collect_bar;
    [Node] private Confirm dark_buy_pop;
    [Node] private Toggle skill_auto_sword_toggle;
    [Node] private Particles dark_get_burst;

    /// <summary>What he offers: relic and price.</summary>
    private readonly List<(int Relic, int Cost)> dark_sell = [];

    /// <summary>The offer that the player is asked about.</summary>
    private (int Relic, int Cost) selected;

    private static bool owned(int relic) => dark_item_get_string.Contains(Letter.Of(relic));

    private static bool here => home_ui_script.dark_shop_open_bool && !dark_cat_hide_bool;

    protected override void Start()
    {
        // The relic's own row switches it on and off.
        var row = dark_item[auto_sword_relic];
        row.Node.Add(skill_auto_sword_toggle.Node);
        // Makes room for the toggle, which now stands in the same row.
        row.Effect.Size = row.Effect.Size with { X = width_beside_toggle };
        // Shown before the handler below is attached, so that showing it can't write to the save.
        skill_auto_sword_toggle.Show(dark_auto_sword);
        skill_auto_sword_toggle.Changed += on =>
        {
            dark_auto_sword = on;
            World.Store.Set("DARK_AUTO_SWORD_OPEN", on ? 1 : 0);
            World.Store.Flush();
        };
    }

    // He looks at what the player looks at.
    protected override void Frame()
    {
        if (!dark_cat_eyes.Shown) return;
        var way = World.PointerAt - World.OnCanvas(dark_cat_eyes);
        // A pointer 80 units away moves the eyes by 2, and from 160 on it stays at 4. Up to 1 unit
        // they rest, as normalizing a zero vector would give NaN.
        var look = way.Length() > 1 ? Vector2.Normalize(way) * MathF.Min(eyes_reach, way.Length() / 40) : Vector2.Zero;
        // Capped at 1 so that a long frame ends on the target and not beyond it.
        dark_cat_eyes.Place = Vector3.Lerp(dark_cat_eyes.Place, new(look.X, look.Y - 3, dark_cat_eyes.Z), MathF.Min(1, 10 * Time.RealDelta));
    }

    /// <summary>
    /// Seven letters below an event_ok_count of 500, fifteen from there on, less the owned ones.
    /// Their order matters to draw, which holds back the last. Reaching 500 can fill an empty pool
    /// again.
    /// </summary>
    private static string pool => string.Concat((event_ok_count >= more_relics_stage ? all_relics : early_relics).Where(letter => !dark_item_get_string.Contains(letter)));

    /// <summary>The player owns every relic there is for him by now.</summary>
    internal static bool has_sold_all => pool == "";

    /// <summary>He has come: what he offers this time.</summary>
    public void dark_dice_set()
    {
        string dark_all_dice_string = pool;
        World.Log.Write("dark_all_dice_string = " + dark_all_dice_string);
        // Cleared before the way out below, so that no offer of the last visit can still be
        // bought.
        dark_sell.Clear();
        dark_cat_hide_bool = dark_all_dice_string == "";
        if (dark_cat_hide_bool) return;

        // The upper bound is not included, so a second offer has one chance in four, if two relics
        // are left.
        bool two = dark_all_dice_string.Length > 1 && Random.Whole(0, 4) == 0;
        char first = draw(dark_all_dice_string);
        offer(first);
        // Without the first letter, so that the two differ. From abc, draw gives a or b; from ac
        // it gives a, and then c, which stands alone, can come too.
        if (two) offer(draw(dark_all_dice_string.Replace(first.ToString(), "")));
    }

    // He keeps the last one back as long as he has others.
    private char draw(string from) => from[Random.Whole(0, Math.Max(1, from.Length - 1))];

    private void offer(char letter)
    {
        int price = base_prices[Letter.Number(letter)];
        // About 0.8 to 1.2 times the base price, in hundreds: 40,000 gives 320 to 479 of them, so
        // 32,000 to 47,900 gems.
        dark_sell.Add((Letter.Number(letter), 100 * Random.Whole((int)(price * 0.008f), (int)(price * 0.012f))));
    }

    /// <summary>Lays out what he offers and what the player has.</summary>
    public void dark_shop_set()
    {
        dark_cat_obj.Active = dark_cat_paws.Active = here;
        // Bought out, for now or just for this visit. Of this sign and the two texts below,
        // exactly one is on.
        dark_sold_obj.Active = has_sold_all || (here && dark_sell.Count == 0);
        dark_text_1_obj.Active = here && !dark_sold_obj.Active;
        dark_text_2_obj.Active = !here && !dark_sold_obj.Active;
        // The early relics are owned, and the others wait for an event_ok_count of 500.
        dark_no_500_text_obj.Active = has_sold_all && event_ok_count < more_relics_stage;

        for (int i = 0; i < dark_sell.Count; i++)
        {
            show(dark_offer[i + 1], dark_sell[i].Relic);
            dark_offer[i + 1].Price.Show(new(Currency.Gem, dark_sell[i].Cost));
        }
        dark_offer_rows.Place(here ? Enumerable.Range(1, dark_sell.Count) : []);

        for (int relic = 1; relic <= relics; relic++)
        {
            show(dark_item[relic], relic);
            // Puts out the light of the last purchase.
            dark_item[relic].Lit = false;
        }
        // The string's order, newest first, becomes the order of the rows. A letter beyond the
        // fifteen has no row and is left out.
        dark_item_rows.Place(dark_item_get_string.Select(Letter.Number).Where(relic => relic is >= 1 and <= relics));
        dark_collect_text.Text = Upgrading.Share(dark_item_get_string.Length, relics);
        dark_collect_bar.Fill = MathF.Min(1, dark_item_get_string.Length / (float)relics);
    }

    private static string icon(int relic) => $"icons/relic-{relic:00}";
    private static string name(int relic) => Texts.Get($"dark.{relic}");
    private static string effect(int relic) => Texts.Get($"dark.{relic}.effect");

    private static void show(ItemRow row, int relic) => row.Show(icon(relic), name(relic), effect(relic));

    /// <summary>Asks about his first or second offer.</summary>
    public void dark_buy(int num)
    {
        // Counted from 1. Once the first of two offers is sold, the other moves up to 1.
        if (num < 1 || num > dark_sell.Count) return;
        sound_script.instance.score_up_play();
        selected = dark_sell[num - 1];
        var price = new Price(Currency.Gem, selected.Cost);
        // Spares the player a question he can't say yes to; the gems are taken in dark_item_buy.
        if (price.Affordable) dark_buy_pop.Ask(icon(selected.Relic), name(selected.Relic), effect(selected.Relic), price);
        else gem_no_pop.Active = true;
    }

    public void dark_item_buy()
    {
        var (relic, cost) = selected;
        // Relic and price are compared together. A second press finds the offer gone, and a new
        // draw at another price makes the old question void.
        if (!dark_sell.Contains(selected) || owned(relic)) return;
        if (!new Price(Currency.Gem, cost).Pay())
        {
            gem_no_pop.Active = true;
            return;
        }
        sound_script.instance.item_get_play();
        // With ca owned, buying b gives bca.
        dark_item_get_string = Letter.Of(relic) + dark_item_get_string;
        World.Store.Flush();
        dark_sell.Remove(selected);
        var game = game_manager.instance;
        // The string already holds the new relic when these run.
        game.sword_limit_set();
        game.dark_item_set();
        player_act.instance.friend_show_chk();

        dark_shop_set();
        dark_buy_pop_close();
        // Has to follow dark_shop_set, which puts out the light in each row.
        dark_item[relic].Lit = true;
        dark_item_rows.Reveal(relic);
        var row = dark_item[relic].Node.WorldPlace;
        dark_get_burst.PlayAt(row.X, row.Y);
    }

    public void dark_buy_pop_close() => dark_buy_pop.Node.Active = false;

    /// <summary>
    /// Closes the question too, which is still open when Pay has failed.
    /// </summary>
    public void gem_no_pop_close() => gem_no_pop.Active = dark_buy_pop.Node.Active = false;
}
