namespace AshenBloom.Game.Tests;

public class SheetTests : GameTest
{
    private home_ui_script Open(int points, int level = 50)
    {
        store.Set("PLAYER_LEVEL", level);
        store.Set("STAT_TOTAL", points);
        Play();
        Run(0.5);
        home_ui_script.instance.state_pop_click();
        return home_ui_script.instance;
    }

    [Fact]
    public void The_more_points_wait_the_more_a_press_spends()
    {
        var home = Open(1200);
        var spent = new List<int>();
        while (game_manager.stat_total > 0)
        {
            int before = game_manager.stat_total;
            home.stat_click(2);
            spent.Add(before - game_manager.stat_total);
        }
        Assert.Equal([100, 100, .. Enumerable.Repeat(50, 10), .. Enumerable.Repeat(10, 40)], spent.Take(52));
        Assert.Equal([5, 2, 1], spent.Skip(52).Distinct());
        Assert.Equal((1200, 0), (game_manager.stat_atk, game_manager.stat_total));
        home.stat_click(2);
        Assert.Equal(1200, store.GetInt("STAT_ATK"));
    }

    [Fact]
    public void A_held_button_goes_on_until_it_is_released_or_the_sheet_closes()
    {
        var home = Open(1000);
        home.press(1);
        home.press(3); // one at a time
        Run(1);
        int spent = game_manager.stat_hp;
        Assert.InRange(spent, 300, 550);
        home.press_stop(1);
        Run(1);
        Assert.Equal((spent, 0), (game_manager.stat_hp, game_manager.stat_cri));

        home.press(4);
        Run(0.3);
        home.pop_close();
        int luck = game_manager.stat_lucky;
        Run(1);
        Assert.Equal(luck, game_manager.stat_lucky);
    }

    [Theory]
    [InlineData(new[] { 1, 2, 5 }, 1, 5)]
    [InlineData(new[] { 1, 3, 4 }, 1, 4)]
    [InlineData(new[] { 3, 4 }, 3, 4)]
    [InlineData(new[] { 2 }, 0, 2)]
    public void Two_companions_have_room(int[] here, int left, int right)
    {
        foreach (int num in here) game_manager.friend_get_bool[num] = 1;
        Assert.Equal((left, right), home_ui_script.companions_shown());
    }

    [Fact]
    public void A_companion_is_summed_up_in_a_line()
    {
        (game_manager.artifact_level[21], game_manager.artifact_level[24]) = (1, 2);
        Assert.Equal("420%/2.98sec<color=#5CCC30> (+20%/+0.12)</color>", home_ui_script.companion_summary(3));
        game_manager.artifact_level[24] = 37;
        Assert.StartsWith("400%/0.94sec", home_ui_script.companion_summary(5));
    }

    [Fact]
    public void At_every_stage_the_points_go_where_they_are_wanted()
    {
        var home = Open(30);
        home.auto_stat_set(5);
        home.auto_stat_up();
        Assert.Equal((30, 0), (game_manager.stat_total, store.GetInt("AUTO_STAT_INT")));
        home.auto_stat_set(4);
        home.auto_stat_up();
        Assert.Equal((0, 30, 4), (game_manager.stat_total, game_manager.stat_lucky, store.GetInt("AUTO_STAT_INT")));
    }

    [Fact]
    public void Beside_a_fight_the_sheet_leaves_the_party_where_it_was()
    {
        Play();
        player_act.instance.battle_start();
        Run(4);
        var hero = player_act.instance.player_obj;
        var place = hero.Place;
        home_ui_script.instance.state_pop_click_auto();
        world.Tick(1 / 60.0);
        Assert.Equal((0f, 0.0001f), (player_act.instance.player_skeleton_ani.Alpha, world.Time.Scale));
        home_ui_script.instance.pop_close();
        Assert.Equal((1f, 1f), (player_act.instance.player_skeleton_ani.Alpha, world.Time.Scale));
        Assert.Equal(place.Y, hero.Y);
        Assert.Equal(place.X, hero.X, 1f);
    }

    [Fact]
    public void The_details_say_what_the_totals_are()
    {
        store.Import("""
            <map><int name="PET_1_LEVEL" value="1"/><int name="FRIEND_1_GET_BOOL" value="1"/><int name="REVIVAL_COUNT" value="2"/><int name="JILIANG_INT" value="1"/>
            <int name="ARTIFACT_8_LEVEL" value="3"/><int name="ARTIFACT_13_LEVEL" value="5"/><int name="STAT_CRI" value="150"/><int name="STAT_LUCKY" value="7"/></map>
            """);
        Open(0, level: 158);
        string[] shown = [.. Enumerable.Range(1, 15).Select(i => world.Root.Find($"state_value_{i}")!.Get<Label>()!.Text)];
        Assert.StartsWith("350%", shown[2]);
        Assert.Equal("3.5 Hit/sec", shown[4]);
        Assert.Equal("6 sec<color=#5CCC30> (+1)</color>", shown[6]);
        Assert.Equal(["+27%", "+27%", "+0%", "-0%", "-0%", "16%<color=#5CCC30> (+6%)</color>(+0.1% Combo)", "0", "2"], shown[7..]);
    }
}
