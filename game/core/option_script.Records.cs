/*
 * Switches the account between signed in and out and shows two lists of the player's figures,
 * ranking and achievements. Both lists go through record_show into one shared popup, which is
 * filled anew at each opening. The sign-in state is applied by google_set, both when the panel
 * starts and, through choose, when a button is clicked.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// The player's account with its ranking and achievements. All of it stays on this computer.
public sealed partial class option_script
{
    /// <summary>0: signed in.</summary>
    public static int google_login_chk;

    [Node] private Picture option_btn_google_on_Image, option_btn_google_off_Image;
    [Node] private Button ranking_btn, archive_btn;
    [Node] private Node record_pop_obj;
    [Node] private Label record_title_text, record_names_text, record_values_text;

    /// <summary>
    /// Only applies the state; choose does the saving. Signed out, both list buttons are locked and
    /// half faded.
    /// </summary>
    private void google_set(int signedOut)
    {
        google_login_chk = signedOut;
        light(option_btn_google_on_Image, option_btn_google_off_Image, signedOut == 0);
        foreach (var button in (ReadOnlySpan<Button>)[ranking_btn, archive_btn])
        {
            button.Interactable = signedOut == 0;
            button.Node.Alpha = signedOut == 0 ? 1 : 0.5f;
        }
    }

    public void google_log_in_click() => choose(google_set, "GOOGLE_LOGIN_CHK", 0);
    public void google_log_out_click() => choose(google_set, "GOOGLE_LOGIN_CHK", 1);

    /// <summary>
    /// The larger of the two stages is taken, so the list never shows less than the stage being
    /// played.
    /// </summary>
    public void google_api_ranking_show() => record_show("records.title",
        ("stage", Math.Max(stage_num_max, stage_num)), ("abyss", abyss_stage_num), ("level", player_level), ("attack", damage_total),
        ("hp", player_max_hp), ("combo", archive_script.combo_max), ("revivals", revival_count));

    public void google_api_archive_show() => record_show("option_text_archive",
        ("foes", archive_script.monster_kill_count), ("bosses", archive_script.monster_kill_count_2), ("upgrades", archive_script.upgrade_count),
        ("forged", archive_script.blacksmith_make_count), ("dungeons", archive_script.dungeon_count), ("healed", archive_script.heal_count),
        ("magic", archive_script.magic_count));

    /// <summary>
    /// Names and amounts fill two separate labels in the same order, so that each line of one
    /// stands beside its line in the other. The amounts are fixed text from the moment of opening
    /// and don't follow the game.
    /// </summary>
    private void record_show(string title, params (string Key, decimal Amount)[] records)
    {
        click();
        record_title_text.Key = title;
        record_names_text.Key = string.Join("+@", records.Select(r => "records." + r.Key));
        record_values_text.Text = string.Join('\n', records.Select(r =>
        {
            return short_text(r.Amount);
        }));
        record_pop_obj.Active = true;
    }

    public void record_close()
    {
        click();
        record_pop_obj.Active = false;
    }
}
