namespace AshenBloom.Game;

/// <summary>What a finished video pays.</summary>
public enum AdType
{
    Other,
    Five_times_revenue_offline,
    Reset_properties,
    Attack_collection_improved_ten_minutes,
    Big_box,
    Double_revenu_online_12_minutes,
    Dungeon_keys,
    Skip_production_time,
    Battle_revival,
    Sao_dang,
    Auto_speed_add,
}

/// <summary>Rewarded videos: asks for one, and pays when it was watched to its end.</summary>
public sealed partial class AnyThinkAdsManager : Single<AnyThinkAdsManager>
{
    private const int click_lock = 15;

    [Node] private video_script video_obj;
    [Node] private Label ad_time_tips_count;

    private AdType curType;

    /// <summary>Seconds until another video may start.</summary>
    private int timeCount;

    /// <summary>The running video has earned its reward.</summary>
    private bool isReward;

    protected override void Start()
    {
        video_obj.Watched += reward_earned;
        video_obj.Closed += closed;
    }

    /// <summary>With the monthly card a reward comes at once, without it after a video. False if there is neither.</summary>
    public bool Claim(AdType type, Action reward)
    {
        if (game_manager.vip_days_30 != 1) return ShowRewardAd(type);
        if (game_manager.vip_guodong_limit > 0)
        {
            game_manager.vip_guodong_limit--;
            OffLineReward.instance.add_dollar();
        }
        reward();
        return true;
    }

    /// <summary>True when a video begins; what it pays comes later.</summary>
    public bool ShowRewardAd(AdType type)
    {
        if (timeCount >= 1)
        {
            OffLineReward.instance.ad_time_tips_obj.Active = true;
            tips_count();
            return false;
        }
        curType = type;
        video_obj.Play();
        Run(lock_count());
        return true;
    }

    /// <summary>A video covers the game: keys are not for what lies below.</summary>
    public bool Plays => video_obj.Node.Active;

    /// <summary>A video does, or the notice about the next one.</summary>
    public bool Covers => Plays || OffLineReward.instance.ad_time_tips_obj.Active;

    // Counts on while it is open, and goes when its time is over.
    private void tips_count()
    {
        OffLineReward.instance.ad_time_tips_text.Key = $"ad_time_tips|{timeCount}";
        ad_time_tips_count.Text = Plain.Text(timeCount);
        if (timeCount < 1) tips_close();
    }

    public void tips_close() => OffLineReward.instance.ad_time_tips_obj.Active = false;

    // In real time: videos are also asked for while the game stands still.
    private IEnumerator lock_count()
    {
        double start = Time.Real;
        for (timeCount = click_lock; timeCount > 0;)
        {
            yield return Wait.NextFrame;
            int left = click_lock - (int)(Time.Real - start);
            if (left == timeCount) continue;
            timeCount = Math.Max(0, left);
            if (OffLineReward.instance.ad_time_tips_obj.Active) tips_count();
        }
    }

    private void reward_earned()
    {
        World.Log.Write("video watched: " + curType);
        isReward = true;
        Run(reward_pay());
    }

    private IEnumerator reward_pay()
    {
        yield return Wait.NextFrame;
        var game = game_manager.instance;
        switch (curType)
        {
            case AdType.Five_times_revenue_offline: OffLineReward.instance.held_reward_get(5); break;
            case AdType.Reset_properties: game.reset_properties_now(); break;
            case AdType.Attack_collection_improved_ten_minutes:
                sound_script.instance.reward_play();
                game.x2_time_go_start();
                break;
            case AdType.Big_box: game.bonus_time_go_2_start(); break;
            case AdType.Skip_production_time: blacksmith_script.instance.blacksmith_make_end(); break;
            case AdType.Battle_revival: player_act.instance.continue_unlocked(); break;
            case AdType.Sao_dang:
                sound_script.instance.reward_play();
                OffLineReward.instance.OpenSaoDangPanel();
                break;
            case AdType.Auto_speed_add:
                sound_script.instance.reward_play();
                OffLineReward.auto_speed_add = true;
                break;
        }
        OffLineReward.instance.add_dollar();
    }

    // Two purposes pay something even if the video was cut short.
    private void closed()
    {
        if (isReward) isReward = false;
        else if (curType == AdType.Battle_revival) player_act.instance.continue_unlocked();
        else if (curType == AdType.Five_times_revenue_offline) OffLineReward.instance.held_reward_get(1);
    }
}
