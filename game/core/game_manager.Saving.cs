using System.Globalization;

namespace AshenBloom.Game;

public sealed partial class game_manager
{
    /// <summary>Closed until all components have started: an earlier save would lose what they have not taken up yet.</summary>
    private static bool save_open;

    /// <summary>Minimised or hidden.</summary>
    private bool away;

    /// <summary>Writes the whole record. Nothing is kept of a game whose prologue is not over.</summary>
    public void game_save()
    {
        if (in_prologue || !save_open) return;
        last_time_stamp = GetTimeStamp();
        game_close_time = close_time_now();
        timers_fold();
        OffLineReward.saodang_time_progress = OffLineReward.instance.GetTheSaoDangProgress();
        record_set(timers: true);
        World.Store.Flush();
    }

    /// <summary>
    /// Whoever has something written has the whole game written with it, so no save holds a part of what has happened.
    /// A scene of the story is written with its end: until then it is told again, to the party and the purse that began it.
    /// So is a won run, with all that lies in its chest.
    /// </summary>
    internal static bool record_complete()
    {
        if (event_script.telling || gold_get_script.instance?.prize_opens == true) return false;
        if (!in_prologue && save_open) instance.record_set(timers: false);
        return true;
    }

    private void record_set(bool timers)
    {
        if (is_abyss) (abyss_stage_num, abyss_stage_sub_num) = live_stage(abyss_stage_num, abyss_stage_sub_num);
        else (normal_stage_num, normal_stage_sub_num) = live_stage(normal_stage_num, normal_stage_sub_num);
        foreach (var key in SavedKeys.All)
            if (key.Saved && (timers || !key.Timed)) key.Save(World.Store);
    }

    // A replayed abyss stage, the dungeon and the world boss are no progress.
    private static (int, int) live_stage(int num, int sub) =>
        player_act.is_target_abyss || player_act.dungeon_start_normal_bool || player_act.world_boss_start_bool ? (num, sub) : (stage_num, stage_sub_num);

    /// <summary>After any change of a currency: clamps, shows and stores all five.</summary>
    public void get_total_set()
    {
        gold_total = Math.Max(gold_total, 0);
        iron_total = Math.Max(iron_total, 0);
        key_total = Math.Max(key_total, 0);
        gems_limit();

        var counters = gold_get_script.instance;
        counters.gold_total_set();
        counters.iron_total_set();
        counters.key_total_set();
        counters.gem_total_set();
        counters.red_gem_total_set();

        World.Store.Set("GOLD_TOTAL", Plain.Text(gold_total));
        World.Store.Set("IRON_TOTAL", Plain.Text(iron_total));
        World.Store.Set("KEY_TOTAL", key_total);
        World.Store.Set("GEM_TOTAL", gem_total);
        World.Store.Set("RED_GEM_TOTAL", red_gem_total);
    }

    /// <summary>The title refuses a save that holds more.</summary>
    internal static void gems_limit()
    {
        gem_total = Math.Clamp(gem_total, 0, taptap_manager.most_gems);
        red_gem_total = Math.Clamp(red_gem_total, 0, taptap_manager.most_red_gems);
    }

    public void add_res_reward(decimal gold, decimal iron, int gem, int key, int red_gem)
    {
        gold_total = Big.Add(gold_total, gold);
        iron_total = Big.Add(iron_total, iron);
        key_total += key;
        gem_total = (int)Math.Min((long)gem_total + gem, int.MaxValue);
        red_gem_total = (int)Math.Min((long)red_gem_total + red_gem, int.MaxValue);
        get_total_set();
    }

    public void get_exp(decimal exp_plus)
    {
        player_now_exp = Big.Add(player_now_exp, exp_plus);
        battle_ui_script.instance.player_exp_set();
    }

    public void set_the_stage_num_view(int stage)
    {
        stage_num = stage;
        text_script.instance.stage_num_set();
    }

    public void game_quit() => World.QuitAsked = true;

    protected override void Paused(bool paused)
    {
        away = paused;
        if (paused)
        {
            World.Log.Write("pause");
            leave();
        }
        else come_back();
    }

    private async void come_back()
    {
        if (!await OffLineReward.instance.check_time() || Removed) return;
        game_comeback_chk();
        World.Log.Write("no_pause");
    }

    protected override void Focused(bool focused)
    {
        if (focused)
        {
            game_comeback_chk();
            World.Log.Write("focus");
            return;
        }
        game_save();
        if (battle_start && command_start && !auto_play) player_act.instance.battle_out_pop_open();
    }

    // Closed while minimised, the game was left when it was minimised: it is saved since, and the time away still counts.
    protected override void Quitting()
    {
        if (!away) leave();
    }

    /// <summary>Nothing that is the player's stays behind.</summary>
    internal void leave()
    {
        gold_get_script.instance.drops_pay();
        game_save();
    }

    private string close_time_now() => Time.Device().DateTime.ToString(CultureInfo.InvariantCulture);
}
