/*
 * Plays the running dungeon with a simulated player and checks the goal, the falls and the jump.
 * JumpNow decides at each frame by asking Survives, which moves a copy of the hero's position over
 * the course's ground and traps. That forecast repeats the game's own motion in the same frame
 * length, so a change to the hero's speed or jump must be made in both places.
 */
namespace AshenBloom.Game.Tests;

public class RunnerTests : GameTest
{
    /// <summary>
    /// One step serves the world's ticks and the forecast alike.
    /// </summary>
    private const float frame = 1 / 60f;

    private readonly player_act hero;

    public RunnerTests()
    {
        // The keys must be stored before Play, as the start reads them.
        store.Set("KEY_TOTAL", 500);
        Play();
        hero = player_act.instance;
        Run(1);
    }

    private void Start()
    {
        hero.dungeon_no_cost_chk();
        hero.dungeon_start_adven();
        while (player_act.battle_ready != player_act.runner_phase) world.Tick(frame);
    }

    /// <summary>Looks ahead as a player does: jumps late, but never so late that the next moment would be too late.</summary>
    private bool JumpNow()
    {
        if (!player_act.jump_ready) return false;
        // Waiting 0.06 s means four steps of 1/60 s, or 24 units at 360 a second. The hero jumps
        // only when that wait would leave no way on and a jump now still does.
        return !Survives(jump: false, after: 0.06f) && Survives(jump: true, after: 0);
    }

    // Runs on for a moment, jumps or not, and asks whether any later jump still leads on.
    private bool Survives(bool jump, float after, int depth = 3)
    {
        var course = adven_script.instance;
        float x = hero.player_obj.X, y = hero.player_obj.Y;
        return Search(x, y, jump, after, depth);

        // Runs for the given time, then jumps if told to, then looks for a way on. It works on its
        // own x and y, so each branch starts from the same spot and the hero himself isn't moved.
        bool Search(float x, float y, bool jump, float run, int depth)
        {
            for (float t = 0; t < run; t += frame)
                if (!Step(ref x, ref y)) return false;
            if (jump)
            {
                // The pull is chosen so that a jump is back at its starting height after 0.7 s:
                // the height up * t - pull * t * t / 2 is 0 again at t = 2 * up / pull.
                float up = player_act.jump_up, pull = 2 * up / 0.7f;
                while (true)
                {
                    float to = y + up * frame - pull * frame * frame / 2;
                    x += (360 + player_act.jump_forward) * frame;
                    // On the way up the lower bound is y itself; only on the way down does it
                    // reach to the new height.
                    float ground = course.ground_below(x, y, MathF.Min(y, to), -6);
                    up -= pull * frame;
                    if (course.trap_touched(x, to)) return false;
                    // He lands only while falling. The trap is checked first, so one at the
                    // landing place still ends the branch.
                    if (up <= 0 && to <= ground) { y = ground; break; }
                    y = to;
                }
            }
            // With no jumps left to plan, a landing without a trap counts as success.
            if (depth == 0) return true;
            // From here: run on as far as it goes, or jump somewhere on the way.
            for (int i = 0; i < 75; i++)
            {
                // A jump is tried at each third step, 18 units apart, which makes 25 tries in 75
                // steps (1.25 s) and keeps the search small at three levels.
                if (i % 3 == 0 && Search(x, y, true, 0, depth - 1)) return true;
                if (!Step(ref x, ref y)) return false;
            }
            return true;
        }

        bool Step(ref float x, ref float y)
        {
            x += 360 * frame;
            // Running only ever lowers the hero: past an edge he is on the ground below at once,
            // and he gets higher only by jumping.
            float ground = course.ground_below(x, y, y - 1, -6);
            if (ground < y) y = ground;
            return !course.trap_touched(x, y);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whoever_jumps_in_time_reaches_the_goal(int course)
    {
        // Takes one to three numbers from the random source before the start, so that each case
        // meets different draws.
        for (int i = 0; i < course; i++) world.Random.Whole(0, 9);
        Start();
        // The limit of 90 s ends a run that never finishes, and the asserts then report it.
        for (double end = world.Time.Now + 90; player_act.adven_bool && world.Time.Now < end;)
        {
            if (JumpNow()) hero.player_jump();
            world.Tick(frame);
        }
        Assert.Equal(1, store.GetInt("DUNGEON_WIN"));
        Assert.False(player_act.adven_bool);
        Run(15); // an artifact takes 3 s more
        Assert.Equal((5, false), (player_act.battle_ready, home_ui_script.home_ui_close));
    }

    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 3)]
    public void The_second_trap_ends_the_run_or_with_the_artifact_the_third(int artifact, int falls)
    {
        game_manager.artifact_shop[1] = artifact;
        Start();
        var courses = new HashSet<string>();
        int fallen = 0;
        bool ran = false;
        for (double end = world.Time.Now + 90; player_act.battle_ready != 5 && world.Time.Now < end; world.Tick(frame))
        {
            // A fall is the moment when the run was on at the last tick and is off now.
            if (ran && !player_act.adven_bool) fallen++;
            ran = player_act.adven_bool;
            courses.Add(adven_script.instance.trap_total_string);
        }
        Assert.Equal(falls, fallen);
        // The set also catches texts of other lengths, so only those of five characters count. One
        // for each fall means that every attempt had a different course.
        Assert.Equal(falls, courses.Count(left => left.Length == 5));
        Assert.Equal(0, store.GetInt("DUNGEON_WIN"));
    }

    [Fact]
    public void One_jump_at_a_time()
    {
        Start();
        Run(0.2);
        hero.player_jump();
        Run(0.1);
        float rising = hero.player_obj.Y;
        hero.player_jump();
        Run(0.2);
        // This is 0.3 s after the first jump, before the top at 0.35 s. Half a second later the
        // hero must stand at -6 again, which a second jump begun in the air would have delayed.
        Assert.True(hero.player_obj.Y > rising);
        Run(0.5);
        Assert.Equal(-6, hero.player_obj.Y);
    }
}
