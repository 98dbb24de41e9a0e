namespace AshenBloom.Game;

// The first ten minutes: the last battle of the hero that he was, and his awakening. game_manager.intro_chk counts on from 0.
// Nothing of it is saved before its end.
public sealed partial class event_script
{
    private const float village_bar = -525, over_king = 410, under_feet = -172, king_waits = 10;
    private const decimal first_fight_blow = 0.0003m;

    /// <summary>0: in the village.</summary>
    public void intro_1_start()
    {
        overlay_show(true);
        prologue_start(1, village_bar, "VILLAGE!");
    }

    /// <summary>1: before the demon king.</summary>
    public void intro_2_start()
    {
        game_manager.intro_chk = 1;
        prologue_start(2, story_bar, "BOSS!!");
    }

    /// <summary>2: the fight, up to the king's first big attack.</summary>
    public void big_attack_info()
    {
        // The hero may have fallen while it was on its way.
        if (game_manager.intro_chk != 2) return;
        prologue_start(4, story_bar, "BIG ATTACK!!");
    }

    /// <summary>4: the hero falls.</summary>
    public void intro_3_player_die_start()
    {
        game_manager.intro_chk = 4;
        prologue_start(3, story_bar, "PLAYER DIE!!");
    }

    /// <summary>6: the hero wakes, and has nothing.</summary>
    public void intro_5_village()
    {
        game_manager.intro_chk = 6;
        game_manager.armor_now_num = 0;
        armor_script.instance.armor_equip_set();
        overlay_show(true);
        prologue_start(5, village_bar, "REVIVAL!!");
    }

    // Before the demon king there is only room over his crown; and the tip leaves the arrows free that it explains.
    private static float? prologue_height => game_manager.intro_chk switch { 1 or 4 => over_king, 2 => under_feet, _ => null };

    private void prologue_start(int part, float bar, string name)
    {
        texts_empty();
        scene_open(faults => book.ReadPrologue(part, faults));
        World.Log.Write("PROLOGUE!!!!! " + name);
        bar_place(bar);
        step_start();
    }

    // The tip is read: time nearly stands until the attack is parried, or not.
    private void big_attack_begin()
    {
        if (monster_script.instance.command_attack_active_bool) Time.Scale = 0.1f;
        game_manager.intro_chk = 3;
        pop_left_down();
    }

    private void prologue_end()
    {
        switch (game_manager.intro_chk)
        {
            case 0: player.battle_start(); break;
            case 1:
                game_manager.damage_total = monster_script.monster_hp * first_fight_blow;
                player.player_act_ani();
                game_manager.battle_start = game_manager.command_start = true;
                game_manager.intro_chk = 2;
                Run(king_patience());
                break;
            case 3: game_manager.intro_chk = 4; break;
            case 4:
                game_manager.intro_chk = 5;
                Run(prologue_4());
                break;
            case 6:
                World.Store.Set("INTRO_CHK", game_manager.intro_chk = game_manager.prologue_over);
                World.Store.Flush();
                game_manager.instance.player_state_set();
                text_script.instance.stage_num_set();
                break;
        }
    }

    // Quick fingers hold his blows off for ever; but this fight is to be lost.
    private IEnumerator king_patience()
    {
        while (game_manager.intro_chk is >= 2 and <= 4)
        {
            yield return new Wait(king_waits);
            if (game_manager.intro_chk is 2 or 4 && game_manager.command_start && !monster_script.boss_big_attack) battle_ui_script.instance.monster_attack();
        }
    }

    /// <summary>5: what has happened since.</summary>
    public IEnumerator prologue_4()
    {
        intro_all_black_text_Text.Key = "prologue.narration.1";
        Run(all_black_bg_show());
        yield return new Wait(2);
        intro_all_black_next_btn_obj.Active = true;
    }

    public void village_music_on()
    {
        player.house_music_AudioSource.Enabled = player.battle_music_AudioSource.Enabled = false;
        player.house_music_AudioSource.Volume = 1;
        player.house_music_AudioSource.Enabled = true;
    }

    public IEnumerator battle_music_volume_off()
    {
        var music = player.battle_music_AudioSource;
        yield return wait_01;
        for (int tenths = 9; tenths > 0; tenths--)
        {
            music.Volume = tenths / 10f;
            yield return wait_01;
        }
        music.Volume = 0;
    }
}
