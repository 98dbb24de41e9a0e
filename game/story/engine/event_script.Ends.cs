/*
 * Closes a scene after its last line: it hides the overlay, shows what was won, grants and saves
 * it, then sends the party on. The stage's entry in SceneEnds steers the rewards and waits;
 * without an entry only the closing pause remains. The prologue turns off to prologue_end before
 * any of this is looked up.
 */
namespace AshenBloom.Game;

// The last "Next" of a scene: what it gives, and back to the fight.
public sealed partial class event_script
{
    public IEnumerator event_end()
    {
        icons_hide();
        overlay_show(false);
        // No scene leaves the game in slow motion.
        if (!game_manager.in_prologue) Time.Scale = 1;
        if (monster_script.auto_play_true_chk) player.auto_play_event_end_re_show();
        if (game_manager.in_prologue)
        {
            prologue_end();
            yield break;
        }

        if (SceneEnds.All.TryGetValue(game_manager.stage_num, out var end))
        {
            end_show(end);
            if (end.Wait > 0) yield return new Wait(end.Wait);
            // This has to come before the payment, because nothing is written while a scene is
            // told.
            telling = false;
            gold_get_script.instance.drops_pay(); // its gifts, too, are given with the scene
            end.Grant();
            World.Store.Flush();
            if (end.Exit != null && end.ExitLate) npc_script.instance.Act(end.Exit);
            player.friend_show_chk();
            if (end.Rest > 0) yield return new Wait(end.Rest);
        }
        event_info_y_pos = banner_away;
        yield return new Wait(0.5f);
        player.next_stage_corou_start();
    }

    private void end_show(SceneEnd end)
    {
        if (end.News != null) home_ui_script.instance.new_show(end.News);
        if (end.News != null || end.Icon >= 0) player.new_battle_home_show();
        if (end.Exit != null && !end.ExitLate) npc_script.instance.Act(end.Exit);
        if (end.Joins > 0) npc_script.instance.Act($"npc_friend_{end.Joins}_obj_go_left");
        // Without a banner there is no icon, sound or effect either, even if somebody joins.
        if (end.Banner == null) return;
        banner_show(end.Banner);
        if (end.Icon >= 0) icon_show(info_icon_Image, end.Icon);
        // Pet counts from 1, with 0 for none, so pet 1 takes picture 0; Icon counts from 0 and is
        // negative for none.
        if (end.Pet > 0) icon_show(info_icon_pet_Image, end.Pet - 1);
        sound_script.instance.get_achive_play();
        if (end.Joins > 0) sound_script.instance.get_friend_play();
        effect_script.instance.FX_item_get_play();
    }
}
