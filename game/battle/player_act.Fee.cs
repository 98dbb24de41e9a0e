namespace AshenBloom.Game;

// What a special fight costs. It is the player's until the fight has brought something or is lost:
// a game that ends before gives it back when it opens again.
public sealed partial class player_act
{
    public static int fee_gem, fee_key, fee_try;

    internal static void fee_spent() => fee_gem = fee_key = fee_try = 0;

    internal static void fee_return()
    {
        game_manager.gem_total += fee_gem;
        game_manager.key_total += fee_key;
        game_manager.world_boss_limit += fee_try;
        if (fee_key > 0) archive_script.dungeon_count--;
        fee_spent();
    }
}
