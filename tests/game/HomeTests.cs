/*
 * Exercises the village: its menu, the windows over it, the back key, the merchant and the marks
 * on the tiles. Keys are put into world.Keys and take effect with the next tick, and a place in
 * the menu opens only when the hero has run there, so the tests let time pass between a press and
 * its check. An open window shows in two ways that must agree: its node is active, and
 * pop_open_name holds its name while the home script knows of it.
 */
namespace AshenBloom.Game.Tests;

public class HomeTests : GameTest
{
    [Fact]
    public void The_back_key_closes_every_pop_up()
    {
        // A window can be left by its own Back or by a way that the home script knows. One with
        // neither turns up in this list and fails the test.
        Play();
        // The fallen hero and who has no clock must choose.
        Assert.Equal(["continue_pop_obj", "net_wrong_panel"], world.Root.Tree().Select(n => n.Get<Popup>()).OfType<Popup>()
            .Where(pop => pop.Back == null && home_ui_script.way_out(pop) == null).Select(pop => pop.Node.Parent!.Name));
    }

    [Fact]
    public void Nothing_of_the_fight_can_be_pressed_through_the_village_s_menu()
    {
        foreach (int pet in (int[])[1, 2]) store.Set($"PET_{pet}_LEVEL", 1);
        Play();
        Run(2);
        var menu = world.Root.Find("home_bottom_ui")!;
        // Feels over the menu's area in steps of 5 units: at each point there is either no control
        // or one that belongs to the menu.
        for (int x = -350; x <= 350; x += 5)
            for (int y = -635; y < -250; y += 5)
                Assert.True(world.ControlAt(new(x, y)) is not { } control || menu.Tree().Contains(control.Node), $"{x} {y}");
    }

    /// <summary>
    /// Enter is taken only where it can mean one button; the other window stays open.
    /// </summary>
    [Theory]
    [InlineData("gem_no_pop", true)]
    [InlineData("dark_buy_pop", false)]
    public void Enter_presses_a_windows_only_button(string window, bool closes)
    {
        Play();
        world.Root.Find(window)!.Active = true;
        world.Keys.Down(Key.Enter);
        Run(0.1);
        Assert.Equal(!closes, Shows(window));
    }

    /// <summary>
    /// Sub-stage 5 falls back to 4 and 6 to 1, while 3 is kept. The combo survives home_set(1) and
    /// is cleared by home_set(0).
    /// </summary>
    [Theory]
    [InlineData(5, 4)]
    [InlineData(6, 1)]
    [InlineData(3, 3)]
    public void Coming_home_never_leaves_the_hero_at_a_boss(int subStage, int expected)
    {
        Play();
        (game_manager.stage_sub_num, game_manager.combo_count) = (subStage, 7);
        home_ui_script.instance.home_set(1);
        Assert.Equal((expected, 7), (game_manager.stage_sub_num, game_manager.combo_count));
        home_ui_script.instance.home_set(0);
        Assert.Equal(0, game_manager.combo_count);
    }

    [Fact]
    public void A_locked_place_is_visited_but_nothing_opens()
    {
        store.Set("EVENT_OK_COUNT", 12);
        Play();
        var home = home_ui_script.instance;
        home.menu_click("dungeon");
        home.menu_click("shop"); // he runs: only the first one counts
        Run(4);
        // The hero still runs to the dungeon and stops about 100 units beside it, but no window
        // opens on arrival. The click on the shop must not change his goal.
        Assert.Equal((-1150, ""), (home_ui_script.ui_select_pos_x, home_ui_script.pop_open_name));
        Assert.Equal(-1250, player_act.instance.player_obj.X, 5f);
    }

    [Fact]
    public void The_back_key_asks_once_and_a_second_press_stays()
    {
        Play();
        Run(0.1);
        battle_ui_script.hp_player_now = 1;
        world.Keys.Down(Key.Back);
        Run(0.1);
        world.Keys.Up(Key.Back);
        Run(0.1);
        Assert.Equal("end_pop", home_ui_script.pop_open_name);
        Run(0.5);
        world.Keys.Down(Key.Back);
        // A single tick must be enough to close the question and let time run at full speed again.
        world.Tick(1 / 60.0);
        world.Keys.Up(Key.Back);
        Assert.Equal(("", 1f), (home_ui_script.pop_open_name, world.Time.Scale));
    }

    [Theory]
    [InlineData("bonus_pop")]
    [InlineData("abyss_pop_panel")]
    [InlineData("tips_boss_obj")]
    public void The_back_key_closes_an_open_panel_and_asks_nothing(string panel)
    {
        Play();
        battle_ui_script.hp_player_now = 1;
        var pop = world.Root.Find(panel)!;
        // Switched on directly, so pop_open_name stays empty; the back key must find the window by
        // itself and not take the empty name to mean that nothing is open.
        pop.Active = true;
        Run(0.1);
        // So short that it ends within one frame
        world.Keys.Down(Key.Back);
        world.Keys.Up(Key.Back);
        Run(0.1);
        Assert.Equal((false, ""), (pop.Active, home_ui_script.pop_open_name));
    }

    [Fact]
    public void A_fight_begun_on_the_way_to_a_panel_stays_free_of_it_and_of_the_menu()
    {
        // One step of the story more than in the test of the locked place, so the dungeon would
        // open on arrival.
        store.Set("EVENT_OK_COUNT", 13);
        Play();
        Run(0.5);
        home_ui_script.instance.menu_click("dungeon");
        Run(0.3);
        player_act.instance.battle_start();
        world.Tick(1 / 60.0);
        var battle = world.Root.Find("menu_battle")!;
        // One tick after the start of the fight a shield already lies over the menu and catches
        // the press.
        Assert.IsType<Shield>(world.ControlAt(world.OnCanvas(battle)));
        // Long enough for an arrival that was not called off to open the panel.
        Run(1);
        Assert.Equal(("", false), (home_ui_script.pop_open_name, world.Root.Find("dungeon_pop_obj")!.Active));
    }

    [Fact]
    public void Settings_opened_in_the_same_moment_dont_stop_the_fight()
    {
        Play();
        Run(0.5);
        player_act.instance.battle_start();
        // No tick lies between the two calls, so the settings must notice a fight that has only
        // just been ordered. Opening them would stop the time, and the fight would not have begun
        // after five seconds.
        home_ui_script.instance.option_click();
        Run(5);
        Assert.Equal((1, "", true), (world.Time.Scale, home_ui_script.pop_open_name, game_manager.command_start));
    }

    [Fact]
    public void The_back_key_leaves_a_slow_motion_alone()
    {
        Play();
        player_act.instance.battle_start();
        Run(3);
        world.Time.Scale = 0.02f; // as a fever begins
        world.Keys.Down(Key.Back);
        world.Tick(1 / 60.0);
        // Neither the question nor a reset to normal speed may come of the press: the slow motion
        // belongs to the fight.
        Assert.Equal(("", 0.02f), (home_ui_script.pop_open_name, world.Time.Scale));
    }

    [Fact]
    public void One_panel_at_a_time()
    {
        store.Set("EVENT_OK_COUNT", 13);
        store.Set("PLAYER_LEVEL", 100);
        Play();
        Run(0.5);
        var home = home_ui_script.instance;
        Node dungeon = world.Root.Find("dungeon_pop_obj")!, rebirth = world.Root.Find("revival_pop_obj")!;
        home.menu_click("dungeon");
        Run(0.3);
        // The rebirth window replaces the errand to the dungeon, so nothing may open over it when
        // the two seconds have passed.
        home.btn_revival_click(); // before he has arrived
        Run(2);
        Assert.Equal((false, true, "revival"), (dungeon.Active, rebirth.Active, home_ui_script.pop_open_name));
        home.pop_close();
        home.menu_click("dungeon");
        // No time has passed since the click, so the dungeon opens within the call itself.
        Assert.Equal((true, false), (dungeon.Active, rebirth.Active));
    }

    [Fact]
    public void The_back_key_closes_the_topmost_panel_first()
    {
        Play();
        Run(0.5);
        home_ui_script.instance.state_pop_click();
        home_ui_script.instance.stat_info_pop_open();
        Node help = world.Root.Find("stat_info_pop")!, sheet = world.Root.Find("state_pop_obj")!;
        // The help was opened over the sheet, so the first press takes only the help away and the
        // second one the sheet.
        Back();
        Assert.Equal((false, true), (help.Active, sheet.Active));
        Back();
        Assert.Equal((false, ""), (sheet.Active, home_ui_script.pop_open_name));
        Assert.Equal(-6, player_act.instance.player_obj.Y);
    }

    /// <summary>
    /// Press and release fall into the same frame; the time after them lets the key take effect and
    /// the window close.
    /// </summary>
    private void Back()
    {
        world.Keys.Down(Key.Back);
        world.Keys.Up(Key.Back);
        Run(0.4);
    }

    /// <summary>
    /// The last value counts only where the merchant doesn't come; where he does, "dark" is
    /// expected.
    /// </summary>
    [Theory]
    [InlineData(350, 1600, false, "")]      // nobody knows him yet
    [InlineData(351, 352, false, "dark")]   // he never comes there
    [InlineData(351, 1600, true, "")]       // he always comes there; the hero walks to him first
    public void The_merchant_comes_once_a_stage(int story, int stage, bool comes, string opens)
    {
        store.Set("EVENT_OK_COUNT", story);
        store.Set("STAGE_NUM", stage);
        Play();
        // The story has caught up with the stage meanwhile.
        game_manager.event_ok_count = story;
        // Play may have decided about the merchant already. Flag and remembered stage are both
        // cleared, so that ui_chk decides anew.
        home_ui_script.dark_shop_open_bool = false;
        store.Set("REMEMBER_DARK_SHOP_STAGE", 0);
        home_ui_script.instance.ui_chk();
        Run(0.5);
        Assert.Equal(comes, home_ui_script.dark_shop_open_bool);
        // Only the flag is cleared this time; the stage is still remembered, so the second check
        // must not bring him again.
        home_ui_script.dark_shop_open_bool = false;
        home_ui_script.instance.ui_chk();
        Assert.False(home_ui_script.dark_shop_open_bool);

        home_ui_script.instance.btn_dark_click();
        Assert.True(world.Root.Find("dark_no_pop_obj")!.Active);
        if (world.Root.Find("dark_pop_obj") != null) Assert.Equal(comes ? "dark" : opens, home_ui_script.pop_open_name);
    }

    /// <summary>
    /// Each pair lies just below and just at what is needed: 60 red gems for the first step of a
    /// suit, 300 gems for the first artifact, level 100 for a rebirth.
    /// </summary>
    [Theory]
    [InlineData("RED_GEM_TOTAL", 59, 60, "ready_cloth")]
    [InlineData("GEM_TOTAL", 299, 300, "ready_artifact")]
    [InlineData("PLAYER_LEVEL", 99, 100, "ready_revival")]
    public void A_mark_on_the_tile_says_that_something_can_be_had(string what, int few, int enough, string mark)
    {
        store.Set("EVENT_OK_COUNT", 10);
        // Without an owned suit there would be nothing to improve with the red gems.
        store.Set("ARMOR_SAVE_STRING", "a");
        foreach (int have in new[] { few, enough })
        {
            store.Set(what, have);
            // The store outlives the world, so a new start reads the value just written.
            Restart();
            Play();
            Run(1);
            Assert.Equal(have == enough, world.Root.Find(mark)!.Active);
        }
    }
}
