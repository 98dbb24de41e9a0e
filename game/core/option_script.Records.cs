using AshenBloom.Engine;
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

    public void google_api_ranking_show() => record_show("Best so far",
        ("Stage", Math.Max(stage_num_max, stage_num)), ("Abyss", abyss_stage_num), ("Level", player_level), ("Attack", damage_total),
        ("Hit points", player_max_hp), ("Combo", archive_script.combo_max), ("Revivals", revival_count));

    public void google_api_archive_show() => record_show("Achievements",
        ("Foes slain", archive_script.monster_kill_count), ("Bosses slain", archive_script.monster_kill_count_2),
        ("Swords improved", archive_script.upgrade_count), ("Swords forged", archive_script.blacksmith_make_count),
        ("Dungeons cleared", archive_script.dungeon_count), ("Healed by Pudy", archive_script.heal_count), ("Nero's magic", archive_script.magic_count));

    private void record_show(string title, params (string Name, decimal Amount)[] records)
    {
        click();
        record_title_text.Text = title;
        record_names_text.Text = string.Join('\n', records.Select(r => r.Name));
        record_values_text.Text = string.Join('\n', records.Select(r =>
        {
            game_manager.instance.number_string_convert(r.Amount);
            return number_string;
        }));
        record_pop_obj.Active = true;
    }

    public void record_close()
    {
        click();
        record_pop_obj.Active = false;
    }
}
