namespace AshenBloom.Game;

/// <summary>One method for every sound effect.</summary>
public sealed partial class sound_script : Single<sound_script>
{
    public static sound_script sound_singleton => instance;

    public void score_up_play() { }
    public void pop_open_play() { }
    public void item_get_play() { }
    public void get_achive_play() { }
    public void get_friend_play() { }
    public void talk_play(int num) { }
    public void shenxiang_gongfeng_play() { }
    public void heal_play() { }
    public void boss_kill_play() { }
    public void player_hit_play() { }
    public void sword_play() { }
    public void armor_use_play() { }
    public void kill_play() { }
    public void kill_play_2() { }
    public void kill_play_3() { }
    public void kill_play_boss_many_play() { }
    public void coin_drop_play() { }
    public void iron_drop_play() { }
    public void gem_drop_play() { }
    public void blacksmith_play() { }
    public void sword_upgrade_play() { }
    public void sword_use_play() { }
    public void fever_start_play() { }
    public void level_up_play() { }
    public void equip_play(int num) { }

    /// <summary>Thunder. After a failed upgrade it also raises that system's next chance: 1 armour, 2 artifacts, 3 super artifacts, 4 swords.</summary>
    public void thunder_play(int level_up_num) { }
    public void sound_on_off() { }
}
