using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>Rewards for the time away, and the sweep.</summary>
public sealed partial class OffLineReward : Single<OffLineReward>
{
    public static bool auto_speed_add;

    /// <summary>Seconds of the sweep's rest that were over at the last save.</summary>
    public static int saodang_time_progress;

    /// <summary>Seconds away.</summary>
    public int comback_second_bonus;

    [Node] public Node ad_time_tips_obj;
    [Node] public Label ad_time_tips_text;

    /// <summary>Whether the device's clock can be trusted.</summary>
    public bool check_time() => true;
    /// <summary>The jelly that every finished video pays, whatever else it pays.</summary>
    public void add_dollar()
    {
        int dollar = World.Store.GetInt("dollar") + 1;
        shop_script.instance.text_dollar.Text = Plain.Text(dollar);
        World.Store.Set("dollar", dollar);
        World.Store.Flush();
    }

    /// <summary>The held reward, once or five times over.</summary>
    public void held_reward_get(int times) { }
    public void OpenSaoDangPanel() { }
    public int GetTheSaoDangProgress() => saodang_time_progress;
    public void RefreshSaodangBtn(bool show) { }
    public void get_rank_reward() { }
}
