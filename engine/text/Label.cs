using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Shows a text. Its node's place is the side that <see cref="Align"/> names (the middle for a centred text) and the middle of
/// the capitals. A <see cref="Visual.Size"/> limits it: one line shrinks to the width; with <see cref="Wrap"/>, lines break there
/// and the text shrinks to the height. A colour other than white replaces the style's own.
/// </summary>
public class Label : Visual
{
    private TextLayout? _layout;
    private (string, string, TextSetting) _laidOut;
    private string _text = "";
    private string? _key;

    /// <summary>May hold line breaks and &lt;color=#5CCC30&gt;, &lt;size=20&gt;, &lt;b&gt;.</summary>
    public string Text
    {
        get => _text;
        set => (_text, _key) = (value ?? "", null);
    }

    /// <summary>
    /// Shows a text that follows the player's language: "text_sword", with values for its places "tip.skip|5". Scene files
    /// write it as text="@text_sword". A <see cref="Text"/> set later takes its place.
    /// </summary>
    public string? Key
    {
        get => _key;
        set
        {
            if (value == _key) return;
            Text = value == null ? "" : World.FindText?.Invoke(value, null) ?? value;
            _key = value;
        }
    }

    internal void Refill()
    {
        if (_key != null) _text = World.FindText?.Invoke(_key, _text) ?? _text;
    }

    /// <summary>A name in assets/ui/text-styles.json.</summary>
    public string Style { get; set; } = "number";

    public float TextSize { get; set; } = 24;
    /// <summary>Keeps one line this far inside the picture around it; a Size goes before it.</summary>
    public float Inset { get; set; }

    private float Width => Size.X == 0 && Inset > 0 && Node.Parent?.Get<Visual>() is { Size.X: > 0 } around ? around.Size.X - 2 * Inset : Size.X;

    public Align Align { get; set; } = Align.Centre;
    public VerticalAlign Vertical { get; set; } = VerticalAlign.Middle;
    public bool Wrap { get; set; }
    public float LineHeight { get; set; } = 1.3f;

    /// <summary>Letters that show, for text that types itself; the others keep their room.</summary>
    public int Reveal { get; set; } = int.MaxValue;

    /// <summary>The text as it is laid out now: its letters, lines and bounds.</summary>
    public TextLayout Layout
    {
        get
        {
            var wanted = (_text, Style, new TextSetting(TextSize, Align, Vertical, Width, Size.Y, Wrap, LineHeight));
            if (_layout != null && wanted == _laidOut) return _layout;
            _layout?.Dispose();
            _laidOut = wanted;
            return _layout = new TextLayout(_text, TextStyle.Named(Style), wanted.Item3);
        }
    }

    protected internal override void Draw(SKCanvas canvas, in Brush brush)
    {
        if (_text.Length == 0 || TextSize <= 0) return;
        var layout = Layout;
        layout.Reveal = Reveal;
        layout.Draw(canvas, 0, 0, Alpha * brush.Alpha * Colour.Alpha / 255, Colour.WithAlpha(255) == SKColors.White ? null : Colour.WithAlpha(255));
    }

    protected internal override void Leaving()
    {
        _layout?.Dispose();
        _layout = null;
    }
}
