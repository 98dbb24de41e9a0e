using System.Globalization;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>Whenever the program ends, the disk knows of a payment and of what it bought, or of neither.</summary>
public class PaymentTests : GameTest
{
    private const int owned = 100_000;

    private static readonly Dictionary<string, Action> purchases = new()
    {
        ["GOLD_TOTAL SWORD_0_LEVEL"] = () =>
        {
            sword_script.instance.sword_click(0);
            sword_script.instance.weapon_upgrade_click();
        },
        ["RED_GEM_TOTAL SWORD_0_ENCHANT"] = () =>
        {
            sword_script.instance.sword_click(0);
            sword_script.instance.weapon_enchant();
        },
        ["GEM_TOTAL STRENGTHEN_SWORD_0"] = () => sword_script.instance.strengthen_sword(),
        ["IRON_TOTAL BLACKSMITH_MAKING_NOW"] = () => forge().blacksmith_make_iron_click(),
        ["IRON_TOTAL SELECT_MAKE_SWORD_NUM"] = () => forge().blacksmith_make_iron_click(),
        ["GEM_TOTAL SWORD_2_LEVEL"] = () => forge().blacksmith_make_gem_click(),
        ["GEM_TOTAL ARTIFACT_SHOP_4"] = () =>
        {
            shop_script.instance.shop_gem_click(4);
            shop_script.instance.shop_item_get();
        },
        ["dollar ARTIFACT_SHOP_2"] = () => shop_script.instance.shop_money_click(2),
        ["dollar BUY_GEM_22000"] = () => shop_script.instance.buy_gem_click(22000),
        ["dollar GEM_TOTAL"] = () => shop_script.instance.buy_gem_click(5500),
        ["IRON_TOTAL GOLD_TOTAL"] = () =>
        {
            shop_script.instance.gold_change_click(1);
            shop_script.instance.consumables_plus_minus_click(1);
            shop_script.instance.consumables_gold_ok_click();
        },
    };

    private static blacksmith_script forge()
    {
        blacksmith_script.instance.select_make_sword(2);
        return blacksmith_script.instance;
    }

    public static TheoryData<string> Purchases => [.. purchases.Keys];

    [Theory]
    [MemberData(nameof(Purchases))]
    public void Payment_and_purchase_reach_the_disk_together(string keys)
    {
        var disk = new Disk();
        store = disk;
        Restart();
        foreach (var (key, value) in new Dictionary<string, int>
            { ["INTRO_CHK"] = 100, ["GEM_TOTAL"] = owned, ["RED_GEM_TOTAL"] = owned, ["dollar"] = owned, ["SWORD_2_LEVEL"] = -1, ["BETTER_ARTIFACT_8_LEVEL"] = 1 }) store.Set(key, value);
        store.Set("GOLD_TOTAL", owned.ToString(CultureInfo.InvariantCulture));
        store.Set("IRON_TOTAL", owned.ToString(CultureInfo.InvariantCulture));
        Play();
        game_manager.instance.game_save();

        string[] pair = keys.Split(' ');
        var before = pair.Select(disk.Get).ToArray();
        disk.States.Clear();
        purchases[keys]();
        game_manager.instance.game_save();
        Assert.All(disk.States, state => Assert.Equal(Equals(state.Get(pair[0]), before[0]), Equals(state.Get(pair[1]), before[1])));
        Assert.NotEqual(before[0], disk.Get(pair[0])); // it was bought at all
    }
}
