using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// The sword that the hero carries.
public sealed partial class sword_script
{
    private const int prologue_sword = 36, prologue_over = 3;

    /// <summary>Shows the equipped sword on the menu and puts it into the hero's hand.</summary>
    public void sword_now_set()
    {
        (armor_now_main_Image.Index, weapon_now_main_Image.Index) = (armor_now_num, sword_now_num);
        player_act.instance.player_skeleton_ani.Attach("weapon", $"weapon/{(intro_chk < prologue_over ? prologue_sword : sword_now_num):000}");
    }
}
