namespace AshenBloom.Game;

public sealed partial class game_manager
{
    /// <summary>Rebuilds every total from the record, heals the hero and refreshes the screens.</summary>
    public void player_state_set()
    {
        var swords = sword_script.instance;
        swords.item_total_set();
        shop_script.instance.shop_set();
        text_script.instance.stage_num_set();
        swords.sword_now_set();
        swords.damage_total_set();
        swords.player_hp_total_set();
        battle_ui_script.instance.hp_player_fill();
        battle_ui_script.instance.player_exp_set();
        get_total_set();
        if (!player_act.adven_bool) player_act.instance.friend_show_chk();
        // In a fight the village's order would end the dungeon and send the boss away.
        if (!home_ui_script.home_ui_close) home_ui_script.instance.home_set(0);
    }
}
