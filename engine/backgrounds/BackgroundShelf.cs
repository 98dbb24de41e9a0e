namespace AshenBloom.Engine;

/// <summary>Keeps the background that is shown and the one that comes next; older ones are let go.</summary>
public sealed class BackgroundShelf(BackgroundArt art) : IDisposable
{
    sealed record Entry(int Set, float Scale, Task<BackgroundTiles> Baking);

    Entry? shown, next;

    public int Count => art.Count;

    /// <summary>Starts to draw a set beside the main thread, so that it is ready when it is taken.</summary>
    public void Prepare(int set, float scale)
    {
        if (Fits(shown, set, scale) || Fits(next, set, scale)) return;
        Drop(next);
        next = new Entry(set, scale, Task.Run(() => new BackgroundTiles(art, set, scale)));
    }

    /// <summary>Whether a set can be taken without a wait; if not, it is drawn from now on.</summary>
    public bool IsReady(int set, float scale)
    {
        Prepare(set, scale);
        return (Fits(shown, set, scale) ? shown : next)!.Baking.IsCompleted;
    }

    /// <summary>The tiles of a set, which is now the one shown. Waits for them if they aren't ready.</summary>
    public BackgroundTiles Take(int set, float scale)
    {
        if (!Fits(shown, set, scale))
        {
            Prepare(set, scale);
            Drop(shown);
            (shown, next) = (next, null);
        }
        return shown!.Baking.GetAwaiter().GetResult();
    }

    static bool Fits(Entry? entry, int set, float scale) => entry != null && entry.Set == set && entry.Scale == scale;

    // A picture that is still being drawn goes as soon as it is done.
    static void Drop(Entry? entry) => entry?.Baking.ContinueWith(baked => baked.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion | TaskContinuationOptions.ExecuteSynchronously);

    public void Dispose()
    {
        Drop(shown);
        Drop(next);
        shown = next = null;
    }
}
