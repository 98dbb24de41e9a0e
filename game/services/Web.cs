using System.Net.Http.Headers;
using System.Text;

namespace AshenBloom.Game;

/// <summary>What a server sent; its date is the text of the header, whatever that holds.</summary>
public sealed record WebAnswer(string Date, byte[] Body)
{
    public string Text => Encoding.UTF8.GetString(Body);
}

/// <summary>
/// Asks web servers. Only encrypted connections count, and no answer may be late or large: what comes from outside is
/// believed in nothing. Runs beside the game.
/// </summary>
public static class Web
{
    private const int patience_seconds = 10, small = 64 * 1024;

    private static readonly HttpClient client = new(new SocketsHttpHandler { MaxConnectionsPerServer = 4, PooledConnectionLifetime = TimeSpan.FromMinutes(5) })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>The answer, or null with the reason reported. Never throws.</summary>
    public static Task<WebAnswer?> Get(string address, Action<string> report, int most = small) => Ask(HttpMethod.Get, address, null, report, most);

    public static async Task<WebAnswer?> Ask(HttpMethod method, string address, string? content, Action<string> report, int most = small, string key = "")
    {
        try
        {
            if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || (page.Scheme != Uri.UriSchemeHttps && !(page.IsLoopback && page.Scheme == Uri.UriSchemeHttp)))
                throw new HttpRequestException("the address is no https address");
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(patience_seconds));
            using var request = new HttpRequestMessage(method, page);
            if (content != null) request.Content = new StringContent(content, Encoding.UTF8);
            if (key != "") request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", key);
            using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, patience.Token);
            response.EnsureSuccessStatusCode();
            string date = response.Headers.NonValidated.TryGetValues("Date", out var dates) ? dates.ToString() : "";
            return new(date, await Read(response.Content, most, patience.Token));
        }
        catch (Exception e) when (e is HttpRequestException or IOException or OperationCanceledException or FormatException or InvalidOperationException)
        {
            // Without the address, which may hold what nobody else should read.
            report($"No answer from the network: {(e is OperationCanceledException ? "it takes too long" : e.GetType().Name)}");
            return null;
        }
    }

    private static async Task<byte[]> Read(HttpContent content, int most, CancellationToken patience)
    {
        await using var stream = await content.ReadAsStreamAsync(patience);
        var body = new MemoryStream();
        var part = new byte[16 * 1024];
        for (int count; (count = await stream.ReadAsync(part, patience)) > 0;)
        {
            if (body.Length + count > most) throw new IOException("the answer is too large");
            body.Write(part, 0, count);
        }
        return body.ToArray();
    }
}
