/*
 * Turns the effect and score texts into .ogg files in the assets folder and prints a table of
 * their length, loudness, peak and size. Each sound is read back after writing, so the table
 * describes the encoded file and not the mix in memory. With "score" as first argument it only
 * reports on the named scores and stops before anything is made.
 */
using System.Globalization;
using SoundKit;

// dotnet run --project tools/sound [-- name ...]   makes the named clips and loops, or all, into the assets
// dotnet run --project tools/sound -- score name   checks a score without playing it
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// Climbs from the program's folder until one holds "effects"; above the top of the disk there is
// no parent left, and it throws.
string root = AppContext.BaseDirectory;
while (!Directory.Exists(Path.Combine(root, "effects"))) root = Path.GetDirectoryName(root) ?? throw new DirectoryNotFoundException("no folder 'effects' above the tool");
string assets = Path.Combine(root, "..", "..", "assets");

if (args is ["score", ..])
{
    foreach (string name in args[1..]) Report(new Score(Path.Combine(root, "music", name + ".song")));
    return;
}

// A name is compared without its extension, so it picks an effect and a song alike if both bear
// it.
bool Wanted(string path) => args.Length == 0 || args.Contains(Path.GetFileNameWithoutExtension(path));
Console.WriteLine($"{"",-16}{"seconds",8}{"LUFS",8}{"peak dB",9}{"KB",7}");
foreach (string path in Directory.GetFiles(Path.Combine(root, "effects"), "*.sfx").Order().Where(Wanted))
{
    string to = Path.Combine(assets, "sounds", Path.GetFileNameWithoutExtension(path) + ".ogg");
    Files.WriteOgg(to, new Effect(path).Make(), 5);
    var sound = Files.ReadOgg(to);
    Line(to, sound, Dsp.Loudness(sound, 0.2, loudest: true), "");
}
foreach (string path in Directory.GetFiles(Path.Combine(root, "music"), "*.song").Order().Where(Wanted))
{
    var score = new Score(path);
    Report(score);
    var mix = Music.Make(score);
    string to = Path.Combine(assets, "music", score.Name + ".ogg");
    Files.WriteOgg(to, mix, score.Head("quality", 3));
    var sound = Files.ReadOgg(to);
    // A loop has to keep its exact number of samples, so a changed length is printed in place of
    // the seam.
    Line(to, sound, Dsp.Loudness(sound), sound.Length == mix.Length ? $"  seam {Seam(sound):0.00}" : $"  WRONG LENGTH {sound.Length - mix.Length}");
}

static void Report(Score score)
{
    Console.WriteLine($"{score.Name}: {score.Seconds:0.0} s, {score.Bars} bars, {string.Join(' ', score.Form.Select(f => f.Name))}");
    foreach (string line in score.Check()) Console.WriteLine("  " + line);
}

static void Line(string path, Sound sound, double loudness, string more) =>
    Console.WriteLine($"{Path.GetFileNameWithoutExtension(path),-16}{(double)sound.Length / Sound.Rate,8:0.00}{loudness,8:0.0}{Dsp.Db(sound.Peak()),9:0.0}{new FileInfo(path).Length / 1024,7}{more}");

// The jump from the last sample to the first, against the largest jump within the 50 ms around: below 1 no click can stand out.
static double Seam(Sound sound)
{
    double worst = 0;
    foreach (var side in sound.Sides)
    {
        int n = side.Length;
        // Measures the bend at a sample, not the step: 1, 2, 3 gives 0, while 1, 2, 5 gives 5 - 4
        // + 1 = 2. The indices wrap, so the first sample follows the last.
        double Bend(int i) => Math.Abs(side[(i + 1) % n] - 2 * side[i % n] + side[(i - 1 + n) % n]);
        // Takes 1200 positions on each side of the join but leaves out the last and first sample,
        // whose bends reach across it and are what is judged.
        double around = Enumerable.Range(n - 1200, 2400).Where(i => i % n is not 0 && i != n - 1).Max(Bend);
        worst = Math.Max(worst, Math.Max(Bend(n - 1), Bend(n)) / around);
    }
    return worst;
}
