using System.Collections;

namespace AshenBloom.Game;

// What the opponent does once it is there.
public sealed partial class monster_script
{
    public void monster_reset() { }
    public void boss_obj_false() { }
    public void monster_idle() { }
    public void monster_attack() { }
    public IEnumerator command_attack_start() { yield break; }
    public void command_failed() { }
    public void command_success() { }
    public void monster_damage() { }
    public void monster_face_empty() { }
    public void boss_die() { }

    // The devil boss in story scenes
    public void lilith_pos_x_left() { }
    public void devil_groggy() { }
    public void devil_die() { }
    public void devil_hide() { }
}
