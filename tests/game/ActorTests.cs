/*
 * Sends named stage directions to npc_script and counts, step by step, where the actors stand, how
 * they look and when they vanish. Play starts the game, npc.Act gives a direction, and Tick or Run
 * lets time pass before the actor is looked up by name and examined. Much of the game's state is
 * static or lies in the store, so values in the store are set before Restart, and flags in
 * game_manager while the game runs. The last two tests go through the story itself, once command
 * by command and once as a player who taps at every chance.
 */
namespace AshenBloom.Game.Tests;

/// <summary>Who walks on and off in the story's scenes, and how the village lives between two fights.</summary>
public class ActorTests : GameTest
{
    /// <summary>
    /// A tick in these tests is two frames of 1/60 second, so 30 ticks make one second. All step
    /// counts below depend on it.
    /// </summary>
    private const int FramesATick = 2;

    private static npc_script npc => npc_script.instance;
    /// <summary>
    /// Read anew at each use, so distances are measured from where the hero stands at that moment.
    /// </summary>
    private static float hero => player_act.instance.player_obj.X;

    private void Tick(int ticks)
    {
        for (int frame = 0; frame < ticks * FramesATick; frame++) world.Tick(1 / 60.0);
    }

    /// <summary>Steps and place at the end, counted from a hero who stands still. A blank begins the next walk from where the last one ended.</summary>
    [Theory]
    [InlineData("npc_friend_1_show_right", "robin", 42, 248, "m_idle")]
    [InlineData("npc_friend_5_show_right", "kundu", 34, 296, "orc_idle")]
    [InlineData("npc_friend_1_show_right npc_friend_1_obj_go_left", "robin", 67, -154, "m_idle")]
    [InlineData("npc_friend_3_obj_go_right_player_front", "duncan", 84, 104, "duncan_idle")]
    [InlineData("npc_friend_3_show_right npc_friend_3_obj_go_left npc_friend_3_show_left", "duncan", 68, 254, "duncan_idle")]
    [InlineData("npc_soldier_1_show_right npc_soldier_1_go_left", "soldier", 125, -502, "hurry")]
    [InlineData("npc_boss_king_show_right", "king_boss", 76, 244, "idle")]
    [InlineData("npc_boss_king_show_right npc_boss_king_obj_go_right_stage_170", "king_boss", 35, 454, "idle")]
    [InlineData("npc_lilith_obj_show_left", "lilith", 92, 152, "idle")]
    [InlineData("npc_people_ares_show_right", "ares_people", 59, 246, "idle")]
    [InlineData("npc_wolf_show_right_2", "wolf", 51, 394, "idle")]
    [InlineData("npc_orc_show_right", "orc", 29, 326, "orc_idle")]
    public void A_walk_ends_one_step_past_its_bound(string walks, string who, int ticks, float place, string rest)
    {
        Play();
        Run(0.5);
        string[] each = walks.Split(' ');
        foreach (string before in each[..^1])
        {
            npc.Act(before);
            // 130 ticks are more than the longest walk in the table, 125, so each earlier walk has
            // ended before the next begins.
            Tick(130);
        }
        var actor = npc.Find(who);
        npc.Act(each[^1]);
        Tick(ticks - 1);
        // One tick before the end he must not be there yet, and one tick later he must: robin is
        // not at 248 after 41 ticks but is after 42. Together the checks fix the exact step.
        Assert.NotEqual(place, actor.Node.X - hero, 0.01);
        Tick(1);
        Assert.Equal(place, actor.Node.X - hero, 0.01);
        Tick(20);
        // Twenty ticks later he still stands there and has changed to his resting animation.
        Assert.Equal((place, rest), (MathF.Round(actor.Node.X - hero), actor.Figure.Animation));
    }

    [Fact]
    public void Who_leaves_the_party_is_gone_when_he_is_out_of_sight()
    {
        Play();
        npc.Act("npc_friend_4_show_right");
        Tick(50);
        // Set by hand, as if he had joined, so that the clearing of the flag can be seen.
        game_manager.friend_get_bool[4] = 1;
        npc.Act("npc_friend_4_obj_go_right_and_hide");
        Tick(58);
        Assert.Equal((true, 1), (npc.Find("aron").Node.Active, game_manager.friend_get_bool[4]));
        Tick(1);
        // Membership ends in the same tick in which he is hidden; until then he still counts as
        // one of the party.
        Assert.Equal((false, 0), (npc.Find("aron").Node.Active, game_manager.friend_get_bool[4]));
    }

    [Fact]
    public void The_ent_fades_on_his_way_through_the_hero()
    {
        Play();
        npc.Act("npc_ent_show_right");
        Tick(61);
        var ent = npc.Find("ent");
        npc.Act("npc_ent_go_left_and_hide");
        Tick(99);
        Assert.True(ent.Node.Active);
        Tick(1);
        // Fading and leaving have to end together: at tick 100 he is both switched off and fully
        // transparent.
        Assert.Equal((false, 0f), (ent.Node.Active, ent.Figure.Alpha));
    }

    /// <summary>Faded by a hundredth each time: in whole precision he would be gone one step earlier.</summary>
    [Fact]
    public void Ares_fades_in_98_steps()
    {
        Play();
        npc.Act("npc_ares_show_right");
        npc.Act("ares_hide_corou_start");
        Tick(97);
        // Checked without tolerance: something is left after 97 steps, and exactly 0 after 98.
        Assert.True(npc.Find("ares").Figure.Alpha > 0);
        Tick(1);
        Assert.Equal(0, npc.Find("ares").Figure.Alpha);
    }

    [Fact]
    public void The_ghost_breathes_until_the_story_lets_him_go()
    {
        Play();
        npc.Act("npc_blacksmith_ghost");
        // Let go at once, the ghost must still appear in full before he leaves: alpha 1 after 1.2
        // seconds, still active after 3.4, gone by 3.8.
        npc_script.blacksmith_ghost_bool = false;
        var ghost = npc.Find("blacksmith");
        Run(1.2);
        Assert.Equal(1, ghost.Figure.Alpha);
        Run(2.2);
        Assert.True(ghost.Node.Active);
        Run(0.4);
        Assert.False(ghost.Node.Active);
    }

    [Theory]
    [InlineData(0, "cloth soldier_2 soldier_3 people_1 people_2 people")]
    [InlineData(1, "cloth soldier_2 soldier_3 people_1 people_2 people blacksmith_home")]
    [InlineData(3, "cloth soldier_2 soldier_3 people_1 people_2 people blacksmith_home shop")]
    [InlineData(8, "cloth soldier_2 soldier_3 people_1 people_2 people blacksmith_home shop soldier")]
    public void The_village_fills_as_the_story_goes_on(int told, string there)
    {
        // Both values go into the store before Restart, so the game that then begins finds them
        // there.
        store.Set("EVENT_OK_COUNT", told);
        store.Set("PLAYER_LEVEL", 5);
        Restart();
        Play();
        Run(12);
        string[] all = ["cloth", "soldier_2", "soldier_3", "people_1", "people_2", "people", "blacksmith_home", "shop", "soldier"];
        // The result follows the order of the array, so the names in the table have to stand in
        // that order too. Being there means shown and with a Z above -10.
        Assert.Equal(there.Split(' '), all.Where(who => npc.Find(who).Node is { Shown: true, Z: > -10 }));
        string[] skins = [.. all[3..6].Select(who => npc.Find(who).Figure.Skin)];
        // The three at places 3 to 5, people_1, people_2 and people, must not look alike.
        Assert.Equal(skins, skins.Distinct());
        Assert.InRange(npc.Find("cloth").Node.X, -1001, -599);
    }

    /// <summary>Coming home again and again must not make anybody walk twice as fast.</summary>
    [Fact]
    public void Everybody_has_one_life()
    {
        Restart();
        Play();
        // Each call sets the village up once more. If an older walk went on beside the new one,
        // both would move the same node.
        for (int i = 0; i < 5; i++) npc.npc_set_void();
        var walker = npc.Find("people_1").Node;
        float before = walker.X, fastest = 0;
        for (int i = 0; i < 600; i++)
        {
            Tick(1);
            fastest = MathF.Max(fastest, MathF.Abs(walker.X - before));
            before = walker.X;
        }
        // One unit a tick is the pace of a single walk; two at once would give 2. The largest step
        // counts, since a walker may also stand still.
        Assert.Equal(1, fastest, 0.01);
    }

    [Fact]
    public void The_smith_works_while_something_is_made()
    {
        store.Set("EVENT_OK_COUNT", 1);
        Restart();
        Play();
        Run(5);
        var smith = npc.Find("blacksmith_home");
        game_manager.blacksmith_making_now = 1;
        npc.blacksmith_work_play();
        Run(10);
        Assert.Equal((-350f, "blacksmith_work"), (smith.Node.X, smith.Figure.Animation));
        // Only the flag changes here and nothing is called: the smith has to notice it himself
        // within 1.1 seconds.
        game_manager.blacksmith_making_now = 0;
        Run(1.1);
        Assert.Equal("idle", smith.Figure.Animation);
    }

    /// <summary>Whoever a scene names is there, in a look of his own, and can do what it asks of him.</summary>
    [Fact]
    public void The_scenes_ask_nobody_for_what_he_cannot_do()
    {
        Play();
        var book = StoryBook.Open();
        var asked = new SortedSet<string>();
        var lost = new SortedSet<string>();
        // Collects what is lacking instead of failing at the first, so one run lists everything.
        // An empty movement asks only whether the actor has a look of his own.
        void Ask(string who, string movement)
        {
            asked.Add($"{who} {movement}");
            var figure = npc.Find(who).Figure;
            var rig = FigureLook.Find(Assets.File("figures"), $"{figure.Figure}.{figure.Skin}").Rig;
            if (movement != "" && !rig.Clips.ContainsKey(movement)) lost.Add($"{who}: {movement}");
            if (figure.IsStandIn) lost.Add($"{who} has no look");
        }
        // Goes through every command of every stage, whether or not a player would come to see it.
        foreach (var command in book.Stages.SelectMany(stage => book.Read(stage, []).Steps).SelectMany(step => step.Beats).SelectMany(beat => beat.Commands))
            switch (command)
            {
                case PlayAnimation play: Ask(play.Actor, play.Animation); break;
                case QueueAnimation queue: Ask(queue.Actor, queue.Animation); break;
                case TurnActor turn: Ask(turn.Actor, ""); break;
                case PlaceActor place: Ask(place.Actor, ""); break;
                case FadeActor fade: Ask(fade.Actor, ""); break;
                case SwitchActor on: Ask(on.Actor, ""); break;
                case CallOperation { Component: nameof(npc_script) } call:
                    Assert.True(npc_script.Knows(call.Name), call.Name);
                    npc.Act(call.Name); // a movement that is missing fails the test
                    break;
            }
        // Lets the walks that were just begun run on, so that what they ask for later is tried as
        // well.
        Run(5);
        Assert.Empty(lost);
        // Without this, a book that yields no commands would pass.
        Assert.True(asked.Count > 40);
    }

    /// <summary>However fast the player taps, who has joined walks with the party, and faces the way it goes.</summary>
    [Theory]
    [InlineData(6, 1)]
    [InlineData(14, 4)]
    [InlineData(38, 5)]
    [InlineData(270, 2)]
    public void Who_joins_falls_into_step(int stage, int friend)
    {
        var rehearsal = new Rehearsal(world);
        rehearsal.Open(stage);
        // Without auto play nothing moves on by itself; the loop goes on the moment it may, like
        // the quickest of players.
        rehearsal.Begin(stage, autoPlay: false);
        while (!rehearsal.IsOver)
        {
            rehearsal.Until(() => rehearsal.CanGoOn);
            rehearsal.Next();
        }
        // The scene's end isn't enough: the stage number must have moved on and the hero's walk
        // must be over before places are compared.
        rehearsal.Until(() => game_manager.stage_num > stage && !player_act.player_go_right_bool);
        rehearsal.Run(1);
        var companion = player_act.instance.friend_obj[friend];
        // Joined, no longer marked as away, and visible: the three are kept in different places
        // and have to agree.
        Assert.Equal((1, 0, true), (game_manager.friend_get_bool[friend], npc.away[friend], companion.Shown));
        Assert.True(companion.Scale.X > 0);
        // Positive means behind the hero, who is further right: at least 100 units, at most 270.
        Assert.InRange(hero - companion.X, 100, 270);
    }
}
