using System.Diagnostics;
using static SDL.SDL3;

namespace AshenBloom;

/// <summary>Keeps frames even, at the rate that the game asks for, whatever the display's own rate is.</summary>
internal sealed class FramePacer
{
    private const double Longest = 0.25;
    private const int Doubts = 20;

    private double _shown, _last, _next, _owed;
    private int _tooFast;

    private static double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>Forgets the time that has passed, as after a pause.</summary>
    public void Restart()
    {
        _shown = _last = _next = Now;
        _owed = _tooFast = 0;
    }

    /// <summary>Called after a frame is shown: waits until the next one is due and returns the seconds that it moves on.</summary>
    /// <param name="refresh">The display's rate if showing a frame waits for it, or 0.</param>
    public double Wait(int rate, float refresh)
    {
        double frame = 1.0 / rate, before = _shown, times = Math.Round(refresh / rate);
        _shown = Now;

        // A display whose rate is a multiple of the game's gives the rhythm; only its refreshes between are waited out.
        // Some drivers promise to wait for the display and don't: then the clock alone gives it, as on any other display.
        bool inStep = times >= 1 && Math.Abs(refresh / rate - times) < 0.02 * times && _tooFast < Doubts;
        if (inStep) _tooFast = _shown - before < frame * 0.9 ? _tooFast + 1 : 0;
        double due = !inStep ? _next : times < 2 ? 0 : _shown + (times - 0.8) / refresh;
        if (due - Now is > 0 and var rest) SDL_DelayNS((ulong)(rest * 1e9));

        double now = Now, passed = now - _last;
        _last = now;
        _next = Math.Max(_next + frame, now);

        // Small unevenness of the waiting doesn't show if every frame moves things by the same time.
        _owed = Math.Min(_owed + passed, Longest);
        double seconds = Math.Abs(_owed - frame) < frame / 4 ? frame : _owed;
        _owed -= seconds;
        return seconds;
    }
}
