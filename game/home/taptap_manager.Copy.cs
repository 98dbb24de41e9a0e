namespace AshenBloom.Game;

// One game takes the place of another: what is taken over, and the question before a game is lost that had come further.
public sealed partial class taptap_manager
{
    private const int longest_text = 10_000;

    // The time of another device says nothing here.
    private static readonly string[] kept_here =
    [
        "DOWNLOAD_NEXT_TIME", "LastTimeStamp", "UPLOAD_NEXT_TIME", "SAVE_GAME_CLOSE_TIME", "HELD_REWARD", "AWAY_SINCE",
        .. SavedKeys.All.Where(key => key.Timed).SelectMany(key => key.Names),
    ];

    // These only ever rise while a game is played, whatever a clock says.
    private static readonly string[] rising =
    [
        "REVIVAL_COUNT", "STAGE_NUM_MAX", "EVENT_OK_COUNT", "MONSTER_KILL_COUNT", "MONSTER_KILL_COUNT_2",
        "UPGRADE_COUNT", "BLACKSMITH_MAKE_COUNT", "COMBO_MAX", "DUNGEON_COUNT", "HEAL_COUNT", "MAGIC_COUNT",
    ];

    [Node] private Node replace_panel, replace_arrow;
    [Node] private Label replace_title, replace_text;
    [Node] private SaveCard replace_here, replace_there;

    private Func<Task>? replace;

    /// <summary>Whether this game has something that was not yet in the other one.</summary>
    private static bool is_further(PreferenceStore game, PreferenceStore than) => rising.Any(key => game.GetInt(key) > than.GetInt(key));

    private void replace_ask(PreferenceStore there, bool here, Func<Task> replace)
    {
        this.replace = replace;
        replace_title.Key = here ? "cloud.download" : "cloud.upload";
        replace_text.Key = here ? "cloud.further.here" : "cloud.further.there";
        replace_arrow.Turn = here ? 180 : 0;
        replace_here.Show(summary(World.Store));
        replace_there.Show(summary(there));
        replace_panel.Active = true;
    }

    public void replace_close() => replace_panel.Active = false;

    public void replace_yes()
    {
        replace_panel.Active = false;
        if (replace is { } answer) TryAlone(answer);
        replace = null;
    }

    /// <summary>Null where it is damaged.</summary>
    private PreferenceStore? copy_read(string? xml)
    {
        if (xml == null) return null;
        var copy = new PreferenceStore();
        try { copy.Import(xml, foreign: true); }
        catch (FormatException e)
        {
            World.Log.Error($"The cloud copy is damaged: {e.Message}");
            return null;
        }
        return copy;
    }

    /// <summary>Takes a copy's values over. One that is damaged, or richer than anyone can be, changes nothing, and answers false.</summary>
    internal bool ConfigXML(string xml, params string[] marks)
    {
        if (copy_read(xml) is not { } copy || copy.GetInt("GEM_TOTAL") > most_gems_in_cloud || copy.GetInt("RED_GEM_TOTAL") > most_red_gems
            || copy.Keys.Any(key => SavedKeys.Knows(key) && copy.GetString(key).Length > longest_text))
        {
            data_wrong_obj.Active = true;
            return false;
        }
        foreach (string key in copy.Keys)
        {
            if (kept_here.Contains(key)) World.Log.Write("跳过：" + key);
            else if (!SavedKeys.Knows(key) && !marks.Contains(key)) continue;
            else if (copy.Get(key) is int number) World.Store.Set(key, number);
            else World.Store.Set(key, copy.GetString(key));
        }
        World.Store.Flush();
        return true;
    }
}
