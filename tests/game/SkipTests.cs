using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

public class SkipTests : GameTest
{
    // Draws are shares of 100.
    [Theory]
    [InlineData(120, 300, 50, 0, 59, 0, 1)]
    [InlineData(120, 300, 50, 0, 60, 0, 0)]
    [InlineData(120, 300, 10, 0, 34, 0, 1)]
    [InlineData(120, 300, 10, 0, 35, 0, 0)]
    [InlineData(299, 300, 50, 0, 0, 0, 0)]
    [InlineData(250, 300, 50, 0, 0, 0, 0)]
    [InlineData(1098, 1200, 50, 0, 0, 0, 0)]
    [InlineData(120, 0, 50, 5, 0, 28, 3)]
    [InlineData(120, 0, 50, 5, 0, 37, 5)]
    [InlineData(120, 0, 50, 5, 0, 38, 1)]
    public void A_clear_may_jump_over_known_stages(int stage, int story, int revivals, int artifact, int draw, int second, int jump)
    {
        var game = Play();
        (stage_num, event_ok_count, revival_count, better_artifact_level[6]) = (stage, story, revivals, artifact);
        world.Random.Next.Enqueue((draw + 0.5) / 100);
        world.Random.Next.Enqueue((second + 0.5) / 100);
        game.lunhui_stage_plus();
        Assert.Equal(stage + jump, stage_num);
        if (jump > 0) Assert.Equal($"跳关x{jump}成功!", game.stage_skip_text.Text);
    }

    [Fact]
    public void The_title_names_the_beaten_stage_until_the_party_goes_on()
    {
        var game = Play();
        (stage_num, event_ok_count, revival_count) = (120, 300, 50);
        text_script.instance.stage_num_set();
        string beaten = Text("stage_num_text");
        player_act.instance.event_chk_bool = true;
        world.Random.Next.Enqueue(0);
        game.lunhui_stage_plus();
        Assert.Equal((121, beaten), (stage_num, Text("stage_num_text")));
        player_act.instance.next_stage_corou_start();
        Assert.Contains(" 122 ", Text("stage_num_text"));
    }
}
