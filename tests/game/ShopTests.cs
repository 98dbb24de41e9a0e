using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

public class ShopTests : GameTest
{
    private shop_script shop = null!;

    private int jelly => store.GetInt("dollar");

    private void Begin(int jelly = 0)
    {
        store.Set("dollar", jelly);
        Play();
        shop = shop_script.instance;
    }

    [Fact]
    public void Each_thing_is_sold_once_for_gems_or_jelly()
    {
        Begin();
        foreach (var (num, gems, price) in ((int, int, int)[])
            [(1, 1100, 5), (2, 2200, 10), (3, 3300, 15), (4, 5500, 20), (5, 15400, 25), (6, 15400, 30), (7, 20900, 35), (8, 20900, 35)])
        {
            store.Set("dollar", price - 1);
            gem_total = gems - 1;
            shop.shop_gem_click(num);
            shop.shop_money_click(num);
            Assert.Equal((0, gems - 1, price - 1, true, true), (artifact_shop[num], gem_total, jelly, IsOn("shop_no_gem_pop"), IsOn("shop_no_dollar_pop")));

            gem_total = 2 * gems;
            shop.shop_gem_click(num);
            Assert.True(IsOn("shop_buy_pop"));
            shop.shop_item_get();
            Assert.Equal((1, 1, gems, false), (artifact_shop[num], store.GetInt($"ARTIFACT_SHOP_{num}"), gem_total, IsOn("shop_buy_pop")));

            store.Set("dollar", 100);
            shop.shop_item_get(); // a second tap
            shop.shop_gem_click(num);
            shop.shop_money_click(num);
            Assert.Equal((gems, 100), (gem_total, jelly));

            artifact_shop[num] = 0;
            shop.shop_money_click(num);
            Assert.Equal((1, 100 - price, $"{100 - price}"), (artifact_shop[num], jelly, Text("text_dollar")));
            shop.shop_rows_set(); // closes the notices
            world.Root.Find("shop_no_dollar_pop")!.Active = false;
        }
        shop.shop_money_click(9);
    }

    [Fact]
    public void Gems_that_are_gone_when_the_question_is_answered_buy_nothing()
    {
        Begin();
        gem_total = 1100;
        shop.shop_gem_click(1);
        gem_total = 500;
        shop.shop_item_get();
        Assert.Equal((0, 500), (artifact_shop[1], gem_total));
    }

    [Fact]
    public void A_thing_does_what_its_row_says()
    {
        Begin();
        text_script.language_string = "ENGLISH";
        shop.shop_rows_set();
        string row(int n) => string.Concat(world.Root.Find($"shop_row_{n}")!.Tree().Select(node => node.Get<Label>()?.Text));
        Assert.Contains("anvil", row(2)); // forging takes no time
        Assert.Contains("boots", row(3)); // auto-play strikes faster
    }

    [Theory]
    [InlineData(1, 10, 500, 0, 0, 10000)]
    [InlineData(1, 3, 7, 0, 4.9, 42)]
    [InlineData(2, 3, 0, 1000, 15, 700)]
    [InlineData(1, 12, 500, 0, 0, 10000)] // the tenth tenth is the last
    [InlineData(1, 0, 500, 0, 500, 0)]
    public void Iron_and_gold_are_exchanged_by_tenths(int exchange, int plus, decimal iron, decimal gold, decimal ironThen, decimal goldThen)
    {
        Begin();
        (iron_total, gold_total) = (iron, gold);
        shop.gold_change_click(exchange);
        for (int i = 0; i < plus; i++) shop.consumables_plus_minus_click(exchange == 1 ? 1 : 3);
        for (int tap = 0; tap < 2; tap++)
            if (exchange == 1) shop.consumables_gold_ok_click();
            else shop.consumables_iron_ok_click();
        Assert.Equal((ironThen, goldThen), (iron_total, gold_total));
    }

    [Fact]
    public void Stock_that_was_spent_meanwhile_is_not_exchanged()
    {
        Begin();
        iron_total = 500;
        shop.gold_change_click(1);
        for (int i = 0; i < 10; i++) shop.consumables_plus_minus_click(1);
        iron_total = 5;
        shop.consumables_gold_ok_click();
        Assert.Equal((0m, 100m), (iron_total, gold_total));
    }

    [Fact]
    public void Packs_are_sold_once_until_all_come_back()
    {
        Begin(48);
        shop.buy_gem_click(22000);
        Assert.Equal((0, 48, true), (gem_total, jelly, IsOn("shop_no_dollar_pop")));
        store.Set("dollar", 200);
        foreach (int pack in (int[])[5500, 5500, 11000]) shop.buy_gem_click(pack);
        Assert.Equal((20500, 156, 0), (gem_total, jelly, gem_time_act_chk));
        shop.buy_gem_click(22000);
        Assert.Equal((44500, 107, 1), (gem_total, jelly, gem_time_act_chk));

        gem_time_progress = 500;
        shop.buy_gem_click(22000);
        Assert.Equal((44500, 107, 500), (gem_total, jelly, gem_time_progress));

        PlayAgain(after: 43200);
        Run(1);
        Assert.Equal((0, 0, 0, 44500), (buy_gem_5500, store.GetInt("BUY_GEM_11000"), gem_time_act_chk, gem_total));
    }

    [Fact]
    public void Owned_things_stand_in_a_row_at_the_top()
    {
        Begin();
        shop.top_detail_show();
        Assert.False(IsOn("top_shop_icon_detail_obj"));
        (artifact_shop[1], artifact_shop[4], artifact_shop[8]) = (1, 1, 1);
        shop.shop_set();
        shop.top_detail_show();
        float x(int n) => world.Root.Find($"top_shop_icon_{n}_obj")!.X;
        float y(int n) => world.Root.Find($"top_shop_icon_detail_{n}")!.Y;
        Assert.Equal((-330, -300, -270, -5, -30, -55), (x(1), x(4), x(8), y(1), y(4), y(8)));
        Run(10);
        Assert.Equal((false, true), (IsOn("top_shop_icon_detail_obj"), IsOn("top_shop_icons_obj")));
    }

    [Fact]
    public void The_monthly_card_pays_jelly_without_a_clip()
    {
        Begin();
        (vip_days_30, vip_guodong_limit) = (1, 1);
        shop.OnClickWatchAd();
        Assert.Equal((1, 0), (jelly, vip_guodong_limit));
        shop.OnClickWatchAd();
        Assert.Equal(1, jelly);
        Assert.True(AnyThinkAdsManager.instance.Covers);
    }
}
