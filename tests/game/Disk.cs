namespace AshenBloom.Game.Tests;

/// <summary>Remembers what stood on it after each writing.</summary>
internal sealed class Disk : PreferenceStore
{
    public readonly List<Dictionary<string, object>> States = [];

    public Disk() { }

    public Disk(Dictionary<string, object> state)
    {
        foreach (var (key, value) in state)
            if (value is int number) Set(key, number);
            else if (value is float real) Set(key, real);
            else Set(key, (string)value);
    }

    protected override void Write()
    {
        States.Add(Now);
        base.Write();
    }

    public Dictionary<string, object> Now => Keys.ToDictionary(key => key, key => Get(key)!);

    /// <summary>What differs between two states, but for what only time changes.</summary>
    public static string[] Differences(Dictionary<string, object> before, Dictionary<string, object> after) =>
        [.. after.Keys.Union(before.Keys).Where(key => !key.Contains("TIME_PROGRESS") && key is not ("LastTimeStamp" or "SAVE_GAME_CLOSE_TIME" or "ONLINE_REWARD_TIME")
            && !Equals(after.GetValueOrDefault(key), before.GetValueOrDefault(key)))];

    /// <summary>Something happened, and a state knows only a part of it: says which. Null if it knows all or nothing.</summary>
    public static string? Torn(Dictionary<string, object> before, Dictionary<string, object> state, Dictionary<string, object> after)
    {
        string[] changed = Differences(before, after), missing = [.. changed.Intersect(Differences(state, after))], there = [.. changed.Intersect(Differences(before, state))];
        return missing.Length == 0 || there.Length == 0 ? null : $"saved without {string.Join(' ', missing)}: {string.Join(' ', there)}";
    }
}
