/*
 * Serves the "story" commands: Run picks one by the shape of its arguments, and the chosen method
 * prints its result or, for Fill, rewrites a language's file. The methods here get their scenes
 * through Read, which also shows each scene to the shared StoryCheck. What is wrong gathers in the
 * static Faults list instead of stopping the work; Run prints that list to the error stream at the
 * end and sets the exit code to 1. Arguments that make no sense are thrown as ArgumentException.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.RegularExpressions;
using AshenBloom.Engine;
using AshenBloom.Game;

namespace AshenBloom.Tools;

/// <summary>For those who write, direct and translate the story.</summary>
internal static partial class TaleCommand
{
    public const string Help = """
        story check                       what is wrong in the scenes and in all languages
        story trace 22 [4]                times and calls of a scene as auto-skip plays it, or of one step
        story lines [22]                  the lines, with the notes for translators
        story missing GERMANY [FROM [TO]] lines without a text, to be translated
        story fill GERMANY < new.json     adds {"22.1": "text", …}; blanks at the end come from the English line, "=text" is taken as it stands
        """ + "\n" + TaleSheet.Help;

    private static readonly string Folder = Path.Combine(GameWorld.FindFolder(), "game", "story");
    private static readonly StoryBook Book = StoryBook.Open();
    private static readonly List<string> Faults = [];
    /// <summary>
    /// Holds the same Faults list that Run prints. Static fields are set in the order in which they
    /// are written, so Folder and Faults have to stand above this line.
    /// </summary>
    private static readonly StoryCheck Check = new(Folder, Faults);

    // A line of a language that has its own letters has some of them.
    private static readonly Dictionary<string, string> Letters = new()
    {
        ["KOREA"] = "[가-힣]", ["RUSIA"] = "[а-яА-ЯёЁ]", ["JAPAN"] = "[ぁ-んァ-ヶ一-龯]", ["CHINA"] = "[一-龯]", ["TAIWAN"] = "[一-龯]", ["EGYPT"] = "[ء-ي]",
    };
    /// <summary>
    /// Blanks put behind a new text whose English line is empty and so has no ending to copy.
    /// </summary>
    private const int UsualBlanks = 2;
    /// <summary>
    /// The least that squeeze may return for a text to pass: at 0.9 it still fits, at 0.89 it is
    /// reported.
    /// </summary>
    private const float SmallestWriting = 0.9f;
    private const string Untranslated = "EGY";

    // A growl is the same everywhere, and the exhausted king mumbles in no language.
    private static bool HasWords(SayLine line) => line.Speaker != "wolf" && line.Key != "100.12";

    public static void Run(string[] args)
    {
        switch (args)
        {
            case ["check"]: CheckAll(); break;
            case ["trace", var stage]: new StoryTrace(Book.Cast).Print(Read(Stage(stage)), null); break;
            case ["trace", var stage, var step]: new StoryTrace(Book.Cast).Print(Read(Stage(stage)), Number(step)); break;
            case ["lines"]: PrintLines(Book.Stages); break;
            case ["lines", var stage]: PrintLines([Stage(stage)]); break;
            // The word "shots" is cut off, so that TaleSheet finds the scene as its first
            // argument.
            case ["shots", _, ..]: TaleSheet.Run(args[1..]); break;
            case ["missing", var language, .. var range]: PrintMissing(Texts.LanguageCode(language), [.. range.Select(Number)]); break;
            case ["fill", var language]: Fill(Texts.LanguageCode(language), Console.In.ReadToEnd()); break;
            default: Console.WriteLine(Help); return;
        }
        foreach (string fault in Faults) Console.Error.WriteLine(fault);
        if (Faults.Count > 0) Environment.ExitCode = 1;
    }

    internal static int Number(string text) => int.TryParse(text, out int number) ? number : throw new ArgumentException($"\"{text}\" is no number.");

    /// <summary>
    /// Text that is no number already fails in Number; a number without a scene fails here, with a
    /// list of those that exist. TaleSheet relies on this check too.
    /// </summary>
    internal static int Stage(string text) =>
        Book.Stages.Contains(Number(text)) ? Number(text) : throw new ArgumentException($"Stage {text} has no scene. There are {string.Join(", ", Book.Stages)}.");

    /// <summary>
    /// Trace, lines, missing and fill read through here as check does, so a fault that Book.Read
    /// notes also gives those commands exit code 1.
    /// </summary>
    private static StoryScene Read(int stage)
    {
        var scene = Book.Read(stage, Faults);
        Check.Look(scene);
        return scene;
    }

    private static List<SayLine> AllLines() => [.. Book.Stages.Select(Read).SelectMany(StoryCheck.Lines).Select(line => line.Line)];

    private static void PrintLines(IEnumerable<int> stages)
    {
        foreach (var scene in stages.Select(Read))
        {
            // Grouped by step, with step 0 for notes on the whole scene. A lookup gives an empty
            // group for a step without notes, so the loops below need no test.
            var notes = Check.Notes(scene.Stage).ToLookup(note => note.Step, note => note.Text);
            foreach (string note in notes[0]) Console.WriteLine($"{scene.Stage} # {note}");
            foreach (var (step, line) in StoryCheck.Lines(scene))
            {
                Console.WriteLine($"{line.Key}\t{line.Speaker}\t{Quoted(line.Text)}{(line.Fixed ? "\tfixed" : "")}");
                foreach (string note in notes[step]) Console.WriteLine($"\t# {note}");
            }
        }
    }

    private static void PrintMissing(string language, int[] range)
    {
        var have = Book.Lines(language);
        // Both ends count. No range means 0 to the highest int, "20" means 20 and all after it,
        // and "20 25" means 20 to 25.
        int from = range.ElementAtOrDefault(0), to = range.Length > 1 ? range[1] : int.MaxValue;
        foreach (var scene in Book.Stages.Where(stage => stage >= from && stage <= to).Select(Read))
            foreach (var (step, line) in StoryCheck.Lines(scene))
            {
                if (line.Fixed || have.ContainsKey(line.Key)) continue;
                Console.WriteLine($"{line.Key}\t{line.Speaker}\t{Quoted(line.Text)}");
                // Notes on the whole scene (step 0) are repeated under each line, because the
                // scene's other lines may not be listed.
                foreach (var note in Check.Notes(scene.Stage).Where(note => note.Step == step || note.Step == 0)) Console.WriteLine("\t# " + note.Text);
            }
    }

    private static void Fill(string language, string json)
    {
        // Fixed lines are left out, so a text for one is refused below as "no such line". Two
        // lines with the same key would throw here.
        var lines = AllLines().Where(line => !line.Fixed).ToDictionary(line => line.Key);
        var have = new Dictionary<string, string>(Book.Lines(language));
        foreach (var (key, text) in JsonSerializer.Deserialize<Dictionary<string, string>>(json)!)
        {
            // A key that is not known becomes a fault and the rest goes on. Otherwise "=Ja" is
            // stored as "Ja", "Ja " stays as it is, and a bare "Ja" gets as many blanks as end the
            // English line: after "Yes   " it becomes "Ja   ".
            if (!lines.TryGetValue(key, out var line)) Faults.Add("no such line: " + key);
            else if (text.StartsWith('=')) have[key] = text[1..];
            else if (text.EndsWith(' ')) have[key] = text;
            else have[key] = text + new string(' ', line.Text == "" ? UsualBlanks : line.Text.Length - line.Text.TrimEnd(' ').Length);
        }
        // Goes through the scenes' keys rather than the language's, so a text whose line is gone
        // or now fixed drops out of the file when it is rewritten.
        var rows = lines.Keys.Where(have.ContainsKey).Select(key => $" \"{key}\": {Quoted(have[key])}");
        File.WriteAllText(Path.Combine(Folder, language + ".json"), "{\n" + string.Join(",\n", rows) + "\n}\n");
    }

    private static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private static string Quoted(string text) => JsonSerializer.Serialize(text, Plain);

    private static bool Fits(string text) => event_script.instance.squeeze(text) >= SmallestWriting;

    private static void CheckAll()
    {
        // Fits asks event_script.instance, so the world is opened before the first text is
        // measured, and it stays open until the last language is done.
        using var world = GameWorld.Create(GameWorld.FindFolder(), new PreferenceStore());
        world.Open("play");
        var lines = AllLines();
        // Measures the English lines, fixed ones too; the translations are measured in
        // CheckLanguage.
        Faults.AddRange(lines.Where(line => !Fits(line.Text)).Select(line => $"{line.Key} is too long for its bubble"));
        Console.WriteLine($"{Book.Stages.Count()} scenes, {lines.Count} lines");
        foreach (string path in Directory.GetFiles(Folder, "*.json").Order()) CheckLanguage(Path.GetFileNameWithoutExtension(path), lines);
    }

    private static void CheckLanguage(string language, List<SayLine> lines)
    {
        var have = Book.Lines(language);
        var known = lines.Where(line => !line.Fixed).ToDictionary(line => line.Key);
        Check.Look(language, have.Keys, lines);
        string? letters = Letters.GetValueOrDefault(language);
        foreach (var (key, text) in have)
        {
            // A text that is only the mark for untranslated is not judged, nor is a key without an
            // unfixed line.
            if (text.Trim() == Untranslated || !known.TryGetValue(key, out var line)) continue;
            // A text gets at most one fault, the first that applies. A translation may have one
            // line break more than the English: against one break, two pass and three do not. An
            // empty English line sets no limit. The letters are looked for only in a text with a
            // word character, so "..." passes in each language.
            if (line.Text != "" && text.Count('\n') > line.Text.Count('\n') + 1) Faults.Add($"{language} {key} has too many line breaks");
            else if (!Fits(text)) Faults.Add($"{language} {key} is too long for its bubble");
            else if (letters != null && HasWords(line) && Word().IsMatch(text) && !Regex.IsMatch(text, letters)) Faults.Add($"{language} {key} has none of the language's letters");
        }
    }

    private static int Count(this string text, char letter) => text.AsSpan().Count(letter);

    [GeneratedRegex(@"\w")]
    private static partial Regex Word();
}
