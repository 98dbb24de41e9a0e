/*
 * Turns collected experience into levels and shows what remains. player_exp_set lets next_exp_set
 * price one level after another until the experience runs short or the cap is reached, then calls
 * level_up once if anything was gained. Step slides the bar towards the exp_bar_x_pos left here.
 */
namespace AshenBloom.Game;

public sealed partial class battle_ui_script
{
    private const int level_cap = 120000, level_cap_step = 500;
    private const float exp_bar_new_level = -376, exp_bar_at_cap = exp_bar_empty + exp_bar_width;

    public string player_now_exp_string = "", next_exp_string = "";

    public void next_exp_set()
    {
        decimal level = game_manager.player_level;
        // This is 1.6 times the fourth power of the level, plus 39: 40.6 at level 1, 16039 at
        // level 10. The 0.1 added below lets 40.5 suffice at level 1.
        next_exp = level * level * level * 2 * (level * 0.8m) + 39;
        exp_percent = (float)(Big.Add(game_manager.player_now_exp, 0.1m) / next_exp);
    }

    /// <summary>Levels up as far as the experience allows and shows both.</summary>
    public void player_exp_set()
    {
        int cap = level_cap + level_cap_step * game_manager.better_artifact_level[9], before = game_manager.player_level;
        while (game_manager.player_level < cap)
        {
            next_exp_set();
            if (exp_percent * 100 < 100) break;
            // What is left over counts for the next level; a level gained a hair early keeps what it lacked.
            game_manager.player_now_exp = Math.Abs(next_exp - game_manager.player_now_exp);
            game_manager.player_level++;
            game_manager.stat_total++;
        }
        if (game_manager.player_level > before) level_up();

        bool at_cap = game_manager.player_level >= cap;
        player_level_text.Text = "Lv." + (at_cap ? cap : game_manager.player_level);
        if (at_cap)
        {
            player_exp_text.Text = "MAX LEVEL";
            exp_bar_x_pos = exp_bar_at_cap;
            // Nothing is saved up at the cap.
            game_manager.player_now_exp = 0;
            return;
        }
        next_exp_string = game_manager.short_text(next_exp);
        player_now_exp_string = game_manager.short_text(game_manager.player_now_exp);
        player_exp_text.Text = player_now_exp_string + "/" + next_exp_string;
        exp_bar_x_pos = exp_percent * exp_bar_width + exp_bar_empty;
    }

    // One celebration, however many levels came at once
    private void level_up()
    {
        // Lies below the empty place of -185, so the bar stays empty for a moment before it fills.
        exp_bar_x = exp_bar_new_level;
        // Must come before hp_player_set, which reads and clears it.
        level_up_hp_full = true;
        sword_script.instance.item_total_set();
        sword_script.instance.player_hp_total_set();
        sword_script.instance.damage_total_set();
        hp_player_set();
        effect_script.instance.level_up_effect_show();
        sound_script.instance.level_up_play();
        home_ui_script.instance.auto_new_stat_chk();
    }
}
