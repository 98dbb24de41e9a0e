using System.Collections;
using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>One method for every sound effect. All play on the one source that the settings switch off.</summary>
public sealed partial class sound_script : Single<sound_script>
{
    public static sound_script sound_singleton => instance;

    private static readonly Wait kill_sound_delay_time = new(0.2f);

    [Node] public Sound sound_manager_AudioSource;

    private const double crowded = 0.03;

    private double last_drop;
    private bool kill_sound_play_bool, level_up_sound;

    // No two of them sound alike: semitones up or down. The first row are the strokes.
    private static readonly (string[] Clips, float Semitones)[] lively =
    [
        (["sword_1", "hit_1", "hit_2", "hit_3"], 1.8f), (["kill_1", "kill_2", "kill_3", "player_hit"], 1.3f), (["coin_drop_1", "coin_drop_2", "coin_drop_3"], 1.5f),
    ];

    // Strokes that follow at once leave the music room.
    private const float softest_stroke = 0.3f, full_stroke_after = 0.7f;

    private double last_stroke = double.NegativeInfinity;
    private float stroke_force = 1;

    private void Play(params ReadOnlySpan<string> clips)
    {
        foreach (string clip in clips)
        {
            int row = Array.FindIndex(lively, row => row.Clips.Contains(clip));
            sound_manager_AudioSource.Play(clip, row == 0 ? stroke_next() : 1, row < 0 ? 0 : lively[row].Semitones);
        }
    }

    // The clips of one moment are one stroke.
    private float stroke_next()
    {
        double since = Time.Real - last_stroke;
        if (since > 0) stroke_force = float.Lerp(softest_stroke, 1, (float)Math.Min(1, since / full_stroke_after));
        last_stroke = Time.Real;
        return stroke_force;
    }

    public void score_up_play() => Play("score_up");
    public void pop_open_play() => Play("pop_open");
    public void item_get_play() => Play("item_get");
    public void get_achive_play() => Play("get_achive");
    public void get_friend_play() => Play("get_friend");
    public void heal_play() => Play("heal");
    public void boss_kill_play() => Play("boss_kill");
    public void iron_drop_play() => drop("iron_drop");
    public void gem_drop_play() => drop("gem_drop");
    public void fever_start_play() => Play("fever_start");
    /// <summary>A chest falls on the road.</summary>
    public void chest_lands_play() => sound_manager_AudioSource.Play("equip_2", volume: 0.7f, vary: 1);

    /// <summary>A pickup bounces on the road.</summary>
    public void bounce_play() => drop("coin_drop_2", 0.2f);

    /// <summary>Something arrives at its counter; the more follow each other, the higher they ring.</summary>
    public void score_up_play(int semitones) => sound_manager_AudioSource.Play("score_up", volume: 0.6f, pitch: semitones);

    public void player_hit_play() => Play("hit_2", "player_hit");
    public void sword_play() => Play("hit_3", "sword_1");
    public void sword_upgrade_play() => Play("hit_3", "sword_1", "sword_upgrade");
    public void sword_use_play() => Play("hit_3", "sword_1", "sword_use", "blacksmith");
    public void armor_use_play() => Play("armor_use", "sword_upgrade");
    public void kill_play_3() => Play("kill_3");

    public void talk_play(int num) => Play(num switch { 1 => "talk_1", 2 => "talk_2", _ => "talk_3" });
    public void equip_play(int num) => Play(num == 1 ? "equip_1" : "equip_2");

    public void coin_drop_play() => drop(Random.Whole(1, 4) switch { 1 => "coin_drop_1", 2 => "coin_drop_2", _ => "coin_drop_3" });

    // Many fall at once; as many equal sounds at once would only be one loud one.
    private void drop(string clip, float volume = 1)
    {
        if (Time.Real - last_drop < crowded) return;
        last_drop = Time.Real;
        sound_manager_AudioSource.Play(clip, volume, vary: 2);
    }

    public void shenxiang_gongfeng_play() =>
        Play(Random.Whole(1, 5) switch { 1 => "shenxiang_1", 2 => "shenxiang_2", 3 => "shenxiang_3", _ => "shenxiang_4" });

    private void RandomKill()
    {
        switch (Random.Whole(1, 4))
        {
            case 1: Play("kill_1", "hit_2"); break;
            case 2: Play("kill_2", "hit_1"); break;
            default: Play("kill_3"); break;
        }
    }

    /// <summary>Kills close together share one kill sound.</summary>
    public void kill_play()
    {
        Play("hit_1");
        if (kill_sound_play_bool) return;
        Run(KillGuard());
        RandomKill();
    }

    private IEnumerator KillGuard()
    {
        kill_sound_play_bool = true;
        yield return kill_sound_delay_time;
        kill_sound_play_bool = false;
    }

    public void kill_play_2()
    {
        Play("hit_1");
        RandomKill();
    }

    public void kill_play_boss_many_play()
    {
        Play("hit_1");
        Run(ManyKills());
    }

    private IEnumerator ManyKills()
    {
        yield return new Wait(0.17f);
        RandomKill();
        yield return new Wait(0.1f);
        RandomKill();
    }

    public void blacksmith_play() => Run(HammerTwice());

    private IEnumerator HammerTwice()
    {
        Play("blacksmith");
        yield return new Wait(0.3f);
        Play("blacksmith");
    }

    public void level_up_play()
    {
        if (!level_up_sound)
        {
            level_up_sound = true;
            Play("level_up");
        }
        Run(LevelUpGuard());
    }

    private IEnumerator LevelUpGuard()
    {
        yield return new Wait(1);
        level_up_sound = false;
    }

    /// <summary>Thunder. After a failed upgrade it also raises that system's next chance: 1 armour, 2 artifacts, 3 super artifacts, 4 swords.</summary>
    public void thunder_play(int level_up_num)
    {
        switch (level_up_num)
        {
            case 1: armor_script.armor_level_up_bottom += 5; break;
            case 2: treasure_script.artifact_level_up_bottom += 5; break;
            case 3: better_artifact_script.artifact_level_up_bottom += 5; break;
            case 4: sword_script.sword_strengthen_up_bottom += 5; break;
        }
        Play("thunder");
    }

    public void sound_on_off()
    {
        bool on = !sound_manager_AudioSource.Enabled;
        sound_manager_AudioSource.Enabled = on;
        World.Store.Set("SOUND_CHK", on ? 0 : 1);
    }
}
