namespace AshenBloom.Game;

// Whether the device's clock can be trusted after a rest.
public sealed partial class OffLineReward
{
    private const int most_seconds_off = 300, retries = 3;

    [Node] private Node net_wrong_panel;
    [Node] private Label net_wrong_count_text;

    private int net_wrong_reset_count = retries;
    private long left;

    /// <summary>Compares the device's clock with the time server; if they agree, the time away is paid.</summary>
    public Task<bool> check_time()
    {
        left = left_at;
        return check_again();
    }

    private async Task<bool> check_again()
    {
        var time = title_script.trusted_time ??= new NetworkTime(Time.Device);
        await time.GetNetworkTime(Settings.TimeServer);
        if (Removed) return false;
        bool right = Math.Abs(Math.Round((time.initLocalTime - time.initTime).TotalSeconds)) <= most_seconds_off;
        net_wrong_panel.Active = !right;
        net_wrong_count_text.Key = $"offline.reconnect|{net_wrong_reset_count}";
        if (right) Run(web_time(left));
        return right;
    }

    public async void ResetConnectNet()
    {
        if (net_wrong_reset_count-- < 1) Quit();
        else await check_again();
    }
}
