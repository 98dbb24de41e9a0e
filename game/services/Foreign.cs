using System.Globalization;

namespace AshenBloom.Game;

/// <summary>Texts that someone outside has written.</summary>
public static class Foreign
{
    /// <summary>The text as plain letters, without mark-up and control signs, and no longer than this.</summary>
    public static string Text(string text, int longest)
    {
        var letters = new StringInfo(string.Concat(text.Take(longest * 8).Where(c => c == '\n' || !char.IsControl(c))).Replace('<', '‹').Replace('>', '›'));
        return letters.LengthInTextElements > longest ? letters.SubstringByTextElements(0, longest) + "…" : letters.String;
    }
}
