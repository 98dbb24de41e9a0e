/*
 * Tests the title scene, which opens its start button only after a time server has confirmed the
 * device's clock. The class plays that server itself on a local UDP socket: a test opens the scene
 * or retries, Answer replies to the question, and WaitForAnswer ticks the game until the button or
 * the panel shows the result. The settings are shared, so the constructor points them at this
 * server and disposing resets them.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace AshenBloom.Game.Tests;

public sealed class TitleTests : GameTest, IDisposable
{
    /// <summary>
    /// Port 0 lets the system pick a free port; the constructor then passes the real one on.
    /// </summary>
    private readonly UdpClient _server = new(new IPEndPoint(IPAddress.Loopback, 0));

    public TitleTests()
    {
        world.Device.Online = () => true;
        Settings.Set(("timeServer", _server.Client.LocalEndPoint!.ToString()!));
    }

    /// <summary>
    /// Implemented explicitly so that disposing through the interface comes here first. The plain
    /// Dispose call at the end is the inherited one, not this method again.
    /// </summary>
    void IDisposable.Dispose()
    {
        Settings.Set();
        _server.Dispose();
        Dispose();
    }

    private bool StartIsOpen => world.Root.Find("start_btn")!.Get<Button>()!.Interactable;

    // The game's clock stands still meanwhile.
    private void WaitForAnswer()
    {
        // The reply comes over a real socket, so real time has to pass. Without a result the loop
        // gives up after 3000 rounds and leaves it to the caller's assertion to fail.
        for (int i = 0; i < 3000 && !StartIsOpen && !Shows("time_wrong_panel"); i++)
        {
            Thread.Sleep(1);
            world.Tick(0);
        }
    }

    // Answers one question, as a server whose clock is so many seconds ahead of the device's.
    private void Answer(int ahead)
    {
        IPEndPoint? from = null;
        // Blocks until a question arrives, so the game must have asked before.
        byte[] packet = _server.Receive(ref from);
        // An NTP request from a client: 48 bytes, the first for version and mode, the rest zero.
        Assert.Equal((48, 0x1B, 0), (packet.Length, packet[0], packet.Skip(1).Max()));
        // NTP counts seconds from 1900 and Unix from 1970; the constant is the difference. The
        // seconds of the server's sending time stand at byte 40, highest byte first.
        long since1900 = clock.ToUnixTimeSeconds() + 2_208_988_800 + ahead;
        BinaryPrimitives.WriteUInt32BigEndian(packet.AsSpan(40), (uint)since1900);
        _server.Send(packet, from);
    }

    /// <summary>
    /// Exactly 600 seconds off, either way, still opens; 601 doesn't.
    /// </summary>
    [Theory]
    [InlineData(600, true)]
    [InlineData(-600, true)]
    [InlineData(601, false)]
    [InlineData(-601, false)]
    public void The_devices_clock_may_be_ten_minutes_off(int ahead, bool opens)
    {
        world.Open("load");
        Assert.False(StartIsOpen); // and the window goes on
        Answer(ahead);
        WaitForAnswer();
        Assert.Equal((opens, !opens), (StartIsOpen, Shows("time_wrong_panel")));
    }

    [Fact]
    public void Whoever_has_no_network_or_no_answer_can_try_again()
    {
        world.Device.Online = () => false;
        world.Open("load");
        Assert.Equal((false, true), (StartIsOpen, Shows("no_net_panel")));

        world.Device.Online = () => true;
        title_script.instance.retry();
        Assert.False(Shows("no_net_panel"));
        Answer(700);
        WaitForAnswer();
        Assert.True(Shows("time_wrong_panel"));

        // The last answer says nothing about the clock now.
        string server = Settings.TimeServer;
        // The test's server listens on the IPv4 loopback address only, so this question gets no
        // reply from it. No answer must end in the same panel as a wrong clock.
        Settings.Set(("timeServer", "::1"));
        title_script.instance.retry();
        WaitForAnswer();
        Assert.Equal((false, true), (StartIsOpen, Shows("time_wrong_panel")));

        Settings.Set(("timeServer", server));
        title_script.instance.retry();
        Answer(0);
        WaitForAnswer();
        Assert.Equal((true, false), (StartIsOpen, Shows("time_wrong_panel")));
    }

    [Fact]
    public void Without_a_time_server_the_game_just_starts()
    {
        // Clears the server that the constructor set. With none to ask, the button is open at
        // once, even without a network.
        Settings.Set();
        world.Device.Online = () => false;
        world.Open("load");
        Assert.True(StartIsOpen);
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    public void A_key_starts_the_game_once_the_button_would(Key key)
    {
        world.Open("load");
        // The same press and the same two ticks come again after the answer, so only the answer
        // can make the difference.
        world.Keys.Down(key);
        world.Tick(0);
        world.Tick(0);
        Assert.Equal(("load", Texts.Find("title.waiting")), (world.SceneName, world.Root.Find("start_wait_text")!.Get<Label>()!.Text));

        Answer(0);
        WaitForAnswer();
        Assert.Equal("", world.Root.Find("start_wait_text")!.Get<Label>()!.Text);
        world.Keys.Down(key);
        world.Tick(0);
        world.Tick(0);
        Assert.Equal("play", world.SceneName);
    }

    /// <summary>
    /// A saved language goes before the device's, and for EGYPT the note is in English, not in the
    /// device's German.
    /// </summary>
    [Theory]
    [InlineData("", "zh-TW", "對不起")]
    [InlineData("", "es-ES", "Lo siento")]
    [InlineData("GERMANY", "zh-TW", "Entschuldigung")]
    [InlineData("EGYPT", "de-DE", "I'm sorry")]
    public void The_note_speaks_the_players_language(string saved, string device, string begins)
    {
        store.Set("LANGUAGE_STRING", saved);
        world.Device.Language = device;
        world.Open("load");
        string note = world.Root.Find("trans_text")!.Get<Label>()!.Text;
        Assert.True(note.StartsWith(begins, StringComparison.Ordinal), note);
    }
}
