using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>A value: what it is now, and what it becomes.</summary>
public sealed class StatLine : Part
{
    private Label now, next, gain;
    private Node arrow;

    protected override void Wake() =>
        (now, next, gain, arrow) = (Piece<Label>("stat_now"), Piece<Label>("stat_next"), Piece<Label>("stat_gain"), Piece<Node>("stat_arrow"));

    /// <summary>Without a next value only the present one stands there.</summary>
    public void Show(string value, string becomes = "", string difference = "")
    {
        (now.Text, next.Text, gain.Text) = (value, becomes, difference);
        arrow.Active = becomes != "";
    }
}
