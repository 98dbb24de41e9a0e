/*
 * Checks a rebirth from the offer to the new beginning: what it pays, which level it asks for,
 * what it resets and that it holds when the program closes early. Grown loads one fixed hero and
 * opens the rebirth window; the tests then click on and compare the game's static fields. The
 * reward of 181 on top of the 7 gems in that save gives the 188 expected further down.
 */
namespace AshenBloom.Game.Tests;

public class RebirthTests : GameTest
{
    private home_ui_script Grown()
    {
        // The save has to be in the store before Play, which reads it.
        store.Import("""
            <map><int name="INTRO_CHK" value="100"/><int name="PLAYER_LEVEL" value="100"/><int name="STAGE_NUM" value="10"/><int name="ABYSS_STAGE_NUM" value="1"/>
            <int name="SWORD_1_LEVEL" value="3"/><int name="SWORD_2_LEVEL" value="37"/><int name="SWORD_NOW_NUM" value="2"/><string name="SWORD_2_ENCHANT">gj</string><int name="SWORD_3_LEVEL" value="1"/><int name="SWORD_4_LEVEL" value="-1"/>
            <int name="GEM_TOTAL" value="7"/><string name="GOLD_TOTAL">5000</string><int name="STAT_HP" value="99"/></map>
            """);
        Play();
        Run(0.5);
        home_ui_script.instance.btn_revival_click();
        return home_ui_script.instance;
    }

    [Fact]
    public void What_it_brings()
    {
        Grown();
        // The parts add up to the figure in the window: 4 + 130 + 45 + 2 = 181.
        Assert.Equal([4, 130, 45, 2], home_ui_script.revival_parts());
        Assert.Equal("181", world.Root.Find("revival_gem_text")!.Get<Label>()!.Text);
    }

    [Theory]
    [InlineData(99, 100, true)]
    [InlineData(100, 199, false)]
    [InlineData(100, 200, true)]
    [InlineData(300, 299, false)]
    public void How_far_the_hero_must_be(int revivals, int level, bool ripe)
    {
        store.Set("REVIVAL_COUNT", revivals);
        store.Set("PLAYER_LEVEL", level);
        Play();
        Run(0.5);
        home_ui_script.instance.btn_revival_click();
        Assert.Equal(ripe, world.Root.Find("revival_ok_set")!.Active);
        Assert.Equal(!ripe, world.Root.Find("lock_revival")!.Active);
        // From 100 revivals on the notice names level 200, and from 300 on level 300. So 199 is
        // too low for the hero with 100 revivals, and 200 is enough.
        Assert.Equal(revivals < 100 ? Texts.Find("revival_no_text_1") : Texts.Find("menu.opens_level", revivals < 300 ? 200 : 300), world.Root.Find("revival_no_text")!.Get<Label>()!.Text);
    }

    [Fact]
    public void The_hero_begins_again_and_keeps_what_is_his()
    {
        var home = Grown();
        home.revival_click();
        // The second click comes before any time has passed and must not count, or the revival
        // count below would be 2.
        home.revival_click();
        Run(3);
        home.revival_click(); // one is under way
        Run(4);
        Assert.False(home_ui_script.revival_bool);
        Assert.Equal((1, 1, 1, 1m, 0m), (game_manager.revival_count, game_manager.player_level, game_manager.stage_num, game_manager.player_now_exp, game_manager.gold_total));
        // Swords 1 and 2 fall from 3 and 37 to 1, while sword 4 keeps its -1 and sword 5 its 0:
        // only levels above 1 are lowered.
        Assert.Equal([1, 1, 1, 1, -1, 0], game_manager.sword_level[..6]);
        Assert.Equal((0, 0, 0), (game_manager.sword_now_num, game_manager.enchant_level['g'], game_manager.enchant_level['j']));
        Assert.Equal((188, 0), (game_manager.gem_total, game_manager.stat_hp));
        Assert.Equal(1, player_act.instance.player_skeleton_ani.Alpha);
    }

    [Fact]
    public void Who_closes_the_window_at_once_is_reborn_all_the_same()
    {
        Grown().revival_click();
        // The rebirth is still under way after 0.2 s, so the next start must find its result in
        // what has been saved.
        Run(0.2);
        PlayAgain(after: 60);
        Assert.Equal((1, 1, 188), (game_manager.revival_count, game_manager.player_level, game_manager.gem_total));
    }
}
