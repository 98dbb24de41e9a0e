using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// A boss may be won over: it is summoned from then on, and grows with every further one.
public sealed partial class gold_get_script
{
    private const int ent = 0, ares = 14;

    private void summon_show(int num, bool grown)
    {
        summon_card.Show($"faces/{summon_script.kinds[num].Look}", Texts.Find("summon.word") + Texts.Find($"summon.{num}"));
        summon_lv_up_obj.Active = grown;
    }

    /// <summary>The boss that fell last, or its next level.</summary>
    public void treasure_chest_open_summon_get()
    {
        int num = Array.FindIndex(summon_script.kinds, kind => kind.Face == foe_face);
        if (num < 0 || summon_script.kinds[num] is not { Level: < summon_script.top_level } kind) return;
        kind.Level++;
        bool grown = kind.Level > 1;
        summon_show(num, grown);
        summon_script.get_summon_num = num;
        if (!summon_save_string.Contains(kind.Letter)) summon_save_string += kind.Letter;
        World.Store.Flush();
        summon_script.instance.summon_get_set();
        if (grown) summon_script.instance.summon_now_set();
        Run(get_fx_summon_corou());
    }

    /// <summary>The story's first summon; its scene's end adds it to the roster.</summary>
    public void summon_ent_first_get()
    {
        summon_show(ent, grown: false);
        summon_ent_lv = Math.Max(1, summon_ent_lv); // a scene that was left is told again
        Run(get_fx_summon_corou());
    }

    /// <summary>Ares, as the first.</summary>
    public void summon_ares_get()
    {
        summon_show(ares, grown: false);
        Run(get_fx_summon_corou());
    }
}
