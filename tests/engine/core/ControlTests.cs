/*
 * Tests pointer handling for buttons, pop-ups and scrolling lists, and the placing of controls on
 * the canvas. Each test builds its controls under one screen node with Add or MakeList, begins the
 * world, then sends pointer acts and ticks. Every button made by Add raises the same press
 * counter, so the tests read the outcome from there or from the control's own state. Coordinates
 * start in the middle of the screen and y grows upwards.
 */
using System.Numerics;
using SkiaSharp;
using Xunit;

namespace AshenBloom.Engine.Tests;

public class ControlTests
{
    private readonly World _world = new(".", new PreferenceStore(), seed: 1);
    private readonly Node _screen;
    private int _presses;

    public ControlTests() => _screen = new Node(_world, "screen", _world.Root);

    /// <summary>
    /// The control is centred on its node: the default size of 100 reaches from -50 to 50 both
    /// ways.
    /// </summary>
    private T Add<T>(T control, float x = 0, float y = 0, float width = 100, float height = 100, Node? parent = null) where T : Control
    {
        new Node(_world, typeof(T).Name, parent ?? _screen) { X = x, Y = y }.Add(control);
        control.Size = new Vector2(width, height);
        if (control is Button button) button.Pressed += () => _presses++;
        return control;
    }

    private void Point(params (PointerAct Act, float X, float Y)[] acts)
    {
        foreach (var (act, x, y) in acts)
        {
            // A tick follows each act, so the controls have dealt with one before the next comes.
            _world.Pointer(act, x, y);
            _world.Tick(1 / 60.0);
        }
    }

    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(49, 49, 1)]   // at the edge, which shrinks away under the finger
    [InlineData(51, 0, 0)]
    [InlineData(300, 0, 0)]
    public void A_press_counts_where_it_is_released(float x, float y, int presses)
    {
        var button = Add(new Button());
        _world.Begin(_world.Root);
        Point((PointerAct.Down, 40, 40));
        Assert.True(button.Held);
        // The pressed button is smaller than its 100, yet a release at 49 has to count and one at
        // 51 must not.
        Assert.True(button.Node.Scale.X < 1);
        Point((PointerAct.Move, x, y), (PointerAct.Up, x, y));
        Assert.Equal((presses, false, Vector2.One), (_presses, button.Held, button.Node.Scale));
    }

    [Fact]
    public void The_topmost_control_alone_gets_the_pointer_even_if_it_does_nothing()
    {
        Add(new Button());
        // Added later, so it lies on top of the first button at the same place.
        var cover = Add(new Button());
        _world.Begin(_world.Root);
        _world.Tap(0, 0);
        _world.Tick(0);
        Assert.Equal(1, _presses);

        // A button that can't be used still swallows the tap; only hiding it, below, lets the tap
        // through.
        cover.Interactable = false;
        _world.Tap(0, 0);
        _world.Tick(0);
        Assert.Equal(1, _presses);

        cover.Node.Active = false;
        _world.Tap(0, 0);
        _world.Tick(0);
        Assert.Equal(2, _presses);
    }

    [Fact]
    public void A_closed_pop_up_can_be_seen_for_a_moment_but_keeps_nobody_from_what_lies_behind()
    {
        Add(new Button());
        var pop = new Node(_world, "pop", _screen) { Active = false };
        Add(new Popup(), parent: pop).Node.Add(new Cover { Size = new Vector2(100), Colour = SKColors.White });
        _world.Begin(_world.Root);
        // With the game's time at a standstill, the fades below can only run on real time.
        _world.Time.Scale = 0; // whatever the game's time does

        pop.Active = true;
        // Nothing shows until the first tick. The fade in is under way after 0.05 seconds and done
        // by 0.35.
        Assert.Equal(0, Light());
        _world.Tick(0.05);
        Assert.InRange(Light(), 1, 254);
        _world.Tick(0.3);
        Assert.Equal(255, Light());

        pop.Active = false;
        // The tap reaches the button behind at once, though the pop-up is still fading and gone
        // only by 0.15 seconds.
        _world.Tap(0, 0);
        _world.Tick(0.05);
        Assert.Equal(1, _presses);
        Assert.InRange(Light(), 1, 254);
        _world.Tick(0.1);
        Assert.Equal(0, Light());
    }

    private byte Light()
    {
        using var picture = new SKBitmap(72, 128);
        using var canvas = new SKCanvas(picture);
        _world.Draw(canvas, picture.Width, picture.Height);
        // The middle pixel of white over black, so its red value tells how opaque the pop-up is.
        return picture.GetPixel(36, 64).Red;
    }

    [Fact]
    public void A_button_that_disappears_under_the_finger_is_let_go()
    {
        var button = Add(new Button());
        _world.Begin(_world.Root);
        Point((PointerAct.Down, 0, 0));
        button.Node.Active = false;
        _world.Tick(0);
        Assert.False(button.Held);
        // Coming back before the finger lifts must not revive the press.
        button.Node.Active = true;
        Point((PointerAct.Up, 0, 0));
        Assert.Equal(0, _presses);
    }

    [Fact]
    public void Places_follow_turned_scaled_and_seen_through_a_camera()
    {
        _screen.Add(new Camera { Eye = new Node(_world, "eye", _world.Root) { X = 10 }, HalfHeight = 6.4f }); // 100 pixels a unit
        _screen.Turn = 90;
        _screen.Scale = new Vector2(2, 1);
        var button = Add(new Button(), x: 3, width: 1, height: 1);
        _world.Begin(_world.Root);
        // 3 to the right becomes 6 up; the eye stands 10 to the right.
        Assert.Equal(new Vector2(-1000, 600), Round(_world.OnCanvas(button.Node)));
        // Turned and doubled, the button reaches 100 pixels up and down but only 50 to each side:
        // 90 above the middle hits, 60 to the left misses.
        Assert.Same(button, _world.ControlAt(new Vector2(-1000, 690)));
        Assert.Null(_world.ControlAt(new Vector2(-1060, 600)));
    }

    /// <summary>
    /// Turning leaves tiny errors in the floats, so places are compared in whole pixels.
    /// </summary>
    private static Vector2 Round(Vector2 v) => new(MathF.Round(v.X), MathF.Round(v.Y));

    private (Scroller List, Button Row) MakeList(float length)
    {
        var list = Add(new Scroller { Length = length }, width: 200, height: 400);
        list.Content = new Node(_world, "content", list.Node);
        // The content hangs from the list's upper edge at 200, so this row covers 100 to 200.
        var row = Add(new Button(), y: -50, parent: list.Content);
        _world.Begin(_world.Root);
        return (list, row);
    }

    [Fact]
    public void Dragging_a_row_scrolls_the_list_and_does_not_press_it()
    {
        var (list, row) = MakeList(1000);
        // Five pixels are still a press with a shaky finger; the hundred below make it a drag and
        // take the row's press away.
        Point((PointerAct.Down, 0, 150), (PointerAct.Move, 0, 155));
        Assert.True(row.Held);
        Point((PointerAct.Move, 0, 250));
        Assert.False(row.Held);
        Assert.Equal(100, list.Offset, 1f);
        Point((PointerAct.Up, 0, 250));
        Assert.Equal(0, _presses);

        float before = list.Offset;
        _world.Tick(1 / 60.0);
        Assert.True(list.Offset > before, "it glides on");
    }

    [Theory]
    [InlineData(1000, -300, 0)]
    [InlineData(1000, 2000, 600)]
    [InlineData(100, 300, 0)]
    public void A_list_pulled_over_its_end_gives_way_and_springs_back(float length, float pull, float rest)
    {
        var (list, _) = MakeList(length);
        // At x = 90 the finger is on the list, 200 wide, but beside the row, 100 wide. The list
        // can scroll by its length less its height, 1000 - 400 = 600, and not at all if it is
        // shorter than 400.
        Point((PointerAct.Down, 90, 0), (PointerAct.Move, 90, pull));
        // While the finger holds it, the list stands beyond its end.
        Assert.NotEqual(rest, list.Offset);
        Point((PointerAct.Up, 90, pull));
        _world.Time.Scale = 0; // lists open while the game stands
        for (int i = 0; i < 180; i++) _world.Tick(1 / 60.0);
        Assert.Equal(rest, list.Offset, 0.5f);
    }

    [Fact]
    public void The_wheel_scrolls_what_lies_under_it()
    {
        var (list, _) = MakeList(1000);
        _world.Pointer(PointerAct.Wheel, 0, 150, -2);
        for (int i = 0; i < 30; i++) _world.Tick(1 / 60.0);
        Assert.True(list.Offset > 100);
        _world.Pointer(PointerAct.Wheel, 0, 150, 50);
        for (int i = 0; i < 60; i++) _world.Tick(1 / 60.0);
        // A turn far too big for the way back ends exactly at the start, without a spring beyond
        // it.
        Assert.Equal(0, list.Offset);
    }
}
