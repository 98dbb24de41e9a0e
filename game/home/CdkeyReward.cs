/*
 * Sets the code field, the mailbox and the auto-save going, and holds the payment that codes and
 * letters share. HandleReward credits the amounts and shows them on one panel. The switch and
 * Timer meet in auto_save_game: the timer runs on whether saving is on or off and looks at the
 * field each round, so a change needs no restart.
 */
namespace AshenBloom.Game;

/// <summary>Gift codes, the mailbox and saving by the clock.</summary>
public sealed partial class CdkeyReward : Single<CdkeyReward>
{
    private const float first_save = 1, save_pause = 300;

    [Node] private Node gift_reward_panel;
    [Node] private PrizeCard gift_gold, gift_iron, gift_gem, gift_key, gift_red_gem;

    private static Tables tables => new(Settings.TablesFile);

    /// <summary>All that can mark in a save that something was redeemed. Throws where that can't be known.</summary>
    internal static async Task<string[]> marks() =>
    [
        .. gifts.Where(gift => gift.Once).Select(gift => Settings.Get("code." + gift.Name)).Where(code => code != ""),
        .. (await new Tables(Settings.TablesFile) { Needed = Settings.Get("tablesFile") != "" }.Find("email")).Select(row => row.Id).Where(is_letter),
    ];

    protected override void Start()
    {
        input.Entered += _ => BtnClick();
        auto_save_set();
        Run(Timer());
        Service.Try(World, handle_cloud_storage_email);
    }

    /// <summary>Pays, and shows what.</summary>
    private void HandleReward(decimal gold = 0, decimal iron = 0, int gem = 0, int key = 0, int red_gem = 0)
    {
        gift_reward_panel.Active = true;
        sound_script.instance.reward_play();
        // Amounts that a caller leaves out are 0, so each gift names only what it pays.
        game_manager.instance.add_res_reward(gold, iron, gem, key, red_gem);
        PrizeCard.DealWon((gift_gold, gold), (gift_iron, iron), (gift_gem, gem), (gift_key, key), (gift_red_gem, red_gem));
    }

    public void reward_close() => gift_reward_panel.Active = false;

    [Node] private Toggle auto_save_game_toggle;

    private bool auto_save_game;

    private void auto_save_set()
    {
        auto_save_game = World.Store.GetInt("AUTO_SAVE") == 1;
        // Shown before the handler is attached, so that restoring the switch can't itself write
        // the setting or save the game.
        auto_save_game_toggle.Show(auto_save_game);
        auto_save_game_toggle.Changed += on =>
        {
            auto_save_game = on;
            World.Store.Set("AUTO_SAVE", on ? 1 : 0);
            // Saves at once; the timer's next round may be up to 300 seconds away.
            if (on) game_manager.instance.game_save();
        };
    }

    private IEnumerator Timer()
    {
        yield return new Wait(first_save);
        // The first look comes 1 second after the start, the next ones about 301 and 601 seconds
        // after it. One Wait serves all rounds.
        for (var pause = new Wait(save_pause); ; )
        {
            if (auto_save_game)
            {
                World.Log.Write("auto_save_game");
                game_manager.instance.game_save();
            }
            yield return pause;
        }
    }
}
