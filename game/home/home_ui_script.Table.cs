namespace AshenBloom.Game;

// Every panel is one row here and one scene file, "panel-….scene.xml", which the play scene takes in by its name. The menu shows its tiles in this order.
public sealed partial class home_ui_script
{
    /// <param name="Key">What pop_open_name says while it is open.</param>
    internal sealed record Panel(string Key)
    {
        /// <summary>The panel's object.</summary>
        public string Object { get; } = Key + "_pop_obj";

        /// <summary>Its tile in the menu, if it has one.</summary>
        public string Tile { get; } = "menu_" + Key;

        /// <summary>Where in the village the hero goes to open it.</summary>
        public int Spot { get; init; }

        /// <summary>Story stage that opens it.</summary>
        public int Stage { get; init; }

        /// <summary>Hero level that unlocks its tile.</summary>
        public Func<int>? Level { get; init; }

        /// <summary>Lights the "New" on its tile, as do the new things in its lists.</summary>
        public Func<bool>? News { get; init; }

        /// <summary>Something can be done there now: lights the mark on its tile.</summary>
        public Func<bool>? Ready { get; init; }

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
        new("weapon") { Ready = sword_script.better_waits, StaysPut = true, Fill = () => sword_script.instance.weapon_all_set() },
        new("blacksmith") { Spot = -400, Stage = 1, Ready = blacksmith_script.can_forge,
            Fill = () => blacksmith_script.instance.blacksmith_first_set(), Closed = () => blacksmith_script.instance.result_seen() },
        new("cloth") { Spot = -900, Ready = armor_script.upgrade_waits, Fill = () => armor_script.instance.armor_get_set() },
        new("shop") { Spot = 470, Stage = 5, Fill = () => shop_script.instance.shop_rows_set() },
        new("artifact") { Spot = 850, Stage = 3, Ready = () => artifacts_wait() || better_artifact_script.upgrade_waits(), Fill = artifacts_fill },
        new("dungeon") { Spot = -1150, Stage = 13, Fill = () => player_act.instance.dungeon_no_cost_chk() },
        new("archive") { Spot = 1200, Stage = 10, News = archive_script.gems_wait, Fill = () => archive_script.instance.archive_set() },
        new("revival") { Level = () => revival_level, Ready = () => game_manager.player_level >= revival_level, Fill = () => instance.revival_set() },
        new("summon") { Spot = 1900, Stage = 19, Fill = () => summon_script.instance.summon_open(), Closed = () => player_act.instance.player_show() },
        new("dark") { Spot = 1750, Stage = 351, Fill = () => dark_shop_script.instance.dark_shop_set() },
        new("state") { Lifted = "lifted_party", Fill = () => instance.state_open(), Closed = () => instance.state_closed() },
        new("option") { Fill = () => option_script.instance.option_fresh() },
    ];

    private static void artifacts_fill()
    {
        treasure_script.instance.treasure_get_set();
        better_artifact_script.instance.treasure_get_set();
    }
}
