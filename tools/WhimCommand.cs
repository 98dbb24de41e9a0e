using System.Diagnostics;

namespace AshenBloom.Tools;

/// <summary>Lets random players loose on saves of all ages.</summary>
internal static class WhimCommand
{
    public static readonly string Help = $"""
        whim [AGE] [--seed 1] [--seeds 10] [--acts 1000] [--likes auto,home_btn] [--pictures DIR [--album 12]]   a random player tries to break the game
              ages: {string.Join(' ', Ages.All)}; all of them if none is given
        """;

    public static void Run(string[] args)
    {
        int Number(string name, int otherwise) => Array.IndexOf(args, name) is >= 0 and var at ? int.Parse(args[at + 1]) : otherwise;
        int first = Number("--seed", 1), acts = Number("--acts", 1000);
        string pictures = Array.IndexOf(args, "--pictures") is >= 0 and var place ? args[place + 1] : "";
        string[] likes = Array.IndexOf(args, "--likes") is >= 0 and var names ? args[names + 1].Split(',') : [];
        foreach (string age in Ages.All.Contains(args.FirstOrDefault()) ? [args[0]] : Ages.All)
            for (int seed = first; seed < first + Number("--seeds", 1); seed++) Try(age, seed, acts, pictures, Number("--album", 0), likes);
    }

    private static void Try(string age, int seed, int acts, string pictures, int album, string[] likes)
    {
        var watch = Stopwatch.StartNew();
        using var player = new RandomPlayer(seed, Ages.Save(age, seed)) { Mighty = seed % 2 == 0, Bold = seed % 5 == 0, Likes = likes };
        try
        {
            if (pictures == "" || album == 0) player.Play(acts);
            else
                for (int page = 1; page <= album; page++)
                {
                    player.Play(acts / album, rest: 200);
                    player.Draw(Path.Combine(pictures, $"{age}-{seed}-{page:00}.png"));
                }
            Console.WriteLine($"{age} {seed}: well after {watch.Elapsed.TotalSeconds:0} s; {player.State}");
        }
        catch (Exception e)
        {
            Environment.ExitCode = 1;
            Console.WriteLine($"{age} {seed}: {(e is RandomPlayer.Fault ? e.Message : e)}\n  {player.Story}\n");
            if (pictures != "") player.Draw(Path.Combine(pictures, $"{age}-{seed}.png"));
        }
    }
}
