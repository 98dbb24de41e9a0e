using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>A weapon of the table, drawn when first seen and shared by all who show it.</summary>
public sealed class Weapon
{
    /// <summary>Weapons are pictures as well: "weapons/36" is sword 36, "weapons/36-broken" what is found of it.</summary>
    internal const string Icons = "weapons/";

    private const float IconSize = 128;
    private const float RimWidth = 2.6f;
    private const float IconShaft = 46; // long shafts are cut short in icons, so that the head can be large

    private static readonly SKColor Rim = SKColor.Parse("#D9C7E0");

    private static readonly Dictionary<string, Weapon[]> Racks = [];

    private readonly WeaponArt _art;
    private readonly FigurePictures _pictures;

    private Weapon(WeaponLook look, WeaponArt art)
    {
        (Look, _art) = (look, art);
        _pictures = new FigurePictures(look.Name, detail => new FigureParts([new FigureParts.Drawing("whole", WeaponArt.Area, canvas => art.Draw(canvas, look))], detail));
    }

    public WeaponLook Look { get; }

    /// <summary>All weapons, by sword number.</summary>
    public static Weapon[] All(string folder)
    {
        lock (Racks)
        {
            if (!Racks.TryGetValue(folder, out var rack)) Racks[folder] = rack = Read(folder);
            return rack;
        }
    }

    private static Weapon[] Read(string folder)
    {
        try
        {
            var art = new WeaponArt(new WeaponPieces(Path.Combine(folder, "weapons.svg")));
            return [.. WeaponLook.ReadAll(Path.Combine(folder, "swords.csv")).Select(look => new Weapon(look, art))];
        }
        catch (Exception fault)
        {
            Assets.Report($"The weapons can't be read: {fault.Message}");
            return [];
        }
    }

    internal static void ForgetAll()
    {
        lock (Racks) Racks.Clear();
    }

    /// <summary>The weapon of an attachment name such as "weapon/036".</summary>
    public static Weapon? Find(string folder, string attachment)
    {
        foreach (var weapon in All(folder))
            if (weapon.Look.Hand == attachment) return weapon;
        return null;
    }

    /// <summary>The weapon as it lies in a hand, its grip at 0,0, sharp enough for this many pixels per unit.</summary>
    public FigurePart? Draw(float pixels) => _pictures.Take(pixels)?["whole"];

    /// <summary>The picture of this name, null if there is no such weapon.</summary>
    internal static SKPicture? DrawIcon(string name)
    {
        string[] words = name[Icons.Length..].Split('-');
        var all = All(Assets.File("figures"));
        return int.TryParse(words[0], out int number) && number >= 0 && number < all.Length ? all[number].DrawIcon(words[^1] == "broken") : null;
    }

    /// <summary>The weapon in a square, blade towards the upper right.</summary>
    public SKPicture DrawIcon(bool broken)
    {
        var look = Look with { Grip = MathF.Min(Look.Grip, IconShaft) };
        void Turned(SKCanvas canvas, WeaponLook look)
        {
            canvas.RotateDegrees(45);
            if (broken) _art.DrawBroken(canvas, look);
            else _art.Draw(canvas, look);
        }
        // The weapon itself fills the square; its light and what flies around it may touch the edge.
        var solid = look with { Glow = SKColor.Empty, Aura = "" };
        using var trial = new FigureParts([new FigureParts.Drawing("icon", SKRect.Create(-300, -300, 600, 600), canvas => Turned(canvas, solid))], 0.5f);
        var ink = trial["icon"]!.Box;
        float room = Look.Aura != "" && !broken ? IconSize - 36 : IconSize - 9;

        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(IconSize, IconSize));
        canvas.Translate(IconSize / 2, IconSize / 2);
        canvas.Scale(MathF.Min(1, room / MathF.Max(ink.Width, ink.Height)));
        canvas.Translate(-ink.MidX, -ink.MidY);
        // Slots are dark, and so are some weapons: a pale rim sets off every one.
        using (var rim = new SKPaint { ImageFilter = SKImageFilter.CreateColorFilter(SKColorFilter.CreateBlendMode(Rim, SKBlendMode.SrcIn), SKImageFilter.CreateDilate(RimWidth, RimWidth)) })
        {
            canvas.SaveLayer(rim);
            Turned(canvas, solid);
            canvas.Restore();
        }
        Turned(canvas, look);
        return recorder.EndRecording();
    }
}
