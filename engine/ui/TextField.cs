using System.Globalization;
using System.Numerics;

namespace AshenBloom.Engine;

/// <summary>One line that the player writes. Tapping it starts the writing; Enter, Back or a tap elsewhere ends it.</summary>
public sealed class TextField : Control
{
    private const double CaretBlink = 0.5;

    private string _text = "";
    private bool _writing;

    /// <summary>Shows what is written.</summary>
    public Label Label { get; set; } = null!;

    /// <summary>Its second picture shows while the player writes.</summary>
    public Picture? Border { get; set; }

    /// <summary>Shown while nothing is written.</summary>
    public string Hint { get; set; } = "";

    public int MaxLength { get; set; } = 40;

    /// <summary>Takes digits only.</summary>
    public bool Digits { get; set; }

    public event Action<string>? Changed;
    public event Action<string>? Entered;

    public string Text
    {
        get => _text;
        set
        {
            value = Fitting(value ?? "");
            if (value == _text) return;
            _text = value;
            Changed?.Invoke(value);
        }
    }

    protected internal override void PointerUp(Vector2 at)
    {
        if (Contains(at)) World.Writing = this;
    }

    protected internal override void Frame()
    {
        _writing = World.Writing == this;
        if (_writing) Read(World.Keys);
        if (Border != null) Border.Index = _writing ? 1 : 0;

        bool hint = _text.Length == 0 && !_writing;
        bool caret = _writing && Time.Real % (2 * CaretBlink) < CaretBlink;
        Label.Style = hint ? "soft" : "body";
        // A joiner after each bracket keeps what is written from being read as mark-up.
        Label.Text = hint ? Hint : _text.Replace("<", "<\u2060") + (caret ? "|" : "");
    }

    private void Read(Keys keys)
    {
        if (keys.Typed.Length > 0) Text += keys.Typed;
        if (keys.Pressed(Key.Erase) && _text.Length > 0) Text = _text[..StringInfo.ParseCombiningCharacters(_text)[^1]];
        // They are not for the window around it, nor for one that opens now.
        bool entered = keys.Take(Key.Enter);
        if (keys.Take(Key.Back) || entered) World.Writing = null;
        if (entered) Entered?.Invoke(_text);
    }

    private string Fitting(string text)
    {
        text = string.Concat(text.Where(c => Digits ? char.IsAsciiDigit(c) : !char.IsControl(c)));
        var letters = new StringInfo(text);
        return letters.LengthInTextElements > MaxLength ? letters.SubstringByTextElements(0, MaxLength) : text;
    }
}
