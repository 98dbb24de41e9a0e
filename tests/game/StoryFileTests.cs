/*
 * Checks the story as data, then what a save receives for scenes it has passed. The first test
 * reads all stages of the StoryBook and gathers the problems in one list, so that a failure names
 * them all. The others compare the operations of the cast with those event_script knows, and start
 * games from prepared saves.
 */
namespace AshenBloom.Game.Tests;

public class StoryFileTests : GameTest
{
    [Fact]
    public void Every_scene_can_be_read_in_every_language_and_has_its_end()
    {
        var faults = new List<string>();
        var book = StoryBook.Open();
        var check = new StoryCheck(Path.Combine(GameWorld.FindFolder(), "game", "story"), faults);
        var lines = new List<SayLine>();
        foreach (int stage in book.Stages)
        {
            var scene = book.Read(stage, faults);
            check.Look(scene);
            lines.AddRange(StoryCheck.Lines(scene).Select(line => line.Line));
        }
        // Has to follow the loop, because the other languages are measured against the lines
        // gathered from all scenes.
        foreach (string language in Texts.Languages.Where(language => language != StoryBook.Home)) check.Look(language, book.Lines(language).Keys, lines);
        Assert.Equal([], faults);
        Assert.Equal(book.Stages, SceneEnds.All.Keys);
    }

    [Fact]
    public void The_game_has_all_that_scenes_may_call()
    {
        Play();
        Assert.Equal([], StoryBook.Open().Cast.Operations.Where(o => !event_script.Knows(o)).Select(o => o.Name));
    }

    [Theory]
    [InlineData(0, 1, 0, "", 0, 0, "00000")]
    [InlineData(0, 12, 11, "a", 1, 0, "00100")] // Robin has come and gone, Duncan is here
    [InlineData(0, 502, 500, "abcdefg", 1, 1, "11000")]
    [InlineData(500, 502, 500, "", 0, 0, "00000")] // told already: nothing is given again
    public void A_save_beyond_untold_scenes_gets_what_they_give(int told, int stage, int count, string suits, int pets, int kingSword, string friends)
    {
        foreach (var (key, value) in new Dictionary<string, int> { ["INTRO_CHK"] = 100, ["EVENT_OK_COUNT"] = told, ["STAGE_NUM"] = stage }) store.Set(key, value);
        Play();
        Assert.Equal((count, suits, pets, kingSword), (game_manager.event_ok_count, game_manager.armor_save_string, game_manager.pet_level[1], game_manager.sword_level[62]));
        // Index 0 is skipped, so the digits stand for friends 1 to 5: "00100" is friend 3 alone.
        Assert.Equal(friends, string.Concat(game_manager.friend_get_bool[1..]));
        store.Flush();
        // The store is compared only where something was caught up; in the other rows told equals
        // count.
        if (told < count) Assert.Equal((count, suits), (store.GetInt("EVENT_OK_COUNT"), store.GetString("ARMOR_SAVE_STRING")));
    }
}
