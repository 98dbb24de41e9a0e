namespace AshenBloom.Game;

/// <summary>A thing in its slot, with its level and its marks.</summary>
public sealed class ItemCell : Part
{
    private Picture icon;
    private Label level;
    private Node new_mark, worn_mark;

    protected override void Wake()
    {
        (icon, level) = (Piece<Picture>("cell_icon"), Piece<Label>("cell_level"));
        (new_mark, worn_mark) = (Piece<Node>("cell_new"), Piece<Node>("cell_worn"));
    }

    public string Icon { get => icon.Sprite; set => icon.Sprite = value; }
    public string Level { get => level.Text; set => level.Text = value; }

    /// <summary>Not looked at yet.</summary>
    public bool New { get => new_mark.Active; set => new_mark.Active = value; }

    public bool Worn { get => worn_mark.Active; set => worn_mark.Active = value; }
}
