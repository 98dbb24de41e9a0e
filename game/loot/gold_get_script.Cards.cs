namespace AshenBloom.Game;

// The three cards that present what was gained: a sword's remains, gear, a summon.
public sealed partial class gold_get_script
{
    private static readonly Wait card_lands = new(1), card_stands = new(2.5f), card_leaves = new(1);

    [Node] private reward_card weapon_card, armor_card, summon_card;

    /// <summary>"Level up" on the summon's card.</summary>
    [Node] private Node summon_lv_up_obj;

    public IEnumerator get_fx_corou()
    {
        player_act.instance.new_battle_home_show();
        return card_show(weapon_card);
    }

    public IEnumerator get_fx_armor_corou()
    {
        // What the fallen stranger leaves behind joins the party at once: nothing waits at home.
        if (foe_stage != stranger_stage)
        {
            new_home_armor_bool = true;
            player_act.instance.new_battle_home_show();
        }
        return card_show(armor_card);
    }

    public IEnumerator get_fx_friend_armor_corou()
    {
        new_home_armor_bool = true;
        return card_show(armor_card);
    }

    public IEnumerator get_fx_summon_corou()
    {
        new_home_summon_bool = true;
        player_act.instance.new_battle_home_show();
        return card_show(summon_card);
    }

    public IEnumerator treasure_chest_open_gold_icon_get_corou() => card_show(armor_card);

    private static IEnumerator card_show(reward_card card)
    {
        card.FlyIn();
        yield return card_lands;
        effect_script.instance.FX_item_get_play();
        sound_script.instance.item_get_play();
        yield return card_stands;
        card.way = reward_card.Way.Out;
        yield return card_leaves;
        card.way = reward_card.Way.Parked;
    }
}
