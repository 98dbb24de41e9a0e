namespace AshenBloom.Game;

// Whether the device's clock can be trusted after a rest.
public sealed partial class OffLineReward
{
    private const int most_seconds_off = 300, retries = 3;
    private const float asking = 0.55f;

    [Node] private Node net_wrong_panel;
    [Node] private Button net_wrong_btn;
    [Node] private Label net_wrong_count_text;

    private int net_wrong_reset_count = retries;
    private Task<bool>? check;

    /// <summary>Compares the device's clock with the time server; if they agree, the time away is paid.</summary>
    public Task<bool> check_time()
    {
        away_begin();
        return check_again();
    }

    // Whoever asks before the answer is there waits for the same one.
    private Task<bool> check_again() => check is { IsCompleted: false } ? check : check = ask();

    private async Task<bool> ask()
    {
        net_wrong_btn.Interactable = false;
        net_wrong_btn.Node.Alpha = asking;
        var time = title_script.trusted_time ??= new NetworkTime(Time.Device);
        await time.GetNetworkTime(Settings.TimeServer);
        if (Removed) return false;
        bool right = Math.Abs(Math.Round((time.initLocalTime - time.initTime).TotalSeconds)) <= most_seconds_off;
        if (right) net_wrong_reset_count = retries;
        net_wrong_panel.Active = !right;
        net_wrong_btn.Interactable = true;
        net_wrong_btn.Node.Alpha = 1;
        net_wrong_count_text.Key = $"offline.reconnect|{net_wrong_reset_count}";
        if (right) GetWebTime();
        return right;
    }

    public void ResetConnectNet()
    {
        if (check is { IsCompleted: false }) return;
        if (net_wrong_reset_count-- < 1) Quit();
        else check_again();
    }
}
