/*
 * Checks which scenery a stage gets, and that a change begun during another one still ends with
 * full light.
 */
namespace AshenBloom.Game.Tests;

public class BackgroundTests : GameTest
{
    /// <summary>
    /// The pairs 500 and 501 hold the border between two sets, and 501 and 1000 share one.
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(500, 3)]
    [InlineData(501, 8)]
    [InlineData(1000, 8)]
    public void Stages_have_their_places(int stage, int set)
    {
        Play();
        game_manager.stage_num = stage;
        bg_repeat_script.instance.bg_set();
        Assert.Equal(set, bg_repeat_script.bg_name);
    }

    [Theory]
    [InlineData(0.3)]
    [InlineData(1)]
    public void Two_changes_in_a_row_end_in_light(double between)
    {
        Play();
        var ground = world.Root.Find("ground_set")!.Get<SceneryLayer>()!;
        game_manager.stage_num = 1;
        bg_repeat_script.instance.bg_set();
        Run(between);
        int light = ground.Colour.Red;
        game_manager.stage_num = 8;
        bg_repeat_script.instance.bg_set();
        bg_repeat_script.instance.bg_dark();
        // Allows 14 steps of darkening at most, so a jump to black or back to full light fails.
        Assert.InRange(ground.Colour.Red, light - 14, light); // goes on from where it was
        Run(2);
        Assert.Equal((255, 1f, 7),
            (ground.Colour.Red, world.Root.Find("wood_set")!.Get<SceneryLayer>()!.Alpha, world.Root.Find("scenery")!.Get<Scenery>()!.Set));
    }
}
