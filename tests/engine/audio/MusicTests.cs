/*
 * Checks that a Music component switches the mixer's track on only while it is enabled and its
 * node is shown, and that a tune common to two scenes plays on across the change. The test holds
 * the same track that the component looks up by its tune, and watches its Enabled flag.
 */
using Xunit;

namespace AshenBloom.Engine.Tests;

public class MusicTests
{
    [Fact]
    public void MusicPlaysWhileItIsOnAndItsNodeIsShown()
    {
        using var world = new World(".", new PreferenceStore());
        var parent = new Node(world, "music", world.Root);
        var music = new Node(world, "village", parent).Add(new Music { Tune = "village", Enabled = false });
        var track = world.Mixer.Track("village");
        world.Begin(world.Root);

        (bool On, bool Shown)[] cases = [(false, true), (true, true), (true, false), (false, false), (true, true)];
        foreach (var (on, shown) in cases)
        {
            (music.Enabled, parent.Active) = (on, shown);
            world.Tick(1 / 60.0);
            // Hiding the parent counts as much as switching off the component itself.
            Assert.Equal(on && shown, track.Enabled);
        }

        music.Enabled = false;
        // Switching off works at once, without a tick.
        Assert.False(track.Enabled);
        music.Enabled = true;
        world.Tick(1 / 60.0);
        // Removal, unlike switching off, leaves the track on until a tick, which gives the next
        // scene's music time to claim it.
        parent.Remove();
        var next = new Node(world, "next", world.Root).Add(new Music { Tune = "village" });
        world.Begin(next.Node);
        for (int i = 0; i < 2; i++, world.Tick(1 / 60.0)) Assert.True(track.Enabled); // the next scene's music is the same: it plays on
        next.Node.Remove();
        world.Tick(1 / 60.0);
        Assert.False(track.Enabled);
    }
}
