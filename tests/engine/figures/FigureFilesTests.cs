/*
 * Checks how rigs, looks and weapons are read from files, and what takes the place of those
 * missing or damaged. The constructor writes two rigs, the second extending the first, and four
 * looks whose body is a plain coloured rectangle, so that one pixel tells which look was drawn.
 * Tests then load them by name from the temporary folder, which Dispose deletes. The weapon test
 * copies the game's own files there before it damages the table.
 */
using SkiaSharp;
using Xunit;

namespace AshenBloom.Engine.Tests;

/// <summary>Rigs and looks written for these tests, in a folder of their own.</summary>
public sealed class FigureFilesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("figures").FullName;

    public FigureFilesTests()
    {
        Write("rigs/stick.json", """
            { "bones": { "root": { "at": [0, 0] }, "arm": { "parent": "root", "at": [0, -10] } },
              "slots": { "body": "root", "arm": "arm" },
              "animations": {
                "idle": { "length": 1, "loop": true, "keys": [ { "t": 0, "pose": { "arm": 0 } } ] },
                "walk": { "length": 2, "loop": true, "keys": [ { "t": 0, "pose": { "arm": 5 } } ] } },
              "as": { "stroll": "walk" } }
            """);
        // The hand is listed before the wrist it hangs on, so the bones cannot simply be kept in
        // file order. The walk here gives no arm pose, unlike the one it replaces.
        Write("rigs/knight.json", """
            { "extends": "stick",
              "bones": { "hand": { "parent": "wrist", "at": [0, -2] }, "wrist": { "parent": "arm", "at": [0, -5] } },
              "slots": { "body": "root", "cape": "root", "shield": "hand" },
              "animations": { "walk": { "length": 3, "keys": [ { "t": 0, "pose": { "hand": 5 } }, { "t": 0.5, "mark": "hit" } ] } },
              "as": { "k_idle": "idle", "k_walk": "walk", "k_carry": { "play": "walk", "pose": { "arm": 9 } } } }
            """);
        Draw("stick.plain", "data-rig='stick' data-scale='175'", "red");
        Draw("stick.mirrored", "data-base='stick.plain' data-scale='-20'", "lime");
        // Gives no scale of its own; the 175 expected below comes from its base.
        Draw("knight.new", "data-rig='knight' data-base='stick.plain'", "blue");
        Draw("tavish.mdefault", "data-rig='stick'", "white");
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    private void Write(string file, string text)
    {
        string path = Path.Combine(_folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>
    /// The group's id is the slot it belongs to. The rectangle reaches from the origin to 10 above
    /// it, and as far to the left as to the right, so mirroring does not move it.
    /// </summary>
    private void Draw(string name, string attributes, string colour) => Write($"looks/{name}.svg",
        $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='-20 -20 40 40' {attributes}><g id='body'><rect x='-10' y='-10' width='20' height='10' fill='{colour}'/></g></svg>");

    [Fact]
    public void ARigTakesOverWhatItExtends()
    {
        var rig = FigureRig.Find(Path.Combine(_folder, "rigs", "knight.json"));
        // The knight's own slots come first in their order, and the inherited arm, which it does
        // not name, follows.
        Assert.Equal(["body", "cape", "shield", "arm"], rig.Slots.Select(s => s.Name));
        // A parent stands before its children, so one pass through the array meets it first.
        Assert.All(rig.Bones.Index(), b => Assert.True(b.Item.Parent < b.Index));
        Assert.Equal(3, rig.Clips["walk"].Length);
        Assert.Equal(0.5f, rig.Clips["walk"].Marks["hit"]);
        Assert.Same(rig.Clips["walk"], rig.Clips["k_walk"]);
        Assert.Same(rig.Clips["walk"], rig.Clips["stroll"]); // the inherited alias means the new walk
        Assert.Equal(1, rig.Clips["k_idle"].Length);
        Assert.Same(rig.Clips["idle"], rig.FindClip("unheard of"));

        float ArmTurn(string clip)
        {
            // The setup pose belongs to the rig, so sampling works on a copy.
            var pose = (float[])rig.SetupPose.Clone();
            rig.Clips[clip].Sample(0.4f, pose, new string?[rig.Slots.Length]);
            // A bone has PerBone numbers in a row, the first being its turn.
            return pose[rig.FindBone("arm") * FigureRig.PerBone];
        }
        // The knight's walk replaces the stick's as a whole: the old arm turn of 5 is gone and the
        // setup's 0 remains. The pose in k_carry is laid over that same walk.
        Assert.Equal((0, 9), (ArmTurn("k_walk"), ArmTurn("k_carry")));
    }

    [Theory]
    [InlineData("stick.plain", 175, false, "red")]
    [InlineData("stick.mirrored", -20, false, "lime")]
    [InlineData("knight.new", 175, false, "blue")]
    [InlineData("knight.old", 175, true, "blue")] // another skin of the same figure
    [InlineData("knightess.new", 175, true, "blue")]
    [InlineData("dragon.red", 1, true, "white")] // nothing alike: the hero
    public void AMissingLookHasAStandIn(string name, float scale, bool standIn, string colour)
    {
        var look = FigureLook.Find(_folder, name);
        Assert.Equal((scale, standIn), (look.Scale, look.IsStandIn));

        using var picture = new SKBitmap(40, 40);
        using var canvas = new SKCanvas(picture);
        // Brings the figure's origin to (20, 20), so the pixel read at (20, 15) lies just above
        // it, where the body is.
        canvas.Translate(20, 20);
        var figure = new Figure(look);
        // An unknown animation must not keep the figure from being drawn.
        figure.Track.Set("unheard of", true);
        figure.Draw(canvas);
        Assert.Equal(colour switch { "red" => SKColors.Red, "lime" => SKColors.Lime, "blue" => SKColors.Blue, _ => SKColors.White }, picture.GetPixel(20, 15));
    }

    [Fact]
    public void ADamagedWeaponCostsNothingButItself()
    {
        File.Copy(Assets.File("figures/weapons.svg"), Path.Combine(_folder, "weapons.svg"));
        string[] rows = File.ReadAllLines(Assets.File("figures/swords.csv"));
        rows[4] = rows[4][..20]; // cut, as while it is being saved
        rows[5] = rows[5].Replace(",bone,", ",no such guard,");
        File.WriteAllLines(Path.Combine(_folder, "swords.csv"), rows);

        var weapons = Weapon.All(_folder);
        Assert.Equal(rows.Length - 1, weapons.Length);
        Assert.All(weapons.Index(), w => Assert.Equal(w.Index != 4, w.Item.Draw(0.25f) != null));
    }

    [Fact]
    public void ColoursAndFadingReachThePicture()
    {
        SKColor Paint(Action<Figure> change)
        {
            var figure = new Figure(FigureLook.Find(_folder, "tavish.mdefault"));
            change(figure);
            using var picture = new SKBitmap(40, 40);
            using var canvas = new SKCanvas(picture);
            // On black, fading shows as a darker colour: white at half strength gives about 127.
            canvas.Clear(SKColors.Black);
            canvas.Translate(20, 20);
            figure.Draw(canvas);
            return picture.GetPixel(20, 15);
        }
        Assert.Equal(SKColors.Red, Paint(f => f.Tint = SKColors.Red));
        // The tint multiplies white to red and the flash is added to it: red and lime make yellow.
        Assert.Equal(SKColors.Yellow, Paint(f => (f.Tint, f.Flash) = (SKColors.Red, SKColors.Lime)));
        Assert.InRange(Paint(f => f.Alpha = 0.5f).Red, 126, 129);
        Assert.Equal(SKColors.Black, Paint(f => f.Alpha = 0));
    }
}
