namespace AshenBloom.Game.Tests;

public class NumberTextTests : GameTest
{
    [Fact]
    public void Amounts_are_cut_to_a_short_text_in_both_kinds_of_units()
    {
        var game = Play();
        (string Amount, string Letters, string Chinese)[] cases =
        [
            ("0", "0", "0"), ("0.99", "0", "0"), ("-5", "0", "0"), ("-1000000", "0", "0"),
            ("1", "1", "1"), ("9.99", "9", "9"), ("999.9", "999", "999"), ("9999", "9999", "9999"),
            ("10000", "10.0K", "1.00万"), ("12345.678", "12.3K", "1.23万"), ("99999", "99.9K", "9.99万"),
            ("100000", "100K", "10.00万"), ("999999", "999K", "99.99万"), ("1000000", "1.00M", "100.00万"),
            ("99999999", "99.9M", "9999.9万"), ("100000000", "100M", "1.00亿"),
            ("1234567890", "1.23G", "12.34亿"), ("123456789012", "123G", "1234.56亿"), ("1234567890123", "1.23T", "1.23兆"),
            ("1234567890123456", "1.23P", "1234.56兆"), ("12345678901234567890", "12.3E", "1234.56京"),
            ("1234567890123456789012", "1.23A", "12.34垓"), ("1234567890123456789012345", "1.23B", "1.23秭"),
            ("1234567890123456789012345678", "1.23C", "1234.56秭"), ("79228162514264337593543950335", "79.2C", "7.92穰"),
        ];
        foreach (var (text, letters, chinese) in cases)
        {
            decimal amount = decimal.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
            option_script.jiliang_int = 1;
            game.number_string_convert(amount);
            option_script.jiliang_int = 0;
            game.number_string_convert_2(amount);
            Assert.Equal((text, letters, chinese), (text, game_manager.number_string, game_manager.number_string_2));
        }
    }
}
