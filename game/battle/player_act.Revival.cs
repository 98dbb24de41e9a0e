/*
 * Brings a fallen hero back to his feet. continue_pop_open takes one continue and shows the offer;
 * game_continue answers its button, where a press may first have to be unlocked by a video or the
 * VIP days before a later one starts game_continue_corou. That routine closes the pop-up, plays
 * the light, refills health and hands the fight back. The light reads the hero's health to find
 * its place, so callers start it before they refill him.
 */
namespace AshenBloom.Game;

// After the hero's fall: the light, and going on.
public sealed partial class player_act
{
    private const float light_beside_fallen = 40;

    /// <summary>
    /// Widths of the beam, one for each 0.03 seconds: these 14 steps take about 0.42 seconds, the
    /// full 0.7 holds for 0.1, and the 15 steps of light_goes take about 0.45 and end at zero.
    /// </summary>
    private static readonly float[] light_comes =
        [0.02f, 0.03f, 0.05f, 0.08f, 0.12f, 0.17f, 0.23f, 0.30f, 0.38f, 0.47f, 0.57f, 0.64f, 0.66f, 0.68f];
    private static readonly float[] light_goes =
        [0.69f, 0.67f, 0.64f, 0.60f, 0.55f, 0.49f, 0.42f, 0.34f, 0.23f, 0.13f, 0.10f, 0.07f, 0.04f, 0.02f, 0];

    [Node] private Node revival_light_obj;
    [Node] public Node continue_pop_obj, continue_ad_icon_obj;
    [Node] public Label revivla_ad_count;
    [Node] private Picture continue_btn;

    public void revival_light_start() => Run(revival_light_start_corou());

    public IEnumerator revival_light_start_corou()
    {
        sound_script.instance.level_up_play();
        effect_script.instance.level_up_effect_show_no_text();
        revival_light_obj.X = player_obj.X - (battle_ui_script.hp_player_now <= 0 ? light_beside_fallen : 0);
        revival_light_obj.Active = true;
        foreach (float width in light_comes)
        {
            revival_light_obj.Scale = new(width, 1);
            yield return wait_003;
        }
        revival_light_obj.Scale = new(0.7f, 1);
        if (game_manager.intro_chk == 4) player_skeleton_ani.Alpha = 0;
        yield return wait_01;
        foreach (float width in light_goes)
        {
            revival_light_obj.Scale = new(width, 1);
            yield return wait_003;
        }
        revival_light_obj.Active = false;
    }

    public void continue_pop_open()
    {
        // The continue is taken when the pop-up opens, not when he revives. next_stage_corou
        // stores 6, so the first opening shows 5 and the sixth reaches 0, which locks the button
        // and makes game_continue return at once.
        revival_ad_count_int = Math.Max(0, revival_ad_count_int - 1);
        revivla_ad_count.Text = Plain.Text(revival_ad_count_int);
        continue_btn.Colours = revival_ad_count_int > 0 ? "ember" : "locked";
        sound_script.instance.pop_open_play();
        continue_ad_icon_obj.Active = continue_pop_obj.Active = true;
    }

    public void game_continue()
    {
        if (revival_ad_count_int == 0) return;
        sound_script.instance.score_up_play();
        // The ad icon is also the button's state: while it shows, a press only asks for the
        // unlocking; once continue_unlocked has hidden it, the next press revives.
        if (!continue_ad_icon_obj.Active) RunBattle(game_continue_corou());
        else if (game_manager.vip_days_30 == 1) continue_unlocked();
        else if (AnyThinkAdsManager.instance.ShowRewardAd(AdType.Battle_revival)) continue_video_wait = true;
    }

    /// <summary>The video for a continue was seen or closed: the next press revives.</summary>
    public void continue_unlocked()
    {
        revivla_ad_count.Text = "";
        continue_ad_icon_obj.Active = continue_video_wait = false;
    }

    // He fell together with the boss, and has won.
    private void rise_as_winner()
    {
        battle_ui_script.hp_player_now = game_manager.player_max_hp;
        bars.hp_player_set();
        if (player_skeleton_ani.Animation == "die") player_skeleton_ani.Set("idle", loop: true);
        player_obj.Z = -7;
    }

    public IEnumerator game_continue_corou()
    {
        battle_ui_script.monstart_attack_x_pos = battle_ui_script.timer_start;
        combo_text_text.Text = "Revival!";
        continue_pop_obj.Active = false;
        effect_script.instance.bg_white_on_void();
        revival_light_start();
        effect_script.instance.bg_white_on_void();
        yield return new Wait(0.5f);
        player_skeleton_ani.Set("revival", loop: false);
        player_skeleton_ani.Queue("swing", loop: false);
        player_skeleton_ani.Queue("idle", loop: true);
        battle_ui_script.hp_player_now = game_manager.player_max_hp;
        bars.hp_player_set();
        yield return new Wait(1);
        player_obj.Z = -7;
        // Comes back on only 1.5 seconds after the start, when he is standing with full health.
        game_manager.command_start = true;
        auto_play_resume();
    }
}
