/*
 * Carries out each deed on a rich save and checks that every save written on the way holds the
 * state before it or the state after it, never a mix. The names in a deed's key are both the
 * theory's argument and the values that must have changed. The deed is posted into the running
 * world, and the disk keeps each state that it was given. Each distinct state is then opened again
 * and compared with the two ends. The helpers set static fields of the game and queue random
 * draws, so they have to run inside the deed, just before the click that uses them.
 */
using System.Globalization;
using AshenBloom.Tools;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>
/// The program may end at any moment: every save that has reached the disk by then is either the game before the payment
/// or the one with all that it brought.
/// </summary>
public class PaymentTests : GameTest
{
    /// <summary>
    /// The luck is multiplied by 0.999 to give the random share: sure draws 0 and hopeless draws
    /// 0.999, just under the top of the range.
    /// </summary>
    private const int owned = 100_000, sure = 0, hopeless = 1;

    /// <summary>What somebody does, under the names of two values that it changes.</summary>
    private static readonly Dictionary<string, Action> deeds = new()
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
        ["GEM_TOTAL STRENGTHEN_SWORD_0"] = () => star(sure),
        ["GEM_TOTAL SWORD_STRENGTHEN_UP_BOTTOM"] = () => star(hopeless),
        ["RED_GEM_TOTAL ARMOR_1_LEVEL"] = () => suit(sure),
        ["RED_GEM_TOTAL ARMOR_LEVEL_UP_BOTTOM"] = () => suit(hopeless),
        ["GEM_TOTAL ARTIFACT_1_LEVEL"] = () => artifact(sure),
        ["GEM_TOTAL ARTIFACT_LEVEL_UP_BOTTOM"] = () => artifact(hopeless),
        ["RED_GEM_TOTAL BETTER_ARTIFACT_8_LEVEL"] = () => super(sure),
        ["RED_GEM_TOTAL BETTER_ARTIFACT_LEVEL_UP_BOTTOM"] = () => super(hopeless),
        ["GEM_TOTAL TREASURE_SAVE_STRING"] = () => treasure_script.instance.treasure_get_start(),

        ["IRON_TOTAL BLACKSMITH_MAKING_NOW"] = () => forge().blacksmith_make_iron_click(),
        ["IRON_TOTAL SELECT_MAKE_SWORD_NUM"] = () => forge().blacksmith_make_iron_click(),
        ["GEM_TOTAL SWORD_2_LEVEL"] = () => forge().blacksmith_make_gem_click(),
        ["dollar SWORD_2_LEVEL"] = () =>
        {
            // The iron click comes first, so that a sword is in the making when the ad click
            // follows.
            forge().blacksmith_make_iron_click();
            card();
            blacksmith_script.instance.blacksmith_make_ad_click();
        },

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
        ["GEM_TOTAL DARK_ITEM_GET_STRING"] = () =>
        {
            home_ui_script.dark_shop_open_bool = true;
            dark_shop_script.instance.dark_dice_set();
            dark_shop_script.instance.dark_buy(1);
            dark_shop_script.instance.dark_item_buy();
        },
        ["GEM_TOTAL ZHUFUZHI"] = () => ShenxiangPanel.instance.GongFeng(0),
        ["RED_GEM_TOTAL SHEN_XIANG_1"] = () =>
        {
            // Four draws of 0 are queued before the offering, so its outcome doesn't hang on
            // chance.
            draw(0, 0, 0, 0);
            ShenxiangPanel.instance.GongFeng(1);
        },

        ["dollar VIP_GUODONG_LIMIT"] = () =>
        {
            card();
            shop_script.instance.OnClickWatchAd();
        },
        ["VIP_GUODONG_LIMIT GEM_TOTAL"] = () =>
        {
            card();
            game_manager.instance.bonus_time_go_2();
        },
        ["VIP_GUODONG_LIMIT X2_INT"] = () =>
        {
            card();
            game_manager.instance.x2_time_go();
        },
        ["VIP_GUODONG_LIMIT STAT_TOTAL"] = () =>
        {
            card();
            game_manager.instance.reset_properties();
        },
        ["KEY_TOTAL GOLD_TOTAL"] = () =>
        {
            card();
            OffLineReward.instance.bonus_time_go();
        },
        ["dollar BONUS_TIME_ACT_CHK_2"] = () => game_manager.instance.bonus_time_go_2(), // after a clip
        ["dollar IRON_TOTAL"] = () => AnyThinkAdsManager.instance.ShowRewardAd(AdType.Sao_dang),
        ["dollar DUNGEON_WIN"] = () => OffLineReward.instance.fruit_unlock_saodang(),

        ["GEM_TOTAL BONUS_TIME_ACT_CHK"] = () => game_manager.instance.bonus_time_go(),
        ["GEM_TOTAL ARCHIVE_STEP_2_LEVEL"] = () => archive_script.instance.archive_btn_click(2),
        ["GEM_TOTAL ONLINE_REWARD1"] = () => OnlinePanel.instance.OnlineReward(1),
        ["BETTER_ARTIFACT_8_LEVEL ONLINE_REWARD5"] = () => OnlinePanel.instance.OnlineReward(5),
        ["GEM_TOTAL BOSS_RANK_REWARD"] = () => OffLineReward.instance.get_rank_reward(),
        ["GEM_TOTAL REVIVAL_COUNT"] = () =>
        {
            home_ui_script.instance.btn_revival_click();
            home_ui_script.instance.revival_click();
        },
        ["SUMMON_SAVE_STRING SUMMON_WOLF_LV"] = () =>
        {
            monster_script.monster_face_num = 31;
            gold_get_script.instance.treasure_chest_open_summon_get();
        },
    };

    /// <summary>
    /// Queues the results of the coming random draws, first in, first out. What a deed doesn't use
    /// stays in the queue, so a helper queues its share right before the step meant to take it.
    /// </summary>
    private static void draw(params double[] shares)
    {
        foreach (double share in shares) game_manager.instance.World.Random.Next.Enqueue(share);
    }

    private static void star(int luck)
    {
        // Sets the selection and a level of 5 directly instead of clicking. With a share of 0 the
        // level itself must change, with 0.999 only SWORD_STRENGTHEN_UP_BOTTOM is expected to.
        sword_script.select_sword_num = 0;
        game_manager.instance.strengthen_sword_level_list[0] = 5;
        draw(0.999 * luck);
        sword_script.instance.strengthen_sword();
    }

    /// <summary>
    /// Chooses first and queues the draw afterwards, so that nothing drawn while choosing can take
    /// the share meant for the payment.
    /// </summary>
    private static void improve(Action<int> choose, int num, Action pay, int luck)
    {
        choose(num);
        draw(0.999 * luck);
        pay();
    }

    /// <summary>
    /// The instances are read when the deed runs, not when the table of deeds is built, because at
    /// that time no game is open yet. The same holds for the lambdas in the table.
    /// </summary>
    private static void suit(int luck) => improve(armor_script.instance.upgrade_pop_open_set, 1, armor_script.instance.armor_upgrade_btn_ok_click, luck);
    private static void artifact(int luck) => improve(treasure_script.instance.treasure_upgrade_click, 1, treasure_script.instance.treasure_upgrade_btn_ok_click, luck);
    private static void super(int luck) => improve(better_artifact_script.instance.treasure_upgrade_click, 8, better_artifact_script.instance.treasure_upgrade_btn_ok_click, luck);

    /// <summary>
    /// Selects sword 2, which Rich leaves at level -1, so the clicks on the returned instance are
    /// about a sword that is still to be made.
    /// </summary>
    private static blacksmith_script forge()
    {
        blacksmith_script.instance.select_make_sword(2);
        return blacksmith_script.instance;
    }

    /// <summary>
    /// Sets the running game's field and not the store. It works because the deed runs after the
    /// start has read the save, which would otherwise overwrite it.
    /// </summary>
    private static void card() => vip_days_30 = 1;

    /// <summary>
    /// The test gets only the keys and looks the action up by them. A new deed needs a key of its
    /// own: the table is filled through the indexer, so an equal key would silently replace the
    /// earlier deed.
    /// </summary>
    public static TheoryData<string> Deeds => [.. deeds.Keys];

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Every_save_holds_all_of_it_or_nothing(string keys)
    {
        // The state before is taken after a start, so whatever the start itself changes in the
        // save isn't counted as the deed's work.
        var disk = Open(Rich());
        var before = disk.Now;
        // Forgets the states written while starting; only those from the deed onwards are judged.
        disk.States.Clear();
        world.Post(deeds[keys]);
        Run(0.5);
        // A rebirth goes on for some seconds, and its outcome belongs to the state after.
        if (home_ui_script.revival_bool) Run(6);
        // A clip that covers the game has to run to its end before the reward can come.
        if (AnyThinkAdsManager.instance.Covers) Run(9);
        // Flushing before the full save brings whatever the store holds at this moment to the disk
        // as a state of its own, so a value changed only in memory shows up as a torn save.
        store.Flush(); // as a switch in the settings has it
        game_manager.instance.game_save();
        // The last save goes through a start as well, just like the first one and each state
        // checked below, so all three are compared on equal terms.
        var after = Open(disk.Now).Now;
        // These keys also thin out the states: those that agree in all of them are opened only
        // once, and a missing key counts as an empty text.
        string[] changed = Disk.Differences(before, after);
        Assert.Subset(changed.ToHashSet(), keys.Split(' ').ToHashSet()); // it was done at all

        // Each save is played on, as after a power cut.
        foreach (var save in disk.States.DistinctBy(state => string.Join('|', changed.Select(key => state.GetValueOrDefault(key)))))
            Assert.Null(Disk.Torn(before, Open(save).Now, after));
    }

    /// <summary>
    /// Later entries replace those of the same name in the aged save. The deeds lean on them: the
    /// purses cover the prices, sword 2 is not made yet, the limit of 50 leaves room for the deeds
    /// with the card, and the last login is the clock's own day.
    /// </summary>
    private Dictionary<string, object> Rich() => new(Ages.Save("360", seed: 0))
    {
        ["GEM_TOTAL"] = owned, ["RED_GEM_TOTAL"] = owned, ["dollar"] = owned, ["SWORD_2_LEVEL"] = -1, ["ARMOR_1_LEVEL"] = 12, ["ARTIFACT_1_LEVEL"] = 12,
        ["BETTER_ARTIFACT_8_LEVEL"] = 12, ["BETTER_TREASURE_SAVE_STRING"] = "h", ["STAT_TOTAL"] = 0, ["STAT_HP"] = 100, ["DUNGEON_WIN"] = 0,
        ["LAST_LOGIN"] = clock.ToString("yyyyMMdd", CultureInfo.InvariantCulture), ["VIP_GUODONG_LIMIT"] = 50, ["ONLINE_REWARD_TIME"] = "0", ["WORLD_BOSS_DAMAGE_TOTAL"] = "5000",
    };
}
