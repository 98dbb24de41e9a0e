using System.Runtime.ExceptionServices;

namespace AshenBloom.Engine;

/// <summary>
/// A few threads that only help the main one within a frame. The thread pool's would make it wait behind pictures that
/// are made beside the game, and would go on looking for work between two frames.
/// </summary>
internal static class Hands
{
    public static readonly int Count = Math.Clamp(Environment.ProcessorCount, 1, 4);

    private static readonly SemaphoreSlim Called = new(0);
    private static readonly CountdownEvent Busy = new(0);
    private static Action work = null!;
    private static ExceptionDispatchInfo? fault;
    private static bool ready;

    /// <summary>All do the same work at once, the caller included, and take from each other what is left of it. A fault of any is the caller's.</summary>
    public static void Share(Action what)
    {
        lock (Called)
        {
            for (int i = 1; i < Count && !ready; i++) new Thread(Help) { IsBackground = true, Name = "Hand" }.Start();
            ready = true;
            work = what;
            Busy.Reset(Count - 1);
            Called.Release(Count - 1);
            try { what(); }
            finally { Busy.Wait(); }
            Interlocked.Exchange(ref fault, null)?.Throw();
        }
    }

    private static void Help()
    {
        while (true)
        {
            Called.Wait();
            try { work(); }
            catch (Exception e) { fault = ExceptionDispatchInfo.Capture(e); }
            Busy.Signal();
        }
    }
}
