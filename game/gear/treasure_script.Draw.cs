/*
 * Sells a random artifact out of those still missing and plays the roll that reveals it. The
 * button checks gems and stock and opens step 1; treasure_get_start pays, records the artifact and
 * starts the roll; treasure_get_end shows what was drawn. The result is fixed before the roll
 * begins, and rolling blocks a second draw until it ends. One window serves all steps, with one of
 * its sets visible at a time.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// The draw: the rune stone gives an artifact that the player does not have yet.
public sealed partial class treasure_script
{
    private const int draw_first_price = 300, too_few_gems = 1, more_later = 2, all_found = 3;
    private const int roll_frames = 21, last_rolled = 23, shards = 8;
    private const float shake = 5;

    /// <summary>
    /// A roll takes 2 rounds of 21 such waits, 1.386 in all.
    /// </summary>
    private static readonly Wait wait_effect_delay = new(0.033f);

    /// <summary>
    /// The price as last shown. The payment itself works out draw_price anew.
    /// </summary>
    public static int treasure_gem_cost;

    [Node] private Node treasure_get_pop_obj, treasure_step_1_set_obj, treasure_step_2_set_obj, treasure_step_3_set_obj, treasure_step_no_set_obj;
    [Node] private Picture treasure_get_icon_image, treasure_roll_icon;
    [Node] private Picture[] treasure_other = new Picture[shards + 1];
    [Node] private Node treasure_roll_stone;
    [Node] private PriceButton treasure_get_btn, treasure_start_btn;
    [Node] private Label treasure_get_set_no_text, treasure_get_name_text, treasure_get_skill_text;
    [Node] private Particles treasure_get_effect;

    private bool rolling;

    /// <summary>
    /// The late letters join once event_ok_count has reached late_stage.
    /// </summary>
    private static string pool => event_ok_count < late_stage ? early_letters : early_letters + late_letters;

    private static string still_to_draw => string.Concat(pool.Where(letter => !treasure_save_string.Contains(letter)));

    /// <summary>
    /// Letters in found_letters do not make the next draw dearer. With four owned, one of them such
    /// a letter, it is 3 * gem_upgrade_cost + 300.
    /// </summary>
    private static int draw_price => gem_upgrade_cost * treasure_save_string.Count(letter => !found_letters.Contains(letter)) + draw_first_price;

    /// <summary>There are gems for the next artifact.</summary>
    internal static bool draw_waits() => new Price(Currency.Gem, draw_price).Affordable && still_to_draw != "";

    private void draw_price_set()
    {
        treasure_gem_cost = draw_price;
        treasure_get_btn.Show(new Price(Currency.Gem, treasure_gem_cost), offered: still_to_draw != "");
    }

    public void treasure_get_btn_click()
    {
        if (rolling) return;
        // Gems are checked first, so who has too few hears of that even when nothing is left to
        // draw.
        if (gem_total < treasure_gem_cost) treasure_set_no_pop_open(too_few_gems);
        else if (still_to_draw == "") treasure_set_no_pop_open(event_ok_count < late_stage ? more_later : all_found);
        else get_set_open();
    }

    public void get_set_open()
    {
        treasure_start_btn.Show(new Price(Currency.Gem, treasure_gem_cost));
        step(treasure_step_1_set_obj);
    }

    private void step(Node shown)
    {
        treasure_get_pop_obj.Active = true;
        foreach (var set in (ReadOnlySpan<Node>)[treasure_step_1_set_obj, treasure_step_2_set_obj, treasure_step_3_set_obj, treasure_step_no_set_obj])
            set.Active = set == shown;
    }

    /// <summary>Pays and draws. The player owns what he drew before he sees it, so no sudden end can come between.</summary>
    public void treasure_get_start()
    {
        string left = still_to_draw;
        // Pay stands last, so nothing is charged while a roll runs or when no letter is left; if
        // it fails, the draw ends here.
        if (rolling || left == "" || !new Price(Currency.Gem, draw_price).Pay()) return;
        char letter = left[Random.Whole(0, left.Length)];
        int num = number_of(letter);
        artifact_level[num] = 1;
        artifact_level_up_bottom = 0;
        // The new letter goes to the front, where treasure_get_end looks for it. Until then
        // nothing else may be put before it.
        treasure_save_string = letter + treasure_save_string;
        World.Store.Flush();

        rolling = true;
        step(treasure_step_2_set_obj);
        Run(treasure_roll_start());
    }

    public IEnumerator treasure_roll_start()
    {
        for (int round = 0; round < 2; round++)
        {
            sound_script.instance.talk_play(2);
            for (int frame = 0; frame < roll_frames; frame++)
            {
                treasure_roll_icon.Sprite = icon(Random.Whole(1, last_rolled + 1));
                // The swing changes sides each frame and grows from 0 to almost 5 in the first
                // round, and on to almost 10 in the second.
                treasure_roll_stone.X = (frame % 2 == 0 ? 1 : -1) * shake * (round + frame / (float)roll_frames);
                yield return wait_effect_delay;
            }
        }
        treasure_get_end();
    }

    public void treasure_get_end()
    {
        rolling = false;
        int num = get_treasure_num = number_of(treasure_save_string[0]);
        sound_script.instance.get_achive_play();
        sound_script.instance.item_get_play();
        treasure_upgrade_pop.Pity = artifact_level_up_bottom;
        // Writes the name and skill strings used below, so it must come before them.
        text_script.instance.treasure_name_string(num);
        treasure_get_icon_image.Sprite = icon(num);
        treasure_get_name_text.Text = treasure_name_string;
        treasure_get_skill_text.Text = $"{treasure_skill_1_string}\n{treasure_skill_2_string}".Trim('\n');
        // Steps of three around 24 icons: for number 5 they are 9, 12 and so on up to 24, then 3
        // and 6. None of the eight repeats, and none is the one drawn.
        for (int i = 1; i < treasure_other.Length; i++) treasure_other[i].Sprite = icon((num + i * 3) % 24 + 1) + ":dim";
        // Who has closed the window meanwhile finds it in the list.
        if (treasure_get_pop_obj.Active) step(treasure_step_3_set_obj);
        treasure_get_effect.Play();
        treasure_get_set();
    }

    /// <summary>Says why there is no artifact or no upgrade: 1 too few gems, 2 more come later, 3 all are found.</summary>
    public void treasure_set_no_pop_open(int num)
    {
        // Closed first, so that the reason does not share the screen with the upgrade window.
        treasure_upgrade_pop.close();
        text_script.instance.treasure_no_text_string_set(num);
        treasure_get_set_no_text.Text = treasure_no_text_string;
        step(treasure_step_no_set_obj);
    }

    /// <summary>
    /// Does not stop a roll: it runs on, and its end leaves the window closed.
    /// </summary>
    public void treasure_get_pop_close() => treasure_get_pop_obj.Active = false;
}
