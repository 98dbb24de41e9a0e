/*
 * Tests how the mixer adds up, limits, pauses and drops sounds, and how a music track fades in,
 * loops and decodes. Each test gets a fresh temporary folder with two good clips and a damaged
 * one, a mixer that reads from it, and a clock that only moves when the test sets it. Samples
 * loads a clip and waits for it, so that what Play does afterwards doesn't hang on loading time.
 * Read then pulls the mix as a sound device would, and the tests compare the floats.
 */
using System.Collections.Concurrent;
using Xunit;

namespace AshenBloom.Engine.Tests;

public sealed class MixerTests : IDisposable
{
    /// <summary>
    /// With a frequency of 1000 a timestamp is a millisecond, so a test sets the time directly.
    /// </summary>
    private sealed class Hand : TimeProvider
    {
        public long Milliseconds;
        public override long TimestampFrequency => 1000;
        public override long GetTimestamp() => Milliseconds;
    }

    /// <summary>
    /// In floats, not frames: left and right alternate in the buffer, so a step takes twice
    /// Mixer.Step.
    /// </summary>
    private const int Step = 2 * Mixer.Step;

    private readonly string _folder = Directory.CreateTempSubdirectory("mixer").FullName;
    private readonly List<string> _log = [];
    private readonly Hand _time = new();
    private readonly Mixer _mixer;

    public MixerTests()
    {
        foreach (string kind in new[] { "sounds", "music" })
        {
            Directory.CreateDirectory(Path.Combine(_folder, kind));
            // A clip is a loop too, only shorter.
            foreach (string name in new[] { "hit_1", "thunder" })
                File.Copy(Path.Combine(Source(), "assets", "sounds", name + ".ogg"), Path.Combine(_folder, kind, name + ".ogg"));
            File.WriteAllText(Path.Combine(_folder, kind, "damaged.ogg"), "OggS, but no more");
        }
        // The log is locked because lines can come from another thread than the test's, as the
        // decoding test below shows.
        _mixer = new Mixer(_folder, line => { lock (_log) _log.Add(line); }, _time);
        _mixer.Read(new float[Step]);
    }

    public void Dispose()
    {
        // The mixer goes first, since it works on files in the folder that is deleted next.
        _mixer.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private static string Source()
    {
        // Climbs to the folder with the solution file. Without one, the path becomes null at the
        // root and Path.Combine throws.
        string folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "AshenBloom.slnx"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }

    private float[]? Samples(string clip)
    {
        var loaded = _mixer.Load(clip);
        loaded.Ready.Wait();
        // Null if the clip couldn't be decoded.
        return loaded.Samples;
    }

    private float[] Read(int samples)
    {
        var buffer = new float[samples];
        _mixer.Read(buffer);
        return buffer;
    }

    [Fact]
    public void Clips_that_overlap_add_up()
    {
        var clip = Samples("hit_1")!;
        _mixer.Play("hit_1", 0.5f);
        // Ten whole steps pass before the second Play, so with the limiter's delay the first clip
        // begins at float Step and the second at 11 * Step.
        var heard = Read(10 * Step).ToList();
        // The reads of 1000 floats need not end where a step does, which also tests that nothing
        // is lost between reads. They go on well beyond the range compared below.
        _mixer.Play("hit_1", 0.25f);
        while (heard.Count < clip.Length + 20 * Step) heard.AddRange(Read(1000));

        // The limiter gives everything back one step late; the last read may have ended within a step.
        float At(int i) => i >= 0 && i < clip.Length ? clip[i] : 0;
        for (int i = 0; i < clip.Length + 12 * Step; i++)
            Assert.Equal(0.5f * At(i - Step) + 0.25f * At(i - 11 * Step), heard[i], 1e-5f);
    }

    [Fact]
    public void Music_loops_without_losing_or_adding_a_sample()
    {
        var loop = Samples("hit_1")!;
        using var wake = new AutoResetEvent(false);
        // The track is used without a mixer, so there is no limiter and no delay to allow for. A
        // line in its log fails the test.
        var track = new Track("hit_1", Path.Combine(_folder, "music", "hit_1.ogg"), Assert.Fail, wake) { Enabled = true };
        var mix = new float[Step];
        for (int from = 0; from < 5 * 2 * Mixer.Rate; from += Step)
        {
            // Decoding happens here on the test's own thread, before the first mix and then every
            // 100 steps, so one call has to provide at least that much.
            if (from % (100 * Step) == 0) track.Decode();
            // Mix adds to what is in the buffer, so the last step has to be wiped out.
            Array.Clear(mix);
            track.Mix(mix);
            for (int i = 0; i < Step; i++)
            {
                // The whole-number division by 2 gives the frame: floats 10 and 11 both belong to
                // frame 5 and get the same share of the fade.
                float expected = loop[(from + i) % loop.Length] * Math.Min(1, (from + i) / 2 / (Mixer.FadeSeconds * Mixer.Rate));
                Assert.Equal(expected, mix[i], from < 2000 ? 2e-3f : 1e-5f);
            }
        }
    }

    [Fact]
    public void Heaps_of_sound_stay_under_the_ceiling()
    {
        Samples("thunder");
        float loudest = 0;
        for (int i = 0; i < 20; i++) _mixer.Play("thunder", 1, vary: 2);
        for (int i = 0; i < 1000; i++) loudest = Math.Max(loudest, Read(Step).Max(Math.Abs));
        // The lower bound proves that the heap was loud enough for the limiter to have had work to
        // do.
        Assert.InRange(loudest, Limiter.Knee, Limiter.Ceiling);
    }

    [Fact]
    public void Switched_off_or_paused_it_is_silent()
    {
        Samples("thunder");
        _mixer.Play("thunder");
        Assert.Contains(Read(50 * Step), value => value != 0);

        _mixer.Paused = true;
        // What is still on its way out may be heard in this read, so it isn't checked.
        Read(50 * Step);
        Assert.All(Read(50 * Step), value => Assert.Equal(0, value));
        _mixer.Paused = false;
        // No new Play: the same thunder goes on where the pause held it.
        Assert.Contains(Read(50 * Step), value => value != 0);

        _mixer.ClipsEnabled = false;
        _mixer.Play("thunder");
        Read(3 * Step);
        Assert.All(Read(50 * Step), value => Assert.Equal(0, value));
        _mixer.ClipsEnabled = true;
        // Neither the clip that was cut off nor the one played while clips were off comes back.
        Assert.All(Read(50 * Step), value => Assert.Equal(0, value));
    }

    [Fact]
    public void A_clip_that_comes_too_late_is_dropped()
    {
        Samples("hit_1");
        _mixer.Play("hit_1");
        // The limit lies between the two cases: a clip first read 101 milliseconds after Play is
        // dropped, one read after 99 is heard.
        _time.Milliseconds = 101;
        Assert.All(Read(50 * Step), value => Assert.Equal(0, value));
        _mixer.Play("hit_1");
        _time.Milliseconds = 200;
        Assert.Contains(Read(50 * Step), value => value != 0);
    }

    [Theory]
    [InlineData(false, false, 0)]
    [InlineData(false, true, 1)]
    [InlineData(true, true, 0)] // the reader decodes it himself
    public void Music_is_decoded_beside_the_game_only_for_a_device(bool patient, bool read, int expected)
    {
        var threads = new ConcurrentBag<int>();
        // Each missing track logs a line from the thread that tries to decode it, so the bag shows
        // how many threads decoded.
        using var mixer = new Mixer(_folder, _ => threads.Add(Environment.CurrentManagedThreadId)) { Patient = patient };
        if (read) mixer.Read(new float[Step]);
        for (int i = 0; i < 20; i++) mixer.Track($"missing-{i}").Enabled = true;
        // Where no thread is expected, this waits the full 200 milliseconds to give a wrong one
        // time to show up.
        SpinWait.SpinUntil(() => threads.Count == 20, 200);
        Assert.Equal(expected, threads.Distinct().Count());
        Assert.Equal(expected * 20, threads.Count);
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("damaged")]
    public void A_file_that_cannot_be_played_is_logged_once(string name)
    {
        for (int i = 0; i < 3; i++)
        {
            _mixer.Play(name);
            Assert.Null(Samples(name));
            Assert.All(Read(10 * Step), value => Assert.Equal(0, value));
        }
        // Three rounds of Play and Load leave a single line, and it names the file.
        Assert.Contains(name, Assert.Single(_log));

        using var wake = new AutoResetEvent(false);
        var track = new Track(name, Path.Combine(_folder, "music", name + ".ogg"), _log.Add, wake);
        for (int i = 0; i < 4; i++)
        {
            track.Enabled = i % 2 == 0;
            track.Decode();
        }
        // The track is switched on twice and decoded four times, but adds only one line to the
        // clip's.
        Assert.Equal(2, _log.Count);
    }
}
