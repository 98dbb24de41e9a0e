/*
 * Draws a small world into a bitmap and reads pixels back, to check that the painter leaves out
 * what an opaque cover hides and outlives a visual that throws. The constructor puts a red sky
 * into the scene, which has the camera, and an empty screen node beside it; the tests hang blue
 * covers into either half. LowerLeft draws one frame, after which the corner colour and the clip
 * height seen by the sky tell what was painted. The test of Hands at the end uses none of this.
 */
using System.Numerics;
using SkiaSharp;
using Xunit;

namespace AshenBloom.Engine.Tests;

public sealed class PainterTests : IDisposable
{
    /// <summary>Red everywhere, and remembers how much of it was asked for.</summary>
    private sealed class Sky : Visual
    {
        /// <summary>
        /// Keeps the value of the last call, so a frame that skips the sky altogether would leave
        /// the old number standing. The check for red in LowerLeft rules that out.
        /// </summary>
        public int Rows;

        protected internal override void Draw(SKCanvas canvas, in Brush brush)
        {
            Rows = canvas.DeviceClipBounds.Height;
            canvas.DrawColor(SKColors.Red);
        }
    }

    private readonly World _world = new("", new PreferenceStore());
    private readonly Node _scene, _screen;
    private readonly Sky _sky = new();
    private readonly SKBitmap _picture = new((int)Canvas.Width, (int)Canvas.Height);

    public PainterTests()
    {
        _scene = new Node(_world, "world", _world.Root);
        _scene.Add(new Camera { Eye = _scene });
        new Node(_world, "sky", _scene) { Z = 10 }.Add(_sky);
        _screen = new Node(_world, "screen", _world.Root);
    }

    /// <summary>
    /// Covers the lower half: the centre lies a quarter of the height below the middle and the
    /// cover is half as high, so it reaches from -Height/2 up to 0.
    /// </summary>
    private static Cover Below(Node above, float width = Canvas.Width) =>
        new Node(above.World, "deck", above) { Y = -Canvas.Height / 4 }.Add(new Cover { Size = new Vector2(width, Canvas.Height / 2), Colour = SKColors.Blue });

    private SKColor LowerLeft()
    {
        using (var canvas = new SKCanvas(_picture)) _world.Draw(canvas, _picture.Width, _picture.Height);
        Assert.Equal(SKColors.Red, _picture.GetPixel(0, 0));
        return _picture.GetPixel(0, _picture.Height - 1);
    }

    [Fact]
    public void What_the_screen_or_nearer_things_hide_is_not_drawn()
    {
        // The tuple is evaluated from left to right, so LowerLeft draws the frame before Rows is
        // read.
        Assert.Equal((SKColors.Red, _picture.Height), (LowerLeft(), _sky.Rows));
        var deck = Below(_screen);
        Assert.Equal(SKColors.Blue, LowerLeft());
        // With the lower half covered the sky is clipped to the upper one; two rows of slack allow
        // for rounding at the edge.
        Assert.InRange(_sky.Rows, _picture.Height / 2, _picture.Height / 2 + 2);
        // The first deck has to go, or it would hide the sky in place of the one in the scene.
        deck.Node.Active = false;
        Below(_scene);
        Assert.Equal(SKColors.Blue, LowerLeft());
        Assert.InRange(_sky.Rows, _picture.Height / 2, _picture.Height / 2 + 2);
    }

    /// <summary>Leaves the canvas in a mess, each time with other words.</summary>
    private sealed class Damaged : Visual
    {
        private int _frame;

        protected internal override void Draw(SKCanvas canvas, in Brush brush)
        {
            // Save has no matching Restore. If the clip of one pixel or the scale leaked out, the
            // deck painted afterwards would miss the lower left corner.
            canvas.Save();
            canvas.ClipRect(SKRect.Create(1, 1));
            canvas.Scale(3);
            throw new InvalidDataException($"damaged {_frame++}");
        }
    }

    [Fact]
    public void A_damaged_picture_costs_nothing_but_itself_and_is_logged_once()
    {
        _world.Hardy = true;
        foreach (var half in new[] { _screen, _scene })
        {
            new Node(_world, "damaged", half).Add(new Damaged());
            var deck = Below(half);
            for (int i = 0; i < 3; i++) Assert.Equal(SKColors.Blue, LowerLeft());
            deck.Node.Remove();
        }
        Assert.Single(_world.Log.Lines, line => line.Contains("damaged"));
    }

    /// <summary>
    /// Each row spoils one thing that makes a cover opaque and complete. The narrow one, for
    /// example, is 10 short and centred, so 5 units stay bare on either side and pixel 0 shows the
    /// sky.
    /// </summary>
    public static TheoryData<string, Action<Cover>> SeeThrough => new()
    {
        { "faded", deck => deck.Alpha = 0.5f },
        { "of thin colour", deck => deck.Colour = SKColors.Blue.WithAlpha(128) },
        { "faded from above", deck => deck.Node.Parent!.Alpha = 0.5f },
        { "turned", deck => deck.Node.Turn = 3 },
        { "narrow", deck => deck.Size = new Vector2(Canvas.Width - 10, deck.Size.Y) },
        { "round", deck => deck.Radius = 40 },
        { "gone", deck => deck.Node.Parent!.Active = false },
    };

    [Theory]
    [MemberData(nameof(SeeThrough))]
    public void What_shines_through_is_drawn(string how, Action<Cover> change)
    {
        foreach (var half in new[] { _screen, _scene })
        {
            // The node between takes the changes made to the deck's parent, so that fading or
            // hiding it leaves the shared half as it was.
            var deck = Below(new Node(_world, "bottom", half));
            change(deck);
            Assert.True(LowerLeft() != SKColors.Blue, how);
            Assert.Equal(_picture.Height, _sky.Rows);
            deck.Node.Remove();
        }
    }

    public void Dispose()
    {
        _picture.Dispose();
        _world.Dispose();
    }

    [Fact]
    public void AFaultOfAHelpingThreadIsTheCallers()
    {
        int caller = Environment.CurrentManagedThreadId, done = 0;
        // Threads other than the caller throw, or the caller itself if it is the only hand. Throws
        // wants the exact type, so the fault must arrive unwrapped.
        Assert.Throws<InvalidDataException>(() => Hands.Share(() =>
        {
            if (Hands.Count == 1 || Environment.CurrentManagedThreadId != caller) throw new InvalidDataException();
        }));
        // After a fault the hands must still work, each running the action once.
        Hands.Share(() => Interlocked.Increment(ref done));
        Assert.Equal(Hands.Count, done);
    }
}
