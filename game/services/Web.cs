namespace AshenBloom.Game;

/// <summary>
/// Asks web servers what time it is. Only encrypted connections count, and nobody waits long: what comes from outside is
/// believed in nothing. Runs beside the game.
/// </summary>
public static class Web
{
    private const int patience_seconds = 10, longest_date = 100;

    private static readonly HttpClient client = new() { Timeout = TimeSpan.FromSeconds(patience_seconds) };

    /// <summary>The text of the answer's Date header, empty without one; null and a report if there is no answer. Never throws.</summary>
    public static async Task<string?> Date(string address, Action<string> report)
    {
        try
        {
            if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || (page.Scheme != Uri.UriSchemeHttps && !page.IsLoopback))
                throw new HttpRequestException("its address is no https address");
            // The page itself is never read.
            using var response = await client.GetAsync(page, HttpCompletionOption.ResponseHeadersRead);
            response.EnsureSuccessStatusCode();
            string date = response.Headers.NonValidated.TryGetValues("Date", out var dates) ? dates.ToString() : "";
            return date.Length > longest_date ? date[..longest_date] : date;
        }
        catch (Exception e) when (e is HttpRequestException or IOException or OperationCanceledException or FormatException or InvalidOperationException or NotSupportedException)
        {
            // Without the address, which may hold what nobody else should read.
            report($"The time page doesn't answer ({e.GetType().Name}).");
            return null;
        }
    }
}
