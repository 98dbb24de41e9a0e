/*
 * Reads a score text and turns it into notes with times in units from the start of the loop. The
 * Score constructor first gathers head, parts, patterns and sections, then plays the sections in
 * the order of the form; Play lays each part's bars through Melody for written notes or Pattern
 * for repeated figures, and Chord supplies the pitches. Text that cannot be understood throws,
 * while bars that do not add up go into Faults. Check reads the finished notes and yields its
 * remarks as lines of text.
 */
namespace SoundKit;

/// <summary>A chord symbol such as "Am7" or "D/F#".</summary>
sealed class Chord
{
    static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["5"] = [0, 7, 12], ["7"] = [0, 4, 7, 10], ["maj7"] = [0, 4, 7, 11], ["m7"] = [0, 3, 7, 10],
        ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["sus4"] = [0, 5, 7], ["sus2"] = [0, 2, 7], ["7sus4"] = [0, 5, 7, 10],
        ["add9"] = [0, 4, 7, 14], ["madd9"] = [0, 3, 7, 14], ["dim"] = [0, 3, 6], ["m7b5"] = [0, 3, 6, 10], ["aug"] = [0, 4, 8],
    };

    public readonly string Name;
    /// <summary>
    /// Both are pitch classes from 0 to 11, with C as 0 and no octave.
    /// </summary>
    public readonly int Root, Bass;
    public readonly int[] Steps;

    public Chord(string name)
    {
        Name = name;
        var parts = name.Split('/');
        // The root takes two characters if the second is # or b, else one; the rest is the kind.
        // "D/F#" gives root 2, the plain major kind and bass 6.
        Root = Font.Key(parts[0][..(parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1)], out int used) % 12;
        Steps = Kinds.TryGetValue(parts[0][used..], out var steps) ? steps : throw new FormatException($"unknown chord {name}");
        Bass = parts.Length > 1 ? Font.Key(parts[1], out _) % 12 : Root;
    }

    /// <summary>
    /// The bass counts as a chord note even if the kind lacks it: D belongs to "C/D".
    /// </summary>
    public bool Has(int key) => key % 12 == Bass || Steps.Any(step => (Root + step) % 12 == key % 12);

    /// <summary>The key of a degree: 1 root, 3 third (or what stands for it), 5 fifth, 7 seventh or octave, 8 root above, 10, 12 and so on; b the bass.</summary>
    public int Degree(string degree, int low)
    {
        // The first key at or above low with this pitch class. The remainder is made positive, as
        // C# does not do that: pitch 9 over low 48 gives -39 % 12 = -3, then 9, so key 57.
        int Above(int pitch) => low + ((pitch - low) % 12 + 12) % 12;
        if (degree.StartsWith('b')) return Above(Bass) + (degree == "b8" ? 12 : 0);
        // Degrees count from 1 and seven make an octave. "10" becomes 9, which is octave 1 and
        // remainder 2, so the third an octave up: for Am over low 48 that is 57 + 3 + 12 = 72.
        int number = int.Parse(degree) - 1, octave = number / 7;
        // The second, fourth and sixth are fixed at 2, 5 and 9 half-tones, whatever the chord. A
        // chord of three notes has no seventh and gives the octave instead.
        int step = (number % 7) switch
        {
            0 => 0, 2 => Steps[1], 4 => Steps[2], 6 => Steps.Length > 3 ? Steps[3] % 12 : 12, 1 => 2, 3 => 5, _ => 9,
        };
        return Above(Root) + step + 12 * octave;
    }

    /// <summary>The chord's notes laid so that each voice moves as little as it can from the chord before.</summary>
    public int[] Voices(int count, int low, int[]? before)
    {
        // A four-note chord in three voices does without its fifth; the bass has the root already.
        var tones = Steps.Length > count ? Steps.Where((_, i) => i != 2) : Steps;
        // The kind "5" has its root twice, at 0 and 12; Distinct makes that one tone to be
        // covered.
        int[] wanted = [.. tones.Select(step => (Root + step) % 12).Distinct()];
        int[]? best = null;
        double least = double.MaxValue;
        // The chord's keys from low to low + 19, rising, so each choice that Search makes runs
        // from the lowest voice to the highest.
        int[] keys = [.. Enumerable.Range(low, 20).Where(key => wanted.Contains(key % 12))];
        void Search(int from, int[] chosen)
        {
            if (chosen.Length == count)
            {
                // Refuses a choice that lacks one of the tones, unless there are fewer voices than
                // tones and something has to be missing.
                if (wanted.Any(tone => chosen.All(key => key % 12 != tone)) && count >= wanted.Length) return;
                // The cost is the sum of the voices' moves, plus a light pull towards an average
                // of low + 7 that keeps a long row of chords from drifting away. From Am as 57,
                // 60, 64 over low 55, C as 55, 60, 64 costs 2 + 0.3 * 2.33 = 2.7, and as 60, 64,
                // 67 about 10.5. Without a chord before, only the distance from low + 7 counts.
                double cost = before is null ? Math.Abs(chosen.Average() - low - 7) : chosen.Zip(before, (a, b) => Math.Abs(a - b)).Sum() + 0.3 * Math.Abs(chosen.Average() - low - 7);
                // A spread of more than 14 half-tones between the outer voices costs extra.
                cost += 0.4 * Math.Max(0, chosen[^1] - chosen[0] - 14);
                if (cost < least) (least, best) = (cost, chosen);
                return;
            }
            for (int i = from; i < keys.Length; i++) Search(i + 1, [.. chosen, keys[i]]);
        }
        Search(0, []);
        return best!;
    }
}

/// <summary>One written note: units from the start of the loop, MIDI key, and how it is played.</summary>
sealed record Written(double At, double Length, int Key, double Accent, bool Short, bool Slur);

sealed class Part(string name, string instrument, Dictionary<string, double> options, int? low)
{
    public readonly string Name = name, Instrument = instrument;
    public readonly List<Written> Notes = [];
    /// <summary>
    /// Points of the loudness curve, with times in units like those of the notes; Play adds two for
    /// each section.
    /// </summary>
    public readonly List<(double At, double Level)> Levels = [];
    /// <summary>
    /// The lowest key for chord patterns, which cannot do without it. Check takes a part without
    /// one for a sung line and looks there for wide leaps.
    /// </summary>
    public readonly int? Low = low;

    public double Option(string word, double otherwise) => options.GetValueOrDefault(word, otherwise);
    public bool Drums => Instrument.StartsWith("128:");
}

/// <summary>A piece of music read from its score text; SOUND.md tells the words.</summary>
sealed class Score
{
    static readonly Dictionary<string, int> DrumKeys = new()
    {
        ["kick"] = 36, ["snare"] = 38, ["rim"] = 37, ["clap"] = 39, ["hat"] = 42, ["open"] = 46, ["pedal"] = 44, ["crash"] = 49, ["crash2"] = 57,
        ["ride"] = 51, ["bell"] = 53, ["tom1"] = 50, ["tom2"] = 47, ["tom3"] = 43, ["tom4"] = 41, ["tambourine"] = 54, ["shaker"] = 70,
        ["cabasa"] = 69, ["triangle"] = 81, ["bongo1"] = 60, ["bongo2"] = 61, ["conga1"] = 63, ["conga2"] = 64, ["splash"] = 55,
    };

    /// <summary>
    /// Lines are kept under the part's name, "chords" or "level" with a name, and are read only
    /// when the section is played.
    /// </summary>
    sealed record Section(string Name) { public Dictionary<string, List<string>> Lines = []; }

    public readonly string Name;
    public readonly List<Part> Parts = [];
    /// <summary>
    /// One entry for each bar of the whole piece, holding the chords that share it. Its count is
    /// also the bar at which the next section begins.
    /// </summary>
    readonly List<Chord[]> chords = [];
    public readonly List<(string Name, int Bar)> Form = [];
    public readonly List<string> Faults = [];
    readonly Dictionary<string, string[]> head = [];
    readonly Dictionary<string, string[]> patterns = [];

    public double UnitsPerBeat => Curve.Number(head["beat"][0]);
    public double BeatsPerMinute => Curve.Number(head["beat"][1]);
    public int Bar => int.Parse(head["bar"][0]);
    /// <summary>
    /// With "beat 4 120" a unit lasts 60 / 120 / 4 = 0.125 seconds, so a bar of 16 units lasts 2.
    /// </summary>
    public double UnitSeconds => 60 / BeatsPerMinute / UnitsPerBeat;
    public int Bars => chords.Count;
    public double Seconds => Bars * Bar * UnitSeconds;
    public string[] Scale => head["scale"];

    /// <summary>
    /// In a bar of 16 units with two chords, 28 falls into the second bar at 12, and 12 / 16 * 2 =
    /// 1.5 picks its second chord.
    /// </summary>
    Chord ChordAt(double at) => chords[(int)(at / Bar)] is var bar ? bar[(int)(at % Bar / Bar * bar.Length)] : null!;

    public double Head(string word, double otherwise) => head.TryGetValue(word, out var words) ? Curve.Number(words[0]) : otherwise;

    public Score(string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        var sections = new Dictionary<string, Section>();
        Section? section = null;
        // The keys for which the current section already has a line of its own; emptied when a new
        // section begins.
        var fresh = new HashSet<string>();
        foreach (string raw in File.ReadLines(path))
        {
            var words = Files.Words(raw);
            if (words.Length == 0) continue;
            if (words[0] == "section")
            {
                section = sections[words[1]] = new Section(words[1]);
                fresh.Clear();
                // The older section must stand earlier in the text. Its lists are shared, not
                // copied; the first own line for a key puts a new list in place, so the older
                // section keeps its lines.
                if (words.Length > 3 && words[2] == "like")
                    foreach (var (key, lines) in sections[words[3]].Lines) section.Lines[key] = lines;
            }
            else if (words[0] == "part")
            {
                var options = new Dictionary<string, double>();
                int? low = null;
                // Options come in pairs behind the instrument. The value of "low" is the name of a
                // key, the others are numbers.
                for (int i = 3; i + 1 < words.Length; i += 2)
                    if (words[i] == "low") low = Font.Key(words[i + 1], out _);
                    else options[words[i]] = Curve.Number(words[i + 1]);
                Parts.Add(new Part(words[1], words[2], options, low));
            }
            else if (words[0] == "pattern") patterns[words[1]] = words[2..];
            else if (section is null) head[words[0]] = words[1..];
            else
            {
                string key = words[0] == "level" ? "level " + words[1] : words[0];
                // A name that no part bears stops the reading at once, so parts have to be
                // declared above the sections that use them.
                if (key != "chords" && words[0] != "level" && Parts.All(part => part.Name != key)) throw new FormatException($"{Name}, section {section.Name}: no part {key}");
                // A part's first line in a section replaces what the section took over; further lines go on.
                if (fresh.Add(key)) section.Lines[key] = [];
                section.Lines[key].Add(string.Join(' ', words[0] == "level" ? words[2..] : words[1..]));
            }
        }
        // Waits until the whole text is read. A section named twice in the form is played twice,
        // with new notes at the later place.
        foreach (string name in head["form"]) Play(sections[name]);
    }

    /// <summary>
    /// The outer bar lines of each text line are taken off before joining; otherwise "| Am | F |"
    /// followed by "| C | G |" would gain empty bars at the seam.
    /// </summary>
    static string[] BarsOf(List<string> lines) =>
        [.. string.Join(" | ", lines.Select(line => line.Trim().Trim('|'))).Split('|').Select(bar => bar.Trim())];

    void Play(Section section)
    {
        // Taken before the section's chords are added, as that moves Bars on.
        int first = Bars;
        Form.Add((section.Name, first));
        // A bar may hold several chords; they share it evenly.
        var bars = BarsOf(section.Lines["chords"]).Select(bar => bar.Split(' ').Select(name => new Chord(name)).ToArray()).ToArray();
        chords.AddRange(bars);
        foreach (var part in Parts)
        {
            // The part's own level goes before "level all", and 0.8 stands if neither is written.
            // Of several lines the last counts, and of its numbers the first and the last.
            var level = (section.Lines.GetValueOrDefault("level " + part.Name) ?? section.Lines.GetValueOrDefault("level all"))?[^1].Split(' ').Select(Curve.Number).ToArray() ?? [0.8];
            part.Levels.Add((first * Bar, level[0]));
            // Ends just short of the next section, so that its first point comes later in time and
            // the level can jump there.
            part.Levels.Add(((first + bars.Length) * Bar - 0.01, level[^1]));
            if (!section.Lines.TryGetValue(part.Name, out var lines)) continue;
            // "as horns 12" doubles another part, here an octave higher.
            int shift = 0;
            // The shift reaches only Melody. Pattern bars taken over from the other part are laid
            // over this part's own low note.
            if (lines[0].Split(' ') is ["as", var other, .. var semitones])
            {
                lines = section.Lines[other];
                if (semitones.Length > 0) shift = int.Parse(semitones[0]);
            }
            var written = BarsOf(lines);
            // A pattern in the last bar written goes on to the section's end.
            if (written[^1].StartsWith('@')) written = [.. written, .. Enumerable.Repeat(written[^1], Math.Max(0, bars.Length - written.Length))];
            // A wrong number of bars is noted, and only the bars that both have are played.
            if (written.Length != bars.Length) Faults.Add($"{section.Name} {part.Name}: {written.Length} bars, chords have {bars.Length}");
            // Voices, last key and length pass from bar to bar but start afresh for each part in
            // each section, so a section does not depend on what was played before it.
            int[]? voices = null;
            int last = 60;
            double length = 1;
            for (int bar = 0; bar < Math.Min(bars.Length, written.Length); bar++)
            {
                // Copies the text, not the notes, so several "%" in a row work, and names without
                // an octave are placed anew from the last note.
                if (written[bar] == "%") written[bar] = written[bar - 1];
                double start = (first + bar) * Bar;
                if (written[bar] is "-" or "") continue;
                if (written[bar][0] == '@') Pattern(part, patterns.TryGetValue(written[bar][1..], out var pattern) ? pattern : throw new FormatException($"{Name}: no pattern {written[bar]}"), start, bars[bar], ref voices);
                else
                {
                    double used = Melody(part, written[bar], start, shift, ref last, ref length);
                    // A bar that is too short or too long is only noted: the next one starts at
                    // its own place, so the error does not push the rest along.
                    if (Math.Abs(used - Bar) > 0.001) Faults.Add($"{section.Name} {part.Name} bar {bar + 1}: {used} units, not {Bar}");
                }
            }
        }
    }

    /// <summary>Notes such as "D5:2 E:1 r G4+B4:3! F#.": name, octave (else the nearest one), units (else as before); ! accent, . short, ~ slurred on, _ held over.</summary>
    static double Melody(Part part, string text, double start, int shift, ref int last, ref double length)
    {
        double at = start;
        foreach (string word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // "G4+B4:3!" splits into the note "G4+B4:3" and the marks "!". The 3 units then hold
            // for the words that follow until another number comes.
            string note = word.TrimEnd('!', '.', '~', '?');
            string marks = word[note.Length..];
            if (note.Split(':') is [var names, var units]) length = Curve.Number(units);
            else names = note;
            if (names == "_")
            {
                // Lengthens each note of the part that ends right here. Times count from the start
                // of the loop, so this also holds a whole chord, or a note from the bar before.
                for (int i = 0; i < part.Notes.Count; i++)
                    if (Math.Abs(part.Notes[i].At + part.Notes[i].Length - at) < 0.001) part.Notes[i] = part.Notes[i] with { Length = part.Notes[i].Length + length, Slur = marks.Contains('~') };
            }
            else if (names != "r")
                foreach (string name in names.Split('+'))
                {
                    int key = Font.Key(name, out int used);
                    // Without an octave the key lands from 6 half-tones below to 5 above the last
                    // one: after C4 (60), B gives 59, and F#, equally far both ways, goes down to
                    // 54.
                    if (!name.Any(char.IsDigit)) key = last + ((key - last) % 12 + 18) % 12 - 6;
                    // Kept without the shift, so a doubled part picks the same octaves as the part
                    // it follows.
                    last = key;
                    part.Notes.Add(new Written(at, length, key + shift, marks.Contains('!') ? 1.15 : marks.Contains('?') ? 0.75 : 1, marks.Contains('.'), marks.Contains('~')));
                }
            at += length;
        }
        return at - start;
    }

    /// <summary>Drums: "kick x..x.. hat x.x.x.". Others: chord degrees "b:1 5 8+10 r:2" or, led by the chord before, voices "v1+v2+v3:6".</summary>
    void Pattern(Part part, string[] pattern, double start, Chord[] chords, ref int[]? voices)
    {
        if (part.Drums || pattern[0] == "hits")
        {
            if (pattern[0] == "hits") pattern = pattern[1..];
            for (int i = 0; i + 1 < pattern.Length; i += 2)
            {
                string hits = pattern[i + 1];
                // The signs share the bar evenly, however many there are: "x.x." in 16 units makes
                // steps of 4.
                double step = (double)Bar / hits.Length;
                for (int k = 0; k < hits.Length; k++)
                    if (hits[k] != '.')
                        part.Notes.Add(new Written(start + k * step, step, DrumKeys.TryGetValue(pattern[i], out int key) ? key : Font.Key(pattern[i], out _),
                            hits[k] switch { 'X' => 1.25, 'x' => 1, 'o' => 0.7, _ => 0.45 }, false, false));
            }
            return;
        }
        int low = part.Low ?? throw new FormatException($"{Name}: part {part.Name} needs a low note for patterns");
        double at = 0, length = 1;
        Chord? laid = null;
        foreach (string word in pattern)
        {
            string note = word.TrimEnd('!', '.', '~', '?'), marks = word[note.Length..], names = note;
            if (note.Split(':') is [var before, var units]) (names, length) = (before, Curve.Number(units));
            // A note that is held across a change of chord is struck anew with the new one.
            for (double end = at + length, share = (double)Bar / chords.Length, piece; at < end - 0.001; at += piece)
            {
                // Cuts the note at the next change of chord: with two chords in 16 units, one from
                // 6 to 10 becomes 6 to 8 and 8 to 10. The 0.001 keeps a time that rounding left
                // just short of the change from counting to the chord before.
                piece = Math.Min(end, (Math.Floor(at / share + 0.001) + 1) * share) - at;
                var chord = chords[(int)(at / share + 0.001)];
                if (names == "r") continue;
                // Laid once for each chord, and only if voices are asked for; v1 is then the
                // lowest.
                if (names.Contains('v') && chord != laid)
                {
                    voices = chord.Voices((int)part.Option("voices", 3), low, voices);
                    laid = chord;
                }
                foreach (string name in names.Split('+'))
                    part.Notes.Add(new Written(start + at, piece, name[0] == 'v' ? voices![name[1] - '1'] : chord.Degree(name, low),
                        marks.Contains('!') ? 1.15 : marks.Contains('?') ? 0.75 : 1, marks.Contains('.'), marks.Contains('~')));
            }
        }
        if (Math.Abs(at - Bar) > 0.001) Faults.Add($"{part.Name}: pattern {string.Join(' ', pattern)} fills {at} units, not {Bar}");
    }

    /// <summary>What the rules of harmony say about the written notes.</summary>
    public IEnumerable<string> Check()
    {
        // An iterator: nothing is examined until the lines are read, and the faults come first.
        foreach (string fault in Faults) yield return "FAULT " + fault;
        int tonic = Font.Key(Scale[0], out _) % 12;
        int[] scale = Scale[1] switch
        {
            "major" => [0, 2, 4, 5, 7, 9, 11], "minor" => [0, 2, 3, 5, 7, 8, 10], "dorian" => [0, 2, 3, 5, 7, 9, 10],
            "mixolydian" => [0, 2, 4, 5, 7, 9, 10], _ => throw new FormatException("unknown scale " + Scale[1]),
        };
        // Section, bar within it and unit within the bar, both counted from 1: with 16 units to a
        // bar and section B starting at bar index 8, time 164 is "B:3.5".
        string Place(double at) => $"{Form.Last(f => f.Bar <= at / Bar).Name}:{(int)(at / Bar) - Form.Last(f => f.Bar <= at / Bar).Bar + 1}.{at % Bar + 1:0.##}";
        string[] names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "G#", "A", "Bb", "B"];
        string Named(int key) => names[key % 12] + (key / 12 - 1);
        var pitched = Parts.Where(part => !part.Drums && part.Option("unpitched", 0) == 0).ToArray();
        foreach (var part in pitched.Where(part => part.Notes.Count > 0))
        {
            var strong = part.Notes.Where(note => note.At % UnitsPerBeat == 0).ToArray();
            string fitting = strong.Length == 0 ? "" : $", on the beat {100 * strong.Count(note => ChordAt(note.At).Has(note.Key)) / strong.Length}% chord notes";
            // Names each pitch class outside the scale once, with the place of its first note.
            // Adding 120 keeps the remainder positive for keys below the tonic.
            var foreign = part.Notes.Where(note => !scale.Contains((note.Key - tonic + 120) % 12)).DistinctBy(note => note.Key % 12).Select(note => $"{Named(note.Key)} from {Place(note.At)}").ToArray();
            yield return $"{part.Name,-10} {part.Notes.Count,4} notes {Named(part.Notes.Min(n => n.Key))}..{Named(part.Notes.Max(n => n.Key))}{fitting}"
                + (foreign.Length > 0 ? ", outside the scale: " + string.Join(", ", foreign) : "");
        }
        // A leap within a phrase that no singer would take is mostly a slip of the octave.
        foreach (var part in pitched.Where(part => part.Low is null))
        {
            // More than 9 half-tones, and the second note must start exactly where the first ends,
            // so a rest between them or notes struck together do not count.
            var leaps = part.Notes.Zip(part.Notes.Skip(1)).Where(pair => Math.Abs(pair.Second.Key - pair.First.Key) > 9 && pair.Second.At == pair.First.At + pair.First.Length)
                .Select(pair => $"{Named(pair.First.Key)}-{Named(pair.Second.Key)} {Place(pair.Second.At)}").ToArray();
            if (leaps.Length > 0) yield return $"{part.Name}: wide leaps {string.Join(", ", leaps)}";
        }
        // Half-tone clashes that last, other than the chord's own.
        var all = pitched.SelectMany(part => part.Notes.Select(note => (part, note))).OrderBy(x => x.note.At).ToArray();
        var clashes = new List<string>();
        for (int i = 0; i < all.Length; i++)
            for (int k = i + 1; k < all.Length && all[k].note.At < all[i].note.At + all[i].note.Length; k++)
            {
                var (a, b) = (all[i], all[k]);
                // The notes are sorted by start, so b does not begin before a and the overlap runs
                // from b's start to the earlier end.
                double together = Math.Min(a.note.At + a.note.Length, b.note.At + b.note.Length) - b.note.At;
                var chord = ChordAt(b.note.At);
                // Counts a half-tone in any octave between two parts, lasting a beat or more. If
                // both notes belong to the chord it is let pass, as C and B in Cmaj7.
                if (a.part != b.part && Math.Abs(a.note.Key - b.note.Key) % 12 is 1 or 11 && together >= UnitsPerBeat && !(chord.Has(a.note.Key) && chord.Has(b.note.Key)))
                    clashes.Add($"{a.part.Name} {Named(a.note.Key)} / {b.part.Name} {Named(b.note.Key)} @{Place(b.note.At)} ({chord.Name})");
            }
        if (clashes.Count > 0) yield return $"{clashes.Count} lasting half-tone clashes: {string.Join("; ", clashes.Take(14))}";
    }
}
