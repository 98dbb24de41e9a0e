/*
 * Types into a text field through the world's keys and compares its text with what its label
 * shows. Input takes effect in the next Tick, so each key or tap is followed by one.
 */
using System.Numerics;
using Xunit;

namespace AshenBloom.Engine.Tests;

public class TextFieldTests
{
    [Fact]
    public void Takes_what_is_typed_while_it_is_written_in()
    {
        using var world = new World("", new PreferenceStore());
        var screen = new Node(world, "screen", world.Root);
        var field = new Node(world, "field", screen).Add(new TextField { Size = new Vector2(200, 60), Hint = "Name", MaxLength = 5 });
        field.Label = new Node(world, "text", screen).Add(new Label());
        string? entered = null;
        field.Entered += text => entered = text;
        world.Begin(world.Root);

        world.Keys.Type("lost");
        world.Tick(0.1);
        Assert.Equal(("", "Name"), (field.Text, field.Label.Text));

        world.Tap(10, 10);
        world.Tick(0.1);
        world.Keys.Type("<b>e\u0301\nwxyz");
        world.Tick(0.1);
        // Five letters fit: <, b, >, the accented e as one, and w. The line break is dropped and
        // xyz is cut off.
        Assert.Equal("<b>e\u0301w", field.Text);
        // Read as markup, <b> would vanish and leave only two letters.
        Assert.InRange(field.Label.Layout.Elements, 5, 6);

        world.Keys.Down(Key.Erase);
        world.Tick(0.1);
        world.Keys.Down(Key.Erase);
        world.Tick(0.1);
        world.Keys.Down(Key.Enter);
        world.Tick(0.1);
        // Two erasures took the w and then the e together with its accent.
        Assert.Equal(("<b>", "<b>"), (field.Text, entered));
        Assert.Null(world.Writing);
    }
}
