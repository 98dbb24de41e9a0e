/*
 * Checks how text with colour, size and bold tags is cut into stretches of one style. Each stretch
 * from MarkUp.Read is written out in a short notation and the whole is compared as one string.
 * Closing a tag brings back the enclosing value of that kind, and tags that can't be understood
 * stay in the text.
 */
using Xunit;

namespace AshenBloom.Engine.Tests;

public class MarkUpTests
{
    // Expected: each stretch as text{colour size b}, in order.
    [Theory]
    [InlineData("plain", "plain{}")]
    [InlineData("", "")]
    [InlineData("Attack <color=#5CCC30>+5%</color> more", "Attack {}|+5%{#ff5ccc30}| more{}")]
    [InlineData("<color=#5CCC30>never closed", "never closed{#ff5ccc30}")]
    [InlineData("closed</color> too often</size>", "closed{}| too often{}")]
    [InlineData("<color=#FF0000>a<color=#00FF00>b</color>c</color>d", "a{#ffff0000}|b{#ff00ff00}|c{#ffff0000}|d{}")]
    [InlineData("<color=#FF0000>a<size=12>b</color>c</size>d", "a{#ffff0000}|b{#ffff0000 12}|c{12}|d{}")]
    [InlineData("<b>x</b><COLOR=red>y", "x{b}|y{#ffff0000}")]
    [InlineData("<color=#12345678>half</color>", "half{#78123456}")]
    [InlineData("<color=nothing>a</color>", "<color=nothing>a{}")]
    [InlineData("1 < 2 and <3", "1 < 2 and <3{}")]
    [InlineData("<size=>a <size=-3>b <i>c", "<size=>a <size=-3>b <i>c{}")]
    [InlineData("<color=#5CCC30", "<color=#5CCC30{}")]
    [InlineData("a<<b>b", "a<{}|b{b}")]
    public void Reads(string text, string expected)
    {
        // Colours print with alpha first, so #12345678, whose alpha comes last, is expected as
        // #78123456. Values that are null are left out, which gives {} for plain text.
        var found = MarkUp.Read(text).Select(s =>
            $"{s.Text}{{{string.Join(' ', new[] { s.Colour?.ToString(), s.Size?.ToString(), s.Bold ? "b" : null }.Where(p => p != null))}}}");
        Assert.Equal(expected, string.Join('|', found));
    }
}
