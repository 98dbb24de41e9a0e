/*
 * Holds at most one reward that is granted but not yet paid out. held_set settles the previous
 * one, stores the new one and saves; held_pay hands it out with a multiplier; at start
 * held_settle_first reads back what the last session left and pays it once.
 */
namespace AshenBloom.Game;

// What the reward panel offers is the player's already: closing the game, or a newer reward, pays it once.
public sealed partial class OffLineReward
{
    private sealed record Held(decimal Gold, decimal Iron, int Gem, decimal Exp, int Stages)
    {
        /// <summary>
        /// Multiplied as long and capped: 2,000,000,000 times 2 gives 2,147,483,647, not an
        /// overflowed negative.
        /// </summary>
        public int Gems(int times) => (int)Math.Min((long)Gem * times, int.MaxValue);

        /// <summary>
        /// Stages is not written, so a reward read back has 0 of them.
        /// </summary>
        public string Text => string.Join(' ', Plain.Text(Gold), Plain.Text(Iron), Plain.Text(Gem), Plain.Text(Exp));

        public static Held? Read(string text) =>
            text.Split(' ') is [var gold, var iron, var gem, var exp]
                ? new(Math.Max(0, Plain.Decimal(gold)), Math.Max(0, Plain.Decimal(iron)), Math.Max(0, Plain.Int(gem)), Math.Max(0, Plain.Decimal(exp)), 0) : null;
    }

    private Held? held;

    private void held_set(Held reward)
    {
        // There is one slot, so the old reward must be paid before it is overwritten.
        held_pay(1);
        held = reward;
        World.Store.Set("HELD_REWARD", reward.Text);
        game_manager.instance.game_save();
    }

    private void held_pay(int times)
    {
        offline_rewardPanel.Active = false;
        if (held is not { } reward) return;
        // Emptied before paying, so a second call finds nothing to pay.
        held = null;
        World.Store.Delete("HELD_REWARD");
        game_manager.instance.add_res_reward(Big.Mul(reward.Gold, times), Big.Mul(reward.Iron, times), reward.Gems(times), 0, 0);
        game_manager.instance.get_exp(Big.Mul(reward.Exp, times));
        game_manager.instance.game_save();
    }

    // Left over from the last time
    private IEnumerator held_settle_first()
    {
        held = Held.Read(World.Store.GetString("HELD_REWARD"));
        yield return Wait.NextFrame;
        held_pay(1);
    }
}
