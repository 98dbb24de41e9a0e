using SkiaSharp;
using Topten.RichTextKit;

namespace AshenBloom.Engine;

/// <summary>The faces in assets/fonts, each opened when its letters are first needed.</summary>
internal static class Fonts
{
    public const string Text = "Andika", Title = "Vollkorn";

    private sealed class Face
    {
        readonly Lazy<SKTypeface> typeface;
        readonly Lazy<SKFont> font;
        public readonly string Name;
        public readonly float Weight;

        public Face(string name, string file, float weight)
        {
            (Name, Weight) = (name, weight);
            typeface = new(() => SKTypeface.FromFile(Assets.File("fonts/" + file)) ?? throw new FileNotFoundException("A font is missing", file));
            font = new(() => new SKFont(Typeface));
        }


        public SKTypeface Typeface => typeface.Value;
        public bool IsOpen => typeface.IsValueCreated;
        public bool Has(int character) => font.Value.ContainsGlyph(character);
    }

    // The order is the order of fallback; weight is extra boldness as a share of the type size, which evens out the faces.
    private static readonly Face[] Faces =
    [
        new(Text, "Andika-Bold.ttf", 0.018f),
        new(Title, "Vollkorn-Black.ttf", 0),
        new("Noto Kufi Arabic", "NotoKufiArabic-Bold.ttf", 0.012f),
        new("LXGW WenKai", "LXGWWenKai-Bold.ttf", 0.036f), // by far the largest, so last
    ];

    public static FontMapper Mapper { get; } = new ByName();

    static Fonts() => FontFallback.CharacterMatcher = new ByCharacter();

    public static float Weight(SKTypeface typeface)
    {
        foreach (var face in Faces)
            if (face.IsOpen && ReferenceEquals(face.Typeface, typeface)) return face.Weight;
        return 0;
    }

    private sealed class ByName : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) =>
            Faces.First(f => f.Name == style.FontFamily).Typeface;
    }

    private sealed class ByCharacter : ICharacterMatcher
    {
        // What none of our faces has (in a name that a player typed) comes from the system.
        public SKTypeface? MatchCharacter(string family, int weight, int width, SKFontStyleSlant slant, string[] tags, int character) =>
            Faces.FirstOrDefault(f => f.Has(character))?.Typeface ?? SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, character);
    }
}
