/*
 * Runs a RandomPlayer through game after game, one for each pair of age and seed, and prints a
 * line on how each went. Run reads the arguments and chooses the pairs; Try plays one game and
 * catches what it throws, so a failed game sets the exit code to 1 but does not stop the others.
 * With --window the games follow one another in a shared WhimWindow until the time is up.
 */
using System.Diagnostics;

namespace AshenBloom.Tools;

/// <summary>Lets random players loose on saves of all ages.</summary>
internal static class WhimCommand
{
    public static readonly string Help = $"""
        whim [AGE] [--seed 1] [--seeds 10] [--acts 1000] [--likes auto,home_btn] [--pictures DIR [--album 12]]   a random player tries to break the game
        whim [AGE] --window MINUTES [--opengl]   the same in a real window that changes all the time: every frame is drawn
              ages: {string.Join(' ', Ages.All)}; all of them if none is given
        """;

    public static void Run(string[] args)
    {
        // Takes the argument right after the name, or the given default when the name is absent.
        int Number(string name, int otherwise) => Array.IndexOf(args, name) is >= 0 and var at ? int.Parse(args[at + 1]) : otherwise;
        int first = Number("--seed", 1), acts = Number("--acts", 1000);
        string pictures = Array.IndexOf(args, "--pictures") is >= 0 and var place ? args[place + 1] : "";
        string[] likes = Array.IndexOf(args, "--likes") is >= 0 and var names ? args[names + 1].Split(',') : [];
        // An age counts only as the very first argument.
        string[] ages = Ages.All.Contains(args.FirstOrDefault()) ? [args[0]] : Ages.All;
        if (args.Contains("--window"))
        {
            using var window = new WhimWindow(new Options { OpenGl = args.Contains("--opengl"), Software = !args.Contains("--opengl") });
            var watch = Stopwatch.StartNew();
            // Halving the seed gives each age an even and an odd one in turn, as Try makes the
            // even ones Mighty: seeds 2 and 3 share an age, 4 and 5 the next. The clock is read
            // between games, so the last one may run over.
            for (int seed = first; watch.Elapsed.TotalMinutes < Number("--window", 1); seed++) Try(ages[seed / 2 % ages.Length], seed, acts, pictures, 0, likes, window);
            return;
        }
        foreach (string age in ages)
            for (int seed = first; seed < first + Number("--seeds", 1); seed++) Try(age, seed, acts, pictures, Number("--album", 0), likes);
    }

    private static void Try(string age, int seed, int acts, string pictures, int album, string[] likes, WhimWindow? window = null)
    {
        var watch = Stopwatch.StartNew();
        using var player = new RandomPlayer(seed, Ages.Save(age, seed), window == null ? null : window.Show) { Mighty = seed % 2 == 0, Bold = seed % 5 == 0, Likes = likes };
        try
        {
            if (pictures == "" || album == 0) player.Play(acts);
            else
                for (int page = 1; page <= album; page++)
                {
                    // Acts are shared out in whole numbers: 1000 acts on 12 pages make 83 each,
                    // 996 in all.
                    player.Play(acts / album, rest: 200);
                    player.Draw(Path.Combine(pictures, $"{age}-{seed}-{page:00}.png"));
                }
            Console.WriteLine($"{age} {seed}: well after {watch.Elapsed.TotalSeconds:0} s; {window?.State}{player.State}");
        }
        catch (Exception e)
        {
            Environment.ExitCode = 1;
            // A Fault of the player is told by its message alone; any other exception is printed
            // in full, with its stack.
            Console.WriteLine($"{age} {seed}: {(e is RandomPlayer.Fault ? e.Message : e)}\n  {player.Story}\n");
            // The player is declared outside the try, so it is not yet disposed and can still draw
            // the moment of failure.
            if (pictures != "") player.Draw(Path.Combine(pictures, $"{age}-{seed}.png"));
        }
    }
}
