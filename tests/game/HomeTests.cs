using AshenBloom.Engine;

namespace AshenBloom.Game.Tests;

public class HomeTests : GameTest
{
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
        home.btn_dungeon_click();
        home.btn_shop_click(); // he runs: only the first one counts
        Run(4);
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
        store.Set("INTRO_CHK", 100);
        store.Set("EVENT_OK_COUNT", 13);
        Play();
        Run(0.5);
        home_ui_script.instance.btn_dungeon_click();
        Run(0.3);
        player_act.instance.battle_start();
        world.Tick(1 / 60.0);
        var battle = world.Root.Find("menu_battle")!;
        Assert.IsType<Shield>(world.ControlAt(world.OnCanvas(battle)));
        Run(1);
        Assert.Equal(("", false), (home_ui_script.pop_open_name, world.Root.Find("dungeon_pop_obj")!.Active));
    }

    [Fact]
    public void The_back_key_leaves_a_slow_motion_alone()
    {
        store.Set("INTRO_CHK", 100);
        Play();
        player_act.instance.battle_start();
        Run(3);
        world.Time.Scale = 0.02f; // as a fever begins
        world.Keys.Down(Key.Back);
        world.Tick(1 / 60.0);
        Assert.Equal(("", 0.02f), (home_ui_script.pop_open_name, world.Time.Scale));
    }
}
