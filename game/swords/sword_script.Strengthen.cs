/*
 * Buys stars for the sword in select_sword_num with gems and red gems. open_strengthen_win fills
 * the window through refresh_strengthen_data; strengthen_sword then makes one attempt, stores its
 * result and refreshes again. While the window is open, Frame recolours the prices through
 * strengthen_price_look, since the purse can change meanwhile. Star counts lie in game_manager's
 * strengthen_sword_level_list and are read through stars_of, which takes a missing entry as 0.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Stars for a sword. The first five are sure; then a failure costs as much as a success, and raises the next chance.
public sealed partial class sword_script
{
    private const int gems_a_star = 15, red_gems_a_star = 5;

    // Chance in percent for the star after this many; the last one holds for all that follow.
    private static readonly int[] star_chances = [100, 100, 100, 100, 100, 80, 80, 80, 80, 80, 25, 15, 14, 13, 12, 11, 10];
    /// <summary>
    /// Compared with &lt;=, so a sword that has 0 to 4 stars can't fail; that covers the first star
    /// to the fifth.
    /// </summary>
    private const int sure_stars = 4;
    private const float star_beside = -118, star_alone = -40;

    /// <summary>Added to the next chance, in percent; one for all swords.</summary>
    public static int sword_strengthen_up_bottom;

    /// <summary>Shown once strengthening is unlocked.</summary>
    [Node] public Node sword_strengthen_btn;

    [Node] private Node strengthen_star, strengthen_next_star, strengthen_now, strengthen_luck;
    [Node] private Node sword_strengthen_pop, sword_strengthen_no_better_lv_pop;
    [Node] private Saying sword_strengthen_defect_pop, sword_strengthen_no_gem_pop;
    [Node] private Label cost_gem_text, cost_red_gem_text, strengthen_damage_text, strengthen_add_damage_text, sword_strengthen_up_bottom_text, strengthen_star_text, strengthen_next_star_text, strengthen_chance_text;
    [Node] private Picture strengthen_btn;
    [Node] private Flipbook strengthen_get_effect_image;
    [Node] private Particles strengthen_burst;

    /// <summary>
    /// Price of the next star. The +1 on both factors keeps sword 0 and a sword without stars from
    /// being free: sword 0 with no star costs 15 gems and 5 red gems, sword 9 with 2 stars costs 3
    /// * 10 = 30 times that, 450 and 150.
    /// </summary>
    private static (Price Gems, Price RedGems) strengthen_cost(int num)
    {
        int times = (stars_of(num) + 1) * (num + 1);
        return (new(Currency.Gem, gems_a_star * times), new(Currency.RedGem, red_gems_a_star * times));
    }

    /// <summary>
    /// The limit rises by two stars with each level of this artifact: 4 stars at level 0, 10 at
    /// level 3.
    /// </summary>
    private static bool most_stars(int num) => stars_of(num) >= 2 * better_artifact_level[8] + 4;

    public void open_strengthen_win()
    {
        sound_script.instance.score_up_play();
        strengthen_say(null);
        sword_strengthen_pop.Active = true;
        refresh_strengthen_data();
    }

    public void close_strengthen_win()
    {
        sound_script.instance.score_up_play();
        sword_strengthen_pop.Active = false;
    }

    // A word beside the button, which is free for the next attempt at once
    private void strengthen_say(Saying? message)
    {
        // Both are hidden first, so that at most one of them shows; null only clears them.
        sword_strengthen_defect_pop.Node.Active = sword_strengthen_no_gem_pop.Node.Active = false;
        message?.Say();
    }

    /// <summary>Prices, chance, and what the stars add now and with another one.</summary>
    public void refresh_strengthen_data()
    {
        int n = select_sword_num, stars = stars_of(n);
        var (gems, reds) = strengthen_cost(n);
        sword_strengthen_up_bottom_text.Text = Texts.Get("pity", sword_strengthen_up_bottom);
        (cost_gem_text.Text, cost_red_gem_text.Text) = (Plain.Text((int)gems.Amount), Plain.Text((int)reds.Amount));
        strengthen_price_look();
        (strengthen_star_text.Text, strengthen_next_star_text.Text) = (Plain.Text(stars), Plain.Text(stars + 1));
        bool most = most_stars(n);
        // At the limit everything about a next star goes, the button included, and the lone star
        // moves to its own place.
        strengthen_next_star.Active = strengthen_now.Active = strengthen_luck.Active = strengthen_btn.Node.Active = !most;
        sword_strengthen_no_better_lv_pop.Active = most;
        strengthen_star.X = most ? star_alone : star_beside;
        // The bonus can lift the sum past 100, so the label is capped. With 10 stars and a bonus
        // of 7 it shows 25 + 7 = 32%.
        strengthen_chance_text.Text = $"{(stars <= sure_stars ? 100 : Math.Min(100, get_the_random(stars)))}%";
        strengthen_damage_text.Text = added(stars);
        // The whole share with one more star, not the difference: an attack of 1000 with 3 stars
        // shows about +60 now and +80 next.
        strengthen_add_damage_text.Text = added(most ? stars : stars + 1);
        upgrade_pop_damage_set();
        if (n == sword_now_num) sword_now_set();

        string added(int stars) => "+" + short_text(Big.Mul(attack_of(n), star_share(stars)));
    }

    /// <summary>
    /// Touches colours only, as it runs every frame; the amounts change with the stars and are
    /// written by refresh_strengthen_data.
    /// </summary>
    private void strengthen_price_look()
    {
        var (gems, reds) = strengthen_cost(select_sword_num);
        cost_gem_text.Style = gems.Affordable ? "number" : "danger";
        cost_red_gem_text.Style = reds.Affordable ? "number" : "danger";
        strengthen_btn.Colours = gems.Affordable && reds.Affordable ? "blue" : "locked";
    }

    /// <summary>One attempt at another star.</summary>
    public void strengthen_sword()
    {
        int n = select_sword_num, stars = stars_of(n);
        // Taken before the star is added, because the price grows with the star count.
        var (gems, reds) = strengthen_cost(n);
        if (most_stars(n))
        {
            refresh_strengthen_data();
            return;
        }
        if (!gems.Affordable || !reds.Affordable)
        {
            strengthen_say(sword_strengthen_no_gem_pop);
            return;
        }

        // A sure star is decided without a roll. For the others the raw chance is used, and a sum
        // of 100 or more needs no cap here.
        bool done = stars <= sure_stars || Random.Whole(0, 100) < get_the_random(stars);
        gems.Pay();
        reds.Pay();
        if (done)
        {
            // Only a success that could have failed uses up the bonus; sure stars on another sword
            // leave it alone.
            if (stars > sure_stars) sword_strengthen_up_bottom = 0;
            game_manager.instance.strengthen_sword_level_list[n] = stars + 1;
            sound_script.instance.item_get_play();
            strengthen_get_effect_image.Play();
            strengthen_burst.Play();
        }
        else sound_script.instance.thunder_play(4);
        // Flushed after either outcome, because a failed attempt has paid too.
        World.Store.Flush();

        strengthen_say(done ? null : sword_strengthen_defect_pop);
        refresh_strengthen_data();
    }

    /// <summary>Chance of the star after this many, in percent.</summary>
    public static int get_the_random(int stars) => star_chances[Math.Min(stars, star_chances.Length - 1)] + sword_strengthen_up_bottom;
}
