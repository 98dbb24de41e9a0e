namespace AshenBloom.Game;

/// <summary>One method for every sound effect. All play on the one source that the settings switch off.</summary>
public sealed partial class sound_script : Single<sound_script>
{
    public static sound_script sound_singleton => instance;

    private static readonly Wait kill_sound_delay_time = new(0.2f);

    [Node] public Sound sound_manager_AudioSource;

    private const double crowded = 0.03;
    private const float loudest = 1.1f, failed = 0.45f;
    private const int too_dear = -7;

    private double last_drop;
    private bool kill_sound_play_bool, level_up_sound;

    /// <summary>Clips that sound often. No two are alike, and what follows at once is softer and leaves the music room.</summary>
    /// <param name="Vary">Up to so many semitones up or down.</param>
    private sealed record Crowd(string[] Clips, float Vary, float Softest, float FullAfter)
    {
        /// <summary>Semitones of those in quick succession.</summary>
        public int[] Tune { get; init; } = [0];

        private double last = double.NegativeInfinity;
        private int note, together;
        private float force = 1;

        public int Pitch => Tune[note];

        /// <summary>How loud the next one is.</summary>
        public float Next(double now)
        {
            double since = now - last;
            // The clips of one moment are one blow, and its first two carry it.
            if (since <= 0) return ++together > 2 ? force * 0.6f : force;
            note = since < FullAfter ? (note + 1) % Tune.Length : 0;
            (together, last) = (1, now);
            return force = float.Lerp(Softest, 1, (float)Math.Min(1, since / FullAfter));
        }
    }

    private readonly Crowd[] crowds =
    [
        new(["sword_1", "hit_1", "hit_2", "hit_3", "critical"], 1.8f, 0.3f, 0.7f),
        new(["kill_1", "kill_2", "kill_3"], 1.3f, 0.35f, 1.2f),
        new(["player_hit"], 1.3f, 0.5f, 1),
        new(["talk_1", "talk_2", "talk_3"], 0.7f, 0.6f, 0.5f),
        new(["sword_upgrade"], 0, 0.3f, 1) { Tune = [0, 5, 7, 12, 7, 5] },
    ];

    // What is heard thousands of times has several takes, which follow each other.
    private static readonly string[][] takes = [["sword_1", "sword_2", "sword_3"], ["hit_3", "hit_4", "hit_5"]];

    private int take;

    private readonly Dictionary<string, double> began = [];
    private double last_clip;

    private void sound(string clip, float volume = 1, float vary = 0, float pitch = 0)
    {
        last_clip = Time.Real;
        sound_manager_AudioSource.Play(clip, volume, vary, pitch);
    }

    private void Play(params ReadOnlySpan<string> clips)
    {
        foreach (string clip in clips)
        {
            // Twice in one moment is only louder.
            if (began.TryGetValue(clip, out double before) && before == Time.Real) continue;
            began[clip] = Time.Real;
            var crowd = Array.Find(crowds, crowd => crowd.Clips.Contains(clip));
            float force = crowd?.Next(Time.Real) ?? 1;
            string taken = Array.Find(takes, row => row[0] == clip) is { } row ? row[take++ / takes.Length % row.Length] : clip;
            sound(taken, force, crowd?.Vary ?? 0, crowd?.Pitch ?? 0);
        }
    }

    protected override void Start() => World.Pressed += answer;

    protected override void Leaving()
    {
        World.Pressed -= answer;
        base.Leaving();
    }

    // Whatever is pressed is heard, and what can't be paid sounds low.
    private void answer(Button button)
    {
        if (last_clip == Time.Real || button.Node.Get<tap_button>() != null || button.Node.Get<pet_button>() != null) return;
        score_up_play(button.Node.Get<PriceButton>() is { TooDear: true } ? too_dear : 0);
    }

    public void score_up_play() => Play("score_up");
    public void pop_open_play() => Play("pop_open");
    public void item_get_play() => Play("item_get");
    public void get_achive_play() => Play("get_achive");

    /// <summary>Something was won or bought.</summary>
    public void reward_play() => Play("item_get", "get_achive");

    /// <summary>Somebody joins, to be heard once the fanfare is over.</summary>
    public void get_friend_play() => Run(GetFriend());

    private IEnumerator GetFriend()
    {
        yield return new Wait(1.2f);
        Play("get_friend");
    }

    public void heal_play() => Play("heal");
    public void boss_kill_play() => sound("boss_kill", loudest);
    public void iron_drop_play() => drop("iron_drop");
    public void gem_drop_play() => drop("gem_drop");
    public void fever_start_play() => Play("fever_start");

    /// <summary>A chest falls on the road.</summary>
    public void chest_lands_play() => sound("equip_2", volume: 0.7f, vary: 1);

    public void chest_shakes_play() => Play("hit_1");
    public void chest_opens_play() => Play("chest_open");

    /// <summary>A pickup bounces on the road.</summary>
    public void bounce_play() => drop("coin_drop_2", 0.2f);

    /// <summary>Something arrives at its counter; the more follow each other, the higher they ring.</summary>
    public void score_up_play(int semitones) => sound("score_up", volume: 0.6f, pitch: semitones);

    /// <summary>Companions strike without the groan, which is the hero's when he is hurt.</summary>
    public void friend_hit_play() => Play("hit_2");

    public void player_hit_play() => Play("hit_2", "player_hit");
    public void sword_play() => Play("hit_3", "sword_1");

    /// <summary>Over the stroke that hits so well.</summary>
    public void critical_play() => Play("critical");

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
        sound(clip, volume, vary: 2);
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
        // Who fails often should not be shouted at.
        sound("thunder", level_up_num == 0 ? 1 : failed);
    }

    public void sound_on_off()
    {
        bool on = !sound_manager_AudioSource.Enabled;
        sound_manager_AudioSource.Enabled = on;
        World.Store.Set("SOUND_CHK", on ? 0 : 1);
    }
}
