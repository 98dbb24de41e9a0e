using System.Text.RegularExpressions;
using SkiaSharp;
using Topten.RichTextKit;

namespace AshenBloom.Engine;

/// <summary>The faces in assets/fonts, each opened when its letters are first needed.</summary>
internal static partial class Fonts
{
    public const string Text = "Andika", Title = "Vollkorn";

    private sealed class Face
    {
        private readonly Lazy<SKTypeface> _typeface;
        private readonly Lazy<SKFont> _font;

        private readonly Predicate<int>? _only;

        public Face(string name, string file, float weight, Predicate<int>? only = null)
        {
            (Name, Weight, _only) = (name, weight, only);
            _typeface = new(() => Read(file) ?? Replacement(file));
            _font = new(() => new SKFont(Typeface));
        }

        public string Name { get; }
        public float Weight { get; }
        public SKTypeface Typeface => _typeface.Value;
        public bool IsOpen => _typeface.IsValueCreated;
        public bool Has(int character) => _only?.Invoke(character) != false && _font.Value.ContainsGlyph(character);
    }

    private static SKTypeface? Read(string file) => SKTypeface.FromFile(Assets.File("fonts/" + file));

    private static SKTypeface Replacement(string file)
    {
        Assets.Report($"No font {file}");
        string folder = Assets.File("fonts");
        var others = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.ttf").Order(StringComparer.Ordinal) : Enumerable.Empty<string>();
        return others.Select(other => Read(Path.GetFileName(other))).FirstOrDefault(face => face != null) ?? SKTypeface.Default;
    }

    // The order is the order of fallback; weight is extra boldness as a share of the type size, which evens out the faces.
    private static readonly Face[] Faces =
    [
        new(Text, "Andika-Bold.ttf", 0.018f),
        new(Title, "Vollkorn-Black.ttf", 0),
        new("Noto Kufi Arabic", "NotoKufiArabic-Bold.ttf", 0.012f),
        new("Nanum Square Round", "NanumSquareRoundEB.ttf", 0, IsHangul), // its punctuation isn't for Chinese
        new("LXGW WenKai", "LXGWWenKai-Bold.ttf", 0.036f), // by far the largest, so last
    ];

    private static bool IsHangul(int character) => character is >= 0x1100 and < 0x1200 or >= 0x3130 and < 0x3190 or >= 0xAC00 and < 0xD7B0;

    /// <summary>Whether the game brings a face that has this character.</summary>
    public static bool Has(int character) => Faces.Any(f => f.Has(character));

    static Fonts() => FontFallback.CharacterMatcher = new ByCharacter();

    public static FontMapper Mapper { get; } = new ByName();

    public static float Weight(SKTypeface typeface)
    {
        foreach (var face in Faces)
            if (face.IsOpen && ReferenceEquals(face.Typeface, typeface)) return face.Weight;
        return 0;
    }

    /// <summary>The title face has old-style digits that dance up and down, so numbers stay in the text face.</summary>
    public static IEnumerable<(string Text, string Face)> Split(string text, string face)
    {
        if (face != Title) return [(text, face)];
        return Numbers().Split(text).Where(part => part.Length > 0).Select(part => (part, char.IsAsciiDigit(part[^1]) || part[^1] == '%' ? Fonts.Text : face));
    }

    [GeneratedRegex(@"([+-]?\d[\d.,]*(?<=\d)%?)")]
    private static partial Regex Numbers();

    private sealed class ByName : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) => Faces.First(f => f.Name == style.FontFamily).Typeface;
    }

    private sealed class ByCharacter : ICharacterMatcher
    {
        // What none of our faces has (in a name that a player typed) comes from the system.
        public SKTypeface? MatchCharacter(string family, int weight, int width, SKFontStyleSlant slant, string[] tags, int character) =>
            Faces.FirstOrDefault(f => f.Has(character))?.Typeface ?? SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, character);
    }
}
