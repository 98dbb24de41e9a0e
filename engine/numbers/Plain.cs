/*
 * Writes numbers and reads them back under the invariant culture, so the device's language plays
 * no part. Text that can't be read, null included, gives the caller's fallback and no exception.
 */
using System.Globalization;

namespace AshenBloom.Engine;

/// <summary>Numbers as text, the same on every device; texts from devices that wrote a decimal comma still read.</summary>
public static class Plain
{
    private const NumberStyles Real = NumberStyles.Float;

    /// <summary>
    /// Seven digits can lose the last bits: 1f / 3 becomes 0.3333333.
    /// </summary>
    public static string Text(float value) => value.ToString("G7", CultureInfo.InvariantCulture);
    public static string Text(decimal value) => value.ToString(CultureInfo.InvariantCulture);
    public static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);
    public static string Text(long value) => value.ToString(CultureInfo.InvariantCulture);

    public static decimal Decimal(string? text, decimal otherwise = 0) =>
        decimal.TryParse(Point(text), Real, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public static float Float(string? text, float otherwise = 0) =>
        float.TryParse(Point(text), Real, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    /// <summary>
    /// Commas aren't turned into points here: "1.5", "1,5" and values out of range give the
    /// fallback.
    /// </summary>
    public static int Int(string? text, int otherwise = 0) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public static long Long(string? text, long otherwise = 0) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    /// <summary>
    /// A comma is never taken as a thousands mark: "1,5" reads as 1.5, while "1,234.5" becomes
    /// "1.234.5" and gives the fallback.
    /// </summary>
    private static string? Point(string? text) => text?.Replace(',', '.').Replace('٫', '.');
}
