/*
 * Announces news on a strip by writing two labels, choosing an icon and setting a goal height;
 * nothing here moves the strip itself. The two announcements that run by themselves first clear
 * the icons, then set texts and goal, and leave a coroutine to send the strip away again. The
 * other text setters change only the words, so their caller has to see to icon and height.
 */
namespace AshenBloom.Game;

// The strip at the top that tells what is new.
public sealed partial class event_script
{
    private const int banner_shown = 60, banner_away = 400;
    private const float banner_speed = 5;

    /// <summary>Where the banner glides to.</summary>
    public int event_info_y_pos;

    /// <summary>
    /// Asks for the goal, not the place: true as soon as the banner is sent for, false as soon as
    /// it is sent away, though it may still be gliding.
    /// </summary>
    internal bool BannerShows => event_info_y_pos == banner_shown;

    [Node] private Node event_info_set_obj;
    [Node] private Label info_text_1, info_text_2;

    // Those of features, pets, and what is worn
    [Node] private Picture info_icon_Image, info_icon_pet_Image, info_icon_armor_Image;

    private void icons_hide() => info_icon_Image.Alpha = info_icon_pet_Image.Alpha = info_icon_armor_Image.Alpha = 0;

    /// <summary>
    /// Leaves the other two icons as they are, so icons_hide has to come first where another may
    /// still show.
    /// </summary>
    private static void icon_show(Picture icon, int number) => (icon.Alpha, icon.Index) = (1, number);

    /// <summary>
    /// The name "shop_open" gives the keys "banner.shop_open" and "banner.shop_open.detail"; both
    /// texts must exist under such a pair.
    /// </summary>
    private void banner_show(string text)
    {
        (info_text_1.Key, info_text_2.Key) = ($"banner.{text}", $"banner.{text}.detail");
        event_info_y_pos = banner_shown;
    }

    public void set_text_cloth_open()
    {
        // The name is read at this moment, so text_script must have been given the right armor
        // before.
        info_text_1.Text = text_script.instance.armor_name_string;
        info_text_2.Key = "banner.cloth_open.detail";
    }

    public void set_text_better_artifact_open(string name)
    {
        info_text_1.Text = name;
        info_text_2.Text = Texts.Get("banner.better_artifact_open.detail");
    }

    /// <summary>The dark merchant has come.</summary>
    public void set_dark_shop_event()
    {
        icons_hide();
        (info_text_1.Key, info_text_2.Key) = Texts.Find("banner.dark_shop_appear") == null
            ? ("dark_btn_text", "dark_pop_text_info") : ("banner.dark_shop_appear", "banner.dark_shop_appear.detail");
        event_info_y_pos = banner_shown;
        Run(banner_lower(2.5f));
    }

    private IEnumerator banner_lower(float after)
    {
        yield return new Wait(after);
        event_info_y_pos = banner_away;
    }

    /// <summary>The hero is so strong that he rushes through the stage.</summary>
    public void stage_no_delay()
    {
        icons_hide();
        banner_show("stage_no_delay");
        Run(stage_no_delay_corou());
    }

    private IEnumerator stage_no_delay_corou()
    {
        // The goal is set before this coroutine starts, so the strip has 0.2 seconds' lead on
        // effect and sounds, and is sent away after 2.2 in all.
        yield return new Wait(0.2f);
        effect_script.instance.FX_item_get_play();
        sound_script.instance.fever_start_play();
        sound_script.instance.item_get_play();
        yield return new Wait(2);
        event_info_y_pos = banner_away;
    }
}
