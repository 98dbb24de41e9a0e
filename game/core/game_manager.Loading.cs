namespace AshenBloom.Game;

public sealed partial class game_manager
{
    private const int level_before_prologue = 4159;

    [Node] public Node bg_all_black_obj;
    [Node] public Cover bg_all_black_Image;

    /// <summary>Loads the whole record; the scene's objects exist, and none has started yet.</summary>
    public void record_load()
    {
        save_open = false;
        strengthen_sword_level_list = [.. new int[sword_level.Length]];
        enchant_dic = [];
        foreach (var key in SavedKeys.All) key.Load(World.Store);
        player_act.fee_return();

        game_comeback_chk();
        vip_chk();
        timers_repair();
        stats_repair();
        gear_repair();
        first_start_set();
        if (!in_prologue) SceneEnds.CatchUp();

        command_start = battle_start = auto_play = is_abyss = false;
        auto_play_sec = 0.5f;
        (fever_time, cri_damage, cri_rate) = (5, 200, 5);
        command_now_num = Random.Whole(0, 2);
        pet_level[3] = 0;
        world_boss_damage_total = 0;
    }

    // The save keeps a card that ran out: it may have been a wrong clock.
    private void vip_chk()
    {
        if (vip_days_30 == 1 && Plain.Long(World.Store.GetString("VIP30DAYS_TIME")) <= GetTimeStamp()) vip_days_30 = 0;
    }

    private void stats_repair()
    {
        int spent = stat_hp + stat_atk + stat_cri + stat_lucky + 1, level = Math.Max(player_level, 1);
        if (spent <= level) return;
        World.Log.Write("属性点出错:" + spent);
        stats_reset(level);
    }

    /// <summary>Gives all spent points back.</summary>
    private void stats_reset(int level)
    {
        stat_total = level - 1;
        stat_hp = stat_atk = stat_cri = stat_lucky = 0;
        World.Store.Set("STAT_TOTAL", stat_total);
        foreach (string key in (string[])["STAT_HP", "STAT_ATK", "STAT_CRI", "STAT_LUCKY"]) World.Store.Set(key, 0);
    }

    private void gear_repair()
    {
        if (sword_level[0] == 0) sword_level[0] = 1;
        if (sword_now_num < 0 || sword_now_num >= sword_level.Length) sword_now_num = 0;
        if (armor_now_num < 0 || armor_now_num >= armor_script.skins.Length) armor_now_num = 0;
        for (int n = 0; n < Sword.Count; n++)
            if (sword_level[n] > Sword.All[n].MostLevel) World.Store.Set($"SWORD_{n}_LEVEL", sword_level[n] = Sword.All[n].MostLevel);
    }

    private static void first_start_set()
    {
        stage_num = normal_stage_num = Math.Max(normal_stage_num, 1);
        stage_sub_num = normal_stage_sub_num = Math.Max(normal_stage_sub_num, 1);
        if (player_level == 0) player_level = 1;
        if (intro_chk == 0) player_level = level_before_prologue;
    }

    protected override void Start()
    {
        Run(black_cover_fade());
        timers_resume();
        skip_toggle_start();
        test_start();
        sword_script.instance.sword_strengthen_btn.Active = better_artifact_level[8] > 0;
        World.Log.Write("event_ok_count = " + event_ok_count);

        set_now_enchant_level(sword_now_num);
        dark_item_set();
        sword_limit_set();
        player_state_set();
    }

    /// <summary>All components have started. Some brought what the totals need, so they are made once more.</summary>
    public void ready()
    {
        player_state_set();
        save_open = true;
    }

    private IEnumerator black_cover_fade()
    {
        var step = new Wait(0.033f);
        bg_all_black_obj.Active = true;
        bg_all_black_Image.Alpha = 1;
        for (int i = 0; i < 5; i++) yield return step;
        for (int tenths = 9; tenths > 0; tenths--)
        {
            bg_all_black_Image.Alpha = tenths / 10f;
            yield return step;
        }
        bg_all_black_Image.Alpha = 0;
        bg_all_black_obj.Active = false;
    }

    /// <summary>Reads which letters the equipped sword carries.</summary>
    public void set_now_enchant_level(int sword_num)
    {
        string letters = get_now_sword_enchant(sword_num);
        for (char letter = 'a'; letter <= 'm'; letter++) enchant_level[letter] = letters.Contains(letter) ? 1 : 0;
    }

    public string get_now_sword_enchant(int sword_num) => enchant_dic.GetValueOrDefault($"SWORD_{sword_num}_ENCHANT") ?? "";

    /// <summary>Turns the owned dark items into perks.</summary>
    public void dark_item_set()
    {
        World.Log.Write("dark_item_get_string = " + dark_shop_script.dark_item_get_string);
        foreach (char letter in dark_shop_script.dark_item_get_string) dark_perk_set(letter);
        player_state_set();
    }

    private static void dark_perk_set(char letter)
    {
        switch (letter)
        {
            case 'a': pet_level[3] = 1; break;
            case 'b': auto_sword_get = 1; break;
            case 'c': auto_stat_get = 1; break;
            case 'd': dark_d_int = 2000; break;
            case 'e': dark_e_int = 2000; break;
            case 'f': (dark_f_int[1], dark_f_int[2]) = (1500, 20); break;
            case 'g': (dark_g_int[1], dark_g_int[2]) = (1500, 300); break;
            case 'h': dark_h_int = 2000; break;
            case 'j': pet_up[2] = 1; break;
            case 'k': pet_up[1] = 1; break;
            case 'l': dark_defence_item_bool = true; break;
            case 'm': dark_summon_atk_bool = true; break;
            case 'n': dark_revival_bonus_bool = true; break;
            case 'o': dark_o_int = 1000; break;
        }
    }

    public void sword_limit_set()
    {
        bool relic = dark_shop_script.dark_item_get_string.Contains('i');
        for (int n = 0; n < Sword.Count; n++) sword_limit[n] = relic ? Sword.All[n].NeedWithRelic : Sword.All[n].Need;
    }
}
