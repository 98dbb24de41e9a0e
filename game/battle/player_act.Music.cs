namespace AshenBloom.Game;

// Which music plays, and how one fades into the other.
public sealed partial class player_act
{
    private const float boss_rest = 3, short_boss_rest = 0.5f, king_rest = 0.5f;

    [Node] public Music battle_music_AudioSource, boss_music_AudioSource, boss_king_AudioSource;
    [Node] public Music house_music_AudioSource, dungeon_music_AudioSource, sad_music_AudioSource;

    private const float tale_volume = 0.9f, tale_fade = 1.2f, tale_gives_way = 0.3f;

    [Node] private Music tale_music;

    private Music[] fight_music => field ??=
        [battle_music_AudioSource, boss_music_AudioSource, boss_king_AudioSource, house_music_AudioSource, dungeon_music_AudioSource, sad_music_AudioSource];

    private readonly Dictionary<Music, int> music_order = [];
    private int music_orders;

    // The last order counts: an older fade that still runs leaves the source alone.
    private int music_take(params ReadOnlySpan<Music> sources)
    {
        music_orders++;
        foreach (var source in sources) music_order[source] = music_orders;
        return music_orders;
    }

    private void music_start(Music source)
    {
        music_take(source);
        source.Volume = 1;
        source.Enabled = true;
    }

    private void music_volume(Music[] sources, int order, float volume)
    {
        foreach (var source in sources)
        {
            if (music_order[source] != order) continue;
            source.Volume = volume;
            if (volume <= 0) source.Enabled = false;
        }
    }

    // Ends switched off. The music that follows begins while the last steps of this one still sound.
    private IEnumerator music_fade(Music[] sources, float step = 0.1f, Music? next = null, int next_at = 2)
    {
        int order = music_take(sources);
        music_volume(sources, order, 0.9f);
        yield return wait_01;
        for (int i = (int)MathF.Round((0.9f - step) / step); i > 0; i--)
        {
            if (next != null && i == next_at && music_order[sources[0]] == order) music_start(next);
            music_volume(sources, order, i * step);
            yield return wait_01;
        }
        music_volume(sources, order, 0);
    }

    public void battle_music_on()
    {
        music_start(battle_music_AudioSource);
        sad_music_AudioSource.Enabled = false;
    }

    public void sad_music_on() => sad_music_AudioSource.Enabled = true;

    public IEnumerator house_music_off() => music_fade([house_music_AudioSource]);

    public IEnumerator battle_music_off() =>
        music_fade([battle_music_AudioSource, boss_music_AudioSource, dungeon_music_AudioSource, boss_king_AudioSource]);

    public IEnumerator boss_music_on() => music_fade([battle_music_AudioSource], next: boss_music_AudioSource);

    public IEnumerator boss_king_music_on()
    {
        yield return music_fade([battle_music_AudioSource]);
        yield return new Wait(king_rest);
        if (game_manager.battle_start && !boss_die) music_start(boss_king_AudioSource);
    }

    // Where no other music plays, a quiet tune goes under what is told.
    private void tale_music_frame()
    {
        // It goes on until the next fight begins.
        bool alone = (event_shown || (tale_music.Enabled && event_chk_bool)) && !Array.Exists(fight_music, static source => source.Enabled && source.Volume > tale_gives_way);
        if (!alone && !tale_music.Enabled) return;
        tale_music.Volume = Math.Clamp(tale_music.Volume + (alone ? 1 : -1) * Time.RealDelta / tale_fade, 0, tale_volume);
        tale_music.Enabled = alone || tale_music.Volume > 0;
    }

    /// <summary>The boss's music stays for a moment after its fall.</summary>
    public IEnumerator boss_music_off()
    {
        Music[] sources = [boss_music_AudioSource, boss_king_AudioSource];
        int order = music_take(sources);
        yield return new Wait(game_manager.auto_play_boss_die ? short_boss_rest : boss_rest);
        // The next boss may be here already.
        sources = Array.FindAll(sources, source => music_order[source] == order);
        yield return music_fade(sources, step: 0.05f);
    }
}
