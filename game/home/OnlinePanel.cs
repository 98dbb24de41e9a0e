/*
 * Counts down an hour of play and hands out five gifts along the way. Frame lowers
 * onlineRewardTime and, when the whole second changes, has HandleOnlineBtnActable redraw the
 * buttons. A click reaches OnlineReward, which checks the gift again, marks it as taken and pays
 * through HandleReward or, for the fifth, HandleRewardBetter. The marks live in
 * OffLineReward.online_reward, where day_begin loads them and clears them on a new day.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>Five gifts a day for playing; time away and behind other windows' covers doesn't count.</summary>
public sealed partial class OnlinePanel : Single<OnlinePanel>
{
    public const float day_seconds = 3600;

    private const int best_tier = 5, best_gems = 8000, best_red_gems = 1800, highest_raised = 19;

    // Seconds left at which each one opens, and what it holds
    private static readonly (int Left, int Gems, int RedGems)[] tiers = [default, (3300, 2000, 0), (3000, 0, 500), (2400, 5000, 0), (1800, 0, 1500), (0, 0, 0)];

    /// <summary>Seconds left of today's hour.</summary>
    public static float onlineRewardTime;

    [Node] private Node onlinePanel, online_ready_obj, RewardPanel, zhuanhuanTipsObj, betterRewardPanel;
    [Node] private Button[] onlineBtn = new Button[best_tier + 1];
    [Node] private Label[] onlineTimeText = new Label[best_tier + 1];
    [Node] private Node[] online_wait = new Node[best_tier + 1], online_done = new Node[best_tier + 1];
    [Node] private PrizeCard rewardGemObj, rewardRedGemObj;
    [Node] private Label betterRewardDes;
    [Node] private Picture betterRewardIcon;

    /// <summary>
    /// No real second is -1, so the first frame draws the buttons.
    /// </summary>
    private int shown_second = -1;

    public void OpenPanel()
    {
        sound_script.instance.pop_open_play();
        onlinePanel.Active = true;
    }

    public void close()
    {
        sound_script.instance.score_up_play();
        onlinePanel.Active = false;
    }

    public void reward_close() => RewardPanel.Active = false;

    protected override void Frame()
    {
        if (onlineRewardTime > 0) onlineRewardTime -= Time.Delta;
        // Held at 0 once the time has run out, so the buttons are not redrawn for negative
        // seconds.
        int second = Math.Max(0, (int)onlineRewardTime);
        if (second == shown_second) return;
        shown_second = second;
        HandleOnlineBtnActable();
    }

    /// <summary>Shows which gifts are open, taken, or how long they still take.</summary>
    public void HandleOnlineBtnActable()
    {
        bool any = false;
        for (int tier = 1; tier <= best_tier; tier++)
        {
            // A gift opens once the time left is down to its mark: the first, at 3300, after 300
            // seconds of play.
            bool taken = OffLineReward.online_reward[tier] != 0, open = !taken && onlineRewardTime <= tiers[tier].Left;
            any |= open;
            online_done[tier].Active = taken;
            onlineBtn[tier].Node.Active = open;
            online_wait[tier].Active = !taken && !open;
            // With 3500.4 seconds left, the first gift shows 3500 - 3300 = 200 seconds to wait.
            onlineTimeText[tier].Text = taken || open ? "" : Countdown.InHours((int)onlineRewardTime - tiers[tier].Left);
        }
        online_ready_obj.Active = any;
    }

    public void OnlineReward(int tier)
    {
        // Checked here as well as on the button, so a repeated or early call pays nothing.
        if (OffLineReward.online_reward[tier] != 0 || onlineRewardTime > tiers[tier].Left) return;
        sound_script.instance.item_get_play();
        OffLineReward.online_reward[tier] = 1;
        World.Store.Set($"ONLINE_REWARD{tier}", 1);
        // The fifth row of tiers holds no gems, since its gift is worked out separately.
        if (tier == best_tier) HandleRewardBetter();
        else HandleReward(tiers[tier].Gems, tiers[tier].RedGems);
        World.Store.Flush();
        HandleOnlineBtnActable();
    }

    private void HandleReward(int gem, int redGem)
    {
        RewardPanel.Active = true;
        // Clears what an earlier fifth gift left on the panel. HandleRewardBetter therefore calls
        // this method first and turns its own parts on afterwards.
        betterRewardPanel.Active = zhuanhuanTipsObj.Active = false;
        game_manager.instance.add_res_reward(0, 0, gem, 0, redGem);
        PrizeCard.DealWon((rewardGemObj, gem), (rewardRedGemObj, redGem));
    }

    /// <summary>A super artifact rises by one level; where none can, gems take its place.</summary>
    private void HandleRewardBetter()
    {
        // Only artifacts at levels 1 to 19 can rise, so 20 is the highest level this gift leads
        // to; those at level 0 are passed over.
        int[] candidates = [.. Enumerable.Range(1, better_artifact_script.last).Where(n => better_artifact_level[n] is >= 1 and <= highest_raised)];
        if (candidates.Length == 0)
        {
            HandleReward(best_gems, best_red_gems);
            zhuanhuanTipsObj.Active = true;
            return;
        }
        // Opens and resets the panel without paying any gems.
        HandleReward(0, 0);
        int raised = candidates[Random.Whole(0, candidates.Length)];
        better_artifact_level[raised]++;
        World.Store.Flush();
        betterRewardDes.Text = Texts.Get("online.super", Texts.Find($"super.{raised}"));
        betterRewardIcon.Sprite = better_artifact_script.icon(raised);
        betterRewardPanel.Active = true;
    }
}
