using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// All swords that the player owns.
public sealed partial class sword_script
{
    // From this sword on the list opens at the one that is worn
    private const int revealed_from = 31;

    /// <summary>The sword that came last, until it was seen; 0 is none.</summary>
    public static int new_sword_num;

    public int sword_get_make_total_int;

    [Node] private Rows weapon_rows, weapon_place_rows;
    [Node] private ItemCell[] weapon_box;

    /// <summary>An arrow on what is stronger than the sword in the hand, a lock on what the hero is too young for.</summary>
    [Node] private Picture[] up_icon;

    [Node] private Label collect_p_text;

    /// <summary>The panel opens.</summary>
    public void weapon_all_set()
    {
        weapon_upgrade_pop.Active = sword_strengthen_pop.Active = sword_enchant_cost_no_obj.Active = false;
        damage_total_set();
        sword_now_set();
        sword_get_set();
        if (sword_now_num >= revealed_from) weapon_rows.Reveal(sword_now_num);
    }

    /// <summary>Fills the list.</summary>
    public void sword_get_set()
    {
        long now = attack_of(sword_now_num);
        var owned = Enumerable.Range(0, Sword.Count).Where(n => sword_level[n] >= 1).ToList();
        weapon_rows.Place(owned);
        weapon_place_rows.Node.Active = owned.Count <= weapon_place_rows.Count;
        foreach (int n in owned)
        {
            var box = weapon_box[n];
            box.Level = Texts.Get("level.hero", sword_level[n]);
            box.Worn = n == sword_now_num;
            bool too_early = player_level < sword_limit[n];
            up_icon[n].Node.Active = too_early || now < attack_of(n);
            up_icon[n].Index = too_early ? 1 : 0;
        }
        home_ui_script.instance.news_set();
        collect_set();
    }

    /// <summary>A stronger sword waits for the hero's hand.</summary>
    internal static bool better_waits() =>
        Enumerable.Range(0, Sword.Count).Any(n => sword_level[n] >= 1 && player_level >= sword_limit[n] && attack_of(n) > attack_of(sword_now_num));

    private void collect_set()
    {
        sword_get_make_total_int = sword_level.Skip(1).Count(level => level >= 1);
        collect_p_text.Text = Upgrading.Share(sword_get_make_total_int, Sword.Last);
    }
}
