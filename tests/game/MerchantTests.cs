using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>The dark merchant's offers and the roster of summons.</summary>
public class MerchantTests : GameTest
{
    private readonly dark_shop_script merchant;

    public MerchantTests()
    {
        Play();
        merchant = dark_shop_script.instance;
        (event_ok_count, home_ui_script.dark_shop_open_bool) = (400, true);
    }

    private void Draw(params double[] shares)
    {
        foreach (double share in shares) world.Random.Next.Enqueue(share);
        merchant.dark_dice_set();
        merchant.dark_shop_set();
    }

    private string Offers() => string.Join(' ', Enumerable.Range(1, 2).Select(i => world.Root.Find($"dark_offer_{i}")!).Where(row => row.Active)
        .Select(row => row.Get<ItemRow>()!.Cell.Icon[^2..] + ":" + row.Find("price_amount")!.Get<Label>()!.Text));

    [Fact]
    public void He_keeps_the_last_relic_back_as_long_as_he_has_others()
    {
        Draw(0.99, 0.999, 0.999);
        Assert.Equal("13:29900", Offers());
        Draw(0, 0, 0, 0.999, 0.999); // two offers
        Assert.Equal("01:32000 13:29900", Offers());

        dark_shop_script.dark_item_get_string = "abcilm";
        Draw(0, 0);
        Assert.Equal("14:24000", Offers());
        dark_shop_script.dark_item_get_string = "abcilmn";
        Draw();
        Assert.Equal((true, ""), (dark_shop_script.dark_cat_hide_bool, Offers()));
        Assert.True(IsOn("dark_no_500_text_obj"));
        Assert.Equal((true, false), (IsOn("dark_sold_obj"), IsOn("dark_text_2_obj"))); // sold out, not out of town
    }

    [Fact]
    public void A_relic_is_sold_once_for_exactly_its_price()
    {
        Draw(0, 0, 0, 0, 0);
        gem_total = 31999;
        merchant.dark_buy(1);
        merchant.dark_item_buy();
        Assert.Equal(("", 31999), (dark_shop_script.dark_item_get_string, gem_total));

        gem_total = 32000;
        merchant.dark_buy(1);
        merchant.dark_item_buy();
        merchant.dark_item_buy();
        Assert.Equal(("a", "a", 0, 0, 1), (dark_shop_script.dark_item_get_string, store.GetString("DARK_ITEM_GET_STRING"), gem_total, store.GetInt("GEM_TOTAL"), pet_level[3]));
        Assert.StartsWith("02:", Offers());
        Assert.False(IsOn("dark_sold_obj"));

        gem_total = 99999;
        merchant.dark_buy(1);
        merchant.dark_item_buy();
        Assert.Equal(("", true), (Offers(), IsOn("dark_sold_obj")));
    }

    [Fact]
    public void The_roster_shows_what_was_won_and_calls_one()
    {
        var roster = summon_script.instance;
        (summon_save_string, summon_wolf_lv) = ("ab0000000000000c", 10);
        roster.summon_open();
        Assert.Equal(("abc000000000000", "20.0%"), (summon_save_string, world.Root.Find("summon_collect_text")!.Get<Label>()!.Text));

        roster.summon_use_click(1);
        Assert.Equal((40, 500, 4, "b"), (summon_script.summon_show_combo, summon_script.summon_atk, summon_script.summon_speed, store.GetString("SUMMON_NOW_STRING")));
        roster.summon_use_click(14);
        Assert.Equal((300, 1500), (summon_script.summon_show_combo, summon_script.summon_atk));
    }
}
