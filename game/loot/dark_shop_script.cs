namespace AshenBloom.Game;

/// <summary>The dark merchant's shop.</summary>
public sealed partial class dark_shop_script : Single<dark_shop_script>
{
    /// <summary>Letters of the owned dark items.</summary>
    public static string dark_item_get_string = "";
    public static bool dark_auto_sword;

    /// <summary>He has nothing left to sell, and went.</summary>
    public static bool dark_cat_hide_bool;

    public void dark_item_buy() { }

    /// <summary>He has come: what he offers this time.</summary>
    public void dark_dice_set() { }
}
