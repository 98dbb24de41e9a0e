using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// One launch throws one pickup out of the fallen; it flies to its counter, and is paid when it arrives.
public sealed partial class gold_get_script
{
    private const float thrown_gravity = 300, pulled_gravity = 100, thrown_height = 50, arrival_shown = 0.7f;

    // Upward speed while a boss falls, how far it scatters, and how long it lies there
    private const int boss_speed_from = 1200, boss_speed_to = 1500, boss_spread = 200;
    private const float boss_lies_from = 1.1f, boss_lies_to = 1.7f;

    /// <param name="Letter">How tables of loot write it.</param>
    /// <param name="Throw">Upward speed, the second excluded.</param>
    /// <param name="Counter">Whose counter it flies to.</param>
    /// <param name="Weightless">So many of its pickups are pulled without any weight.</param>
    private sealed record Kind(char Letter, Currency Currency, (int, int) Throw, Currency Counter, int Weightless = 0);

    private static readonly Kind[] loot_kinds =
    [
        new('g', Currency.Gold, (700, 1000), Currency.Gold, Weightless: 4),
        new('i', Currency.Iron, (800, 1200), Currency.Iron),
        new('k', Currency.Key, (800, 1200), Currency.Key),
        new('e', Currency.Gem, (800, 1200), Currency.Gem),
        new('r', Currency.RedGem, (800, 1200), Currency.Key),
    ];

    // Pools: the pickups are their children.
    [Node] private Node drops_obj, gold_obj, iron_obj, key_obj, gem_obj, red_gem_obj, drops_floor_obj;

    private pickup[][] pools = [];

    private int flying;
    private double seen_until;

    /// <summary>What flies and is not paid yet.</summary>
    private readonly List<Kind> owed = [];

    /// <summary>Something is on its way to the counters, or has only just arrived.</summary>
    public bool drops_fly => flying > 0 || Time.Now < seen_until;

    /// <summary>Cleared around a burst of gems, which would ring too often.</summary>
    private bool gem_drop_sound = true;

    /// <summary>How long the next pickups lie before they are drawn to their counter.</summary>
    private Wait gold_delay_time = wait_1;

    protected override void Start()
    {
        pools = [.. new[] { gold_obj, iron_obj, key_obj, gem_obj, red_gem_obj }.Select(pool => pool.Children.Select(p => p.Get<pickup>()!).ToArray())];
        counters_start();
    }

    public void gold_drop() => launch('g');
    public void iron_drop() => launch('i');
    public void key_drop() => launch('k');
    public void gem_drop() => launch('e');
    public void red_gem_drop() => launch('r');

    /// <summary>Launches everything that is written here: g gold, i iron, k key, e gem, r red gem; a capital only in the abyss.</summary>
    private void launch(string loot, bool always = false)
    {
        foreach (char letter in loot)
            if (char.IsLower(letter) || is_abyss) launch(char.ToLowerInvariant(letter), always);
    }

    /// <param name="always">A gift: with no pickup left to fly it is paid at once instead of being lost.</param>
    private void launch(char letter, bool always = false)
    {
        int num = Array.FindIndex(loot_kinds, k => k.Letter == letter);
        var kind = loot_kinds[num];
        drop_sound(kind.Currency);
        if (!option_script.res_show_bool)
        {
            arrive(kind);
            return;
        }
        int ran_x = Random.Whole(230, 240), ran_y = Random.Whole(kind.Throw.Item1, kind.Throw.Item2), ran_x_rigid_pos = 0;
        if (monster_script.now_monster_num == 0 && kind.Currency != Currency.Key)
        {
            ran_x_rigid_pos = Random.Whole(-boss_spread, boss_spread);
            ran_y = Random.Whole(boss_speed_from, boss_speed_to);
            gold_delay_time = new Wait(Random.Real(boss_lies_from, boss_lies_to));
        }
        int free = Array.FindIndex(pools[num], static p => !p.Flying);
        if (free < 0)
        {
            if (always) arrive(kind);
            return;
        }
        var thrown = pools[num][free];
        // Far down the road, places near the hero are the exact ones.
        if (flying == 0) drops_obj.X = hero.WorldX;
        flying++;
        owed.Add(kind);
        drops_floor_obj.WorldX = hero.WorldX;
        thrown.Throw(new(hero.WorldX + ran_x, hero.WorldY + thrown_height), new(ran_x_rigid_pos, ran_y), thrown_gravity);
        Run(fly(thrown, kind, free < kind.Weightless ? 0 : pulled_gravity));
    }

    private void drop_sound(Currency currency)
    {
        var sounds = sound_script.instance;
        switch (currency)
        {
            case Currency.Gold: sounds.coin_drop_play(); break;
            case Currency.Iron: sounds.iron_drop_play(); break;
            case Currency.Gem or Currency.RedGem when gem_drop_sound: sounds.gem_drop_play(); break;
        }
    }

    private IEnumerator fly(pickup thrown, Kind kind, float gravity)
    {
        yield return gold_delay_time;
        thrown.Pull(gravity);
        while (!thrown.PullTo(counter_place(kind.Counter))) yield return wait_0015;
        thrown.Rest();
        if (owed.Remove(kind)) arrive(kind);
        flying--;
        seen_until = Time.Now + arrival_shown;
    }
}
