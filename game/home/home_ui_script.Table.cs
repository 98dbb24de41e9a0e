namespace AshenBloom.Game;

// Every panel behind the menu is one row here and one scene file, "panel-….scene.xml", which the play scene takes in by its name.
public sealed partial class home_ui_script
{
    /// <param name="Key">What pop_open_name says while it is open.</param>
    /// <param name="Object">The panel's object.</param>
    internal sealed record Panel(string Key, string Object)
    {
        /// <summary>Where in the village the hero goes to open it.</summary>
        public int Spot { get; init; }

        /// <summary>Story stage that opens it.</summary>
        public int Stage { get; init; }

        /// <summary>What lies over its tile until then.</summary>
        public string Lock { get; init; } = "";

        /// <summary>The "New" on its tile.</summary>
        public string New { get; init; } = "";

        /// <summary>Something can be done there now: lights the mark on its tile.</summary>
        public Func<bool>? Ready { get; init; }

        /// <summary>That mark's object.</summary>
        public string Mark { get; } = "ready_" + Key;

        /// <summary>Figures of the world stand on its edge, in this scenery.</summary>
        public string Lifted { get; init; } = "";

        /// <summary>Its list opens where the player left it, not at its top.</summary>
        public bool StaysPut { get; init; }

        /// <summary>Shows what is in it; runs each time it opens.</summary>
        public Action? Fill { get; init; }

        /// <summary>Runs when it was open and closes.</summary>
        public Action? Closed { get; init; }
    }

    internal static readonly Panel[] panels =
    [
        new("weapon", "weapon_pop_obj") { New = "new_sword_obj", Ready = sword_script.better_waits, StaysPut = true, Fill = () => sword_script.instance.weapon_all_set() },
        new("blacksmith", "blacksmith_pop_obj") { Spot = -400, Stage = 1, Lock = "lock_blacksmith", New = "new_blacksmith_obj", Ready = blacksmith_script.can_forge,
            Fill = () => blacksmith_script.instance.blacksmith_first_set(), Closed = () => blacksmith_script.instance.result_seen() },
        new("cloth", "cloth_pop_obj") { Spot = -900, New = "new_cloth_obj", Ready = armor_script.upgrade_waits, Fill = () => armor_script.instance.armor_get_set() },
        new("artifact", "artifact_pop_obj") { Spot = 850, Stage = 3, Lock = "lock_item", New = "new_item", Ready = () => artifacts_wait() || better_artifact_script.upgrade_waits(), Fill = artifacts_fill },
        new("shop", "shop_pop_obj") { Spot = 470, Stage = 5, Lock = "lock_shop", New = "new_shop", Fill = () => shop_script.instance.shop_rows_set() },
        new("archive", "archive_pop_obj") { Spot = 1200, Stage = 10, Lock = "lock_achive", Fill = () => archive_script.instance.archive_set(), Closed = () => archive_script.instance.new_archive_chk() },
        new("dungeon", "dungeon_pop_obj") { Spot = -1150, Stage = 13, Lock = "lock_dungeon", New = "new_dungeon", Fill = () => player_act.instance.dungeon_no_cost_chk() },
        new("summon", "summon_pop_obj") { Spot = 1900, Stage = 19, Lock = "lock_summon", New = "new_summon", Fill = () => summon_script.instance.summon_open(), Closed = () => player_act.instance.player_show() },
        new("dark", "dark_pop_obj") { Spot = 1750, Stage = 351, Fill = () => dark_shop_script.instance.dark_shop_set() },
        new("revival", "revival_pop_obj") { Fill = () => instance.revival_set(), Ready = () => game_manager.player_level >= revival_level },
        new("state", "state_pop_obj") { Lifted = "lifted_party", Fill = () => instance.state_open(), Closed = () => instance.state_closed() },
        new("option", "option_pop_obj") { Fill = () => option_script.instance.option_fresh() },
    ];

    private static void artifacts_fill()
    {
        treasure_script.instance.treasure_get_set();
        better_artifact_script.instance.treasure_get_set();
    }
}
