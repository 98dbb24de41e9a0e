namespace AshenBloom.Engine;

/// <summary>
/// The field is bound when the scene is created: to the node of its own name, with or without the ending that tells
/// its type ("_obj", "_Text", "_Image" …), or to the one named at the component in the scene file. An array takes the
/// numbered nodes of its name: friend_obj gets friend_1, friend_2 …
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class NodeAttribute : Attribute
{
    /// <summary>Scenes may do without it; the field then stays empty.</summary>
    public bool Optional { get; init; }
}
