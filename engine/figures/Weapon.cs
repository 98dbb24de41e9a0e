using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>A weapon of the table, drawn when first seen and shared by all who hold it.</summary>
public sealed class Weapon
{
    private static readonly Dictionary<string, Weapon[]> Racks = [];

    private FigureParts? _parts;

    private Weapon(SwordLook look) => Look = look;

    public SwordLook Look { get; }

    /// <summary>All weapons, by sword number.</summary>
    public static Weapon[] All(string folder)
    {
        lock (Racks)
        {
            if (!Racks.TryGetValue(folder, out var rack))
                Racks[folder] = rack = [.. SwordLook.LoadAll(Path.Combine(folder, "swords.csv")).Select(l => new Weapon(l))];
            return rack;
        }
    }

    /// <summary>The weapon of an attachment name such as "weapon/036".</summary>
    public static Weapon? Find(string folder, string attachment)
    {
        foreach (var weapon in All(folder))
            if (weapon.Look.Hand == attachment) return weapon;
        return null;
    }

    /// <summary>The whole weapon, its grip at 0,0, sharp enough for this many pixels per unit.</summary>
    public FigurePart? Draw(float pixels)
    {
        if (_parts == null || _parts.Detail < pixels || _parts.Detail > pixels * 3)
        {
            _parts?.Dispose();
            _parts = new FigureParts([new FigureParts.Drawing("whole", SwordArt.Area, canvas => SwordArt.Draw(canvas, Look))], FigureLook.StepAbove(pixels * 1.15f));
        }
        return _parts["whole"];
    }
}
