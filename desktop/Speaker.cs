/*
 * Connects the mixer to SDL, which calls Fill on a thread of its own whenever the stream wants
 * more sound. Fill finds the mixer through a handle, and that must outlive the stream.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using AshenBloom.Engine;
using SDL;
using static SDL.SDL3;

namespace AshenBloom;

/// <summary>Plays the game's sound on the system's audio device. Without one the game is silent.</summary>
internal sealed unsafe class Speaker : IDisposable
{
    private readonly SDL_AudioStream* _stream;
    /// <summary>
    /// Native code can't hold a managed reference; this keeps the mixer alive and gives SDL a plain
    /// number for it.
    /// </summary>
    private GCHandle _mixer;

    public Speaker(Mixer mixer, Action<string> log)
    {
        _mixer = GCHandle.Alloc(mixer);
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Fill, GCHandle.ToIntPtr(_mixer));
        }
        // The stream opens paused, so nothing sounds until it is resumed.
        if (_stream == null) log($"No sound device was found, so the game is silent ({SDL_GetError()}).");
        else SDL_ResumeAudioStreamDevice(_stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(IntPtr mixer, SDL_AudioStream* stream, int bytes, int all)
    {
        // Even, so that left and right stay together. A request for 10,000 floats goes out as
        // 4096, 4096 and 1808.
        const int most = 4096;
        float* buffer = stackalloc float[most];
        for (int left = bytes / sizeof(float); left > 0; left -= most)
        {
            int count = Math.Min(left, most);
            ((Mixer)GCHandle.FromIntPtr(mixer).Target!).Read(new Span<float>(buffer, count));
            SDL_PutAudioStreamData(stream, (IntPtr)buffer, count * sizeof(float));
        }
    }

    public void Dispose()
    {
        // Ends the calls to Fill before the handle they use is freed.
        if (_stream != null) SDL_DestroyAudioStream(_stream);
        _mixer.Free();
    }
}
