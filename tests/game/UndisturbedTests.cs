/*
 * Checks what happens when a story scene meets something else that is going on: a panel, a reward,
 * a flying gem, a clip, a key or the fever light. Most tests open a stage through Open, bring
 * about the disturbance, start the scene with event_chk or Rehearsal.Begin, and let time pass with
 * Run or scene.Until. They then compare what is active, what is visible and how fast time runs.
 * The world only moves inside Run and Until, so the moment of a disturbance is exact.
 */
namespace AshenBloom.Game.Tests;

/// <summary>A scene is told only once, so nothing lies over it or under it.</summary>
public class UndisturbedTests : GameTest
{
    /// <summary>
    /// Null until Open or the test itself creates it; a test that uses only Play must not touch it.
    /// </summary>
    private Rehearsal scene = null!;

    /// <summary>
    /// Looks the instance up at each use, so that it follows the game after a Restart.
    /// </summary>
    private static event_script story => event_script.instance;

    /// <summary>
    /// Binds the rehearsal to the present world, so a Restart has to come before this call and not
    /// after it.
    /// </summary>
    private void Open(int stage)
    {
        scene = new Rehearsal(world);
        scene.Open(stage);
    }

    [Fact]
    public void The_shop_holds_the_fight_as_the_panels_beside_it_do()
    {
        Open(28);
        home_ui_script.instance.btn_shop_battle_click();
        var before = (world.Time.Now, battle_ui_script.hp_monster_now);
        shop_script.instance.consumables_plus_minus_click(1);
        // Read right after the click, while the arrow is at the top of its hop; the place where it
        // rests is 5 lower.
        float arrow = world.Root.Find("consumables_arrow_1")!.Y;
        Run(13);
        // The comparer gets the expected pair first. Game time may creep on by less than 0.01
        // during the wait, but the monster's hit points must not change at all. The arrow moves
        // meanwhile, so the panel doesn't depend on game time.
        Assert.Equal((before.Now, before.hp_monster_now), (world.Time.Now, battle_ui_script.hp_monster_now), (a, b) => b.Item1 - a.Item1 < 0.01 && a.Item2 == b.Item2);
        Assert.Equal(arrow - 5, world.Root.Find("consumables_arrow_1")!.Y); // it has hopped, and stands again
        home_ui_script.instance.pop_close();
        Assert.Equal(1, world.Time.Scale);
    }

    /// <summary>Whatever it is; and the time that stood still behind it goes on.</summary>
    [Fact]
    public void What_is_open_closes_when_a_scene_begins()
    {
        Open(28);
        home_ui_script.instance.state_pop_click_auto();
        // Collected into an array first, because the loop changes the tree it was found in.
        foreach (var pop in world.Root.Tree().Where(node => node.Get<Popup>() != null).ToArray())
            if (pop.Parent!.Name != "ad_time_tips_obj") pop.Parent.Active = true;
        story.event_chk();
        Run(0.02);
        // No popup is left on top, time runs at full speed, no panel counts as open, and the
        // scene's own panel is there.
        Assert.Equal((null, 1f, "", true), (world.TopPopup?.Node.Parent!.Name, world.Time.Scale, home_ui_script.pop_open_name, story.event_pop_obj.Active));
        // Being visible is not enough: the scene must also get as far as its first line that can
        // be passed.
        scene.Until(() => scene.CanGoOn);
    }

    [Fact]
    public void A_panel_that_the_hero_is_still_on_his_way_to_stays_closed()
    {
        // Set before Play, so that the game starts with its first scene still to be told.
        store.Set("INTRO_CHK", 0);
        Play();
        home_ui_script.instance.menu_click("cloth");
        Run(1.5);
        Assert.Equal((true, false), (Shows("event_pop_obj"), IsOn("cloth_pop_obj")));
    }

    [Fact]
    public void The_reward_for_the_time_away_waits_for_the_end()
    {
        Open(28);
        scene.Begin(28, autoPlay: true);
        world.Pause(true);
        // The clock moves between the two calls of Pause, so the game finds an hour gone when it
        // wakes.
        clock = clock.AddSeconds(3600);
        world.Pause(false);
        Run(1);
        // IsOn and Shows differ here on purpose: the reward is already switched on but must not be
        // visible while the scene runs.
        Assert.Equal((true, false), (IsOn("offline_rewardPanel"), Shows("offline_rewardPanel")));
        scene.Until(() => scene.IsOver);
        Run(0.1);
        Assert.True(Shows("offline_rewardPanel"));
    }

    [Fact]
    public void What_still_flies_when_it_begins_is_not_lost_with_it()
    {
        var disk = new Disk();
        store = disk;
        // The game has to start anew to write to the disk put in place above, whose States keep
        // what was written.
        Restart();
        Open(28);
        int gems = game_manager.gem_total;
        gold_get_script.instance.gem_drop();
        // Follows the drop without any Run between them, so the gem is still in the air when the
        // scene begins.
        story.event_chk();
        scene.Until(() => scene.CanGoOn);
        Run(5);
        // The gem must be counted in memory and also in the last state written to the disk.
        Assert.Equal((gems + 1, gems + 1), (game_manager.gem_total, disk.States[^1]["GEM_TOTAL"]));
    }

    [Fact]
    public void A_clip_ends_before_a_scene_begins()
    {
        Open(28);
        AnyThinkAdsManager.instance.ShowRewardAd(AdType.Other);
        story.event_chk();
        Run(10);
        // The scene was asked for ten seconds ago, yet it must not have begun while the clip
        // covers the game.
        Assert.True(scene.IsOver);
        world.Root.Find("video_done_btn")!.Get<Button>()!.Press();
        Run(0.1);
        Assert.False(scene.IsOver);
    }

    /// <summary>The settings lead to the title, where a part of what it gives would be written, and the scene be told again.</summary>
    [Fact]
    public void The_settings_stay_away_until_a_scene_is_written()
    {
        Open(46);
        scene.Begin(46);
        // The condition also acts: each time it is asked it passes a line if it can, which carries
        // the scene to its end.
        scene.Until(() =>
        {
            if (scene.CanGoOn) scene.Next();
            return scene.IsOver;
        });
        Run(0.1);
        // The last line is gone, but the scene still counts as being told, and the button stays
        // hidden until this is over.
        Assert.Equal((true, false), (event_script.telling, Shows("option_btn")));
        scene.Until(() => Shows("option_btn"));
        // As soon as the button shows, the store must already hold the scene as told.
        Assert.Equal(46, store.GetInt("EVENT_OK_COUNT"));
    }

    [Fact]
    public void Nobody_goes_on_behind_the_question_whether_to_leave()
    {
        store.Set("INTRO_CHK", 0);
        Play();
        scene = new Rehearsal(world);
        scene.Until(() => scene.CanGoOn);
        // The order matters: Back raises the question, and Enter then must not reach the scene
        // behind it.
        foreach (var key in (Key[])[Key.Back, Key.Enter])
        {
            world.Keys.Down(key);
            // The key stays down while time passes, so that the game sees it held and then
            // released.
            Run(0.1);
            world.Keys.Up(key);
        }
        Run(0.1);
        // Still at step 1, so Enter has not passed a line.
        Assert.Equal((true, 1), (IsOn("end_pop_obj"), story.talk_step));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_fever_glows_neither_in_a_scene_nor_in_the_village(bool speaks)
    {
        Open(28);
        // One short of a hundred, so that a single fever_plus sets the fever off.
        battle_ui_script.fever_num = 99;
        battle_ui_script.instance.fever_plus();
        Run(2);
        var light = world.Root.Find("fever_light_obj")!;
        Assert.InRange(light.Alpha, 0.5f, 1);
        if (speaks) scene.Begin(28);
        else player_act.instance.battle_out();
        Run(speaks ? 3 : 1);
        // After a scene has begun a trace of up to 0.02 is allowed; in the village the light must
        // be out completely.
        Assert.InRange(light.Alpha, 0, speaks ? 0.02f : 0);
    }
}
