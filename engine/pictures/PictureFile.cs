using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>A picture file's text and its measures, which are wanted long before anything is drawn.</summary>
internal sealed partial class PictureFile
{
    private const string StandIn = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" data-slice="16"><rect x="2" y="2" width="44" height="44" rx="12" fill="#6E6478" fill-opacity=".35"/></svg>""";

    public readonly string Svg = "";

    /// <summary>Set where the program draws the picture itself.</summary>
    public readonly SKPicture? Drawn;

    /// <summary>The picture's box around the file's own origin.</summary>
    public readonly SKRect Area;

    /// <summary>Corners that keep their shape; 0 if the picture is no frame.</summary>
    public readonly float SliceX, SliceY;

    public readonly bool IsMissing;

    public PictureFile(SKPicture drawn) => (Drawn, Area) = (drawn, drawn.CullRect);

    public PictureFile(string? svg = null)
    {
        IsMissing = svg == null;
        Svg = svg ?? StandIn;
        var box = Numbers(ViewBox().Match(Svg));
        if (box.Length != 4 || !(box[2] > 0 && box[3] > 0)) throw new InvalidDataException("it needs a viewBox");
        Area = SKRect.Create(box[0], box[1], box[2], box[3]);
        var slice = Numbers(Slice().Match(Svg));
        if (slice.Length > 0) (SliceX, SliceY) = (slice[0], slice[^1]);
    }

    private static float[] Numbers(Match match) => match.Success
        ? [.. match.Groups[1].Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(n => float.Parse(n, CultureInfo.InvariantCulture))] : [];

    [GeneratedRegex("<svg[^>]*viewBox=\"([^\"]+)\"")]
    private static partial Regex ViewBox();

    [GeneratedRegex("<svg[^>]*data-slice=\"([^\"]+)\"")]
    private static partial Regex Slice();
}
