using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// The fifteen summons, by letter.
public sealed partial class summon_script
{
    /// <param name="Face">Of the boss that it is; 0 if it is never won in a fight.</param>
    /// <param name="Body">Figure that it is: 1 on all fours and its kin, 2 golems, 3 ogres, 4 Ares.</param>
    /// <param name="Hits">Hits it takes before it leaves.</param>
    /// <param name="Combo">Attacks until it comes.</param>
    /// <param name="Attack">Percent of the hero's attack for each level; it begins with ten times as much.</param>
    /// <param name="Speed">Seconds between its strikes.</param>
    /// <param name="Key">Of its level in the save.</param>
    internal sealed record Kind(char Letter, int Face, int Body, string Skin, int Hits, int Combo, int Attack, int Speed, string Key, Place<int> Place)
    {
        private static readonly string[] figures = ["", "boss_4", "boss_2", "boss_3", "boss_devil"];

        public int Level { get => Place(0); set => Place(0) = value; }

        /// <summary>Name of its portrait.</summary>
        public string Look => $"{figures[Body]}.{Skin}";
    }

    public const int top_level = 10;

    internal static readonly Kind[] kinds =
    [
        new('a', 36, 1, "ent", 1, 50, 30, 4, "SUMMON_ENT_LV", static _ => ref summon_ent_lv),
        new('b', 31, 1, "wolf", 1, 40, 25, 4, "SUMMON_WOLF_LV", static _ => ref summon_wolf_lv),
        new('c', 32, 1, "whitewolf", 1, 50, 25, 3, "SUMMON_WHITE_WOLF_LV", static _ => ref summon_white_wolf_lv),
        new('d', 33, 1, "lizardman", 1, 40, 20, 3, "SUMMON_LIZARD_LV", static _ => ref summon_lizard_lv),
        new('e', 34, 1, "turtleman", 1, 60, 35, 4, "SUMMON_TURTLE_LV", static _ => ref summon_turtle_lv),
        new('f', 35, 1, "crab", 1, 60, 35, 4, "SUMMON_CRAB_LV", static _ => ref summon_crab_lv),
        new('g', 37, 2, "golem", 2, 110, 50, 5, "SUMMON_GOLEM_LV", static _ => ref summon_golem_lv),
        new('h', 38, 2, "crystal", 2, 130, 50, 4, "SUMMON_ICE_GOLEM_LV", static _ => ref summon_ice_golem_lv),
        new('i', 39, 2, "fire", 2, 130, 60, 5, "SUMMON_FIRE_GOLEM_LV", static _ => ref summon_fire_golem_lv),
        new('j', 40, 2, "desert", 2, 110, 50, 5, "SUMMON_SANDMAN_LV", static _ => ref summon_sandman_lv),
        new('k', 41, 2, "stone", 2, 150, 60, 4, "SUMMON_IRON_GOLEM_LV", static _ => ref summon_iron_golem_lv),
        new('l', 42, 2, "sking", 2, 120, 45, 4, "SUMMON_SKELETON_LV", static _ => ref summon_skeleton_lv),
        new('m', 43, 3, "oger", 3, 190, 60, 4, "SUMMON_OGER_LV", static _ => ref summon_oger_lv),
        new('n', 44, 3, "ogerking", 3, 200, 75, 5, "SUMMON_OGER_KING_LV", static _ => ref summon_oger_king_lv),
        new('o', 0, 4, "ares", 5, 300, 75, 4, "", static _ => ref ares_lv),
    ];

    // He has never known another.
    private static int ares_lv = top_level;

    /// <summary>The equipped summon.</summary>
    internal static Kind? summon_now => kind(summon_now_string);

    private static Kind? kind(string letter)
    {
        if (letter.Length != 1) return null;
        int index = letter[0] - 'a';
        return index >= 0 && index < kinds.Length ? kinds[index] : null;
    }

    /// <summary>Face and level of the equipped summon; without one, nothing.</summary>
    [Node] private Picture summon_face_Image;
    [Node] private Label summon_lv_text;

    public void summon_now_set()
    {
        var now = summon_now;
        summon_face_Image.Sprite = now == null ? "" : $"faces/{now.Look}";
        // On the menu it stands in the place of the tile's own icon.
        summon_face_Image.Node.Parent!.Children[0].Active = now == null;
        summon_lv_text.Text = now == null ? "" : "lv." + Plain.Text(now.Level);
        if (now == null) return;
        (summon_show_combo, summon_speed) = (now.Combo, now.Speed);
        summon_atk = now.Attack * (now.Level + 10);
    }

    protected override void Start()
    {
        summon_now_set();
        summon_name_set(); // faces known early are drawn before the roster opens
    }
}
