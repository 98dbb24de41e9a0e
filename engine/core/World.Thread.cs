namespace AshenBloom.Engine;

public sealed partial class World
{
    /// <summary>From now on, whatever this thread awaits comes back to it at the start of a frame.</summary>
    public void TakeThread() => SynchronizationContext.SetSynchronizationContext(new Frames(this));

    private sealed class Frames(World world) : SynchronizationContext
    {
        public override void Post(SendOrPostCallback call, object? state) => world.Post(() => call(state));
        public override SynchronizationContext CreateCopy() => this;
    }
}
