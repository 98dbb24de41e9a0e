using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>The forge turns what was found of a sword into the sword: for iron in its time, for gems at once.</summary>
public sealed partial class blacksmith_script : Single<blacksmith_script>
{
    private const int seconds_a_number = 30, gems_a_number = 50;

    /// <summary>The sword that was paid for last.</summary>
    private int forged_sword_num
    {
        get => Math.Clamp(World.Store.GetInt("SELECT_MAKE_SWORD_NUM"), 0, Sword.Last);
        set => World.Store.Set("SELECT_MAKE_SWORD_NUM", value);
    }

    public int select_make_sword_num;

    private static bool instant => artifact_shop[2] == 1;

    /// <summary>Seconds that forging takes.</summary>
    private static int make_time(int num) => instant ? 0 : num * seconds_a_number;

    private static Price iron_cost(int num)
    {
        long full = (long)MathF.Round((float)((long)Sword.All[num].Iron * num) * 1.2f);
        return new(Currency.Iron, full - (long)MathF.Round(sword_make_bonus * 0.01f * full));
    }

    internal static decimal iron_price(int num) => iron_cost(num).Amount;

    private static Price gem_cost(int num) => new(Currency.Gem, num * gems_a_number);

    private bool can_make => blacksmith_making_now == 0 && Sword.Forged(select_make_sword_num) && sword_level[select_make_sword_num] == -1;

    /// <summary>The anvil is free, and there is iron for one of the blueprints.</summary>
    internal static bool can_forge() =>
        blacksmith_making_now == 0 && Enumerable.Range(0, Sword.Count).Any(n => sword_level[n] == -1 && iron_cost(n).Affordable);

    public void blacksmith_make_iron_click()
    {
        int n = select_make_sword_num;
        if (!can_make) return;
        if (!iron_cost(n).Pay())
        {
            no_cost_show(1);
            return;
        }
        archive_script.blacksmith_make_count++;
        forged_sword_num = n;
        if (instant)
        {
            blacksmith_make_end();
            return;
        }
        // The timer's start saves it all at once.
        World.Store.Set("BLACKSMITH_TIME_TOTAL", blacksmith_time_total = make_time(n));
        blacksmith_time_progress = comback_second = 0;
        game_manager.instance.blacksmith_make_time_go();
        blacksmith_make_start();
        sound_script.instance.blacksmith_play();
        npc_script.instance.blacksmith_work_play();
        weapon_make_effect.Play();
    }

    public void blacksmith_make_gem_click()
    {
        int n = select_make_sword_num;
        if (!can_make) return;
        if (!gem_cost(n).Pay())
        {
            no_cost_show(2);
            return;
        }
        archive_script.blacksmith_make_count++;
        forged_sword_num = n;
        blacksmith_make_end();
    }

    /// <summary>Ends the wait: for a clip, or at once with the monthly card.</summary>
    public void blacksmith_make_ad_click()
    {
        if (blacksmith_making_now == 1) AnyThinkAdsManager.instance.Claim(AdType.Skip_production_time, blacksmith_make_end);
    }

    /// <summary>The sword is done. Told again, it only shows it once more.</summary>
    public void blacksmith_make_end()
    {
        int n = select_make_sword_num = forged_sword_num;
        if (Sword.Forged(n) && sword_level[n] < 1) sword_level[n] = 1;
        World.Store.Set("BLACKSMITH_MAKING_NOW", blacksmith_making_now = 0);
        World.Store.Flush();

        player_act.instance.new_battle_home_show();
        sound_script.instance.blacksmith_play();
        sound_script.instance.item_get_play();
        if (home_ui_script.pop_open_name != "blacksmith") forge_done.Active = true;

        view(View.Finished);
        weapon_make_effect.Play();
        forge_burst.Play();
        sword_make_get_set();
        sword_script.new_sword_num = n;
        sword_script.instance.sword_get_set();
    }

    /// <summary>Equips the new sword.</summary>
    public void btn_blacksmith_now_use()
    {
        sound_script.instance.score_up_play();
        sword_script.instance.equip(forged_sword_num);
        sword_script.instance.damage_total_set();
        sword_script.instance.sword_now_set();
        sword_script.instance.sword_get_set();
        view(View.Idle);
        home_ui_script.instance.pop_close();
    }
}
