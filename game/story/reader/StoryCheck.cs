namespace AshenBloom.Game;

/// <summary>Finds what is wrong with the scenes as a whole.</summary>
/// <param name="folder">The whole story's.</param>
public sealed class StoryCheck(string folder, List<string> faults)
{
    private const int UsualBlanks = 2;

    // Key of a line → how many it ends in
    private readonly Dictionary<string, int> _blanks =
        StoryCast.Rows(Path.Combine(folder, "names"), "blanks").Select(row => row.Split(' ')).ToDictionary(row => row[0], row => int.Parse(row[1]));

    public void Look(StoryScene scene)
    {
        string name = $"{scene.Stage:0000}.story";
        var noted = Notes(scene.Stage).Select(note => note.Step).ToHashSet();
        foreach (var (step, line) in Lines(scene))
        {
            int blanks = line.Text.Length - line.Text.TrimEnd(' ').Length;
            int usual = _blanks.GetValueOrDefault(line.Key, UsualBlanks);
            if (line.Text != "" && blanks != usual) faults.Add($"{name}: line {line.Key} ends in {blanks} blanks, not {usual}");
            if (!line.Fixed && !line.Text.Any(char.IsLetter) && !noted.Contains(step))
                faults.Add($"{name}: line {line.Key} has no words: it is fixed, or a note tells which language has some");
        }
    }

    /// <summary>Whether a language has the scenes' lines, and no others.</summary>
    public void Look(string language, IEnumerable<string> texts, IReadOnlyCollection<SayLine> lines)
    {
        var known = lines.Where(line => !line.Fixed).Select(line => line.Key);
        faults.AddRange(lines.Where(line => !line.Fixed && line.Text != "").Select(line => line.Key).Except(texts).Select(key => $"{language} {key} is missing"));
        faults.AddRange(texts.Except(known).Select(key => $"{language} {key} is no line"));
    }

    public static IEnumerable<(int Step, SayLine Line)> Lines(StoryScene scene) =>
        from step in scene.Steps
        from beat in step.Beats
        from line in beat.Commands.OfType<SayLine>()
        select (step.Number, line);

    /// <summary>What translators have to know of a scene; step 0 stands for all of it.</summary>
    public IEnumerable<(int Step, string Text)> Notes(int stage)
    {
        string path = Path.Combine(folder, "notes", $"{stage:0000}.txt");
        if (!File.Exists(path)) yield break;
        foreach (string row in File.ReadLines(path).Where(row => row != ""))
        {
            string[] parts = row.Split(' ', 2);
            yield return int.TryParse(parts[0], out int step) ? (step, parts[1]) : (0, row);
        }
    }
}
