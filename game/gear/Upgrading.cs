namespace AshenBloom.Game;

/// <summary>
/// The chance by which suits, artifacts and super artifacts improve: the first levels are sure, and every failure raises
/// the next chance of its kind until one succeeds.
/// </summary>
internal static class Upgrading
{
    public const int Most = 20;
    private const int Sure = 10;

    /// <summary>In percent, without what earlier failures add.</summary>
    public static int Chance(int level) => level switch
    {
        11 => 20,
        12 => 19,
        13 => 18,
        14 => 17,
        15 => 16,
        > 15 and <= 20 => 15,
        _ => 30,
    };

    public static bool Succeeds(int level, int chance, Chance random) => level < Sure || random.Whole(0, 100) < chance;

    /// <summary>How much of a collection is found, as text.</summary>
    public static string Share(int found, float all) => (found / all * 100).ToString("N1", System.Globalization.CultureInfo.InvariantCulture) switch
    {
        "100.0" => "100%",
        "0.0" => "0%",
        var share => share + "%",
    };
}
