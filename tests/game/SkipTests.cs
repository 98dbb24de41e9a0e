using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

public class SkipTests : GameTest
{
    private readonly game_manager game;

    public SkipTests() => game = Play();

    [Fact]
    public void A_clear_may_jump_over_known_stages()
    {
        // Draws are shares of 100.
        foreach (var (stage, story, revivals, artifact, draw, second, jump) in ((int, int, int, int, int, int, int)[])
        [
            (120, 300, 50, 0, 59, 0, 1), (120, 300, 50, 0, 60, 0, 0), (120, 300, 10, 0, 34, 0, 1), (120, 300, 10, 0, 35, 0, 0),
            (298, 300, 50, 0, 0, 0, 1), (299, 300, 50, 0, 0, 0, 0),
            (120, 0, 50, 5, 0, 28, 3), (120, 0, 50, 5, 0, 29, 5), (120, 0, 50, 5, 0, 37, 5), (120, 0, 50, 5, 0, 38, 1),
        ])
            Assert.Equal((stage, draw, second, jump), (stage, draw, second, Jump(stage, story, revivals, artifact, draw, second)));
        damage_num_script.spike = true; // slain at one blow
        Assert.Equal((1, 0), (Jump(120, 300, 0, 0, 79, 0), Jump(120, 300, 0, 0, 80, 0)));
    }

    [Fact]
    public void Stages_that_the_story_needs_are_never_jumped_from()
    {
        int[] first = [249, 349, 399, 506, 595, 695, 795, 995, 1096, 1195, 1395], last = [250, 350, 400, 510, 600, 700, 800, 1000, 1100, 1200, 1400];
        foreach (var (from, to) in first.Zip(last))
            Assert.Equal([1, 0, 0, 1], ((int[])[from - 1, from, to, to + 1]).Select(stage => Jump(stage, 2000, 50, 0, 0, 0)));
    }

    private int Jump(int stage, int story, int revivals, int artifact, int draw, int second)
    {
        (stage_num, event_ok_count, revival_count, better_artifact_level[6]) = (stage, story, revivals, artifact);
        world.Random.Next.Clear();
        foreach (int share in (int[])[draw, second]) world.Random.Next.Enqueue((share + 0.5) / 100);
        game.stage_skip_text.Text = "";
        game.lunhui_stage_plus();
        int jump = stage_num - stage;
        Assert.Equal(jump > 0 ? $"跳关x{jump}成功!" : "", game.stage_skip_text.Text);
        return jump;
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
