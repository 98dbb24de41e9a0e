namespace AshenBloom.Game;

// Begins the whole game anew.
public sealed partial class game_manager
{
    public void all_delete() => all_delete(introSkip: false);
    public void all_delete_intro_skip() => all_delete(introSkip: true);

    private void all_delete(bool introSkip)
    {
        var store = World.Store;
        store.DeleteAll();
        if (introSkip) store.Set("INTRO_CHK", intro_chk = prologue_over);
        // The old game runs on for a moment, and must not come back with what it still writes.
        store.Closed = true;
        store.Flush();
        Run(reset_corou());
    }

    private IEnumerator reset_corou()
    {
        home_ui_script.home_ui_close = battle_start = false;
        player_act.battle_ready = 5;
        // In real time: an open pop-up may have stopped the game.
        bg_all_black_obj.Active = true;
        for (double start = Time.Real; Time.Real < start + 3;)
        {
            bg_all_black_Image.Alpha = (float)Math.Min(1, Time.Real - start);
            yield return Wait.NextFrame;
        }
        Time.Scale = 1;
        World.LoadScene("tavish_load");
    }
}
