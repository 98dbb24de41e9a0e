/*
 * Checks the row of arrows that the player answers by tapping left or right. The constructor
 * starts the game and Open puts it by hand into a running battle, with so much health that nobody
 * falls. A test taps, lets frames pass and then reads combo_count, command_now_num and
 * command_start: whether the tap matched, which side comes next and whether taps are accepted at
 * all. Time has to pass between taps, because the row moves on only with the frames.
 */
namespace AshenBloom.Game.Tests;

/// <summary>The tap commands. No monster stands there: what counts is which taps match, and what comes next.</summary>
public class CommandTests : GameTest
{
    private readonly game_manager manager;

    public CommandTests()
    {
        manager = Play();
        Run(0.1);
        Open();
    }

    private void Open()
    {
        game_manager.battle_start = game_manager.command_start = true;
        player_act.battle_ready = 1;
        monster_script.monster_hp = battle_ui_script.hp_monster_now = 1_000_000;
        battle_ui_script.hp_player_now = game_manager.player_max_hp = 1_000_000;
        battle_ui_script.player_hp_percent = 1;
    }

    // Neither fever nor a blow of the monster comes between.
    private static void KeepCalm()
    {
        battle_ui_script.hp_monster_now = 1_000_000;
        battle_ui_script.fever_num = 0;
        battle_ui_script.monstart_attack_x_pos = 68;
    }

    /// <summary>
    /// Side 0 is left and anything else is right, so the 2 of an arrow that accepts either side
    /// goes to the right.
    /// </summary>
    private void Tap(int side)
    {
        if (side == 0) manager.left_tab();
        else manager.right_tab();
    }

    /// <summary>
    /// Looks through the whole tree at each use, so the positions are the current ones.
    /// </summary>
    private IEnumerable<command_script> Pairs => world.Root.Tree().Select(n => n.Get<command_script>()).OfType<command_script>();

    // The arrow that the marker takes next: the first one that it has not reached.
    private int Coming() => Pairs.Where(pair => pair.command_2.X + game_manager.command_now_x_pos[2] < 471).MaxBy(pair => pair.command_2.X)!.ran_set_command - 1;

    [Theory]
    [InlineData(2)]
    [InlineData(6)]
    [InlineData(30)]
    public void Every_tap_brings_the_next_arrow_however_fast_they_come(int framesBetweenTaps)
    {
        for (int tap = 1; tap <= 1100; tap++)
        {
            KeepCalm();
            // Has to be read before the tap, which moves the row on.
            int next = Coming();
            Tap(game_manager.command_now_num);
            for (int i = 0; i < framesBetweenTaps; i++) world.Tick(1 / 60.0);
            Assert.Equal(tap, game_manager.combo_count);
            Assert.Equal(next, game_manager.command_now_num);
        }
        Run(1);
        // At rest the arrows stand one step apart again, the first one beside the marker.
        var places = Pairs.Select(pair => pair.command_2.X + pair.command_2.Parent!.X).Order();
        // The places are 74 apart, starting at 100. The tolerance of 0.1 catches small errors that
        // would add up over 1100 taps.
        Assert.All(places.Zip([100f, 174, 248, 322, 396, 470]), p => Assert.Equal(p.Second, p.First, 0.1f));
    }

    [Fact]
    public void A_wrong_tap_closes_the_commands_for_a_moment_and_a_second_tap_in_the_same_frame_is_nothing()
    {
        Tap(game_manager.command_now_num);
        // No frame has passed, so this tap must neither add to the combo nor count as a miss.
        Tap(game_manager.command_now_num);
        Assert.Equal(1, game_manager.combo_count);

        Run(0.1);
        // Taking the side from 1 turns 0 into 1 and 1 into 0, which gives the wrong tap. The
        // commands are still closed after 0.4 s and open again by 0.7 s.
        Tap(1 - game_manager.command_now_num);
        Assert.False(game_manager.command_start);
        Run(0.4);
        Assert.False(game_manager.command_start);
        Run(0.3);
        Assert.True(game_manager.command_start);
    }

    [Fact]
    public void After_fever_six_arrows_pass_before_misses_count()
    {
        game_manager.command_now_num = 0;
        command_script.fever_end_delay = 6;
        for (int left = 6; left > 0; left--)
        {
            // A wrong tap costs nothing here and does not use up the delay; only the right one
            // after it takes 1 off. Once six are gone, the same wrong tap closes the commands.
            Tap(1 - game_manager.command_now_num);
            Assert.True(game_manager.command_start);
            Assert.Equal(left, command_script.fever_end_delay);
            Tap(game_manager.command_now_num);
            Run(0.2);
        }
        Assert.Equal((6, 0), (game_manager.combo_count, command_script.fever_end_delay));
        Tap(1 - game_manager.command_now_num);
        Assert.False(game_manager.command_start);
    }

    [Fact]
    public void Arrows_that_fever_painted_accept_either_side_when_it_is_over()
    {
        battle_ui_script.fever_num = 99;
        battle_ui_script.instance.fever_plus();
        Run(1.7);
        battle_ui_script.fever_num = -1;
        for (int arrow = 1; arrow <= 6; arrow++)
        {
            KeepCalm();
            Run(0.2);
            Assert.Equal(2, game_manager.command_now_num);
            Tap(0);
        }
        Run(0.2);
        // The delay is used up, but the seventh arrow was painted during fever as well and still
        // accepts either side. Ordinary arrows follow only after it.
        Assert.Equal((6, 0, 2), (game_manager.combo_count, command_script.fever_end_delay, game_manager.command_now_num));
        Tap(0);
        Run(0.2);
        Assert.NotEqual(2, game_manager.command_now_num);
    }

    // Draws as shares: the first chooses between rolling anew and the rule's own way.
    [Theory]
    [InlineData(1, 99, new[] { 0.5 }, 1)] // easy: keeps the direction
    [InlineData(1, 99, new[] { 0.1, 0.2 }, 0)] // … or rolls
    [InlineData(1, 100, new[] { 0.2 }, 0)]
    [InlineData(1, 250, new[] { 0.7 }, 1)]
    [InlineData(1, 251, new[] { 0.2 }, 0)] // hard: flips
    [InlineData(5, 0, new[] { 0.2 }, 0)]
    [InlineData(5, 0, new[] { 0.7, 0.7 }, 1)]
    public void Arrows_change_more_often_as_the_combo_grows(int subStage, int combo, double[] draws, int expected)
    {
        (game_manager.stage_sub_num, game_manager.combo_count, command_script.ran_command) = (subStage, combo, 1);
        foreach (double draw in draws) world.Random.Next.Enqueue(draw);
        world.Root.Find("command_2_3")!.Get<command_script>()!.ran_set();
        Assert.Equal(expected, command_script.ran_command);
        // An empty queue shows which way was taken: keeping or flipping the direction uses one
        // draw, rolling anew uses a second.
        Assert.Empty(world.Random.Next);
    }

    [Fact]
    public void A_command_attack_wants_its_six_arrows_in_order()
    {
        monster_script.boss_big_attack = true;
        manager.command_attack_command_set();
        // No frame has passed since the attack was set up, so both taps come too early. The step
        // must stay at -1 and not count them as misses.
        Tap(0);
        Tap(1);
        Assert.Equal(-1, game_manager.command_attack_step);

        Run(0.1);
        for (int arrow = 1; arrow <= 6; arrow++)
        {
            Assert.Equal(arrow, game_manager.command_attack_step);
            // The list of wanted sides is read from 1, like the steps. The sixth right tap
            // completes the combo and sets off the hero's act.
            Tap(manager.command_attack_what[arrow]);
        }
        Assert.Equal(6, game_manager.combo_count);
        Assert.Equal(1, player_act.instance.act_ran);
    }

    [Fact]
    public void Attacks_follow_one_another_in_a_ring()
    {
        // Five attacks are played where there are four animations, so the fifth shows the return
        // to the first.
        string[] played = [.. Enumerable.Range(0, 5).Select(_ =>
        {
            player_act.instance.player_act_ani();
            return player_act.instance.player_skeleton_ani.Animation;
        })];
        Assert.Equal(["attack_1", "attack_2", "attack_3", "attack_4", "attack_1"], played);
    }

    [Fact]
    public void A_long_road_begins_again_without_anybody_seeing_it()
    {
        const float far = 349_900, tile = 1749;
        var player = player_act.instance;
        player.player_obj.X = player.player_taget_x = far;
        player.camera_obj.X = far + 80;
        player.bg_1_set.X = far * 0.65f;
        player_act.player_go_right_bool = true;
        // The tick is almost without length, so the hero's running adds nothing and what is
        // measured is the jump alone.
        world.Tick(1e-6);
        Assert.Equal(100, player.player_obj.X, 1f);
        Assert.Equal(80, player.camera_obj.X - player.player_obj.X, 1f);
        float moved = (far * 0.65f - player.bg_1_set.X) / tile;
        // The background may only jump by whole tiles of 1749, since any fraction would show as a
        // jerk. The camera likewise keeps its 80 ahead of the hero.
        Assert.Equal(MathF.Round(moved), moved, 0.001f);
    }
}
