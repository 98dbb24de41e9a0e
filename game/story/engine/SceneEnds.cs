using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>What a scene gives at its end, and how that is shown.</summary>
internal sealed record SceneEnd(int Stage)
{
    /// <summary>A text "banner.…" that announces it, with this picture of the banner's icons; a pet's has its own.</summary>
    public string? Banner { get; init; }
    public int Icon { get; init; } = -1;

    /// <summary>The panel whose tile gets a notice.</summary>
    public string? News { get; init; }

    /// <summary>An actor walks off; late: only after the wait.</summary>
    public string? Exit { get; init; }
    public bool ExitLate { get; init; }

    /// <summary>Number of the companion who joins or goes.</summary>
    public int Joins { get; init; }
    public int Goes { get; init; }

    public int Pet { get; init; }

    /// <summary>Letters of a suit, a summon, a super artifact.</summary>
    public string Suit { get; init; } = "";
    public string Summon { get; init; } = "";
    public string Super { get; init; } = "";

    public bool Mammon { get; init; }
    public bool Lilith { get; init; }
    public bool KingSword { get; init; }

    /// <summary>Seconds before and after it is given.</summary>
    public float Wait { get; init; } = 1;
    public float Rest { get; init; }

    /// <summary>Gives it, and counts the scene as told. Nothing is given twice.</summary>
    public void Grant()
    {
        event_ok_count = Stage;
        if (Joins > 0) friend_get_bool[Joins] = 1;
        if (Goes > 0) friend_get_bool[Goes] = 0;
        if (Pet > 0) own(ref pet_level[Pet]);
        add(ref armor_save_string, Suit);
        add(ref summon_save_string, Summon);
        if (Summon == "a") own(ref summon_ent_lv);
        add(ref better_artifact_script.treasure_save_string, Super);
        if (Super != "") own(ref better_artifact_level[Letter.Number(Super[0])]);
        if (Mammon) own(ref artifact_mammon);
        if (Lilith) own(ref artifact_lilith);
        if (KingSword) sword_script.instance.king_sword_get();

        // Its row is marked until it was seen.
        if (Suit != "") armor_script.get_armor_num = Letter.Number(Suit[0]);
        if (Summon != "") summon_script.get_summon_num = Summon[0] - 'a';
        if (Super != "") better_artifact_script.get_treasure_num = Letter.Number(Super[0]);
        if (Mammon) treasure_script.get_treasure_num = treasure_script.mammon;
        if (Lilith) treasure_script.get_treasure_num = treasure_script.lilith;

        static void own(ref int level) => level = Math.Max(level, 1);
        static void add(ref string owned, string letter)
        {
            if (!owned.Contains(letter)) owned += letter;
        }
    }
}

/// <summary>The scenes by stage. One without a row here gives nothing at its end.</summary>
internal static class SceneEnds
{
    private const int blacksmith = 0, shop = 1, trophies = 2, dungeon = 3, artifacts = 4, summons = 5;

    private static readonly SceneEnd[] gifts =
    [
        new(1) { Banner = "blacksmith_open", Icon = blacksmith, News = "blacksmith", Exit = "npc_blacksmith_go_left", ExitLate = true, Rest = 2 },
        new(2) { Banner = "pet_heal_open", Pet = 1, Wait = 3 },
        new(3) { Banner = "treasure_open", Icon = artifacts, News = "artifact", Exit = "npc_people_treasure_go_left", Wait = 3 },
        new(4) { Banner = "pet_magic_open", Pet = 2, Wait = 3 },
        new(5) { Banner = "shop_open", Icon = shop, News = "shop", Exit = "npc_shop_go_left", Wait = 3 },
        new(6) { Banner = "join_robin", Joins = 1, Wait = 3 },
        new(7) { Goes = 1, Suit = "a" },
        new(10) { Banner = "archive_open", Icon = trophies, Exit = "npc_soldier_1_go_left", Wait = 3 },
        new(11) { Banner = "join_duncan", Joins = 3, Wait = 2, Rest = 0.5f },
        new(12) { Exit = "npc_blacksmith_go_left" },
        new(13) { Banner = "dungeon_open", Icon = dungeon, News = "dungeon", Wait = 3 },
        new(14) { Banner = "join_aron", Joins = 4, Wait = 2, Rest = 1 },
        new(16) { Goes = 4 },
        new(18) { Goes = 3 },
        new(19) { Banner = "summon_open", Icon = summons, News = "summon", Summon = "a", Wait = 3 },
        new(20) { Exit = "npc_friend_1_obj_go_right_and_hide", ExitLate = true, Suit = "b" },
        new(24) { Banner = "join_aron", Joins = 4, Wait = 2, Rest = 0.5f },
        new(30) { Exit = "npc_soldier_1_go_left", Suit = "c", Wait = 2 },
        new(31) { Banner = "join_robin", Joins = 1, Wait = 2 },
        new(32) { Goes = 4 },
        new(38) { Banner = "join_kundu", Joins = 5, Wait = 2 },
        new(44) { Goes = 5, Rest = 1 },
        new(45) { Banner = "join_duncan", Joins = 3, Wait = 2 },
        new(50) { Goes = 1, Wait = 2 },
        new(60) { Exit = "npc_soldier_1_go_left", Wait = 2 },
        new(77) { Exit = "npc_extra_go_left", Suit = "d" },
        new(90) { Banner = "join_robin", Joins = 1, Wait = 2 },
        new(100) { Goes = 3, Suit = "e", Wait = 2 },
        new(101) { Exit = "npc_blacksmith_go_left" },
        new(110) { Banner = "join_kundu", Joins = 5, Wait = 2 },
        new(170) { Goes = 5, Wait = 2 },
        new(180) { Banner = "join_aron", Joins = 4, Wait = 2, Rest = 0.5f },
        new(181) { Exit = "npc_extra_go_left", Suit = "f" },
        new(250) { Goes = 4, Mammon = true, News = "artifact", Wait = 2 },
        new(270) { Banner = "join_elisha", Joins = 2, Wait = 2 },
        new(350) { Lilith = true, News = "artifact", Wait = 2 },
        new(351) { Exit = "npc_dark_shop_go_left", ExitLate = true },
        new(400) { Suit = "g" },
        new(450) { Summon = "o", News = "summon" },
        new(500) { KingSword = true },
        new(510) { Exit = "npc_extra_go_left", Super = "f", News = "artifact" },
        new(1100) { Exit = "npc_extra_go_left", Wait = 0 },
    ];

    public static readonly SortedDictionary<int, SceneEnd> All =
        new(gifts.Concat(StoryBook.Open().Stages.Except(gifts.Select(end => end.Stage)).Select(stage => new SceneEnd(stage))).ToDictionary(end => end.Stage));

    /// <summary>A game that passed stages before their scenes could be told has all the same what they give.</summary>
    public static void CatchUp()
    {
        foreach (var end in All.Values)
            if (end.Stage > event_ok_count && end.Stage < normal_stage_num) end.Grant();
    }
}
