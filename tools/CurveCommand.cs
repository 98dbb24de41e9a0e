/*
 * Simulates a whole game without a window, as fast as the machine can, and prints how it went. Run
 * builds the world and its clock, Play advances it frame by frame and prints a table, and Tell
 * sums up the news at the end. The decisions are made by CurvePlayer: Strike is called in each
 * frame, Look every few seconds, and Look reports events through a callback into the shared list.
 * All times are seconds of the simulated game, except for the last line, which tells how long the
 * run took.
 */
using System.Diagnostics;
using System.Globalization;
using AshenBloom.Engine;
using AshenBloom.Game;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Tools;

/// <summary>
/// Plays a new game by itself and buys as a player would, so that the curve of stages, swords and money can be read:
/// where nothing new comes for long, players leave.
/// </summary>
internal static class CurveCommand
{
    public const string Help = """
        curve MINUTES [SEED]     a new game that plays and buys by itself: how stage, sword, attack and gold grow
        """;

    /// <summary>
    /// Seconds: the length of a frame, the pause between two looks of the player, and the time
    /// without a new sword that counts as dull.
    /// </summary>
    private const double frame = 1 / 60.0, look_every = 3, dull = 10 * 60;
    /// <summary>
    /// The number of rows in the table, however long the game: 60 minutes give a row every 2
    /// minutes.
    /// </summary>
    private const int lines = 30;

    private static World world = null!;
    /// <summary>
    /// Each entry begins with a word for its kind, then a space and the rest, as in "stage 15";
    /// Tell takes it apart by this rule.
    /// </summary>
    private static readonly List<(double At, string What)> news = [];

    public static void Run(string[] args)
    {
        // The invariant culture makes 2.5 mean the same on every machine. Without a second
        // argument the seed is 1.
        double minutes = double.Parse(args.FirstOrDefault() ?? throw new ArgumentException("How many minutes?"), CultureInfo.InvariantCulture);
        var store = new PreferenceStore();
        store.Set("INTRO_CHK", 100);
        using (world = GameWorld.Create(GameWorld.FindFolder(), store, args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 1))
        {
            var began = new DateTimeOffset(2026, 3, 14, 8, 0, 0, TimeSpan.Zero);
            // Ties the device's clock to the simulated time from a fixed start. Gifts and waits
            // that go by the clock then keep pace with the game and don't depend on the day of the
            // run.
            world.Time.Device = () => began.AddSeconds(world.Time.Real);
            world.Log.Written += static line =>
            {
                if (line.StartsWith("Error", StringComparison.Ordinal)) Console.WriteLine(line);
            };
            // Only after the clock and the log are connected, so that the opening scene already
            // uses them.
            world.Open("play");
            var watch = Stopwatch.StartNew();
            Play(minutes * 60);
            Tell(minutes * 60);
            Console.WriteLine($"{watch.Elapsed.TotalSeconds:0} s");
        }
    }

    private static void Play(double seconds)
    {
        double line = seconds / lines, nextLine = line, nextLook = 0;
        decimal before = 0, owned = 0;
        Console.WriteLine("minute  stage   level  sword        attack      gold/min    iron       gems");
        // The time is read again after each pass, also after a continue, so now is the moment
        // before the tick.
        for (double now = 0; now < seconds; now = world.Time.Real)
        {
            // Before the tick, so that the command counts in this frame.
            CurvePlayer.Strike(world);
            world.Tick(frame);
            // Only a rise is income; spending lowers the gold and is passed over. From 100 to 130
            // adds 30, from 130 to 50 adds nothing.
            if (gold_total > owned) CurvePlayer.Earned += gold_total - owned;
            owned = gold_total;
            if (now >= nextLook)
            {
                nextLook = now + look_every;
                CurvePlayer.Look(world, What);
                // Look spends gold and adds the income from its own sales to Earned, so the
                // comparison starts afresh here. Without this line that income would be counted
                // twice.
                owned = gold_total;
            }
            if (now < nextLine) continue;
            // The income is that of this row alone, divided by its minutes: with rows of 120
            // seconds the difference is halved.
            Console.WriteLine($"{now / 60,6:0}  {stage_num + "-" + stage_sub_num,-7} {player_level,-6} {sword_now_num,2} lv.{sword_level[sword_now_num],-6} "
                + $"{Short(damage_total),-11} {Short((CurvePlayer.Earned - before) / (decimal)(line / 60)),-11} {Short(iron_total),-10} {gem_total}");
            before = CurvePlayer.Earned;
            nextLine += line;
        }

        void What(string what) => news.Add((world.Time.Real, what));
    }

    /// <summary>
    /// Cuts off thousands until fewer than five digits are left: 9999 stays as it is, 12345 becomes
    /// 12e3 and 10000000 becomes 10e6.
    /// </summary>
    private static string Short(decimal amount)
    {
        int thousands = 0;
        for (; amount >= 10000; amount /= 1000) thousands++;
        return amount.ToString("0", CultureInfo.InvariantCulture) + (thousands == 0 ? "" : "e" + 3 * thousands);
    }

    /// <summary>
    /// Prints a line for each kind of news with at most 80 entries, then the long gaps between
    /// swords.
    /// </summary>
    private static void Tell(double seconds)
    {
        foreach (var kind in news.GroupBy(n => n.What.Split(' ')[0]))
            Console.WriteLine($"{kind.Key}: " + string.Join(", ", kind.Select(n => $"{n.What[(kind.Key.Length + 1)..]} at {n.At / 60:0}").Take(80)));
        double last = 0;
        // The end of the game is appended as a last event, so that a gap still open then is
        // reported too. News of a change of sword counts like a newly forged one.
        foreach (var (at, what) in news.Where(n => n.What.StartsWith("forged", StringComparison.Ordinal) || n.What.StartsWith("sword", StringComparison.Ordinal)).Append((seconds, "the end")))
        {
            // Only a gap of more than ten minutes is told; exactly ten is not.
            if (at - last > dull) Console.WriteLine($"Dull: no new sword from minute {last / 60:0} to {at / 60:0} ({what})");
            last = at;
        }
    }
}
