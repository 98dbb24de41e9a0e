namespace AshenBloom.Game;

// Level-up, boss, fever and summon.
public sealed partial class effect_script
{
    public void level_up_effect_show() { }
    public void level_up_effect_show_no_text() { }
    public void boss_effect_show() { }
    public void fever_text_show() { }
    public void summon_effect_show() { }
}
