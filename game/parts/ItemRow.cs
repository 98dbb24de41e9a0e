namespace AshenBloom.Game;

/// <summary>A row of a list: thing, name and what it does. Most have a price button inside.</summary>
public sealed class ItemRow : Part
{
    private Picture back;
    private string plain;

    public ItemCell Cell { get; private set; }
    public Label Title { get; private set; }
    public Label Effect { get; private set; }

    /// <summary>The price button that the scene puts into the row.</summary>
    public PriceButton Price => price ?? throw new InvalidOperationException($"{Node} has no price button");
    private PriceButton? price;

    protected override void Wake()
    {
        back = Node.Get<Picture>()!;
        plain = back.Sprite;
        (Title, Effect) = (Piece<Label>("row_title"), Piece<Label>("row_effect"));
        (Cell, price) = (Below<ItemCell>()!, Below<PriceButton>());
    }

    /// <summary>Stands out: new, worn or waiting to be claimed.</summary>
    public bool Lit { get => back.Sprite == "ui/row-on"; set => back.Sprite = value ? "ui/row-on" : plain; }

    public void Show(string icon, string title, string effect, string level = "")
    {
        (Cell.Icon, Cell.Level, Title.Text, Effect.Text) = (icon, level, title, effect);
    }
}
