using System.Globalization;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// The reward for the time away.
public sealed partial class OffLineReward
{
    private const int least_gap = 300, most_gap = 12 * 60 * 60, requests = 3;
    private const double most_apart = 85_400; // a day, but for what zones need
    private const float gold_rate = 3.5066667f, iron_rate = 1.1688888f, rate = 0.6f, gem_rate = 0.8f, stage_rate = 0.06f, statue_share = 0.01f;
    private const decimal exp_rate = 138.8889m;

    [Node] private Node offline_rewardPanel, stage_up_obj, text_offline_obj, obj_offline_time_max, offline_wrong_panel;
    [Node] private Label title, text_offline_time, reward_stage;
    [Node] private PrizeCard reward_gold, reward_iron, reward_gem, reward_exp;
    [Node] private Reward_panel reward_panel;

    private Routine? payment;

    // From here on the time away is owed, until an answer about the real time settles it: later saves write over the time
    // at which the game was left, and whoever leaves again before the answer is owed both.
    private void away_begin()
    {
        payment?.Stop();
        if (World.Store.GetString("AWAY_SINCE") == "") World.Store.Set("AWAY_SINCE", World.Store.GetString("LastTimeStamp"));
    }

    /// <summary>Asks what time it really is, and pays for the time since the game was left.</summary>
    private void GetWebTime()
    {
        payment?.Stop();
        payment = Run(web_time());
    }

    public void wrong_time_close() => offline_wrong_panel.Active = false;

    private IEnumerator web_time()
    {
        // Who has pressed for five times the last reward has it first.
        do yield return Wait.NextFrame;
        while (AnyThinkAdsManager.instance.Plays);
        bool page = Settings.TimePage != "";
        string? date = null;
        for (int i = 0; page && i < requests && date == null; i++)
        {
            var request = Web.Date(Settings.TimePage, World.Log.Write);
            while (!request.IsCompleted) yield return Wait.NextFrame;
            date = request.Result;
        }
        long left = Plain.Long(World.Store.GetString("AWAY_SINCE"));
        World.Store.Delete("AWAY_SINCE");
        if (page && date == null) yield break;
        if (date == "")
        {
            World.Log.Error("没有获取到key为DATE对应的Value值...");
            yield break;
        }
        var now = date == null ? Time.Device().ToUniversalTime() : FormattingGMT(date);
        var here = DateTime.SpecifyKind(Time.Device().DateTime, DateTimeKind.Utc);
        if (Math.Abs((now - here).TotalSeconds) > most_apart) offline_wrong_panel.Active = true;
        else if (left <= 0) World.Log.Write("上次时间为空");
        else if (now.ToUnixTimeSeconds() - left is >= least_gap and var gap) offline_open(gap);
    }

    /// <summary>The time in a server's answer; the first moment there is if it can't be read.</summary>
    private DateTimeOffset FormattingGMT(string gmt)
    {
        if (gmt.Contains("+0")) gmt = gmt.Replace("GMT", "");
        if (DateTimeOffset.TryParse(gmt, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)) return time;
        World.Log.Error("时间转换错误...");
        return DateTimeOffset.MinValue;
    }

    private void offline_open(long gap)
    {
        text_offline_time.Text = Countdown.InHours(gap);
        float time = Math.Min(gap, most_gap), minutes = Math.Min(gap, most_gap) / 60;
        float s = Math.Max(stage_num, 1);
        decimal stage = Math.Max(stage_num, 1);
        held_set(new(
            Gold: Whole(time * gold_rate * s * rate * (shenxiang_level[1] * statue_share + 1)),
            Iron: Whole(time * iron_rate * s * rate * (shenxiang_level[2] * statue_share + 1)),
            Gem: (int)Whole(minutes * gem_rate * (shenxiang_level[3] * statue_share + 1)),
            Exp: Big.Mul(exp_rate * (decimal)time * stage * stage, 1 + shenxiang_level[4] * 0.01m),
            Stages: stages_gain((int)MathF.Ceiling(minutes * stage_rate))));
        panel_open("offline.title", away: true);
        World.Log.Write($"offline reward for {gap} s: {held}");
    }

    // Every digit that the single-precision number has
    private static decimal Whole(float amount) => (decimal)(double)MathF.Ceiling(amount);

    /// <summary>Moves the road on, no farther than the hero has ever been; returns how far it went.</summary>
    private static int stages_gain(int wanted)
    {
        const int too_early = 10;
        if (battle_start) return 0;
        int gain = stage_num_max <= too_early ? 0 : Math.Clamp(stage_num_max - normal_stage_num, 0, wanted);
        normal_stage_num += gain;
        if (!is_abyss) game_manager.instance.set_the_stage_num_view(normal_stage_num);
        return gain;
    }

    private void panel_open(string heading, bool away)
    {
        title.Key = heading;
        text_offline_obj.Active = obj_offline_time_max.Active = stage_up_obj.Active = away;
        reward_stage.Text = Plain.Text(held!.Stages);
        offline_rewardPanel.Active = true;
        PrizeCard.Deal((reward_gold, held.Gold), (reward_iron, held.Iron), (reward_gem, held.Gem), (reward_exp, held.Exp));
    }

    public void OnClickNormalReward()
    {
        sound_script.instance.reward_play();
        held_pay(1);
    }

    public void OnClickFiveReward()
    {
        if (AnyThinkAdsManager.instance.Claim(AdType.Five_times_revenue_offline, () => held_reward_get(5))) offline_rewardPanel.Active = false;
    }

    /// <summary>The held reward, once or five times over, with its sum shown.</summary>
    public void held_reward_get(int times)
    {
        if (held is not { } reward) return;
        int stages = times > 1 ? stages_gain(reward.Stages * times) : 0;
        sound_script.instance.reward_play();
        held_pay(times);
        reward_panel.SetText(Big.Mul(reward.Gold, times), Big.Mul(reward.Iron, times), reward.Gems(times), Big.Mul(reward.Exp, times), stages);
    }
}
