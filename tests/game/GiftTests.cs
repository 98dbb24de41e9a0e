/*
 * Plays the gifts that open with playing time, and the offerings at the statue. Begin writes a
 * saved game and opens the play scene; from there Run lets the time left count down, while
 * PlayAgain moves the device's clock and so decides whether a new day has come. Results are read
 * from the gem counts, the labels and the store.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>The gifts of the day and the statue's.</summary>
public class GiftTests : GameTest
{
    /// <summary>
    /// Here left is the time in seconds until the last gift. The stored login is on the clock's own
    /// day, since a new day would set the time back to 3600. The values must be in the store before
    /// Play loads them.
    /// </summary>
    private void Begin(float left, params (string Key, int Value)[] saved)
    {
        store.Set("LAST_LOGIN", "20260314");
        store.Set("ONLINE_REWARD_TIME", Plain.Text(left));
        foreach (var (key, value) in saved) store.Set(key, value);
        Play();
    }

    [Fact]
    public void Gifts_open_by_playing_and_are_taken_once_a_day()
    {
        // Gift 1 opens when 3300 seconds are left and gift 5 at 0. After 0.1 seconds 3301.9 are
        // left, shown rounded down as 1 second and 55:01.
        Begin(3302);
        Run(0.1);
        Assert.Equal(("0:00:01", "0:55:01"), (Text("onlineTimeText_1"), Text("onlineTimeText_5")));
        OnlinePanel.instance.OnlineReward(1); // too early
        Run(2);
        OnlinePanel.instance.OnlineReward(1);
        OnlinePanel.instance.OnlineReward(1);
        Assert.Equal((2000, 1), (gem_total, store.GetInt("ONLINE_REWARD1")));

        float left = OnlinePanel.onlineRewardTime;
        PlayAgain(after: 60);
        OnlinePanel.instance.OnlineReward(1);
        Assert.Equal(2000, gem_total);
        // The minute in which the game was closed doesn't count as playing time.
        Assert.Equal(left, OnlinePanel.onlineRewardTime, 0.001f);
        PlayAgain(after: 86400);
        Assert.Equal(3600, OnlinePanel.onlineRewardTime);
    }

    /// <summary>
    /// With levels 4 and 19 one of the two rises, whichever it is, so only their sum is checked: 23
    /// becomes 24. With 20 and 0 neither can, and gems of both kinds are given instead.
    /// </summary>
    [Theory]
    [InlineData(4, 19, 0, 0)]
    [InlineData(20, 0, 8000, 1800)]
    public void The_last_gift_raises_a_super_artifact_if_one_can_rise(int third, int seventh, int gems, int redGems)
    {
        Begin(0, ("BETTER_ARTIFACT_3_LEVEL", third), ("BETTER_ARTIFACT_7_LEVEL", seventh));
        OnlinePanel.instance.OnlineReward(5);
        Assert.Equal((gems, redGems), (gem_total, red_gem_total));
        Assert.Equal(third + seventh + (gems == 0 ? 1 : 0), store.GetInt("BETTER_ARTIFACT_3_LEVEL") + store.GetInt("BETTER_ARTIFACT_7_LEVEL"));
    }

    /// <summary>
    /// The part of the blessing has a ceiling: with the same offering, 18,000 gives 182 but
    /// 100,000,000 only 252.
    /// </summary>
    [Theory]
    [InlineData(100, 100, true, 353)]
    [InlineData(20_100, 10_000, false, 283.01f)]
    [InlineData(18_000, 100, false, 182)]
    [InlineData(100_000_000, 100, false, 252)]
    public void The_statues_chance_grows_with_blessing_and_offering(int blessing, int added, bool newcomer, float chance) =>
        Assert.Equal(chance, ShenxiangPanel.chance(blessing, added, newcomer), 0.001f);

    [Fact]
    public void The_statue_takes_what_it_is_offered_and_keeps_within_its_limits()
    {
        Begin(0, ("REVIVAL_COUNT", 29), ("GEM_TOTAL", 1999));
        var statue = ShenxiangPanel.instance;
        statue.OpenPanel();
        Assert.Equal((true, false), (world.Root.Find("ShenxiangPanelRevivalTip")!.Active, world.Root.Find("ShenxiangPanelGo")!.Active));
        shenxiang_level[1] = 1000;
        // The panel chooses between the tip and the button when it opens, so it must be opened
        // again after the level has changed.
        statue.OpenPanel();
        Assert.True(world.Root.Find("ShenxiangPanelGo")!.Active);
        statue.GongFeng(0);
        statue.GongFeng(0); // while it still shines
        Run(1.4);
        statue.GongFeng(0); // too few
        // One offering was taken: 1000 gems for 100 of blessing. The level was at 1000 already and
        // stays there.
        Assert.Equal((999, 100, 100), (gem_total, store.GetInt("ZHUFUZHI"), int.Parse(Text("zhufuNumText"))));
        Assert.Equal(1000, store.GetInt("SHEN_XIANG_1"));
    }
}
