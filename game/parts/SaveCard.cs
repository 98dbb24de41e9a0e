namespace AshenBloom.Game;

/// <summary>What a game has come to, in pictures and numbers.</summary>
public sealed class SaveCard : Part
{
    private const float nothing_there = 0.4f;

    private Node values;
    private Label[] value;

    protected override void Wake() =>
        (values, value) = (Piece<Node>("save_values"), [.. Enumerable.Range(0, 8).Select(n => Piece<Label>($"save_value_{n}"))]);

    /// <summary>Pale and empty without a game.</summary>
    public void Show(object[]? amounts)
    {
        values.Alpha = amounts == null ? nothing_there : 1;
        for (int n = 0; n < value.Length; n++) value[n].Text = amounts == null ? "" : $"{amounts[n]}";
    }
}
