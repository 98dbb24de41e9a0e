/*
 * Decodes a whole sound file into memory on a background task, and hands the samples over only
 * when they are complete.
 */
using NVorbis;

namespace AshenBloom.Engine;

/// <summary>A short sound, decoded once and kept.</summary>
internal sealed class Clip
{
    public volatile float[]? Samples;
    public volatile bool Failed;
    public Task Ready = Task.CompletedTask;

    public void Decode(string path, Action<string> log)
    {
        try
        {
            using var reader = Open(path);
            // TotalSamples counts one side, so a second of stereo takes 96,000 floats.
            var samples = new float[reader.TotalSamples * 2];
            int length = 0;
            // One read may bring less than asked for; zero means the end.
            for (int got; length < samples.Length && (got = reader.ReadSamples(samples, length, samples.Length - length)) > 0;) length += got;
            Samples = samples;
        }
        catch (Exception error)
        {
            Failed = true;
            log($"No sound from {path}: {error.Message}");
        }
    }

    public static VorbisReader Open(string path)
    {
        var reader = new VorbisReader(path);
        if (reader.SampleRate == Mixer.Rate && reader.Channels == 2) return reader;
        reader.Dispose();
        throw new InvalidDataException("it is not 48 kHz stereo");
    }
}
