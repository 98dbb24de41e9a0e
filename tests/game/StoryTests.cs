/*
 * Plays the story from the first scene to the last, and the prologue by itself, and compares the
 * results with two tables: company for the party and gifts for the save. The helpers don't stop at
 * a mismatch but add it to faults, which each test expects to be empty at its end. Gave serves
 * both the scenes that are played and those that are only caught up, so both ways must lead to the
 * same party and gifts.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>The story as it plays.</summary>
public class StoryTests : GameTest
{
    /// <summary>
    /// Up to this distance from the hero, on either side, a figure counts as still standing there.
    /// </summary>
    private const float in_view = 450;

    // Seconds in which the old scenery goes dark
    private const double curtain = 0.9;

    // Who walks with the hero from the end of a scene on
    private static readonly (int Scene, string Party)[] company =
    [
        (0, ""), (6, "1"), (7, ""), (11, "3"), (14, "34"), (16, "3"), (18, ""), (24, "4"), (31, "14"), (32, "1"), (38, "15"), (44, "1"),
        (45, "13"), (50, "3"), (90, "13"), (100, "1"), (110, "15"), (170, "1"), (180, "14"), (250, "1"), (270, "12"),
    ];

    // What the save holds from the end of a scene on, and not before
    private static readonly (int Scene, string Key, string Has)[] gifts =
    [
        (2, "PET_1_LEVEL", "1"), (4, "PET_2_LEVEL", "1"), (19, "SUMMON_SAVE_STRING", "a"), (19, "SUMMON_ENT_LV", "1"), (450, "SUMMON_SAVE_STRING", "o"),
        (7, "ARMOR_SAVE_STRING", "a"), (20, "ARMOR_SAVE_STRING", "b"), (30, "ARMOR_SAVE_STRING", "c"), (77, "ARMOR_SAVE_STRING", "d"),
        (100, "ARMOR_SAVE_STRING", "e"), (181, "ARMOR_SAVE_STRING", "f"), (400, "ARMOR_SAVE_STRING", "g"), (250, "ARTIFACT_MAMMON", "1"),
        (350, "ARTIFACT_LILITH", "1"), (500, "SWORD_62_LEVEL", "1"), (510, "BETTER_TREASURE_SAVE_STRING", "f"), (510, "BETTER_ARTIFACT_6_LEVEL", "1"),
    ];

    private readonly List<string> faults = [];

    /// <summary>All scenes, one after another in one game: with "Next" pressed at once, and by themselves.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_scene_plays_once_and_leaves_the_stage_as_it_should(bool autoPlay)
    {
        var disk = new Disk();
        // Put in place before Restart, so that the new game writes to this disk, whose States the
        // loop reads.
        store = disk;
        Restart();
        world.Log.Written += line =>
        {
            if (line.StartsWith("Error", StringComparison.Ordinal)) faults.Add(line);
        };
        var scene = new Rehearsal(world, frame: 0.04);
        scene.Open(1);
        foreach (int stage in SceneEnds.All.Keys)
        {
            scene.Begin(stage, autoPlay);
            // The slice used below begins one state earlier, with the last one saved up to this
            // point, so that Saves has a "before" to compare with.
            int begun = disk.States.Count;
            Assert.Equal(autoPlay, event_script.auto_skip_bool);
            while (!scene.IsOver)
            {
                // In auto-play this runs to the end of the scene in one go; by hand it stops at
                // each line.
                scene.Until(() => scene.IsOver || !autoPlay && scene.CanGoOn);
                if (autoPlay || scene.IsOver) continue;
                // A speaker whose node is shown but whose figure has alpha 0 would talk without
                // being seen.
                if (event_script.instance.Speaker is { Node.Shown: true, Figure.Alpha: 0 } actor)
                    faults.Add($"{stage}, step {event_script.instance.talk_step}: {actor.Role.Figure} speaks, but can't be seen");
                scene.Next();
            }
            scene.Until(() => stage_num > stage);
            scene.Run(curtain);
            // Asked here, as soon as the old scenery is dark, and again through Look when the
            // fight has begun.
            NobodyStays(stage);
            scene.Until(() => command_start);
            Saves(stage, disk.States[(begun - 1)..]);
            if (world.Time.Scale != 1) faults.Add($"{stage}: time runs with {world.Time.Scale}");
            Look(stage);
        }
        // Keeps each fault to one line and cuts it at the first " at ", which drops the stack
        // trace of a logged error.
        Assert.True(faults.Count == 0, string.Join("\n", faults.Select(fault => fault.ReplaceLineEndings("").Split(" at ")[0])));
    }

    [Fact]
    public void Who_passes_the_scenes_has_the_same_company_and_gifts()
    {
        Play();
        foreach (int stage in SceneEnds.All.Keys)
        {
            // No scene is played: the hero is put one stage beyond it, and CatchUp has to give the
            // rest. Flush comes before Gave, which also reads the store.
            normal_stage_num = stage + 1;
            SceneEnds.CatchUp();
            store.Flush();
            Gave(stage);
        }
        Assert.Equal([], faults);
    }

    /// <summary>Whoever plays it, the prologue comes to its end, and the real game begins.</summary>
    [Theory]
    [InlineData("nothing")]
    [InlineData("anything")]
    [InlineData("well")]
    public void The_prologue_works_with_everybody(string plays)
    {
        world.Log.Written += line =>
        {
            if (line.StartsWith("Error", StringComparison.Ordinal)) faults.Add(line);
        };
        // A fixed seed, so the wild taps are the same in each run.
        var random = new Random(5);
        double next = 0;
        new Rehearsal(world, frame: 0.03).Prologue(read: _ => { }, play: () =>
        {
            // At least 0.12 s lie between two taps; with "nothing" no tap is made at all.
            if (plays == "nothing" || world.Time.Real < next) return;
            next = world.Time.Real + 0.12;
            if (plays == "anything") world.Tap(random.Next(-360, 360), random.Next(-640, 640));
            else if (command_start && !event_script.instance.event_pop_obj.Shown) Rehearsal.TapRight();
            Assert.False(store.Has("EVENT_OK_COUNT"));
        });
        Assert.Equal([], faults);
        Assert.InRange(world.Time.Real, 30, 180);
        Assert.Equal((100, 1, 1, 1, 0m), (store.GetInt("INTRO_CHK"), stage_num, stage_sub_num, player_level, player_now_exp));
        Assert.Equal(("mdefault", 1f, 1f), (player_act.instance.player_skeleton_ani.Skin, player_act.instance.player_skeleton_ani.Alpha, world.Time.Scale));

        Run(2);
        player_act.instance.battle_start();
        Run(4);
        Assert.True(command_start);
    }

    // The program may end in the scene, and then tells it again: with the party that began it, and nothing given yet.
    private void Saves(int stage, List<Dictionary<string, object>> saves)
    {
        foreach (var save in saves)
            foreach (string road in (string[])["STAGE_NUM", "STAGE_SUB_NUM", "STAGE_NUM_MAX"]) save.Remove(road); // he goes on a moment later
        // Each state is held against the first and the last, so that one with only a part of the
        // scene's changes is noted.
        foreach (var save in saves)
            if (Disk.Torn(saves[0], save, saves[^1]) is { } torn) faults.Add($"{stage}: {torn}");
    }

    private void Look(int stage)
    {
        Check(stage, stage_num == stage + 1, $"stage {stage_num} follows");
        Check(stage, store.GetInt("EVENT_OK_COUNT") == stage, $"{store.GetInt("EVENT_OK_COUNT")} is counted");
        Gave(stage);
        NobodyStays(stage);
    }

    private void NobodyStays(int stage)
    {
        foreach (string who in npc_script.Everybody)
            if (who is not ("player" or "boss_king" or "boss_devil") && Stands(npc_script.instance.Find(who)) is { } where) Check(stage, false, $"{who} stands {where:0} from the hero");
    }

    private void Check(int stage, bool right, string what)
    {
        if (!right) faults.Add($"{stage}: {what}");
    }

    private void Gave(int stage)
    {
        string party = Party(i => friend_get_bool[i]), saved = Party(i => store.GetInt($"FRIEND_{i}_GET_BOOL"));
        // The last row that doesn't lie beyond the stage.
        string right = company.Last(row => row.Scene <= stage).Party;
        Check(stage, (party, saved) == (right, right), $"the company is {party}, and saved as {saved}");
        // Works in both directions: a gift must be there from its scene on and must be missing
        // before. Contains is used because some texts collect letters, such as "a" and then "b"
        // for the armours.
        foreach (var (scene, key, has) in gifts) Check(stage, store.GetString(key).Contains(has) == stage >= scene, $"{key} is {store.GetString(key)}");
    }

    /// <summary>
    /// Friends 1 and 4 give "14".
    /// </summary>
    private static string Party(Func<int, int> here) => string.Concat(Enumerable.Range(1, 5).Where(i => here(i) == 1));

    // Those of the party may; whoever else has come must have gone.
    private static float? Stands(Actor actor)
    {
        // Null means that nothing is wrong: friends now in the party and pets may stay.
        if (actor.Role.Friend > 0 && friend_get_bool[actor.Role.Friend] == 1 || actor.Role.Figure.StartsWith("pet_")) return null;
        float way = actor.Node.WorldX - player_act.instance.player_obj.X;
        // The distance keeps its sign, so the fault tells on which side of the hero the figure
        // stands.
        return actor.Node.Shown && actor.Figure.Alpha > 0 && actor.Node.WorldZ > -10 && MathF.Abs(way) < in_view ? way : null;
    }
}
