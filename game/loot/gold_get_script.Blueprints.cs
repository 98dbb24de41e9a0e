using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// What is left of a sword, for the forge.
public sealed partial class gold_get_script
{
    // One try in so many finds something, by the count of swords found
    private static readonly (int From, int Chance)[] sword_chances = [(60, 5), (50, 4), (40, 3), (10, 2), (0, 1)];

    private int get_sword_ran;

    /// <summary>The stage from which on a sword's remains are found.</summary>
    internal static int sword_from_stage(int num) => num switch { < 11 => 0, < 30 => 5 * num - 45, < 62 => 10 * num - 190, _ => 30 * num - 1390 };

    /// <summary>Perhaps the remains of a sword. The first boss of a new game always leaves some.</summary>
    public void sword_get_void()
    {
        int found = sword_script.sword_get_total_int;
        if (found >= Sword.Last) return;
        get_sword_ran = Random.Whole(0, Array.Find(sword_chances, row => found >= row.From).Chance);
        if (first_boss) get_sword_ran = 0;
        if (get_sword_ran == 0) treasure_chest_open_sword_get();
    }

    private bool first_boss => foe_stage == 1 && event_ok_count == 0;

    /// <summary>Gives the remains of the first sword that is still missing.</summary>
    public void treasure_chest_open_sword_get()
    {
        blacksmith_script.new_sword_get_num = 0;
        int num = 1;
        while (num < sword_level.Length && (sword_level[num] != 0 || num == Sword.King || foe_stage < sword_from_stage(num))) num++;
        if (num == sword_level.Length) return;

        blacksmith_script.new_sword_get_num = num;
        sword_level[num] = -1;
        World.Store.Flush();
        blacksmith_script.instance.new_home_blacksmith_icon_chk();
        text_script.instance.sword_make_name_chk(num);
        weapon_card.Show($"weapons/{num}-broken", text_script.sword_make_name_string);
        Run(get_fx_corou());
    }
}
