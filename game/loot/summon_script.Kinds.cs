using AshenBloom.Engine;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// The fifteen summons, by letter.
public sealed partial class summon_script
{
    /// <param name="Body">Figure that it is: 1 on all fours and its kin, 2 golems, 3 ogres, 4 Ares.</param>
    /// <param name="Hits">Hits it takes before it leaves.</param>
    /// <param name="Combo">Attacks until it comes.</param>
    /// <param name="Attack">Percent of the hero's attack for each level; it begins with ten times as much.</param>
    /// <param name="Speed">Seconds between its strikes.</param>
    public sealed record Kind(char Letter, int Body, string Skin, int Hits, int Combo, int Attack, int Speed, Func<int> Level);

    public static readonly Kind[] kinds =
    [
        new('a', 1, "ent", 1, 50, 30, 4, () => summon_ent_lv),
        new('b', 1, "wolf", 1, 40, 25, 4, () => summon_wolf_lv),
        new('c', 1, "whitewolf", 1, 50, 25, 3, () => summon_white_wolf_lv),
        new('d', 1, "lizardman", 1, 40, 20, 3, () => summon_lizard_lv),
        new('e', 1, "turtleman", 1, 60, 35, 4, () => summon_turtle_lv),
        new('f', 1, "crab", 1, 60, 35, 4, () => summon_crab_lv),
        new('g', 2, "golem", 2, 110, 50, 5, () => summon_golem_lv),
        new('h', 2, "crystal", 2, 130, 50, 4, () => summon_ice_golem_lv),
        new('i', 2, "fire", 2, 130, 60, 5, () => summon_fire_golem_lv),
        new('j', 2, "desert", 2, 110, 50, 5, () => summon_sandman_lv),
        new('k', 2, "stone", 2, 150, 60, 4, () => summon_iron_golem_lv),
        new('l', 2, "sking", 2, 120, 45, 4, () => summon_skeleton_lv),
        new('m', 3, "oger", 3, 190, 60, 4, () => summon_oger_lv),
        new('n', 3, "ogerking", 3, 200, 75, 5, () => summon_oger_king_lv),
        new('o', 4, "ares", 5, 300, 75, 4, () => 10),
    ];

    /// <summary>The equipped summon.</summary>
    public static Kind? summon_now => kind(summon_now_string);

    private static Kind? kind(string letter)
    {
        if (letter.Length != 1) return null;
        int index = letter[0] - 'a';
        return index >= 0 && index < kinds.Length ? kinds[index] : null;
    }

    /// <summary>Face and level of the equipped summon; without one, picture 0 and no text.</summary>
    [Node] private Picture summon_face_Image;
    [Node] private Label summon_lv_text;

    public void summon_now_set()
    {
        var now = summon_now;
        summon_face_Image.Index = now == null ? 0 : now.Letter - 'a' + 1;
        summon_lv_text.Text = now == null ? "" : "lv." + Plain.Text(now.Level());
        if (now == null) return;
        (summon_show_combo, summon_speed) = (now.Combo, now.Speed);
        summon_atk = now.Attack * (now.Level() + 10);
    }

    protected override void Start() => summon_now_set();
}
