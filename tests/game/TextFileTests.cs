/*
 * Checks the texts under the game folder in two tests. The first loads each language's texts,
 * compares them with the ENGLISH ones and with the language's own alphabet, and gathers what Wrong
 * and Strange report into one list, so a single run shows all the faults instead of stopping at
 * the first. The lists of exceptions are static fields read from the same folder before a test
 * runs, so an unreadable list fails both tests. The second test asks whether the fonts can draw
 * the characters in the game's data files.
 */
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace AshenBloom.Game.Tests;

/// <summary>The text files are whole: nothing is missing, nothing breaks the rules of game/text/README.md.</summary>
public partial class TextFileTests
{
    /// <summary>
    /// Static fields are set in the order they are written, so this one must stay above the four
    /// that read files from it.
    /// </summary>
    private static readonly string folder = Path.Combine(GameWorld.FindFolder(), "game", "text");

    /// <summary>
    /// Names the languages that may have a key; a key that isn't listed may be in all of them.
    /// </summary>
    private static readonly Dictionary<string, string[]> only = Read<Dictionary<string, string[]>>("only.json");
    /// <summary>
    /// Keys that are exempt from the rules, by language. A language with texts needs an entry here,
    /// if only an empty one, or the lookup throws.
    /// </summary>
    private static readonly Dictionary<string, string[]> given = Read<Dictionary<string, string[]>>("given.json");
    private static readonly HashSet<string> unsetInEgypt = [.. File.ReadAllLines(Path.Combine(folder, "not-set-egypt.csv"))];
    private static readonly HashSet<string> asKorea = [.. File.ReadAllLines(Path.Combine(folder, "as-korea.csv"))];

    // The letters of a language beyond a to z, or of another script the letters and a code page that tells simplified from traditional.
    private static readonly Dictionary<string, (string Letters, int CodePage)> scripts = new()
    {
        ["ENGLISH"] = ("", 0), ["INDONESIA"] = ("", 0), ["GERMANY"] = ("äöüß", 0), ["FRANCE"] = ("àâæçéèêëîïôœùûüÿ", 0), ["ITALY"] = ("àèéìíîòóùú", 0),
        ["POLAND"] = ("ąćęłńóśźż", 0), ["SPAIN"] = ("áéíñóúü", 0), ["PORTUGAL"] = ("àáâãçéêíóôõúü", 0), ["TURKEY"] = ("âçğıİîöşûü", 0),
        ["KOREA"] = ("가-힣", 949), ["RUSIA"] = ("а-яА-ЯёЁ", 1251), ["CHINA"] = ("一-鿿", 20936), ["TAIWAN"] = ("一-鿿", 950),
        ["JAPAN"] = ("ぁ-ヿ一-鿿々", 932), ["EGYPT"] = ("ء-ْ", 1256),
    };

    private const string punctuation = "×·•…–—‘’“”„«»°¡¿、。！？：；，（）「」『』・～｛｝〜％،؛؟";
    /// <summary>
    /// Compared by whole word and by case: "Max" and "MAX" pass, "max" doesn't. Only the languages
    /// with a code page are held to this list.
    /// </summary>
    private static readonly HashSet<string> latin = [.. "HP ATK EXP CRI X K M G On Off OK Max MAX Reset Lv Combo Boss BOSS FEVER UP LEVEL Hit sec s Google Play Cloud RPG NEW New".Split(' ')];

    private static T Read<T>(string file) => JsonSerializer.Deserialize<T>(File.ReadAllText(Path.Combine(folder, file)))!;

    /// <summary>
    /// Merges both files of a language. A key that stands in both makes ToDictionary throw.
    /// </summary>
    private static Dictionary<string, string> Of(string language) =>
        new[] { "interface", "items" }.SelectMany(file => Read<Dictionary<string, string>>($"{language}/{file}.json")).ToDictionary();

    [Fact]
    public void Every_language_has_every_text_in_good_order()
    {
        // .NET knows code pages such as 949 or 950 only after this, and Strange asks for them.
        Encoding.RegisterProvider(CodePagesEncodingProvider.Instance);
        var english = Of(Texts.First);
        var korea = Of("KOREA");
        // The keys of all languages together, not just ENGLISH's, so a key that a single language
        // has counts as missing in the others unless only.json limits it.
        string[] keys = [.. Texts.Languages.SelectMany(language => Of(language).Keys).Distinct()];
        var faults = new List<string>();
        foreach (string language in Texts.Languages)
        {
            var texts = Of(language);
            // Used both ways: a text that can be there must be, except for a sword's own broken
            // name, and a text that can't be there is a fault.
            bool CanHave(string key) => (!only.TryGetValue(key, out var who) || who.Contains(language)) && !(language == "EGYPT" && unsetInEgypt.Contains(key));
            var missing = keys.Where(key => CanHave(key) && !texts.ContainsKey(key) && !OwnBrokenName().IsMatch(key));
            faults.AddRange(missing.Select(key => $"{language} has no {key}: {english.GetValueOrDefault(key)}"));
            foreach (var (key, text) in texts)
            {
                if (given[language].Contains(key)) continue;
                // These keys must repeat KOREA's text exactly and skip the other rules.
                var wrong = language == "EGYPT" && asKorea.Contains(key)
                    ? text == korea[key] ? [] : ["isn't KOREA's text"]
                    : Wrong(language, key, text, english.GetValueOrDefault(key), texts);
                // Replaces the other faults. Wrong is an iterator that nobody has started yet, so
                // its checks don't run for such a key.
                if (!CanHave(key)) wrong = ["should not be there"];
                faults.AddRange(wrong.Select(what => $"{language} {key} {what}: {text.ReplaceLineEndings("\\n")}"));
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// The first two checks need only the text itself; the rest compare it with ENGLISH and are
    /// skipped where ENGLISH lacks the key.
    /// </summary>
    private static IEnumerable<string> Wrong(string language, string key, string text, string? english, Dictionary<string, string> texts)
    {
        if (Blanks().IsMatch(text)) yield return "has a blank at an end, or two";
        if (Strange(language, Plain(text)) is { Length: > 0 } strange) yield return $"has what the language doesn't use ({strange})";
        if (english == null) yield break;
        // Stops here, because an empty text would fail the comparisons below as well and bury the
        // real fault.
        if ((text == "") != (english == "")) yield return "is empty, or should be";
        foreach (var (what, pattern) in new[] { ("places for values", Places()), ("mark-up", Marks()) })
            if (!Same(pattern, text, english)) yield return $"has other {what} than ENGLISH";
        // Plain takes out mark-up and places first, so digits in a tag or in {0} don't count.
        // "1,000" and "1.000" both give 1 and 000, so the separator may differ.
        if (!Same(Numbers(), Plain(text), Plain(english))) yield return "has other numbers than ENGLISH";
        int lines = text.Count(c => c == '\n'), wanted = english.Count(c => c == '\n');
        // Fewer lines are fine unless the key is one of SameLines. One more is allowed from 25
        // characters of ENGLISH on: with one line break in ENGLISH, 30 characters allow two
        // breaks, 20 characters only one.
        if (SameLines().IsMatch(key) ? lines != wanted : lines > wanted + (english.Length < 25 ? 0 : 1)) yield return "has another number of lines than ENGLISH";
        // Up to two words may equal ENGLISH, as names like "Google Play" do.
        if (language != Texts.First && text == english && Words().Count(Plain(text)) > 2) yield return "is still ENGLISH";
        // The text of a set lists its items, one to a line: set 2 must be the text of item 5, a
        // line break and the text of item 6.
        int[] set = key switch { "shop_set_item_1_info_text" => [1, 2, 3], "shop_set_item_2_info_text" => [5, 6], "shop_set_item_3_info_text" => [7, 8], _ => [] };
        if (set.Length > 0 && text != string.Join('\n', set.Select(n => texts[$"shop_item_{n}_text"]))) yield return "differs from the names of its items";
    }

    private static string Strange(string language, string text)
    {
        var (letters, codePage) = scripts[language];
        // Here the letters are a plain list. The second look, in lower case, lets "Ä" pass because
        // "ä" is listed.
        if (codePage == 0) return string.Concat(text.Where(c => !char.IsAscii(c) && !punctuation.Contains(c) && !letters.Contains(c) && !letters.Contains(char.ToLowerInvariant(c))));
        // With these fallbacks a character that the code page lacks comes back as a replacement
        // instead of throwing, so it differs from itself after the round trip and is reported.
        var encoding = Encoding.GetEncoding(codePage, EncoderFallback.ReplacementFallback, DecoderFallback.ReplacementFallback);
        // Here the letters go into a regex class, where a hyphen makes a range.
        var strange = text.Where(c => !char.IsAscii(c) && !punctuation.Contains(c))
            .Where(c => !Regex.IsMatch(c.ToString(), $"[{letters}]") || encoding.GetString(encoding.GetBytes([c])) != c.ToString());
        return string.Join(' ', strange.Select(c => c.ToString()).Concat(Latin().Matches(text).Select(m => m.Value).Where(word => !latin.Contains(word))));
    }

    private static string Plain(string text) => Places().Replace(Marks().Replace(text, ""), "");

    /// <summary>
    /// Compares sorted matches, so a translation may change their order but not how often each one
    /// occurs.
    /// </summary>
    private static bool Same(Regex pattern, string a, string b) =>
        pattern.Matches(a).Select(m => m.Value).Order(StringComparer.Ordinal).SequenceEqual(pattern.Matches(b).Select(m => m.Value).Order(StringComparer.Ordinal));

    [GeneratedRegex(@"^sword\.\d+\.broken$")] private static partial Regex OwnBrokenName();
    [GeneratedRegex(@"^ | $|  | \n|\n ")] private static partial Regex Blanks();
    [GeneratedRegex(@"\{\d\}")] private static partial Regex Places();
    [GeneratedRegex("<[^<>]*>")] private static partial Regex Marks();
    [GeneratedRegex("[0-9]+")] private static partial Regex Numbers();
    [GeneratedRegex("[A-Za-z]+")] private static partial Regex Latin();
    [GeneratedRegex("[A-Za-z']{2,}")] private static partial Regex Words();
    [GeneratedRegex(@"^(state_text_1_Text|state_point_text|shop_set_item_\d_info_text|(armour|artifact|dark|summon|speaker|stage|sword|achievement|banner)\..*)$")] private static partial Regex SameLines();

    [Fact]
    public void The_games_fonts_have_every_character()
    {
        // Holds each missing character once, with the first file it was found in.
        var missing = new SortedDictionary<string, string>(StringComparer.Ordinal);
        foreach (string file in Directory.EnumerateFiles(Path.Combine(folder, ".."), "*.*", SearchOption.AllDirectories).Where(f => f.EndsWith(".json") || f.EndsWith(".story") || f.EndsWith(".xml")))
        {
            string text = File.ReadAllText(file);
            if (file.EndsWith(".json")) text = Regex.Unescape(text.Replace("\\/", "/"));
            // Runes keep characters beyond U+FFFF whole, where a char would be half of one.
            // Control characters, the zero-width space and the byte order mark need no glyph.
            foreach (var rune in text.EnumerateRunes().Distinct())
                if (!Rune.IsControl(rune) && rune.Value is not (0x200B or 0xFEFF) && !Fonts.Has(rune.Value)) missing.TryAdd($"{rune} U+{rune.Value:X}", Path.GetRelativePath(folder, file));
        }
        Assert.Equal([], missing);
    }
}
