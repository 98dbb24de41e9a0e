namespace AshenBloom.Game;

/// <summary>The village's menu and the character sheet.</summary>
public sealed partial class home_ui_script : Single<home_ui_script>
{
    /// <summary>From a battle's entry until the party is home: the menu rests.</summary>
    public static bool home_ui_close;

    /// <summary>The open pop-up, or the empty text.</summary>
    public static string pop_open_name = "";
    public static int ui_select_pos_x;
    public static bool dark_shop_open_bool;

    public void home_set(int skip_stage) { }
    public void refresh_stat() { }
    public void auto_new_stat_chk() { }
    public void auto_stat_up() { }
    public void state_set() { }
    public void state_pop_click() { }
    public void state_pop_click_auto() { }
}
