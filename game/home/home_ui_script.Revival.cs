/*
 * Works out what a rebirth pays, shows it beside the level it needs, and carries the rebirth out.
 * revival_set fills the window and, once the level is reached, has the sum put into
 * revival_gem_count. revival_click then runs revival_corou, which fades to black, lets
 * record_reborn reset and save the game in the dark, counts the gems up and fades back. The sum
 * must stand before that, because record_reborn pays it and sets it to zero. revival_bool stays
 * true for the whole run; keys_follow ignores the keys meanwhile, and Quitting tells by it whether
 * a rebirth is still owed.
 */
namespace AshenBloom.Game;

// Rebirth: the hero gives up what he has reached for gems and a lasting bonus.
public sealed partial class home_ui_script
{
    private const int first_level = 100;
    private const float level_gems = 1.3f, stage_gems = 4.5f, abyss_gems = 2;
    /// <summary>
    /// All in seconds. The count ends 1.1 seconds before the dark does, so the full sum stands
    /// still for a while.
    /// </summary>
    private const float click_gap = 0.5f, fade_in = 0.35f, fade_out = 0.5f, dark_time = 2, counting_time = 0.9f;

    /// <summary>A rebirth is under way.</summary>
    public static bool revival_bool;

    [Node] private Node revival_no_set, revival_ok_set, rebirth_obj, rebirth_flower;
    [Node] private Cover rebirth_black;
    [Node] private Label[] revival_reward_gem = new Label[5], revival_reward_name = new Label[5];
    [Node] private Label revival_no_text, revival_gem_text, revival_level_text, rebirth_count_text, rebirth_gem_text;
    [Node] private Picture revival_level_bar;

    private int revival_gem_count;
    /// <summary>
    /// Minus infinity lets the very first click through, since the time gone by is then greater
    /// than any gap.
    /// </summary>
    private double gap = double.NegativeInfinity;

    /// <summary>Swords, level, stage and abyss, each with the gems it brings.</summary>
    internal static int[] revival_parts() =>
    [
        Enumerable.Range(1, Sword.Last).Sum(sword => game_manager.sword_level[sword] >= 1 ? (sword + 1) / 2 : 0),
        (int)MathF.Round(game_manager.player_level * level_gems),
        (int)MathF.Round(game_manager.normal_stage_num * stage_gems),
        (int)MathF.Round(game_manager.abyss_stage_num * abyss_gems),
    ];

    /// <summary>
    /// Each part is rounded before the sum is taken, and a half goes to the even number: stage 1
    /// gives 4.5 and so 4 gems, stage 3 gives 13.5 and so 14.
    /// </summary>
    public void revival_gem_count_void()
    {
        int[] parts = revival_parts();
        for (int i = 0; i < parts.Length; i++) revival_reward_gem[i + 1].Text = Plain.Text(parts[i]);
        // Added up as long, so that large parts don't overflow before the cap. The bonus is a
        // percentage and its fraction is dropped: 250 gems with a bonus of 15 make 287.
        long sum = parts.Sum(part => (long)part);
        revival_gem_count = (int)Math.Min(int.MaxValue, sum + sum * game_manager.revival_gem_bonus / 100);
    }

    private void revival_set()
    {
        bool ripe = game_manager.player_level >= revival_level;
        (revival_no_set.Active, revival_ok_set.Active) = (!ripe, ripe);
        revival_level_text.Text = $"{game_manager.player_level}/{revival_level}";
        // Without the cast this would be a division of whole numbers, and the bar would stay empty
        // until the level is reached.
        revival_level_bar.Fill = Math.Min(1, game_manager.player_level / (float)revival_level);
        // The rule's own text names the first hundred rebirths' level in most languages.
        revival_no_text.Key = revival_level == first_level ? "revival_no_text_1" : $"menu.opens_level|{revival_level}";
        // Below the level no sum is worked out, and revival_gem_count keeps what it held.
        if (!ripe) return;
        // In a table of names and values, none needs a colon.
        for (int i = 1; i <= 3; i++) revival_reward_name[i].Text = Texts.Find($"revival_reward_text_{i}")?.TrimEnd(' ', ':') ?? "";
        revival_gem_count_void();
        revival_gem_text.Text = Plain.Text(revival_gem_count) + (game_manager.revival_gem_bonus > 0 ? green($" (+{game_manager.revival_gem_bonus}%)") : "");
    }

    public void revival_click()
    {
        // Real time, so the gap between clicks doesn't depend on Time.Scale. A click that comes
        // too early doesn't start the gap anew.
        if (Time.Real - gap <= click_gap) return;
        gap = Time.Real;
        if (!revival_bool) Run(revival_corou());
    }

    private IEnumerator revival_corou()
    {
        revival_bool = true;
        // Taken before record_reborn adds the gems; the count in the dark shows the difference.
        int before = game_manager.gem_total;
        pop_close();
        rebirth_obj.Active = true; // from now on no button answers
        light_show();
        yield return new Wait(0.5f);
        player.player_skeleton_ani.Alpha = 0;
        yield return new Wait(1);

        sound_script.instance.get_achive_play();
        // One more than the stored count, which record_reborn raises only later.
        rebirth_count_text.Text = Plain.Text(game_manager.revival_count + 1);
        for (double start = Time.Now; Time.Now < start + fade_in;)
        {
            rebirth_fade((float)(Time.Now - start) / fade_in);
            yield return Wait.NextFrame;
        }
        rebirth_fade(1);
        // Only now, with the screen fully black, so that nobody sees the hero and the stage
        // change.
        record_reborn();
        game_manager.instance.player_state_set();
        npc_script.instance.npc_people_hide();
        ui_select_pos_x = 0;
        for (double start = Time.Now; Time.Now < start + dark_time;)
        {
            // Grows to 1 in 0.9 seconds and stays there: of 300 gems, 150 show after 0.45 seconds.
            // The product is taken in double because a float can't hold every large whole number.
            float share = MathF.Min(1, (float)(Time.Now - start) / counting_time);
            rebirth_gem_text.Text = "+" + Plain.Text((int)((game_manager.gem_total - before) * (double)share));
            yield return Wait.NextFrame;
        }
        for (double start = Time.Now; Time.Now < start + fade_out;)
        {
            rebirth_fade(1 - (float)(Time.Now - start) / fade_out);
            yield return Wait.NextFrame;
        }
        rebirth_obj.Active = false;

        light_show();
        yield return new Wait(0.5f);
        var hero = player.player_skeleton_ani;
        hero.Alpha = 1;
        hero.Set("cheer", loop: false);
        hero.Queue("swing", loop: false);
        hero.Queue("idle", loop: true);
        revival_bool = false;
    }

    private void light_show()
    {
        effect_script.instance.bg_white_on_void();
        player.revival_light_start();
        effect_script.instance.bg_white_on_void();
    }

    private void rebirth_fade(float there)
    {
        rebirth_black.Alpha = there;
        rebirth_flower.Alpha = there;
        rebirth_flower.Scale = new(0.8f + 0.2f * there);
    }

    /// <summary>Everything that a rebirth changes, written in one piece: a program that ends has all of it or nothing.</summary>
    private void record_reborn()
    {
        game_manager.sword_now_num = 0;
        game_manager.instance.set_now_enchant_level(0);
        game_manager.stage_num = game_manager.normal_stage_num = game_manager.abyss_stage_num = 1;
        game_manager.stage_sub_num = game_manager.normal_stage_sub_num = game_manager.abyss_stage_sub_num = 1;
        game_manager.player_level = 1;
        game_manager.player_now_exp = 1;
        game_manager.gold_total = game_manager.iron_total = game_manager.key_total = 0;
        game_manager.stat_total = game_manager.stat_hp = game_manager.stat_atk = game_manager.stat_cri = game_manager.stat_lucky = 0;
        int[] swords = game_manager.sword_level;
        // The first two entries are always 1 afterwards. Of the others, a level above 1 falls to
        // 1, while 0 and the negative levels of swords not yet owned stay as they are.
        for (int i = 0; i < swords.Length; i++) swords[i] = i <= 1 ? 1 : Math.Min(swords[i], 1);
        game_manager.instance.add_res_reward(0, 0, revival_gem_count, 0, 0);
        // Marks the gems as paid. Quitting would otherwise record a second rebirth if the game
        // closed during the rest of the scene.
        revival_gem_count = 0;
        World.Store.Set("REVIVAL_COUNT", ++game_manager.revival_count);
        dark_shop_open_bool = false;
        game_manager.instance.game_save();

        player.text_abyss_tip_num_now.Text = player.text_abyss_max_now.Text = "1";
        player.slider_auto_abyss.Max = 1;
        player.slider_auto_abyss.Place();
    }

    // Who has confirmed and closes the window is reborn all the same.
    protected override void Quitting()
    {
        // True only between the confirmation and record_reborn, while the screen is still turning
        // dark.
        if (revival_bool && revival_gem_count > 0) record_reborn();
    }
}
