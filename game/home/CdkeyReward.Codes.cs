/*
 * Redeems what the player types as a code. BtnClick compares it with the codes that the settings
 * give to the gifts listed here; failing that, a code of fitting length and characters is looked
 * up in a table, whose row names a pack. Both ways mark a used code in the save under the code
 * itself. For table codes the mark is temporary: it guards against a second payment until the row
 * is deleted.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Gift codes. Their texts are settings ("code.newcomer": "…"); a gift without one does not exist.
public sealed partial class CdkeyReward
{
    private const int table_code = 21, longest_code = 64, packs_jelly = 100;
    private const double press_gap = 0.35;

    /// <summary>
    /// Pay is handed the instance because the list of gifts is static. A gift with Once false
    /// leaves no mark and can be redeemed again.
    /// </summary>
    private sealed record Gift(string Name, Action<CdkeyReward> Pay, bool Once = true);

    private static readonly Gift[] gifts =
    [
        new("developer", here =>
        {
            shop_script.jelly += 200;
            world_boss_limit = 3;
            // In the order gold, iron, gems, keys, red gems.
            here.HandleReward(500_000, 450_000, 50_000, 1500, 80_000);
        }, Once: false),
        new("newcomer", here => here.HandleReward(88_888, 50_000, 150, 200)),
        new("gold", here => here.HandleReward(gold: stage_num * 300_000m)),
        new("iron", here => here.HandleReward(iron: stage_num * 80_000m)),
        new("gem", here => here.HandleReward(gem: 2000)),
        new("bigGem", here => here.HandleReward(gem: 8000)),
        new("firstCompensation", here => here.HandleReward(gem: 8000, red_gem: 800)),
        new("secondCompensation", here => here.HandleReward(gem: 8000, red_gem: 800)),
        new("key", here => here.HandleReward(key: 300)),
        new("storyReset", here => here.World.Store.Set("EVENT_OK_COUNT", event_ok_count = 0), Once: false),
        new("cardCancel", here => here.World.Store.Set("VIP30DAYS", vip_days_30 = 0), Once: false),
    ];

    /// <summary>
    /// Packs that pay gems or red gems only; pack_pay handles the others by themselves.
    /// </summary>
    private static readonly Dictionary<string, (int Gems, int RedGems)> packs = new()
    {
        ["002"] = (9000, 0), ["003"] = (46_000, 0), ["004"] = (100_000, 0), ["005"] = (220_000, 0), ["006"] = (0, 8000),
    };

    [Node] private TextField input;
    [Node] private Label code_answer;

    /// <summary>
    /// Makes the first press pass, as any time minus this is larger than the pause.
    /// </summary>
    private double gap = double.NegativeInfinity;
    private bool redeeming;

    /// <summary>Redeems what is written.</summary>
    public void BtnClick()
    {
        string code = input.Text;
        code_answer.Text = "";
        if (code == "")
        {
            World.Log.Write("CDK不能为空!");
            World.Writing = input; // the cursor shows where it belongs
        }
        // Only an accepted press restarts the pause: after one at 10.0 s, a press at 10.3 is
        // ignored and one at 10.4 is taken.
        if (code == "" || Time.Real - gap <= press_gap) return;
        gap = Time.Real;
        sound_script.instance.score_up_play();

        if (gifts.FirstOrDefault(g => Settings.Get("code." + g.Name) == code) is { } gift) give(gift, code);
        else if (code.Length is >= table_code and <= longest_code && code.All(char.IsAsciiLetterOrDigit)) Service.Try(World, () => handle_cloud_storage_cdkey(code));
        else code_answer.Key = "code.unknown";
    }

    // The code itself marks in the save that it was used.
    private void give(Gift gift, string code)
    {
        // The mark is stored under the code, so a code that SavedKeys knows is turned away too;
        // marking it would write over that entry.
        if (gift.Once && (World.Store.GetInt(code) != 0 || SavedKeys.Knows(code)))
        {
            World.Log.Write("礼包已经领取");
            code_answer.Key = "code.used";
            return;
        }
        // Marked before paying, so that a failure in Pay can't leave a paid gift open for another
        // go.
        if (gift.Once) World.Store.Set(code, 1);
        gift.Pay(this);
        World.Store.Flush();
    }

    // Paid once, also if its row can't be deleted yet; and the row goes only when what it paid is on disk.
    private async Task handle_cloud_storage_cdkey(string code)
    {
        // The lookup waits for answers, and a second press meanwhile would start another one for
        // the same row.
        if (redeeming || SavedKeys.Knows(code)) return;
        redeeming = true;
        try
        {
            // A missing row and a row without a pack are treated alike, as an unknown code.
            string pack = (await tables.Get("cdkay", code))?["itemId"] ?? "";
            if (Removed) return;
            if (pack == "")
            {
                code_answer.Key = "code.unknown";
                return;
            }
            // A mark found here means that an earlier try paid but didn't get as far as clearing
            // up. Nothing is paid again, but the steps below still try to delete the row.
            if (World.Store.GetInt(code) == 0)
            {
                World.Store.Set(code, 1);
                pack_pay(pack);
                World.Store.Flush();
            }
            else code_answer.Key = "code.used";
            while (World.Store.Waits) await Task.Yield();
            // If the save doesn't settle, row and mark both stay, and entering the code again
            // resumes with the deletion.
            if (!await Task.Run(World.Store.Settle)) return;
            await tables.Delete("cdkay", code);
            if (Removed) return;
            // With the row gone the code leads nowhere, so its mark is no longer needed.
            World.Store.Delete(code);
            World.Store.Flush();
        }
        finally { redeeming = false; }
    }

    private void pack_pay(string pack)
    {
        if (packs.TryGetValue(pack, out var gems)) HandleReward(gem: gems.Gems, red_gem: gems.RedGems);
        else if (pack == "007")
        {
            sound_script.instance.reward_play();
            shop_script.jelly += packs_jelly;
        }
        else if (pack == Settings.Get("cardPack")) OffLineReward.instance.card_show();
    }
}
