/*
 * Steps a typewriter label through time and checks how many letters it reveals, when it is done,
 * and that a new text starts from nothing.
 */
using Xunit;

namespace AshenBloom.Engine.Tests;

public class TypewriterTests
{
    [Fact]
    public void Writes_whole_letters_and_begins_again_with_a_new_text()
    {
        using var world = new World(".", new PreferenceStore());
        var label = new Node(world, "line", world.Root).Add(new Typewriter { Speed = 10, Text = "e\u0301👨‍👩‍👧한" });
        world.Begin(world.Root);

        world.Tick(0.1);
        // At speed 10 a tick of 0.1 is worth one letter, yet the first tick shows none; the next
        // two bring two.
        Assert.Equal(0, label.Reveal);
        for (int i = 0; i < 2; i++) world.Tick(0.1);
        Assert.Equal((2, false), (label.Reveal, label.Done)); // the accent and the family count as one each
        world.Tick(0.2);
        Assert.True(label.Done);

        label.Text = "Next";
        world.Tick(0.01);
        Assert.Equal((0, false), (label.Reveal, label.Done));
        label.Finish();
        world.Tick(0.01);
        Assert.True(label.Done);
    }
}
