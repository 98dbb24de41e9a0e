namespace AshenBloom.Game;

// The course of a scene: one press of "Next", one step.
public sealed partial class event_script
{
    private const int first_lessons = 3;
    private const float story_bar = -607, end_text_move = 5;

    [Node] private Node end_text_set;

    /// <summary>A stage is cleared: is there something to tell?</summary>
    public void event_chk() => Run(event_chk_corou());

    private IEnumerator event_chk_corou()
    {
        talk_step = 1;
        texts_empty();
        (event_text_left.Colour, event_text_right.Colour) = (white, white);
        int stage = game_manager.stage_num;
        telling = false;
        if (game_manager.event_ok_count >= stage || !SceneEnds.All.ContainsKey(stage))
        {
            player.next_stage_corou_start();
            yield break;
        }
        // Nothing is written while it is told, so first comes what was won up to now, also what still flies. And nobody would see it behind a clip.
        game_manager.instance.leave();
        do yield return Wait.NextFrame;
        while (AnyThinkAdsManager.instance.Covers);
        telling = true;
        scene_open(faults => book.Read(stage, faults));
        World.Log.Write($"Story {stage} {scene!.Tag}");

        // In the first lessons somebody is on his way already when the black bar comes.
        if (stage <= first_lessons) step_start();
        event_pop_open();
        if (stage > first_lessons) step_start();
    }

    private void scene_open(Func<List<string>, StoryScene> read)
    {
        var faults = new List<string>();
        scene = read(faults);
        foreach (string fault in faults) World.Log.Write("Error: " + fault);
        (talk_step, talk_total) = (1, scene.Steps.Count);
    }

    private void step_start() => Run(step_corou(scene!.Steps[talk_step - 1]));

    public void event_pop_open()
    {
        overlay_show(true);
        if (game_manager.summon_active_bool) event_sommon_hide_bool = true;
        player.summon_hide();
        pop_right_down();
        bar_place(story_bar);
        World.Log.Write("auto_play = " + game_manager.auto_play);
        auto_skip_bool = monster_script.auto_play_true_chk;
        player.auto_play_end_event();
        player.home_pop_wait_obj.Active = false;
    }

    /// <summary>"Next" is pressed. What still goes on on the stage isn't stopped by it.</summary>
    public void event_ok_btn_click()
    {
        skip_end();
        left_usual.X = left_x;
        texts_empty();
        event_next_btn.Active = false;
        if (game_manager.intro_chk == 2) big_attack_begin();
        sound_script.instance.score_up_play();
        if (++talk_step > talk_total) Run(event_end());
        else step_start();
    }

    /// <summary>A tap on the picture: first the whole line, then on.</summary>
    public void event_view_click()
    {
        if (!silent) lines_finish();
        else if (event_next_btn.Active) event_ok_btn_click();
    }

    private IEnumerator step_corou(StoryStep step)
    {
        foreach (var beat in step.Beats)
        {
            foreach (var command in beat.Commands) try_act(command, beat.Wait?.Seconds ?? 0);
            if (beat.Wait is not { } wait) continue;
            var pause = new Wait(wait.Seconds);
            if (wait.EndText is not { } height) yield return pause;
            else for (float move = height < 0 ? -end_text_move : end_text_move; move < 0 ? end_text_set.Y >= height : end_text_set.Y <= height; end_text_set.Y += move) yield return pause;
        }
    }

    // Whatever goes wrong on the stage, the player can go on.
    private void try_act(StoryCommand command, float wait)
    {
        try { act(command, wait); }
        catch (Exception fault) { World.Log.Write($"Error in the story, {command}: {fault}"); }
    }

    /// <summary>A companion goes his own way; a halt of the party doesn't stop him.</summary>
    public void friend_leave(int num) => game_manager.friend_get_bool[num] = 0;
}
