namespace AshenBloom.Game;

public sealed partial class game_manager
{
    /// <summary>Reads which letters the equipped sword carries.</summary>
    public void set_now_enchant_level(int sword_num) { }
    public string get_now_sword_enchant(int sword_num) => "";

    /// <summary>Turns the owned dark items into perks.</summary>
    public void dark_item_set() { }
    public void sword_limit_set() { }
}
