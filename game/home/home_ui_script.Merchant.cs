namespace AshenBloom.Game;

// The dark merchant comes to the village now and then: once a stage at most, the surer the farther the hero is.
public sealed partial class home_ui_script
{
    private const int merchant_never = 352, merchant_sure = 1500;
    private const string remembered = "REMEMBER_DARK_SHOP_STAGE";

    [Node] private Node dark_no_pop_obj, dark_shop_cat;
    [Node] private Node[] dark_no_text = new Node[4], dark_no_icon = new Node[3];
    [Node] private Picture menu_dark;

    private void merchant_chk()
    {
        bool known = is_open("dark");
        if (known) merchant_roll();
        bool here = known && dark_shop_open_bool && !dark_shop_script.dark_cat_hide_bool;
        menu_dark.Colours = here ? "plum" : "wood";
        dark_shop_cat.Active = here;
    }

    private void merchant_roll()
    {
        if (World.Store.GetInt(remembered) == game_manager.stage_num || game_manager.stage_num == merchant_never) return;
        if (dark_shop_script.dark_item_get_string.Length >= dark_shop_script.relics) return;
        World.Store.Set(remembered, game_manager.stage_num);
        World.Store.Flush();
        if (Random.Whole(0, merchant_sure) >= game_manager.stage_num) return;
        dark_shop_open_bool = true;
        event_script.instance.set_dark_shop_event();
        dark_shop_script.instance.dark_dice_set();
    }

    /// <summary>Without him there is a notice, and behind it, once he is known, his empty tent.</summary>
    public void btn_dark_click()
    {
        if (dark_shop_cat.Active)
        {
            menu_click("dark");
            return;
        }
        sound_script.instance.score_up_play();
        if (home_ui_close) return;
        bool known = is_open("dark");
        if (known) pop_open_now("dark");
        // Nobody need wait for one who won't come: his tent says why.
        if (known && dark_shop_script.has_sold_all) return;
        (dark_no_text[1].Active, dark_no_text[2].Active, dark_no_text[3].Active) = (known, known, !known);
        (dark_no_icon[1].Active, dark_no_icon[2].Active) = (!known, known);
        dark_no_pop_obj.Active = true;
    }

    public void dark_no_pop_close()
    {
        sound_script.instance.pop_open_play();
        dark_no_pop_obj.Active = false;
    }
}
