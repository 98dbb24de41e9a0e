/*
 * Draws sound out of the world's mixer in step with game time and measures it second by second.
 * The constructor hooks Hear to the world's ticks; Hear reads what the clock owes and lets
 * EndSecond close each filled second. Write comes last, when the run is over, and turns the
 * gathered samples and rows into a table and a wave file.
 */
using AshenBloom.Engine;
using SoundKit;

namespace AshenBloom.Tools;

/// <summary>Hears a game that runs without a device, and measures it.</summary>
internal sealed class Recording
{
    private readonly World _world;
    private readonly List<float> _heard = [];
    private readonly List<string> _clips = [];
    private readonly List<(string Music, string Clips, double Limited)> _seconds = [];
    /// <summary>
    /// Lowest value since the second began; 1 is the start because Hear only ever lowers it.
    /// </summary>
    private float _left = 1;

    public Recording(World world)
    {
        _world = world;
        world.Mixer.Patient = true;
        world.Mixer.Played += _clips.Add;
        world.Mixer.Read(new float[2 * Mixer.Step]);
        world.Ticked += Hear;
    }

    private void Hear()
    {
        // Counted from the whole clock, not from the last tick, so rounding never adds up. The
        // cast comes before the doubling, which keeps left and right in whole pairs.
        var passed = new float[2 * (int)(_world.Time.Real * Mixer.Rate) - _heard.Count];
        _world.Mixer.Read(passed);
        _heard.AddRange(passed);
        _left = Math.Min(_left, _world.Mixer.Left);
        if (_heard.Count >= (_seconds.Count + 1) * 2 * Mixer.Rate) EndSecond();
    }

    private void EndSecond()
    {
        string music = string.Join(' ', _world.Mixer.Playing.Where(track => track.Volume > 0).Select(track => track.Volume < 1 ? $"{track.Name}:{track.Volume:0.0}" : track.Name));
        string clips = string.Join(' ', _clips.CountBy(name => name).Select(clip => clip.Value > 1 ? $"{clip.Key}*{clip.Value}" : clip.Key));
        _seconds.Add((music, clips, Dsp.Db(_left)));
        _clips.Clear();
        _left = 1;
    }

    public void Write(string path)
    {
        Console.WriteLine("second   LUFS  peak  limiter  music, clips");
        for (int second = 0; second < _seconds.Count; second++)
            Line($"{second,6}", Part(second * Mixer.Rate, Mixer.Rate), _seconds[second].Limited, $"{_seconds[second].Music} | {_seconds[second].Clips}");
        var all = Part(0, _heard.Count / 2);
        Line("   all", all, _seconds.Min(second => second.Limited), "");
        Files.WriteWav(path, all);
    }

    private static void Line(string name, SoundKit.Sound sound, double limited, string what) =>
        Console.WriteLine($"{name} {Dsp.Loudness(sound, 0.4),6:0.0} {Dsp.Db(sound.Peak()),5:0.0} {limited,8:0.0}  {what}");

    private SoundKit.Sound Part(int from, int length)
    {
        var part = new SoundKit.Sound(length);
        // Samples lie interleaved: moment 3 is at 6 for left and 7 for right.
        for (int i = 0; i < length; i++) (part.Left[i], part.Right[i]) = (_heard[2 * (from + i)], _heard[2 * (from + i) + 1]);
        return part;
    }
}
