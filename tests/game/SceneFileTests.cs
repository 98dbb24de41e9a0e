using SkiaSharp;

namespace AshenBloom.Game.Tests;

/// <summary>Scene files and components agree: every name means one thing, and every field has its object.</summary>
public class SceneFileTests : GameTest
{
    public static TheoryData<string> WholeScenes()
    {
        string[] files = Directory.GetFiles(Path.Combine(GameWorld.FindFolder(), "game"), "*.scene.xml", SearchOption.AllDirectories);
        string all = string.Concat(files.Select(File.ReadAllText));
        return [.. files.Select(f => Path.GetFileName(f)[..^10]).Where(name => !name.StartsWith("panel-") && !all.Contains($"<include scene=\"{name}\"")).Order()];
    }

    [Theory]
    [MemberData(nameof(WholeScenes))]
    public void Everything_that_a_scene_names_exists(string scene)
    {
        world.Open(scene);
        Assert.Equal([], world.Scenes!.Faults);

        using var surface = SKSurface.Create(new SKImageInfo(360, 640));
        world.Tick(1 / 60.0);
        world.Draw(surface.Canvas, 360, 640);
        Assert.DoesNotContain(world.Log.Lines, line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Theory]
    [MemberData(nameof(WholeScenes))]
    public void Every_button_is_large_enough_for_a_finger(string scene)
    {
        const float least = 50;
        world.Open(scene);
        var narrow = from node in world.Root.Tree()
                     where !node.IsStandIn && !node.ToString().Contains("test_btn") && // the developers have a mouse
                           node.Get<Button>() is { } button && MathF.Min(button.Reach.X, button.Reach.Y) < least
                     select $"{node} {node.Get<Button>()!.Reach}";
        Assert.Equal([], narrow);
    }

    [Fact]
    public void A_picture_button_answers_off_its_middle()
    {
        Play();
        Run(1);
        world.Tap(320, 445); // a corner of the free chest
        Run(0.2);
        Assert.True(game_manager.instance.bonus_pop.Shown);
    }
}
