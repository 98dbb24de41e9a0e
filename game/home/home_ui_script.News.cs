namespace AshenBloom.Game;

// "New" follows one rule. A thing is new from when it is gained until the page that lists it was open, or until the player took it up.
// Its row says so, and with it the page's tab and the panel's tile. The tile also tells of a feature that has just opened.
public sealed partial class home_ui_script
{
    private delegate ref int Number();

    /// <summary>A list of things, in a panel of this key.</summary>
    /// <param name="gained">The thing that came last, until it was seen.</param>
    /// <param name="owned">Whether the player has it; the story announces some before it gives them.</param>
    private sealed class Page(string panel, string list, Number gained, Func<int, bool> owned)
    {
        private Rows rows = null!;
        private ItemCell[] cells = [];
        private bool open;

        public string Panel => panel;

        /// <summary>What "gained" says when nothing was.</summary>
        public int Nothing { get; init; }

        /// <summary>The "New" on its tab, or beside a fight.</summary>
        public string Mark { get; init; } = "";

        public bool New { get; private set; }

        public void Bind(Node root)
        {
            if (rows != null) return;
            rows = root.Find(list)!.Get<Rows>()!;
            cells = [.. Enumerable.Range(rows.From, rows.Count).Select(number => rows[number].Tree().Select(node => node.Get<ItemCell>()).First(cell => cell != null)!)];
        }

        /// <returns>Whether its mark came or went.</returns>
        public bool Follow()
        {
            bool before = New;
            bool left = open && !rows.Node.Shown;
            open = rows.Node.Shown;
            if (left) gained() = Nothing;
            int last = gained();
            New = false;
            for (int i = 0; i < cells.Length; i++)
            {
                int number = rows.From + i;
                if (cells[i].New || number == last && number != Nothing) cells[i].New = !left && owned(number);
                New |= cells[i].New;
            }
            return New != before;
        }
    }

    private readonly Page[] pages =
    [
        new("weapon", "weapon_rows", () => ref sword_script.new_sword_num, sword => game_manager.sword_level[sword] > 0) { Mark = "new_auto_sword" },
        new("blacksmith", "make_rows", () => ref blacksmith_script.new_sword_get_num, sword => game_manager.sword_level[sword] < 0),
        new("cloth", "armor_rows", () => ref armor_script.get_armor_num, suit => game_manager.armor_save_string.Contains(Letter.Of(suit))),
        new("artifact", "treasure_rows", () => ref treasure_script.get_treasure_num, treasure_script.is_owned) { Mark = "artifact_tab_new" },
        new("artifact", "super_rows", () => ref better_artifact_script.get_treasure_num, super => game_manager.better_artifact_level[super] > 0) { Mark = "super_tab_new" },
        new("summon", "summon_rows", () => ref summon_script.get_summon_num, summon => game_manager.summon_save_string.Contains((char)('a' + summon))) { Nothing = -1 },
    ];

    /// <summary>Panels that have just become a part of the game.</summary>
    private readonly HashSet<string> just_opened = [];

    /// <summary>Something new waits behind this panel's tile.</summary>
    public void new_show(string key) => just_opened.Add(key);

    // "!" gives way to "New", and comes back after it.
    private bool news_changed;

    /// <summary>Marks what is new now.</summary>
    internal void news_set()
    {
        foreach (var page in pages)
        {
            page.Bind(World.Root);
            news_changed |= page.Follow();
            if (page.Mark != "") named(page.Mark)!.Active = page.New;
        }
        foreach (var panel in panels)
        {
            if (tile_of(panel) is not { } tile) continue;
            bool news = just_opened.Contains(panel.Key) || panel.News?.Invoke() == true;
            foreach (var page in pages) news |= page.New && page.Panel == panel.Key;
            news &= is_open(panel);
            news_changed |= tile.New != news;
            tile.New = news;
        }
    }
}
