/*
 * Turns attribute texts into typed values, reading numbers in the invariant culture so that a
 * scene means the same on every machine. Read picks the parser by the property's type, while
 * SceneBuilder also calls Number and Pair directly for places and scales. Bad text throws, and
 * SceneBuilder.Set records that as a fault.
 */
using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>Turns what stands in a scene file into a property's value.</summary>
internal static class Values
{
    public static object? Read(string text, Type type)
    {
        // A float? is read as a float, so no text gives null.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string)) return text.Replace("\\n", "\n");
        // Other texts, even "True", give false without a fault.
        if (type == typeof(bool)) return text is "true" or "1" or "yes";
        if (type == typeof(int)) return int.Parse(text, CultureInfo.InvariantCulture);
        if (type == typeof(float)) return Number(text);
        if (type == typeof(decimal)) return decimal.Parse(text, CultureInfo.InvariantCulture);
        if (type == typeof(Vector2)) return Pair(text);
        if (type == typeof(SKColor)) return SKColor.Parse(text);
        if (type == typeof(float[])) return Numbers(text);
        if (type == typeof(string[])) return text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Without hyphens and case, "top-left" matches TopLeft.
        if (type.IsEnum) return Enum.Parse(type, text.Replace("-", ""), ignoreCase: true);
        throw new FormatException($"nothing of type {type.Name} can be written in a scene file");
    }

    public static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>"3 4", or "3" for the same number twice.</summary>
    public static Vector2 Pair(string text)
    {
        var numbers = Numbers(text);
        // Text without numbers throws IndexOutOfRangeException here; a third number is ignored.
        return new Vector2(numbers[0], numbers.Length > 1 ? numbers[1] : numbers[0]);
    }

    /// <summary>
    /// A comma separates too: "1,5" gives 1 and 5, not one and a half.
    /// </summary>
    public static float[] Numbers(string text) => [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(Number)];
}
