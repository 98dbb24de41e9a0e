namespace AshenBloom.Game.Tests;

public class SettingsTests : GameTest
{
    private void Press(string name) => world.Root.Find(name)!.Get<Button>()!.Press();

    private string State => string.Join(' ', world.FrameRate, world.Mixer.ClipsEnabled, world.Root.Find("music_obj")!.Active, option_script.jiliang_int,
        option_script.google_login_chk, OffLineReward.auto_speed_add, option_script.attack_font_bool, option_script.res_show_bool, option_script.skill_effect_show);

    [Fact]
    public void Every_control_works_at_once_and_after_a_restart()
    {
        const string before = "60 True True 0 0 False True True True", after = "30 False False 1 1 True False False False";
        Play();
        Assert.Equal(before, State);
        foreach (string control in (string[])["frame_btn_off", "option_btn_sound_off", "option_btn_music_off", "jiliang_btn_off", "option_btn_google_off",
            "boss_speed_add_toggle", "attack_font_toggle", "res_show_toggle", "skill_effect_show_toggle"]) Press(control);
        Assert.Equal(after, State);

        Restart();
        Play();
        Assert.Equal(after, State);
        foreach (string control in (string[])["frame_btn_on", "option_btn_sound_on", "option_btn_music_on", "jiliang_btn_on", "option_btn_google_on",
            "boss_speed_add_toggle", "attack_font_toggle", "res_show_toggle", "skill_effect_show_toggle"]) Press(control);
        Assert.Equal(before, State);
    }

    [Fact]
    public void Other_units_show_at_once_and_heal_nobody()
    {
        store.Set("GOLD_TOTAL", "12345");
        Play();
        battle_ui_script.hp_player_now = 3;
        Press("jiliang_btn_off");
        Assert.Equal(("12.3K", 3m), (world.Root.Find("gold_total_text")!.Get<Label>()!.Text, battle_ui_script.hp_player_now));
    }

    [Fact]
    public void A_new_game_cannot_begin_by_a_tap_too_many()
    {
        store.Set("GEM_TOTAL", 7);
        Play().game_save();
        Run(1);
        home_ui_script.instance.option_click();
        var delete = world.Root.Find("reset_yes_btn")!.Get<Button>()!;
        option_script.instance.reset_ask();
        Run(1);
        Assert.False(delete.Interactable);
        option_script.instance.reset_keep();
        option_script.instance.reset_ask();
        Run(3.5);
        Assert.False(delete.Interactable);
        Run(1);
        Assert.True(delete.Interactable);
        Assert.Equal(7, store.GetInt("GEM_TOTAL"));
    }
}
