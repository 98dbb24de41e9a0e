using System.Globalization;
using System.Net.NetworkInformation;

namespace AshenBloom.Engine;

/// <summary>What the game asks of the machine it runs on. Without a window nobody answers, and it is only remembered.</summary>
public sealed class Device
{
    /// <summary>The language that the system is set to, such as "de-DE" or "zh-Hant-TW".</summary>
    public string Language { get; set; } = CultureInfo.CurrentUICulture.Name;

    /// <summary>Whether there is any network at all.</summary>
    public Func<bool> Online { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>The text last put on the clipboard.</summary>
    public string Copied { get; private set; } = "";

    /// <summary>The web page last opened.</summary>
    public string Page { get; private set; } = "";

    public event Action<string>? Copying, Opening;

    public void Copy(string text) => Copying?.Invoke(Copied = text);

    /// <summary>Opens a web page in the browser; other kinds of addresses are refused.</summary>
    public bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || (page.Scheme != Uri.UriSchemeHttp && page.Scheme != Uri.UriSchemeHttps)) return false;
        Opening?.Invoke(Page = page.AbsoluteUri);
        return true;
    }
}
