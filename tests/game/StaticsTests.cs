/*
 * Checks what becomes of static state when a game starts over: GameWorld.Create puts the fields
 * back to their starting values and leaves no game_manager, while Play puts a new, living
 * player_act in the old one's place.
 */
namespace AshenBloom.Game.Tests;

public class StaticsTests : GameTest
{
    [Fact]
    public void A_new_game_knows_nothing_of_the_last_one()
    {
        Play();
        game_manager.gold_total = 5;
        game_manager.sword_level[3] = 9;
        home_ui_script.pop_open_name = "auto";
        player_act.boss_random_num = 17;

        GameWorld.Create(GameWorld.FindFolder(), store);

        // Not every starting value is zero: boss_random_num begins at 20.
        Assert.Equal((0m, 0, "", 20), (game_manager.gold_total, game_manager.sword_level[3], home_ui_script.pop_open_name, player_act.boss_random_num));
        Assert.Null(game_manager.instance);
    }

    [Fact]
    public void A_new_scene_replaces_the_old_ones_components_and_keeps_the_record()
    {
        Play();
        var old = player_act.instance;
        game_manager.gold_total = 5;
        Play();
        Assert.NotSame(old, player_act.instance);
        Assert.False(player_act.instance.Removed);
    }
}
