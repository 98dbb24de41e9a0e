using System.Numerics;

namespace AshenBloom.Game;

/// <summary>One thing won: it pops up, and its amount counts. In real time, since a panel may stop the game.</summary>
public sealed class PrizeCard : Part
{
    private const float pop_time = 0.28f, count_time = 0.7f, after_the_last = 0.12f, overshoot = 2.2f, nothing_won = 0.5f;

    private Label label;
    private Vector2 scale;
    private decimal amount;
    private double begins;
    private bool done = true, silent = true;

    protected override void Wake() => (label, scale) = (Piece<Label>("card_amount"), Node.Scale);

    public string Text => label.Text;

    /// <summary>Deals all of them one after the other; what is not won stays pale.</summary>
    public static void Deal(params ReadOnlySpan<(PrizeCard Card, decimal Amount)> won)
    {
        int dealt = 0;
        foreach (var (card, amount) in won) card.Begin(amount, amount > 0 ? dealt++ : 0);
    }

    /// <summary>Deals only what is won, side by side around the middle.</summary>
    public static void DealWon(params ReadOnlySpan<(PrizeCard Card, decimal Amount)> won)
    {
        Place(won);
        Deal(won);
    }

    /// <summary>Shows what can be won, side by side and at rest.</summary>
    public static void Offer(params ReadOnlySpan<(PrizeCard Card, decimal Amount)> gifts)
    {
        Place(gifts);
        foreach (var (card, amount) in gifts) (card.Node.Scale, card.label.Text, card.done) = (card.scale, game_manager.short_text(amount), true);
    }

    private static void Place(ReadOnlySpan<(PrizeCard Card, decimal Amount)> won)
    {
        const float pitch = 142, room = 570;
        int count = 0, place = 0;
        foreach (var (card, amount) in won)
            if (card.Node.Active = amount > 0) count++;
        float size = MathF.Min(1, room / (count * pitch));
        foreach (var (card, amount) in won)
        {
            card.scale = new(size);
            if (amount > 0) card.Node.X = (place++ - (count - 1) / 2f) * pitch * size;
        }
    }

    private void Begin(decimal won, int place)
    {
        (amount, begins, done, silent) = (won, Time.Real + place * after_the_last, false, won == 0);
        Node.Alpha = won > 0 ? 1 : nothing_won;
        label.Text = game_manager.short_text(won);
        Frame();
    }

    protected override void Frame()
    {
        if (done) return;
        float age = (float)(Time.Real - begins);
        Node.Scale = scale * MathF.Max(0.01f, Motion.Spring(Math.Clamp(age / pop_time, 0, 1), overshoot));
        if (age > 0 && !silent)
        {
            silent = true;
            sound_script.instance.coin_drop_play();
        }
        float counted = Math.Clamp(age / count_time, 0, 1);
        done = counted >= 1;
        label.Text = game_manager.short_text(done ? amount : decimal.Truncate(amount * (decimal)(1 - (1 - counted) * (1 - counted))));
    }
}
