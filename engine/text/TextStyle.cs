using System.Collections.Frozen;
using System.Text.Json;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>How letters are painted. Outline and drop are shares of the type size, so a style works at every size.</summary>
public sealed record TextStyle(SKColor Fill, SKColor? FillBottom = null, SKColor? Outline = null, float OutlineWidth = 0.2f, float Drop = 0.06f, string Face = Fonts.Text)
{
    private static FrozenDictionary<string, TextStyle>? _named;

    /// <summary>A style of assets/ui/text-styles.json. An unknown name looks like "number" and is logged.</summary>
    public static TextStyle Named(string name)
    {
        var all = _named ??= Read();
        if (all.TryGetValue(name, out var style)) return style;
        Assets.Report($"No text style {name}");
        return all["number"];
    }

    public static IEnumerable<string> Names => (_named ??= Read()).Keys.Order();

    public static void Reload() => _named = null;

    private static FrozenDictionary<string, TextStyle> Read()
    {
        using var table = JsonDocument.Parse(File.ReadAllText(Assets.File("ui/text-styles.json")));
        return table.RootElement.EnumerateObject().ToFrozenDictionary(s => s.Name, s =>
        {
            SKColor? Colour(string key) => s.Value.TryGetProperty(key, out var v) ? SKColor.Parse(v.GetString()) : null;
            float Number(string key, float usual) => s.Value.TryGetProperty(key, out var v) ? v.GetSingle() : usual;
            return new TextStyle(Colour("fill") ?? SKColors.White, Colour("fillBottom"), Colour("outline"), Number("outlineWidth", 0.2f), Number("drop", 0.06f),
                s.Value.TryGetProperty("face", out var face) ? face.GetString()! : Fonts.Text);
        });
    }
}
