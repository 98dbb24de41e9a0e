using System.Globalization;
using Xunit;

namespace AshenBloom.Engine.Tests;

public class FigureTrackTests
{
    private static readonly Dictionary<string, FigureClip> Clips = new()
    {
        ["idle"] = new FigureClip { Length = 2 },
        ["run"] = new FigureClip { Length = 0.5f },
        ["hit"] = new FigureClip { Length = 0.4f },
    };

    private readonly FigureTrack _track = new(name => Clips.GetValueOrDefault(name, Clips["idle"]));

    /// <summary>"run* hit idle*+0.5": set run looping, then queue hit, and idle looping with a delay of 0.5 s.</summary>
    private void Order(string orders)
    {
        foreach (var (i, order) in orders.Split(' ').Index())
        {
            string[] parts = order.Split('+');
            var (name, loop) = (parts[0].TrimEnd('*'), parts[0].EndsWith('*'));
            if (i == 0) _track.Set(name, loop);
            else _track.Queue(name, loop, parts.Length > 1 ? float.Parse(parts[1], CultureInfo.InvariantCulture) : 0);
        }
    }

    [Theory]
    [InlineData("hit", 5, "hit", 0.4)] // nothing queued: the last pose is held
    [InlineData("run*", 0.6, "run", 0.1)]
    [InlineData("hit idle*", 0.39, "hit", 0.39)]
    [InlineData("hit idle*", 0.5, "idle", 0.1)]
    [InlineData("run* idle*", 0.45, "run", 0.45)] // a loop gives way when its round ends
    [InlineData("run* idle*", 0.6, "idle", 0.1)]
    [InlineData("idle* run*+0.5", 0.4, "idle", 0.4)] // a delay cuts the round short ...
    [InlineData("idle* run*+0.5", 0.6, "run", 0.1)]
    [InlineData("hit idle*+1", 0.9, "hit", 0.4)] // ... or holds the last pose until it is over
    [InlineData("run* run*+0.7 idle*", 0.8, "run", 0.1)] // counted from the start of the one before
    [InlineData("run* run*+0.7 idle*", 1.3, "idle", 0.1)]
    [InlineData("hit run idle*", 101, "idle", 0.1)] // one long step is as good as many short ones
    public void QueuedAnimationsTakeOverInTime(string orders, double seconds, string name, double time)
    {
        Order(orders);
        _track.Advance(seconds);
        Assert.Equal(name, _track.Name);
        Assert.Equal(time, _track.Time, 3);
    }

    [Fact]
    public void QueueingLateWaitsForTheRunningRoundOnly()
    {
        Order("run*");
        _track.Advance(0.7);
        _track.Queue("idle", true);
        _track.Advance(0.2);
        Assert.Equal("run", _track.Name);
        _track.Advance(0.2);
        Assert.Equal("idle", _track.Name);

        Order("hit");
        _track.Advance(3);
        _track.Queue("run", true); // that one has long been over
        Assert.Equal(("run", 0f), (_track.Name, _track.Time));
    }

    [Fact]
    public void SettingAndClearingForgetTheQueue()
    {
        Order("hit idle*");
        _track.Set("run", true);
        _track.Advance(10);
        Assert.Equal("run", _track.Name);

        _track.Queue("idle", true);
        _track.Clear();
        _track.Advance(10);
        Assert.Equal("", _track.Name);
    }
}
