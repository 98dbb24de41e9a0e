using System.Buffers.Binary;
using System.Globalization;
using System.Net;
using System.Net.Sockets;

namespace AshenBloom.Game;

/// <summary>
/// The trusted clock: the time of a server beside the device's at the same moment. Without a server the device's clock answers.
/// </summary>
public sealed class NetworkTime(Func<DateTimeOffset> device)
{
    private const int Port = 123, PacketSize = 48, TransmitTime = 40, PatienceMilliseconds = 5000;
    private const byte ClientRequest = 0x1B; // version 3, client

    private static readonly DateTime Epoch = new(1900, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>The server's time as the wall clock here shows it; after a failure the device's own.</summary>
    public DateTime initTime { get; private set; }

    /// <summary>The device's time right after the last reply. A failure leaves it alone.</summary>
    public DateTime initLocalTime { get; private set; }

    /// <summary>Asks the server. Never throws; runs beside the game.</summary>
    public async Task<DateTime> GetNetworkTime(string server)
    {
        if (server == "") return initTime = initLocalTime = device().LocalDateTime;
        try
        {
            initTime = ReadReply(await Ask(server));
            initLocalTime = device().LocalDateTime;
        }
        catch (Exception)
        {
            initTime = device().LocalDateTime;
        }
        return initTime;
    }

    private static async Task<byte[]> Ask(string server)
    {
        string[] parts = server.Split(':');
        int port = parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : Port;
        using var patience = new CancellationTokenSource(PatienceMilliseconds);
        var addresses = await Dns.GetHostAddressesAsync(parts[0], AddressFamily.InterNetwork, patience.Token);
        patience.CancelAfter(PatienceMilliseconds);
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        await socket.ConnectAsync(new IPEndPoint(addresses[0], port), patience.Token);
        var packet = new byte[PacketSize];
        packet[0] = ClientRequest;
        await socket.SendAsync(packet, patience.Token);
        await socket.ReceiveAsync(packet, patience.Token);
        return packet;
    }

    /// <summary>Seconds since 1900 and a fraction, both with the highest byte first.</summary>
    internal static DateTime ReadReply(byte[] packet)
    {
        ulong seconds = BinaryPrimitives.ReadUInt32BigEndian(packet.AsSpan(TransmitTime));
        if (seconds is > 0 and < 1UL << 31) seconds += 1UL << 32; // the count begins anew in 2036
        ulong fraction = BinaryPrimitives.ReadUInt32BigEndian(packet.AsSpan(TransmitTime + 4));
        return Epoch.AddMilliseconds(seconds * 1000 + (fraction * 1000 >> 32)).ToLocalTime();
    }
}
