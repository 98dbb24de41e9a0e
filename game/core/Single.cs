namespace AshenBloom.Game;

/// <summary>
/// A component of which there is one: the others reach it through <see cref="instance"/> from their start on.
/// One that survived a scene change stays; the new scene's own takes its object away again.
/// </summary>
public abstract class Single<T> : Component where T : Single<T>
{
    public static T instance;

    protected override void Wake()
    {
        if (instance is { Removed: false } other && other != this) Node.Remove();
        else instance = (T)this;
    }
}
