namespace AshenBloom.Game.Tests;

/// <summary>What is gained is marked on tile, tab and row until its page was open.</summary>
public class NewsTests : GameTest
{
    private static readonly Dictionary<string, Action> gains = new()
    {
        ["a sword"] = () =>
        {
            blacksmith_script.instance.select_make_sword_num = 5;
            (game_manager.sword_level[5], game_manager.gem_total, game_manager.player_level) = (-1, 250, 900);
            blacksmith_script.instance.blacksmith_make_gem_click();
        },
        ["a suit"] = () => gold_get_script.instance.armor_get('k'),
        ["a suit of the story"] = () => SceneEnds.All[7].Grant(),
        ["a gift"] = () => SceneEnds.All[250].Grant(),
        ["a super artifact"] = () => gold_get_script.instance.better_artifact_get("b"),
        ["a summon"] = () => SceneEnds.All[450].Grant(),
        ["an artifact whose window was closed"] = () =>
        {
            open("artifact");
            game_manager.gem_total = 300;
            treasure_script.instance.treasure_get_set();
            treasure_script.instance.treasure_get_start();
            treasure_script.instance.treasure_get_pop_close();
            home_ui_script.instance.pop_close();
        },
    };

    private static void open(string panel)
    {
        home_ui_script.pop_open_name = panel;
        home_ui_script.instance.pop_open_2();
    }

    [Theory]
    [InlineData("a sword", "weapon", "weapon_box_5", "")]
    [InlineData("a suit", "cloth", "armor_box_11", "")]
    [InlineData("a suit of the story", "cloth", "armor_box_1", "")]
    [InlineData("a gift", "artifact", "treasure_box_25", "artifact_tab_new")]
    [InlineData("an artifact whose window was closed", "artifact", "", "artifact_tab_new")]
    [InlineData("a super artifact", "artifact", "super_box_2", "super_tab_new")]
    [InlineData("a summon", "summon", "summon_box_14", "")]
    public void A_thing_is_new_until_its_page_was_open(string gain, string panel, string row, string tab)
    {
        Play();
        game_manager.red_gem_total = 1000;
        game_manager.event_ok_count = 500;
        gains[gain]();
        Run(2);
        Assert.True(IsOn("new_" + panel));
        Assert.False(IsOn("ready_" + panel)); // it would cover the other

        open(panel);
        Run(0.1);
        Assert.True(tab == "" || Shows(tab));
        if (tab == "super_tab_new")
        {
            home_ui_script.instance.pop_close();
            Run(0.1);
            Assert.True(IsOn("new_" + panel)); // only the first page was seen
            open(panel);
            world.Root.Find(tab)!.Parent!.Get<Button>()!.Press();
            Run(0.1);
        }
        if (row != "") Assert.True(world.Root.Find(row)!.Tree().First(node => node.Name == "cell_new").Shown);

        home_ui_script.instance.pop_close();
        Run(0.1);
        Assert.False(IsOn("new_" + panel) || tab != "" && IsOn(tab));
        open(panel);
        Run(0.1);
        Assert.DoesNotContain(world.Root.Find(home_ui_script.panels.First(p => p.Key == panel).Object)!.Tree(), node => node.Name == "cell_new" && node.Shown);
    }
}
