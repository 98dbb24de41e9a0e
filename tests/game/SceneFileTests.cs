using AshenBloom.Engine;
using SkiaSharp;

namespace AshenBloom.Game.Tests;

public class SceneFileTests : GameTest
{
    public static TheoryData<string> WholeScenes()
    {
        string[] files = Directory.GetFiles(Path.Combine(GameWorld.FindFolder(), "game"), "*.scene.xml", SearchOption.AllDirectories);
        string all = string.Concat(files.Select(File.ReadAllText));
        return [.. files.Select(f => Path.GetFileName(f)[..^10]).Where(name => !all.Contains($"<include scene=\"{name}\"")).Order()];
    }

    [Theory]
    [MemberData(nameof(WholeScenes))]
    public void Everything_that_a_scene_names_exists(string scene)
    {
        world.Open(scene);
        var faults = new List<string>(world.Scenes!.Faults);
        foreach (var node in world.Root.Tree())
        {
            if (node.Get<Picture>() is { } picture)
                faults.AddRange(picture.Sprites.Append(picture.Sprite).Where(s => !string.IsNullOrEmpty(s) && Pictures.IsMissing(s))
                    .Select(s => $"{node} shows the picture {s}, which does not exist"));
        }
        using var surface = SKSurface.Create(new SKImageInfo(360, 640));
        world.Tick(1 / 60.0);
        world.Draw(surface.Canvas, 360, 640);
        faults.AddRange(world.Log.Lines.Where(l => l.StartsWith("Error", StringComparison.Ordinal)));
        Assert.True(faults.Count == 0, string.Join("\n", faults.Distinct()));
    }
}
