using System.Globalization;

namespace AshenBloom.Game;

public sealed partial class game_manager
{
    private static readonly string[] letter_units = ["", "K", "M", "G", "T", "P", "E", "A", "B", "C"];
    private static readonly string[] chinese_units = ["", "万", "亿", "兆", "京", "垓", "秭", "穰"];

    /// <summary>Leaves the short text of an amount in number_string.</summary>
    public void number_string_convert(decimal amount) => number_string = short_text(amount);

    /// <summary>The same into number_string_2, for labels that show two amounts.</summary>
    public void number_string_convert_2(decimal amount) => number_string_2 = short_text(amount);

    // Cut off, never rounded: nobody may read more than he owns.
    internal static string short_text(decimal amount)
    {
        if (amount < 1) return "0";
        string digits = decimal.Truncate(amount).ToString("0", CultureInfo.InvariantCulture);
        if (digits.Length <= 4) return digits;

        bool letters = option_script.jiliang_int != 0;
        int group = letters ? 3 : 4;
        int unit = (digits.Length - 1) / group, whole = (digits.Length - 1) % group + 1;
        int behind = letters ? 3 - whole : unit == 1 && whole == 4 ? 1 : 2;
        string point = behind > 0 ? "." : "";
        return digits[..whole] + point + digits[whole..(whole + behind)] + (letters ? letter_units : chinese_units)[unit];
    }
}
