namespace AshenBloom.Game;

/// <summary>Says what is done and what it costs, and looks pale while the player can't pay.</summary>
public sealed class PriceButton : Part
{
    private const float gap = 5;

    private Picture back, icon;
    private Label amount;
    private Node face;
    private Node? seal;
    private string colours, style;
    private Price? price;
    private bool payable = true, offered, beside;
    private float middle;

    protected override void Wake()
    {
        back = Node.Get<Picture>()!;
        (icon, amount) = (Piece<Picture>("price_icon"), Piece<Label>("price_amount"));
        (face, seal) = (Piece<Node>("price_face"), Node.Find("price_max"));
        (colours, style) = (back.Colours, amount.Style);
        beside = amount.Align == Align.Centre && MathF.Abs(icon.Node.Y - amount.Node.Y) < gap;
        middle = (icon.Node.X - icon.Size.X / 2 + amount.Node.X + amount.Size.X / 2) / 2;
    }

    /// <summary>It shows a price that the player, before this moment, could not pay.</summary>
    public bool TooDear => price != null && !payable;

    /// <summary>The price to pay now; the look follows what the player owns. Not offered, it is pale, and a press may say why.</summary>
    public void Show(Price cost, bool offered = true)
    {
        (price, this.offered) = (cost, offered);
        icon.Sprite = icon_of(cost.Currency);
        amount.Text = text_of(cost);
        look(face);
        follow();
    }

    /// <summary>Not a price but what the player gets.</summary>
    public void ShowGain(Currency currency, int gain)
    {
        price = null;
        icon.Sprite = icon_of(currency);
        amount.Text = Plain.Text(gain);
        look(face);
    }

    /// <summary>Nothing is left to improve.</summary>
    public void ShowMaximum() => look(seal);

    // Currency and amount stand in the middle together, however long the amount is.
    private void centre()
    {
        float width = amount.Layout.Bounds.Width, left = middle - (icon.Size.X + gap + width) / 2;
        icon.Node.X = left + icon.Size.X / 2;
        amount.Node.X = left + icon.Size.X + gap + width / 2;
    }

    private void look(Node? shown)
    {
        face.Active = shown == face;
        seal?.Active = shown == seal;
        back.Enabled = shown == face;
        if (beside && shown == face) centre();
        if (Node.Get<Button>() is { } button) button.Interactable = shown == face;
    }

    // One purchase may make others too dear.
    protected override void Frame()
    {
        if (price is { } cost && cost.Affordable != payable) follow();
    }

    private void follow()
    {
        payable = price!.Value.Affordable;
        (back.Colours, amount.Style) = payable && offered ? (colours, style) : ("locked", payable ? style : "danger");
    }

    internal static string icon_of(Currency currency) => currency switch
    {
        Currency.Gold => "icons/currency-gold",
        Currency.Iron => "icons/currency-iron",
        Currency.Key => "icons/currency-key",
        Currency.Gem => "icons/currency-gem",
        Currency.RedGem => "icons/currency-red-gem",
        _ => "icons/currency-jelly",
    };

    // Gems are counted one by one, gold and iron in thousands and millions.
    internal static string text_of(Price cost)
    {
        if (cost.Currency > Currency.Iron) return Plain.Text((int)cost.Amount);
        return game_manager.short_text(cost.Amount);
    }
}
