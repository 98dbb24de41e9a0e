using System.Numerics;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>The shop: eight things for good, packs of gems, and iron against gold.</summary>
public sealed partial class shop_script : Single<shop_script>
{
    /// <summary>A thing that is bought once, for gems or for jelly.</summary>
    /// <param name="Goods">The number by which texts and pictures know it: the anvil and the boots stand there the other way round.</param>
    private readonly record struct Offer(int Gems, int Jelly, int Goods);

    private static readonly Offer[] offers =
    [
        default, new(1100, 5, 1), new(2200, 10, 3), new(3300, 15, 2), new(5500, 20, 4),
        new(15400, 25, 5), new(15400, 30, 6), new(20900, 35, 7), new(20900, 35, 8),
    ];

    /// <summary>Things that are also sold together, or will be.</summary>
    private static readonly int[][] sets = [[], [1, 2, 3], [5, 6], [7, 8]];

    private const int icon_first_x = -330, icon_step = 30, detail_first_y = -5, detail_step = 25, detail_margin = 22, detail_seconds = 6;

    // The row of owned things lies where the party leaves room: beside it in the village, before its feet in a fight.
    private static readonly Vector3 row_in_village = new(330, -46, 0), row_in_fight = new(0, -92, 0);
    private const float row_speed = 5, detail_beside = -346, detail_most_right = -28;

    /// <summary>The count of jelly.</summary>
    [Node] public Label text_dollar;

    [Node] private Node[] shop_item_get_obj, shop_item_buy_obj, top_shop_icon_detail;
    [Node] private Picture[] top_shop_icon_obj, top_shop_icon_detail_icon;
    [Node] private PriceButton[] shop_gem_btn, shop_money_btn;
    [Node] private ItemRow[] shop_row;
    [Node] private Label[] top_shop_icon_detail_text;
    [Node] private Node shop_no_gem_pop, shop_no_dollar_pop, top_shop_icons_obj, top_shop_icon_detail_obj;
    [Node] private Cover top_shop_icon_detail_plate;
    [Node] private Confirm shop_buy_pop;
    [Node] private Flipbook shop_get_effect;

    private int gem_buy_chk_num;
    private Routine? detail;
    private float detail_last_y;

    /// <summary>What the player has of it, in the store and on his plate.</summary>
    internal static int jelly
    {
        get => instance.World.Store.GetInt("dollar");
        set
        {
            instance.World.Store.Set("dollar", value);
            instance.text_dollar.Text = Plain.Text(value);
        }
    }

    private static Price gem_price(int num) => new(Currency.Gem, offers[num].Gems);
    private static Price jelly_price(int num) => new(Currency.Jelly, offers[num].Jelly);

    private static (string Icon, string Name, string Effect) goods(int num)
    {
        int n = offers[num].Goods;
        return ($"icons/shop-{n:00}", Texts.Get($"shop_item_{n}_text"), Texts.Get($"shop_item_{n}_info_text"));
    }

    private static bool for_sale(int num) => num is >= 1 and <= 8 && artifact_shop[num] == 0;

    protected override void Start()
    {
        if (jelly < 0) jelly = 0;
        text_dollar.Text = Plain.Text(jelly);
        for (int n = 1; n < offers.Length; n++) top_shop_icon_obj[n].Sprite = top_shop_icon_detail_icon[n].Sprite = goods(n).Icon;
    }

    protected override void Step()
    {
        top_shop_icons_obj.Place += ((home_ui_script.home_ui_close ? row_in_fight : row_in_village) - top_shop_icons_obj.Place) * row_speed * Clock.StepLength;
        detail_place();
    }

    // Its last line lies where the icons were.
    private void detail_place() =>
        top_shop_icon_detail_obj.Place = new(MathF.Min(detail_most_right, top_shop_icons_obj.X + detail_beside), top_shop_icons_obj.Y - detail_last_y, 0);

    /// <summary>Shows what is owned, in the shop and at the top of the screen.</summary>
    public void shop_set()
    {
        top_shop_icons_obj.Active = artifact_shop.Contains(1) && !top_shop_icon_detail_obj.Active;
        int x = icon_first_x;
        for (int n = 1; n < offers.Length; n++)
        {
            bool owned = artifact_shop[n] == 1 || Enumerable.Range(1, 3).Any(s => artifact_shop_set[s] == 1 && sets[s].Contains(n));
            shop_item_get_obj[n].Active = owned;
            shop_item_buy_obj[n].Active = !owned;
            shop_gem_btn[n].Show(gem_price(n));
            shop_money_btn[n].Show(jelly_price(n));

            top_shop_icon_obj[n].Node.Active = artifact_shop[n] == 1;
            if (artifact_shop[n] != 1) continue;
            top_shop_icon_obj[n].Node.X = x;
            x += icon_step;
        }
    }

    /// <summary>The panel opens.</summary>
    public void shop_rows_set()
    {
        for (int n = 1; n < offers.Length; n++)
        {
            var (icon, name, effect) = goods(n);
            shop_row[n].Show(icon, name, effect);
        }
        shop_buy_pop.Node.Active = shop_no_gem_pop.Active = consumables_pop_gold.Active = consumables_pop_iron.Active = consumables_pop_gem.Active = false;
        shop_set();
    }

    /// <summary>Asks before so many gems are spent.</summary>
    public void shop_gem_click(int num)
    {
        if (!for_sale(num)) return;
        sound_script.instance.score_up_play();
        if (!gem_price(num).Affordable)
        {
            shop_no_gem_pop_open();
            return;
        }
        gem_buy_chk_num = num;
        var (icon, name, effect) = goods(num);
        shop_buy_pop.Ask(icon, name, effect, gem_price(num));
    }

    /// <summary>Yes, spend them.</summary>
    public void shop_item_get()
    {
        if (for_sale(gem_buy_chk_num) && gem_price(gem_buy_chk_num).Pay()) shop_item_get_set(gem_buy_chk_num);
        else shop_buy_pop_close();
    }

    public void shop_money_click(int num)
    {
        if (!for_sale(num)) return;
        if (jelly_price(num).Pay()) shop_item_get_set(num);
        else shop_no_dollar_pop_open();
    }

    /// <summary>Hands over something that is paid; 0 only shines, for the boost that a clip pays.</summary>
    public void shop_item_get_set(int num)
    {
        if (num is >= 1 and <= 8) own(num);
        shop_buy_pop.Node.Active = false;
        game_manager.instance.player_state_set();
        shop_get_effect.Node.Parent!.WorldPlace = shop_item_get_obj[Math.Clamp(num, 1, 8)].WorldPlace;
        shop_get_effect.Play();
    }

    /// <summary>Hands over a whole set.</summary>
    public void shop_set_money_ok(int set)
    {
        if (set is >= 1 and <= 3) own(sets[set]);
        game_manager.instance.player_state_set();
    }

    private static void own(params int[] items)
    {
        if (artifact_shop[items[0]] == 0) sound_script.instance.reward_play();
        foreach (int n in items) artifact_shop[n] = 1;
        instance.World.Store.Flush();
    }

    /// <summary>What the owned things do, behind their icons at the top.</summary>
    public void top_detail_show()
    {
        if (!artifact_shop.Contains(1)) return;
        sound_script.instance.score_up_play();
        top_shop_icon_detail_obj.Active = true;
        top_shop_icons_obj.Active = false;
        int y = detail_first_y;
        for (int n = 1; n < offers.Length; n++)
        {
            top_shop_icon_detail[n].Active = artifact_shop[n] == 1;
            if (artifact_shop[n] != 1) continue;
            top_shop_icon_detail[n].Y = y;
            y -= detail_step;
            top_shop_icon_detail_text[n].Text = goods(n).Effect.Replace('\n', ' ');
        }
        detail_last_y = y + detail_step;
        float height = detail_first_y - detail_last_y + 2 * detail_margin;
        top_shop_icon_detail_plate.Size = top_shop_icon_detail_plate.Node.Get<Button>()!.Size = top_shop_icon_detail_plate.Size with { Y = height };
        detail_place();
        top_shop_icon_detail_plate.Node.Y = (detail_first_y + detail_last_y) / 2;
        detail?.Stop();
        detail = Run(top_detail_rest());
    }

    // It lies over the village's buttons, so it goes by itself.
    private IEnumerator top_detail_rest()
    {
        yield return new Wait(detail_seconds, real: true);
        top_detail_hide();
    }

    public void top_detail_hide()
    {
        detail?.Stop();
        top_shop_icon_detail_obj.Active = false;
        top_shop_icons_obj.Active = true;
    }

    public void shop_buy_pop_open() => shop_buy_pop.Node.Active = true;
    public void shop_buy_pop_close() => shop_buy_pop.Node.Active = false;
    public void shop_no_gem_pop_open() => shop_no_gem_pop.Active = true;
    public void shop_no_gem_pop_close() => shop_no_gem_pop.Active = false;
    public void shop_no_dollar_pop_open() => shop_no_dollar_pop.Active = true;
    public void shop_no_dollar_pop_close() => shop_no_dollar_pop.Active = false;

    /// <summary>One jelly for a clip, or at once for the monthly card's holder.</summary>
    public void OnClickWatchAd()
    {
        shop_no_dollar_pop_close();
        if (vip_days_30 == 1 && vip_guodong_limit >= 1)
        {
            vip_guodong_limit--;
            OffLineReward.instance.add_dollar();
        }
        else AnyThinkAdsManager.instance.ShowRewardAd(AdType.Other);
    }
}
