namespace AshenBloom.Game;

/// <summary>"Is this what you want?": a thing, what it does, and what it costs.</summary>
public sealed class Confirm : Part
{
    private Label title, text;
    private ItemCell cell;
    private PriceButton buy;

    protected override void Wake() =>
        (title, text, cell, buy) = (Piece<Label>("confirm_title"), Piece<Label>("confirm_text"), Below<ItemCell>()!, Below<PriceButton>()!);

    public void Ask(string icon, string name, string what, Price price)
    {
        (cell.Icon, title.Text, text.Text) = (icon, name, what);
        buy.Show(price);
        Node.Active = true;
    }
}
