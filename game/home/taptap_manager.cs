using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>The player's account and the copy of the save.</summary>
public sealed partial class taptap_manager : Single<taptap_manager>
{
    private const int card_seconds = 30 * 24 * 60 * 60;

    /// <summary>The short text of an amount.</summary>
    public static string number_string_convert(decimal number) => game_manager.short_text(number);

    /// <summary>Gives the monthly card for testing.</summary>
    public void test_vip()
    {
        game_manager.vip_days_30 = 1;
        World.Store.Set("VIP30DAYS", 1);
        World.Store.Set("VIP30DAYS_TIME", Plain.Text(game_manager.instance.GetTimeStamp() + card_seconds));
        World.Store.Flush();
    }
}
