/*
 * Fixed tables tie a stage number to the monsters and bosses that belong to it, and each of these
 * to its skin and portrait. The range tables hold positions in another list, and range_of picks
 * the row for a stage; the stage table gives a skin name instead, which leads into the boss
 * dictionary. Ordinary kinds, bosses and kings share one numbering of faces, which faces_find
 * turns into a single array of paths when the type is initialized. Positions, skin names and face
 * numbers link the tables by hand, so a change to one has to be carried through the others.
 */
using System.Collections.Frozen;

namespace AshenBloom.Game;

// Who there is, and who waits where.
public sealed partial class monster_script
{
    /// <param name="Variant">Chooses the attack's animation in some families.</param>
    private readonly record struct Kind(string Figure, string Skin, int Face, string Variant = "");

    /// <summary>
    /// Position matters: kind_ranges points here by index, so a new kind goes at the end or the
    /// ranges move with it. Index 0 is an empty placeholder, which makes slime 1 and hell_pig 31;
    /// the last range, 24 to 32, therefore fits only with To as an exclusive end.
    /// </summary>
    private static readonly Kind[] kinds =
    [
        default,
        new("slime", "slime", 1), new("slime", "bird", 4), new("slime", "cactus", 3), new("slime", "mushroom", 2), new("slime", "bee", 8),
        new("slime", "snake", 7), new("slime", "mandragora", 5), new("slime", "snail", 6), new("slime", "pig", 11), new("slime", "frog", 10),
        new("goblin", "orc_soldier", 27, "orc_soldier"), new("goblin", "soldier", 19), new("goblin", "sorcerer", 20), new("goblin", "thief", 18, "thief"),
        new("goblin", "worker", 17), new("goblin", "frog", 21, "orc_soldier"), new("goblin", "frog_g", 23, "orc_soldier"), new("goblin", "frog_s", 22, "orc_soldier"),
        new("slime", "bat", 9), new("slime", "entbaby", 12), new("slime", "mimic", 13), new("slime", "spider", 15), new("slime", "turtlebady", 14),
        new("slime", "scolrpion", 16),
        new("goblin", "skeleton", 24, "orc_soldier"), new("goblin", "s_sword", 26, "orc_soldier"), new("goblin", "sspear", 25, "sspear"),
        new("goblin", "hell_goblin", 58), new("goblin", "hell_goblin_1", 59), new("goblin", "hell_goblin_2", 60), new("slime", "hell_pig", 61),
    ];

    // Kinds by stage: the first row that reaches to the stage counts, 0 is any other stage.
    private static readonly (int Until, int From, int To)[] kind_ranges =
        [(0, 6, 28), (4, 1, 6), (24, 1, 11), (44, 6, 11), (89, 6, 19), (149, 11, 28), (500, 6, 28), (1000, 24, 32)];

    /// <param name="Body">Number of the boss figure.</param>
    private readonly record struct Boss(int Body, string Family, int Face);

    /// <summary>
    /// Keys are bare skins, so a starred name such as "turtleman*" from the stage or random tables
    /// matches only without its star. Family can't be derived from Body, since body 1 serves both
    /// goblin and orc. A key written twice would silently replace the earlier entry.
    /// </summary>
    private static readonly FrozenDictionary<string, Boss> bosses = new Dictionary<string, Boss>
    {
        ["goblin_boss"] = new(1, "goblin", 28), ["orc_boss_1"] = new(1, "orc", 29), ["orc_warrior"] = new(1, "orc", 30),
        ["wolf"] = new(4, "wolf", 31), ["whitewolf"] = new(4, "wolf", 32), ["lizardman"] = new(4, "wolf", 33),
        ["turtleman"] = new(4, "wolf", 34), ["crab"] = new(4, "wolf", 35), ["ent"] = new(4, "wolf", 36),
        ["golem"] = new(2, "stone", 37), ["crystal"] = new(2, "stone", 38), ["fire"] = new(2, "stone", 39),
        ["desert"] = new(2, "stone", 40), ["stone"] = new(2, "stone", 41), ["sking"] = new(2, "stone", 42),
        ["oger"] = new(3, "orge", 43), ["ogerking"] = new(3, "orge", 44), ["gladiator"] = new(3, "orge", 45),
        ["minotaurus"] = new(3, "orge", 46), ["crocodile"] = new(3, "orge", 47),
        ["hell_golem"] = new(2, "stone", 53), ["hell_eye"] = new(2, "stone", 54), ["hell_snake"] = new(2, "stone", 55),
        ["hell_troll"] = new(2, "stone", 56), ["hell_oger"] = new(2, "stone", 57),
    }.ToFrozenDictionary();

    // A boss marked with * is also its own variant.
    private static readonly FrozenDictionary<int, string> stage_bosses = (
        from row in new (string Skin, int[] Stages)[]
        {
            ("goblin_boss", [1, 44, 140]), ("golem", [2, 19, 39, 380]), ("orc_boss_1", [3]), ("wolf", [4, 9, 25, 450]), ("orc_warrior", [5, 51]),
            ("lizardman", [6, 20]), ("ent", [7]), ("sking", [8, 22, 65, 85, 249, 280, 330, 349, 399]),
            ("stone", [10, 21, 45, 100, 110, 170, 240, 290, 315, 351, 365, 400]), ("whitewolf", [14, 23]), ("crystal", [15, 160, 230, 425]),
            ("turtleman*", [17, 161]), ("crab", [18]), ("fire", [24, 35, 251]), ("desert", [40]), ("oger", [95]), ("ogerking", [99]),
            ("crocodile", [169, 475]), ("gladiator", [171, 300, 498]), ("ent*", [231, 248]), ("minotaurus", [499]),
        }
        from stage in row.Stages
        select (stage, row.Skin)).ToFrozenDictionary(row => row.stage, row => row.Skin);

    // Other bosses come at random; some places have bosses of their own.
    private static readonly (string Skin, int[] Places, string There)[] random_bosses =
    [
        ("orc_boss_1", [], ""), ("orc_warrior", [], ""), ("goblin_boss", [], ""), ("wolf", [], ""), ("crab", [1], "lizardman*"),
        ("lizardman*", [], ""), ("whitewolf", [], ""), ("turtleman*", [], ""), ("ent*", [], ""), ("golem", [], ""),
        ("crystal", [1], "desert"), ("fire", [5], "crystal"), ("desert", [3, 5, 6], "golem"), ("sking", [], ""), ("stone", [], ""),
        ("gladiator", [], ""), ("crocodile", [], ""), ("minotaurus", [], ""), ("oger", [], ""), ("ogerking", [], ""),
        ("hell_troll", [], ""), ("hell_eye", [], ""), ("hell_golem", [], ""), ("hell_oger", [], ""), ("hell_snake", [], ""),
    ];

    /// <summary>
    /// Same row rule as kind_ranges, but From and To are positions in random_bosses: 20 to 25
    /// covers the five hell bosses at its end, so reordering that list changes who appears when.
    /// </summary>
    private static readonly (int Until, int From, int To)[] random_ranges = [(0, 2, 20), (49, 0, 9), (99, 2, 15), (500, 2, 20), (1000, 20, 25)];

    /// <param name="Artifact">The super artifact that it guards, 0 if it belongs to the story, -1 if it always returns.</param>
    private sealed record King(int Stage, string Family, int Level, int Face, int Artifact);

    /// <summary>
    /// A family may return at several stages, but keeps one face number throughout, as mammon does
    /// with 48.
    /// </summary>
    private static readonly King[] kings =
    [
        new(250, "mammon", 3000, 48, 0), new(350, "lilith", 5000, 49, 0), new(400, "ares", 7000, 50, 0), new(500, "king", 8999, 51, 0),
        new(1000, "sin", 50000, 62, 13), new(1200, "mammon", 60000, 48, 8), new(1400, "lilith", 70000, 49, 9), new(1600, "ares", 80000, 50, 10),
        new(1800, "king", 99999, 51, 11), new(2000, "mammon", 110000, 48, 12), new(2200, "lilith", 120000, 49, 14), new(2400, "ares", 150000, 50, 15),
        new(3000, "sin", 180000, 62, -1), new(4500, "sin", 400000, 62, -1),
    ];

    /// <summary>
    /// Must stay below kinds, bosses and kings: static initializers run in textual order, and
    /// faces_find would otherwise meet a table that is still null.
    /// </summary>
    private static readonly string[] faces = faces_find();

    private static string[] faces_find()
    {
        // One more than the highest face, 62. A higher number in a table would throw here and
        // leave the whole type unusable, so the size grows with it.
        var found = new string[63];
        Array.Fill(found, "");
        // Skips the placeholder, whose face 0 and null names would put "faces/." into slot 0
        // instead of leaving it empty.
        foreach (var kind in kinds.AsSpan(1)) found[kind.Face] = $"faces/{kind.Figure}.{kind.Skin}";
        foreach (var (skin, boss) in bosses) found[boss.Face] = $"faces/boss_{boss.Body}.{skin}";
        // Repeated families write the same path to the same slot again, so their order doesn't
        // matter.
        foreach (var king in kings) found[king.Face] = king.Family == "king" ? "faces/boss_king.default" : $"faces/boss_devil.{king.Family}";
        return found;
    }

    /// <summary>
    /// Rows after the first must ascend by Until, because the first match wins: in kind_ranges
    /// stage 24 passes the row up to 4 and gets 1 to 11, while stage 25 gets 6 to 11.
    /// </summary>
    private static (int From, int To) range_of(int stage, (int Until, int From, int To)[] ranges)
    {
        if (stage > 0)
            foreach (var range in ranges)
                if (stage <= range.Until) return (range.From, range.To);
        // Reached by stages of zero or less and by those beyond the last row, such as 1001; row 0
        // is their common fallback, so a table can't be empty.
        return (ranges[0].From, ranges[0].To);
    }
}
