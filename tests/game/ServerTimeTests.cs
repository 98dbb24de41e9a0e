using System.Buffers.Binary;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>The time away as a server's clock tells it.</summary>
public sealed class ServerTimeTests : GameTest, IDisposable
{
    private readonly TcpListener server = new(IPAddress.Loopback, 0);

    public ServerTimeTests()
    {
        server.Start();
        Settings.Set(("timePage", $"http://{server.LocalEndpoint}/"));
    }

    void IDisposable.Dispose()
    {
        server.Dispose();
        Settings.Set();
        Dispose();
    }

    // Played an hour ago; the page answers as often as it is asked.
    private int ComeBack(string header)
    {
        store.Set("LastTimeStamp", Plain.Text(clock.ToUnixTimeSeconds() - 3600));
        Play();
        int asked = 0;
        for (int quiet = 0; quiet < 100 && !Shows("offline_rewardPanel") && !Shows("offline_wrong_panel"); quiet++)
        {
            Thread.Sleep(1);
            world.Tick(0.001);
            if (!server.Pending()) continue;
            using var client = server.AcceptTcpClient();
            client.GetStream().ReadExactly(new byte[16]);
            client.GetStream().Write(Encoding.Latin1.GetBytes(header + "\r\nContent-Length: 5000000000\r\nConnection: close\r\n\r\nnobody reads this"));
            (asked, quiet) = (asked + 1, 0);
        }
        return asked;
    }

    // A time server that is slow: it answers only when told to.
    private void Answer(UdpClient slow, int ahead)
    {
        IPEndPoint? from = null;
        byte[] packet = slow.Receive(ref from);
        BinaryPrimitives.WriteUInt32BigEndian(packet.AsSpan(40), (uint)(world.Time.Device().ToUnixTimeSeconds() + 2_208_988_800 + ahead));
        slow.Send(packet, from);
        for (int i = 0; i < 100; i++)
        {
            Thread.Sleep(1);
            world.Tick(0.001);
        }
    }

    private void Minimise(int seconds)
    {
        world.Pause(true);
        clock = clock.AddSeconds(seconds);
        world.Pause(false);
    }

    [Fact]
    public void A_slow_answer_pays_every_absence_and_pays_it_once()
    {
        using var slow = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        slow.Client.ReceiveTimeout = 5000;
        Settings.Set(("timeServer", slow.Client.LocalEndPoint!.ToString()!));
        Play();
        Run(0.1);
        Minimise(3600);
        game_manager.instance.game_save(); // by the clock, meanwhile
        Minimise(3600);
        Answer(slow, 500);
        Assert.Equal((true, false), (Shows("net_wrong_panel"), Shows("offline_rewardPanel")));

        for (int i = 0; i < 6; i++) OffLineReward.instance.ResetConnectNet();
        PlayAgain(after: 60); // closed before the answer
        Run(0.1);
        Assert.Equal((false, "2:01:00"), (world.QuitAsked, Text("text_offline_time")));
        OffLineReward.instance.OnClickNormalReward();
        IPEndPoint? from = null;
        slow.Receive(ref from); // all those presses asked once

        Minimise(3600);
        for (int i = 0; i < 6; i++) OffLineReward.instance.ResetConnectNet();
        Answer(slow, 0);
        Assert.Equal("1:00:0", Text("text_offline_time")[..6]);
        OffLineReward.instance.OnClickNormalReward();
        Assert.Equal(0, slow.Available);
        Run(0.2);
        Assert.False(Shows("offline_rewardPanel"));
    }

    /// <summary>Its 32 bits begin anew on 7 February 2036.</summary>
    [Theory]
    [InlineData(4_294_967_295, "2036-02-07 06:28:15")]
    [InlineData(1, "2036-02-07 06:28:17")]
    [InlineData(3_982_500_000, "2026-03-14 18:00:00")]
    public void The_time_servers_seconds_are_read_also_after_their_end(uint seconds, string time)
    {
        byte[] packet = new byte[48];
        BinaryPrimitives.WriteUInt32BigEndian(packet.AsSpan(40), seconds);
        Assert.Equal(time, NetworkTime.ReadReply(packet).ToUniversalTime().ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture));
    }

    private string Date(int ahead) => "HTTP/1.1 200 OK\r\ndate: " + clock.AddSeconds(ahead).UtcDateTime.ToString("r", CultureInfo.InvariantCulture);

    [Theory]
    [InlineData(0, "1:00:0")]
    [InlineData(1800, "1:30:0")]
    [InlineData(-3500, "")] // not long enough by that clock
    [InlineData(100_000, "")]
    public void The_servers_clock_counts(int ahead, string away)
    {
        Assert.Equal(1, ComeBack(Date(ahead)));
        Assert.Equal((away != "", ahead > 80_000), (Shows("offline_rewardPanel"), Shows("offline_wrong_panel")));
        if (away != "") Assert.StartsWith(away, world.Root.Find("text_offline_time")!.Get<Label>()!.Text);
    }

    [Theory]
    [InlineData("HTTP/1.1 500 No", 3, false)]
    [InlineData("\0\0 what?", 3, false)]
    [InlineData("HTTP/1.1 200 OK", 1, false)]
    [InlineData("HTTP/1.1 200 OK\r\nDate: soon", 1, true)]
    public void Bad_answers_pay_nothing_and_stop_nothing(string answer, int asked, bool told)
    {
        Assert.Equal(asked, ComeBack(answer));
        Assert.Equal((false, told), (Shows("offline_rewardPanel"), Shows("offline_wrong_panel")));
        gold_total = 5;
        game_manager.instance.game_save();
        Assert.Equal("5", store.GetString("GOLD_TOTAL"));
    }
}
