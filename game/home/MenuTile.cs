namespace AshenBloom.Game;

/// <summary>A panel's button in the village's menu. It stands in the panel's scene file; the menu gives it its place.</summary>
public sealed class MenuTile : Part
{
    private string panel = "";
    private Node new_mark, ready_mark, closed;
    private Label condition;

    protected override void Wake()
    {
        (closed, condition) = (Piece<Node>($"lock_{panel}"), Piece<Label>("tile_condition"));
        (new_mark, ready_mark) = (Piece<Node>($"new_{panel}"), Piece<Node>($"ready_{panel}"));
        // Over what the panel adds to its tile
        foreach (var mark in new[] { closed, new_mark, ready_mark }) mark.ToFront();
    }

    public bool New { get => new_mark.Active; set => new_mark.Active = value; }

    /// <summary>Something can be done there.</summary>
    public bool Ready { set => ready_mark.Active = value; }

    /// <summary>Text of what opens it; none once it is open.</summary>
    public string? Lock
    {
        set
        {
            closed.Active = value != null;
            if (value != null) condition.Key = value;
        }
    }
}
