namespace AshenBloom.Game;

/// <summary>A timer in seconds that also runs while the game is closed.</summary>
/// <param name="elapsed">Seconds that are over.</param>
/// <param name="away">Seconds that passed while nobody played, not yet counted among them.</param>
internal sealed class Countdown(Place<int> elapsed, Place<int> away, Func<int> total)
{
    private static readonly Wait second = new(1);

    private Routine? _routine;

    public bool Hours { get; init; }
    public Action Begin { get; init; } = static () => { };

    /// <summary>Every second; false ends the timer without more ado.</summary>
    public Func<bool> Goes { get; init; } = static () => true;
    public required Action<string> Show { get; init; }
    public required Action End { get; init; }

    public bool Running => _routine?.Running == true;

    /// <summary>Runs on one routine only: two would count twice as fast.</summary>
    public void Start(Component owner)
    {
        _routine?.Stop();
        _routine = owner.Run(Steps());
    }

    public void Restart(Component owner)
    {
        elapsed(0) = away(0) = 0;
        Start(owner);
    }

    /// <summary>Counts the time away for good, so that it can be saved and is not counted again.</summary>
    public void Fold()
    {
        limit();
        elapsed(0) += away(0);
        away(0) = 0;
    }

    // Less than nothing is over where a clock was set right: nobody waits longer than from the start.
    private void limit() => away(0) = Math.Max(away(0), -elapsed(0));

    private IEnumerator Steps()
    {
        Begin();
        for (bool first = true; first || Goes(); first = false)
        {
            limit();
            if (elapsed(0) + away(0) >= total())
            {
                End();
                yield break;
            }
            elapsed(0)++;
            Show(Text(total() - elapsed(0) - away(0)));
            yield return second;
        }
    }

    private string Text(int left) => Hours ? InHours(left) : InMinutes(left);

    /// <summary>29:59</summary>
    public static string InMinutes(int seconds) => $"{seconds / 60}:{seconds % 60:00}";

    /// <summary>1:02:05</summary>
    public static string InHours(long seconds) => $"{seconds / 3600}:{seconds / 60 % 60:00}:{seconds % 60:00}";
}
