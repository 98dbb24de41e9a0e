using System.Numerics;

namespace AshenBloom.Engine;

/// <summary>
/// Numbered objects of one kind in a grid, made from one line of a scene file. Its origin is the middle of its upper edge.
/// </summary>
public sealed class Rows : Component
{
    private Node[] _rows = [];
    private int _shown;

    /// <summary>Number of the first row.</summary>
    public int From { get; set; }

    public int Columns { get; set; } = 1;

    /// <summary>From one row's middle to the next one's, across and down.</summary>
    public Vector2 Pitch { get; set; }

    public int Count => _rows.Length;

    /// <summary>The row of this number.</summary>
    public Node this[int number] => _rows[number - From];

    /// <summary>Height of all rows that are shown.</summary>
    public float Height => (_shown + Columns - 1) / Columns * Pitch.Y;

    protected internal override void Wake()
    {
        _rows = [.. Node.Children];
        Place(Enumerable.Range(From, _rows.Length));
    }

    /// <summary>Shows the rows of these numbers in this order and hides the others.</summary>
    public void Place(IEnumerable<int> numbers)
    {
        foreach (var row in _rows) row.Active = false;
        _shown = 0;
        foreach (int number in numbers)
        {
            var row = this[number];
            if (row.Active) continue;
            row.Active = true;
            row.Place = new(((_shown % Columns) - (Columns - 1) / 2f) * Pitch.X, -(_shown / Columns + 0.5f) * Pitch.Y, row.Z);
            _shown++;
        }
        List?.Arrange();
    }

    /// <summary>Scrolls its list so that this row can be seen.</summary>
    public void Reveal(int number)
    {
        if (List is not { } list) return;
        float top = -Node.Y - this[number].Y - Pitch.Y / 2;
        list.To(Math.Clamp(list.Offset, top + Pitch.Y - list.Size.Y, top));
    }

    private ScrollList? List => Node.Parent?.Parent?.Get<ScrollList>() is { Content: not null } list ? list : null;

    /// <summary>Rows that have scrolled out of their list need not be drawn.</summary>
    internal bool Hides(Node row)
    {
        if (List is not { } list) return false;
        float below = -list.Offset - Node.Y - row.Y; // from the list's upper edge to the row's middle
        return below < -Pitch.Y || below > list.Size.Y + Pitch.Y;
    }
}
