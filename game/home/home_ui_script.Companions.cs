/*
 * Chooses which companions stand on the character sheet and fills their two cards. companions_set
 * asks companions_shown for the left and right numbers and passes each to companion_set, which
 * shows the face, name, armour and a line from companion_summary. The number 0 means an empty
 * place. Numbers index the companions table, game_manager's friend_get_bool and, for the first
 * two, friend_up_bool.
 */
namespace AshenBloom.Game;

// The two companions whom the character sheet names.
public sealed partial class home_ui_script
{
    /// <summary>
    /// Attack and Armour are percentages of the hero's attack, Seconds the time between two blows.
    /// </summary>
    private sealed record Companion(string Speaker, string Face, int Attack, int Armour, float Seconds);

    private static readonly Companion[] companions =
    [
        null!,
        new("robin", "faces/robin.default", 200, 200, 2.5f),
        new("elisha", "faces/elisha.default", 300, 300, 3.3f),
        new("duncan", "faces/duncan.default", 400, 0, 3.1f),
        new("aron", "faces/aron.default", 350, 0, 3.4f),
        new("kundu", "faces/kundu.default", 380, 0, 3.6f),
    ];

    // Slots 1 and 2
    [Node] private Node[] friend_card = new Node[3], friend_armor = new Node[3];
    [Node] private Picture[] friend_card_face = new Picture[3];
    [Node] private Label[] state_text_friend = new Label[3], state_text_friend_atk = new Label[3];

    /// <summary>Who stands on the left and on the right; later rules replace earlier ones.</summary>
    internal static (int Left, int Right) companions_shown()
    {
        bool[] here = [.. game_manager.friend_get_bool.Select(got => got == 1)];
        int left = 0, right = 0;
        if (here[1]) left = 1;
        if (here[2]) right = 2;
        if (here[3]) left = 3;
        if (here[4]) left = 4;
        if (here[3] && here[4]) (left, right) = (3, 4);
        // With 1 to 4 all present, the pair goes from (3, 4) to (1, 3) and ends as (1, 4); the
        // order of these lines decides it. Companion 5 then takes the right place from whoever has
        // it.
        if (here[1] && here[3]) (left, right) = (1, 3);
        if (here[1] && here[4]) (left, right) = (1, 4);
        if (here[5]) right = 5;
        return (left, right);
    }

    private void companions_set()
    {
        var (left, right) = companions_shown();
        companion_set(1, left, state_text_name_left_text);
        companion_set(2, right, state_text_name_right_text);
    }

    private void companion_set(int slot, int num, Label plate)
    {
        friend_card[slot].Active = plate.Node.Parent!.Active = num != 0;
        // Entry 0 of the table is null, so an empty place must leave before it is read.
        if (num == 0) return;
        friend_card_face[slot].Sprite = companions[num].Face;
        plate.Key = state_text_friend[slot].Key = "speaker." + companions[num].Speaker;
        friend_armor[slot].Active = armour_bonus(num) > 0;
        state_text_friend_atk[slot].Text = companion_summary(num);
    }

    /// <summary>
    /// Only companions 1 and 2 have armour; the first test also keeps higher numbers from indexing
    /// friend_up_bool.
    /// </summary>
    private static int armour_bonus(int num) => num <= 2 && game_manager.friend_up_bool[num] == 1 ? companions[num].Armour : 0;

    /// <summary>Share of the hero's attack and seconds between two blows, with what artifacts and armour add.</summary>
    internal static string companion_summary(int num)
    {
        int[] artifact = game_manager.artifact_level;
        // Each level of artifacts 21 and 23 adds 20 points: five levels and companion 2's armour
        // make 100 + 300 = 400, shown as 700% with the base of 300.
        int attack = (artifact[21] + artifact[23]) * 20 + armour_bonus(num);
        // Each level of artifacts 22 and 24 takes 2 percent off the wait, rounded to hundredths:
        // five levels cut 3.3 seconds by 0.33 to 2.97.
        float sooner = MathF.Round(100 * companions[num].Seconds * 0.02f * (artifact[22] + artifact[24])) / 100;
        float seconds = MathF.Round(companions[num].Seconds - sooner, 2);
        return $"{attack + companions[num].Attack}%/{Plain.Text(seconds)}sec" + green($" (+{attack}%/+{sooner:N2})");
    }
}
