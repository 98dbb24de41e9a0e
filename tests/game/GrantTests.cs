/*
 * Calls the methods of the loot script that hand out swords, suits, summons and artifacts, and
 * checks what reaches the static fields and the store. Possessions are kept as strings with one
 * letter for each thing and 0 as filling, so the tests strip the zeros, and sort the letters where
 * chance decides their order. Many tests repeat a call, to show that a second grant adds nothing
 * or only raises a level.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>What chests and the story give is the player's at once, and only once.</summary>
public class GrantTests : GameTest
{
    /// <summary>
    /// Filled in the constructor, since a field initializer would run before the base class has
    /// made the world. It belongs to the scene opened there, so a test that restarts the game would
    /// have to fetch it again.
    /// </summary>
    private readonly gold_get_script loot;

    public GrantTests()
    {
        Play();
        loot = gold_get_script.instance;
    }

    /// <summary>
    /// Sword 11 needs stage 10 and sword 71 needs stage 740; one stage earlier nothing is found.
    /// </summary>
    [Theory]
    [InlineData(9, 10, 0)] // the next one lies from stage 10 on
    [InlineData(10, 10, 11)]
    [InlineData(600, 45, 46)]
    [InlineData(739, 70, 0)]
    [InlineData(740, 70, 71)]
    public void The_first_missing_sword_is_found(int stage, int found, int next)
    {
        stage_num = stage;
        // Sword 62 is left missing on purpose: with 70 found it would be the first gap, yet the
        // search must pass over it and give 71.
        for (int i = 1; i <= found; i++) sword_level[i] = i == 62 ? 0 : 1;
        loot.treasure_chest_open_sword_get();
        Assert.Equal(next, blacksmith_script.new_sword_get_num);
        // A find is stored as -1, apart from 0 for unknown and from the levels of owned swords.
        // Where nothing is found, next is 0 and the key of sword 0 reads as 0.
        Assert.Equal(next == 0 ? 0 : -1, store.GetInt($"SWORD_{next}_LEVEL"));
        Assert.Equal(0, sword_level[62]);
    }

    [Fact]
    public void An_owned_first_sword_stays_owned()
    {
        (stage_num, event_ok_count, sword_level[1]) = (1, 0, 7);
        loot.sword_get_void();
        // Sword 1 keeps its level 7 and isn't set back to -1; only sword 2 is marked as found.
        Assert.Equal((7, -1), (sword_level[1], sword_level[2]));
    }

    [Fact]
    public void A_summon_of_the_story_comes_once_however_often_its_scene_is_left_and_is_new_in_the_roster()
    {
        loot.summon_ent_first_get();
        loot.summon_ent_first_get();
        // The end of this scene grants the same summon a third time, by another way.
        SceneEnds.All[19].Grant();
        summon_script.instance.summon_get_set();
        Assert.Equal((1, "a", 0), (summon_ent_lv, summon_save_string.Replace("0", ""), summon_script.get_summon_num));
    }

    [Fact]
    public void All_suits_of_chests_come_once_each()
    {
        // There are twelve suits to find, h to s, so the last two chests must add nothing.
        for (int i = 0; i < 14; i++) loot.treasure_chest_open_armor_get();
        Assert.Equal("hijklmnopqrs", string.Concat(store.GetString("ARMOR_SAVE_STRING").Replace("0", "").Order()));
    }

    [Fact]
    public void A_fallen_boss_joins_and_grows_to_its_top()
    {
        monster_script.monster_face_num = 31;
        loot.treasure_chest_open_summon_get();
        Assert.Equal(("b", 1, 1), (store.GetString("SUMMON_SAVE_STRING").Replace("0", ""), store.GetInt("SUMMON_WOLF_LV"), summon_script.get_summon_num));
        // Twelve more would make level 13, but growth stops at 10 and the letter isn't added
        // again.
        for (int i = 0; i < 12; i++) loot.treasure_chest_open_summon_get();
        Assert.Equal(("b", 10), (summon_save_string.Replace("0", ""), summon_wolf_lv));

        // This monster isn't one that joins, so the roster stays as it was.
        monster_script.monster_face_num = 5;
        loot.treasure_chest_open_summon_get();
        Assert.Equal("b", summon_save_string.Replace("0", ""));
    }

    [Fact]
    public void Super_artifacts_are_saved_with_their_levels()
    {
        for (int i = 0; i < 8; i++) loot.better_artifact_chest_open_get();
        loot.better_artifact_get("h");
        // Eight chests and the h given by name leave out f, the sixth, whose level stays at 0.
        Assert.Equal("abcdegh", string.Concat(store.GetString("BETTER_TREASURE_SAVE_STRING").Order()));
        Assert.Equal((1, 0, 1), (store.GetInt("BETTER_ARTIFACT_1_LEVEL"), better_artifact_level[6], store.GetInt("BETTER_ARTIFACT_8_LEVEL")));
        Assert.True(sword_script.instance.sword_strengthen_btn.Active);
    }

    [Fact]
    public void What_the_story_gives_is_only_shown()
    {
        // These calls must leave the possessions untouched, both the strings and the counts.
        loot.armor_g_get();
        loot.king_sword_get();
        loot.mammon_item_get();
        loot.lilith_item_get();
        loot.summon_ares_get();
        Assert.Equal(("", "", 0, 0), (armor_save_string.Replace("0", ""), summon_save_string.Replace("0", ""), sword_level[62], artifact_mammon + artifact_lilith));
    }

    [Fact]
    public void A_companion_s_armour_comes_once()
    {
        loot.friend_armor_get(3);
        loot.friend_armor_get(3);
        Assert.Equal("t", store.GetString("ARMOR_SAVE_STRING").Replace("0", ""));
        // The letter t is the twentieth suit, counted from 1.
        Assert.Equal(20, armor_script.get_armor_num);
    }

    [Fact]
    public void A_sweep_may_find_the_runner_s_artifacts_once_each()
    {
        // The draw is split into 25 equal parts: part 0 gives artifact 27, stored as 1, and part 1
        // gives 28, stored as 2. The repeated 1 raises no level and 3 finds nothing, so 27 remains
        // the last one found.
        foreach (int drawn in new[] { 1, 0, 1, 3 })
        {
            world.Random.Next.Enqueue((drawn + 0.5) / 25);
            loot.reward_artifact();
        }
        Assert.Equal(("12", 1, 27), (store.GetString("TREASURE_SAVE_STRING").Replace("0", ""), store.GetInt("ARTIFACT_28_LEVEL"), treasure_script.get_treasure_num));
    }
}
