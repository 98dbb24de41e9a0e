namespace AshenBloom.Game;

// Stat points: 1 hit points, 2 attack, 3 critical blows, 4 luck.
public sealed partial class home_ui_script
{
    // The more points wait, the more a press spends.
    private static readonly (int Above, int Step)[] steps = [(1000, 100), (500, 50), (100, 10), (50, 5), (20, 2), (0, 1)];

    [Node] private Node auto_stat_pop_obj, auto_stat_btn_obj;
    [Node] private Picture[] stat_plus = new Picture[5], stat_max = new Picture[5], auto_stat_choice = new Picture[5];
    [Node] private Label[] stat_point_text = new Label[5];
    [Node] private Label stat_total_text;

    private bool press_on;
    private readonly int[] press_chk = new int[5];

    private static ref int points(int stat)
    {
        switch (stat)
        {
            case 1: return ref game_manager.stat_hp;
            case 2: return ref game_manager.stat_atk;
            case 3: return ref game_manager.stat_cri;
            default: return ref game_manager.stat_lucky;
        }
    }

    /// <summary>One press of a plus button.</summary>
    public void stat_click(int stat)
    {
        int left = game_manager.stat_total;
        if (left <= 0) return;
        sound_script.instance.score_up_play();
        spend(stat, steps.First(s => left > s.Above).Step);
        if (stat == 1 && player_act.battle_ready == 5)
        {
            battle_ui_script.hp_player_now = game_manager.player_max_hp;
            battle_ui_script.instance.hp_player_set();
        }
        stat_pop_set();
    }

    private static void spend(int stat, int count)
    {
        game_manager.stat_total -= count;
        points(stat) += count;
        var swords = sword_script.instance;
        if (stat == 1)
        {
            swords.player_hp_total_set();
            battle_ui_script.instance.hp_player_set();
        }
        else if (stat == 2) swords.damage_total_set();
        else swords.item_total_set();
    }

    /// <summary>All points into one stat.</summary>
    public void add_stat_total(int stat)
    {
        if (game_manager.stat_total <= 0) return;
        sound_script.instance.score_up_play();
        if (stat is >= 1 and <= 4)
        {
            spend(stat, game_manager.stat_total);
            stat_pop_set();
        }
        new_auto_stat.Active = stat_ready_icon_obj.Active = false;
    }

    /// <summary>At every new stage the points go where the player wants them.</summary>
    public void auto_stat_up() => add_stat_total(game_manager.auto_stat_int);

    public void auto_stat_pop_open()
    {
        sound_script.instance.pop_open_play();
        auto_stat_pop_obj.Active = true;
        auto_stat_set(game_manager.auto_stat_int);
    }

    public void auto_stat_pop_close()
    {
        sound_script.instance.pop_open_play();
        auto_stat_pop_obj.Active = false;
    }

    /// <summary>Any other number than 1 to 4 means: by hand.</summary>
    public void auto_stat_set(int stat)
    {
        game_manager.auto_stat_int = stat is >= 1 and <= 4 ? stat : 0;
        for (int i = 1; i <= 4; i++) auto_stat_choice[i].Index = i == game_manager.auto_stat_int ? 1 : 0;
        World.Store.Set("AUTO_STAT_INT", game_manager.auto_stat_int);
        World.Store.Flush();
    }

    /// <summary>A plus button is held: one click at once, then, after a moment, one after the other.</summary>
    public void press(int stat)
    {
        if (press_on) return;
        press_on = true;
        press_chk[stat] = 1;
        Run(press_start(stat));
    }

    public void press_stop(int stat)
    {
        press_chk[stat] = 0;
        press_on = false;
    }

    // Counted in frames, which last twice as long at half the rate; the game may nearly stand still meanwhile.
    private IEnumerator press_start(int stat)
    {
        bool fast = World.FrameRate >= 60;
        stat_click(stat);
        for (int i = 0; i < (fast ? 5 : 3); i++)
        {
            if (press_chk[stat] == 0) yield break;
            yield return new Wait(0.1f, real: true);
        }
        while (true)
        {
            for (int i = 0; i < (fast ? 6 : 3); i++)
            {
                if (press_chk[stat] == 0) yield break;
                yield return new Wait(0.01f, real: true);
            }
            if (!state_pop_obj.Active)
            {
                press_stop(stat);
                yield break;
            }
            if (press_chk[stat] != 0) stat_click(stat);
        }
    }

    /// <summary>Shows what is spent and what is left, and remembers it; closing the sheet writes it.</summary>
    public void stat_pop_set()
    {
        auto_stat_btn_obj.Active = game_manager.auto_stat_get == 1;
        state_detail_set();
        var store = World.Store;
        store.Set("STAT_TOTAL", game_manager.stat_total);
        store.Set("STAT_HP", game_manager.stat_hp);
        store.Set("STAT_ATK", game_manager.stat_atk);
        store.Set("STAT_CRI", game_manager.stat_cri);
        store.Set("STAT_LUCKY", game_manager.stat_lucky);

        stat_total_text.Text = Plain.Text(game_manager.stat_total);
        bool any = game_manager.stat_total > 0;
        for (int i = 1; i <= 4; i++)
        {
            stat_point_text[i].Text = Plain.Text(points(i));
            stat_plus[i].Index = any ? 0 : 1;
            stat_max[i].Colours = any ? "wood" : "locked";
            stat_max[i].Node.Get<Button>()!.Interactable = any;
        }
    }

    /// <summary>All points came back.</summary>
    public void refresh_stat()
    {
        sword_script.instance.player_hp_total_set();
        battle_ui_script.instance.hp_player_set();
        stat_pop_set();
    }
}
