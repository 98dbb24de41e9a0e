namespace AshenBloom.Game;

/// <summary>
/// Lets code fill a common part. Its pieces go by the same names in every copy of the part, so they are looked up in the part alone.
/// A screen binds the part itself: <c>[Node] ItemRow[] suit_row</c>.
/// </summary>
public abstract class Part : Component
{
    protected T Piece<T>(string name) where T : class
    {
        var piece = Node.Find(name) ?? throw new InvalidOperationException($"{Node} has no \"{name}\"");
        return piece as T ?? piece.Get<T>() ?? throw new InvalidOperationException($"{piece} is no {typeof(T).Name}");
    }

    /// <summary>On itself or below.</summary>
    protected T? Below<T>() where T : class => Node.Tree().Select(n => n.Get<T>()).FirstOrDefault(found => found != null);
}
