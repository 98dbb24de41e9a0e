using System.Xml.Linq;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>One outline of a piece and the material that colours it.</summary>
internal sealed record WeaponShape(string Material, SKPath Path);

/// <summary>The blades, guards and other pieces that weapons are put together from.</summary>
internal sealed class WeaponPieces
{
    private readonly Dictionary<string, WeaponShape[]> _pieces;

    public WeaponPieces(string path)
    {
        var svg = XDocument.Load(path).Root!;
        var ns = svg.Name.Namespace;
        _pieces = svg.Elements(ns + "g").ToDictionary(g => g.Attribute("id")!.Value, g => g.Elements(ns + "path")
            .Select(p => new WeaponShape(p.Attribute("class")!.Value, SKPath.ParseSvgPathData(p.Attribute("d")!.Value))).ToArray());
    }

    /// <summary>A piece such as "blade-saber", stretched and put in its place.</summary>
    public IEnumerable<WeaponShape> Place(string id, SKMatrix place)
    {
        if (!_pieces.TryGetValue(id, out var shapes)) throw new InvalidDataException($"weapons.svg has no piece \"{id}\".");
        foreach (var shape in shapes)
        {
            var path = new SKPath(shape.Path);
            path.Transform(place);
            yield return shape with { Path = path };
        }
    }
}
