namespace AshenBloom.Game;

/// <summary>Finds what is wrong with the scenes as a whole.</summary>
/// <param name="folder">The whole story's.</param>
public sealed class StoryCheck(string folder, List<string> faults)
{
    private const int UsualBlanks = 2;

    private readonly Dictionary<string, string> _scenes = Table(folder, "scenes");
    private readonly Dictionary<string, string> _blanks = Table(folder, "blanks");

    // First word → the others
    private static Dictionary<string, string> Table(string folder, string list) =>
        StoryCast.Rows(Path.Combine(folder, "names"), list).Select(row => row.Split(' ', 2)).ToDictionary(row => row[0], row => row[1]);

    public void Look(StoryScene scene)
    {
        string name = $"{scene.Stage:0000}.story";
        string found = $"{(scene.Tag == "" ? "-" : scene.Tag)} {scene.Steps.Count}";
        string? wanted = _scenes.GetValueOrDefault($"{scene.Stage}");
        if (found != wanted) faults.Add($"{name}: tag and number of steps are {found}, not {wanted ?? "known"}");

        var noted = Notes(scene.Stage).Select(note => note.Step).ToHashSet();
        foreach (var (step, line) in Lines(scene))
        {
            int blanks = line.Text.Length - line.Text.TrimEnd(' ').Length;
            int usual = _blanks.TryGetValue(line.Key, out string? number) ? int.Parse(number) : UsualBlanks;
            if (line.Text != "" && blanks != usual) faults.Add($"{name}: line {line.Key} ends in {blanks} blanks, not {usual}");
            if (!line.Fixed && !line.Text.Any(char.IsLetter) && !noted.Contains(step))
                faults.Add($"{name}: line {line.Key} has no words: it is fixed, or a note tells which language has some");
        }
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
