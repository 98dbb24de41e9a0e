/*
 * Turns both fighters' hit points into texts, shares and bar places. Whoever changes hp_player_now
 * or hp_monster_now must then call hp_player_set or monster_hp_down, which work out the share and
 * write the texts. The bars follow later: Step slides them towards the shares, the monster's
 * through monster_bar_slide and then trail_step, which needs the fill just set.
 */
namespace AshenBloom.Game;

public sealed partial class battle_ui_script
{
    private const float monster_bar_new = 140, marker_new = 130;
    private const float trail_wait = 0.25f, trail_speed = 5;

    public string hp_player_now_string = "", player_max_hp_string = "", hp_monster_now_string = "", monster_max_hp_string = "";

    private float trail_rest;

    /// <summary>Caps the hero's hit points and shows them.</summary>
    public void hp_player_set()
    {
        decimal most = game_manager.player_max_hp;
        if (level_up_hp_full || hp_player_now >= most) hp_player_now = most;
        level_up_hp_full = false;

        (hp_player_now_string, player_max_hp_string) = (game_manager.short_text(hp_player_now), game_manager.short_text(most));
        player_hp_percent = most > 0 ? Math.Clamp(hp_player_now / most, 0, 1) : 0;
        player_hp_text.Text = (player_hp_percent > 0 ? hp_player_now_string : "0") + "/" + player_max_hp_string;
        string share = percent(player_hp_percent);
        // percent cuts off fractions, so 0.4% would read as 0%; a hero with anything left shows at
        // least 1%.
        player_hp_percent_text.Text = share == "0%" && hp_player_now > 0 ? "1%" : share;
    }

    /// <summary>Fills the hero's hit points, but never raises him in a fight.</summary>
    public void hp_player_fill()
    {
        if (player_act.battle_ready != 1 || player_hp_percent > 0) hp_player_now = game_manager.player_max_hp;
        hp_player_set();
    }

    /// <summary>Nobody has come yet.</summary>
    public void hp_monster_first_set()
    {
        monster_hp_percent_text.Text = "100%";
        (hp_monster_text.Text, lv_monster_text.Text) = ("?/?", "lv. ?");
        monstart_attack_x_pos = timer_start;
        marker_set(marker_new);
        monster_hp_percent = 1;
        monster_bar_x = monster_bar_new;
    }

    /// <summary>Fills the display for the next monster.</summary>
    public void hp_monster_set() => Run(hp_monster_fill());

    private IEnumerator hp_monster_fill()
    {
        if (player_act.battle_ready == 1) hp_boss_die();
        // Before the boss sub-stage, the last monster's 0 stands for 0.03 s; from there on the
        // display fills at once.
        if (game_manager.stage_sub_num < player_act.boss_sub_stage)
        {
            hp_monster_text.Text = "0/" + monster_max_hp_string;
            yield return wait_monster_bar_die_sec;
        }
        monster_bar_x = monster_bar_new;
        // Drops the last monster's trail; trail_step lifts it to the new bar.
        monster_hp_trail.Fill = 0;
        hp_monster_now = monster_script.monster_hp;
        monster_max_hp_string = game_manager.short_text(monster_script.monster_hp);
        monster_hp_percent = 1;
        if (monster_script.instance.Awaited) monster_unknown();
        else monster_show();
    }

    /// <summary>Nobody stands before the hero.</summary>
    public void monster_unknown() => (hp_monster_text.Text, monster_hp_percent_text.Text, lv_monster_text.Text) = ("?/?", "", "lv. ?");

    /// <summary>After every blow that the monster takes.</summary>
    public void monster_hp_down()
    {
        decimal most = monster_script.monster_hp;
        // With 1 of 1000 left, the share of 0.001 is raised to 0.01 and reads 1%. A maximum of 0
        // counts as full, which avoids dividing by it.
        monster_hp_percent = most > 0 ? Math.Clamp(hp_monster_now / most, 0.01m, 1) : 1;
        // Each blow starts the 0.25 s anew, so the trail waits for the last of a quick series.
        trail_rest = trail_wait;
        monster_show();
        monster_bar_slide();
    }

    private void monster_bar_slide()
    {
        // Places run backwards, from 190 when empty to 70 when full: half is 130, and (190 - 130)
        // / 120 gives a fill of 0.5 again.
        monster_hp_bar_x_pos = monster_bar_empty - bar_width * (float)monster_hp_percent;
        monster_bar_x = Ease(monster_bar_x, monster_hp_bar_x_pos, monster_bar_speed);
        // The share stays at 0.01 or more after a blow, so the hit points themselves decide when
        // the bar is empty.
        monster_hp_bar.Fill = hp_monster_now > 0 && !monster_script.instance.Awaited ? (monster_bar_empty - monster_bar_x) / bar_width : 0;
    }

    private void monster_show()
    {
        hp_monster_now_string = game_manager.short_text(hp_monster_now);
        monster_hp_percent_text.Text = percent(monster_hp_percent);
        hp_monster_text.Text = hp_monster_now_string + "/" + monster_max_hp_string;
    }

    public void hp_boss_die()
    {
        monster_hp_percent_text.Text = "0%";
        hp_monster_text.Text = "0/" + monster_max_hp_string;
    }

    // What the last blows took stays light for a moment.
    private void trail_step()
    {
        trail_rest -= Clock.StepLength;
        // Only shrinking is slow: a trail at or below the bar jumps to it, and so never hides
        // behind a refilled one.
        if (monster_hp_trail.Fill <= monster_hp_bar.Fill) monster_hp_trail.Fill = monster_hp_bar.Fill;
        else if (trail_rest <= 0) monster_hp_trail.Fill = Ease(monster_hp_trail.Fill, monster_hp_bar.Fill, trail_speed);
    }
}
