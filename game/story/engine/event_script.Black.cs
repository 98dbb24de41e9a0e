/*
 * Fades a black cover and its text in and out in coroutines that wait for one another. In the
 * prologue the cover darkens and shows its text; the first press of the button swaps the text and
 * resets the game's progress behind the black, the second takes the cover away and leads on to the
 * village. A revival uses the same cover without text or button.
 */
namespace AshenBloom.Game;

// The black screen, on which the prologue tells what has happened, and behind which a revival changes the world.
public sealed partial class event_script
{
    private static readonly float[]
        image_in = [0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 0.9f, 1],
        image_out = [0.9f, 0.8f, 0.7f, 0.6f, 0.5f, 0.4f, 0.3f, 0.2f, 0.1f, 0],
        text_in = [0.05f, 0.15f, 0.2f, 0.25f, 0.3f, 0.34f, 0.4f, 0.45f, 0.5f, 0.55f, 0.6f, 0.65f, 0.7f, 0.75f, 0.8f, 0.85f, 0.9f, 0.95f, 1];

    [Node] public Node intro_all_black_obj, intro_all_black_next_btn_obj;
    [Node] private Cover intro_all_black_Image;
    [Node] private Label intro_all_black_text_Text;

    /// <summary>Times that its button was pressed.</summary>
    public int all_black_step_chk;

    // The last value has no wait of its own.
    private static IEnumerator ramp(Visual what, float[] alphas)
    {
        // Ten values make nine waits. The last value is reached without a pause, so callers put in
        // wait_003 where the next change should come a frame or so later.
        for (int i = 0; i < alphas.Length; i++)
        {
            what.Alpha = alphas[i];
            if (i < alphas.Length - 1) yield return wait_003;
        }
    }

    public IEnumerator all_black_bg_show()
    {
        // Must come before the cover is switched on, or a text left from last time would show at
        // once.
        intro_all_black_text_Text.Alpha = 0;
        intro_all_black_obj.Active = true;
        yield return Run(ramp(intro_all_black_Image, image_in));
        // The cover is opaque by now, so nobody sees the hero appear.
        player.player_skeleton_ani.Alpha = 1;
        yield return wait_003;
        yield return Run(ramp(intro_all_black_text_Text, text_in));
    }

    public void intro_all_black_hide_btn_click()
    {
        // Goes first so that a second tap can't start another fade while this one runs.
        intro_all_black_next_btn_obj.Active = false;
        // The count is compared before it grows: 0 starts the second narration, 1 and above lift
        // the cover.
        Run(all_black_step_chk++ == 0 ? all_black_bg_intro_2() : all_black_bg_hide());
    }

    /// <summary>Unseen, everything goes back to the beginning.</summary>
    public IEnumerator all_black_bg_intro_2()
    {
        yield return Run(ramp(intro_all_black_text_Text, image_out));
        player.player_skeleton_ani.Alpha = 0;
        // The old text has faded to 0 by now, so the change of words isn't seen.
        intro_all_black_text_Text.Key = "prologue.narration.2";
        (game_manager.stage_num, game_manager.stage_sub_num, game_manager.player_level, game_manager.player_now_exp) = (1, 1, 1, 0);
        // Comes after stage, level and experience are set back, so that what follows works with
        // the new values.
        player.battle_out();
        game_manager.instance.player_state_set();
        yield return wait_003;
        yield return Run(ramp(intro_all_black_text_Text, text_in));
        intro_all_black_next_btn_obj.Active = true;
    }

    public IEnumerator all_black_bg_hide()
    {
        yield return Run(ramp(intro_all_black_text_Text, image_out));
        yield return Run(ramp(intro_all_black_Image, image_out));
        yield return wait_003;
        intro_all_black_obj.Active = false;
        // Outside the prologue the cover just goes; inside it, the village begins only once the
        // black is off.
        if (game_manager.in_prologue) intro_5_village();
    }

    /// <summary>
    /// For callers that can't wait for the end; a coroutine can yield the other one instead.
    /// </summary>
    public void all_black_bg_hide_revival_void() => Run(all_black_bg_hide_revival());

    public IEnumerator all_black_bg_hide_revival()
    {
        intro_all_black_text_Text.Alpha = 0;
        intro_all_black_obj.Active = true;
        yield return Run(ramp(intro_all_black_Image, image_in));
        // Full black is held here and nothing is changed by this coroutine: whoever revives the
        // hero has to do it within this time.
        yield return wait_1;
        yield return Run(ramp(intro_all_black_Image, image_out));
        intro_all_black_obj.Active = false;
    }
}
