using System.Numerics;

namespace AshenBloom.Game;

/// <summary>How someone stands and moves in the story.</summary>
/// <param name="Figure">The figure's object.</param>
/// <param name="Size">Its scale.</param>
/// <param name="Moves">Begins the names of the movements, as in "duncan_idle".</param>
/// <param name="Walk">What the legs do at a walk's pace.</param>
public sealed record Role(string Figure, float Size, Depth Depth, string Moves = "", string Walk = "walk")
{
    /// <summary>The slot in the party of those who may join it.</summary>
    public int Friend { get; init; }

    /// <summary>The object that carries the figure from place to place, if it isn't the figure's own.</summary>
    public string? Carrier { get; init; }

    /// <summary>Flies beside the party.</summary>
    public bool IsPet => Walk == "";

    /// <summary>Demons and beasts are drawn facing left, people facing right.</summary>
    public bool DrawnLeft { get; init; }
}

/// <summary>A figure on the stage. There is one of everybody, whoever shows it: party, fight or story.</summary>
public sealed class Actor
{
    private const float faint = 0.3f;

    public readonly Role Role;
    public readonly Node Node;
    public readonly FigureView Figure;

    /// <summary>Counts his entrances and exits.</summary>
    public int Order;

    /// <summary>Counts his fades.</summary>
    public int Fades;

    /// <summary>He is on his way out.</summary>
    public bool Leaves;

    /// <summary>Where he is walking to, counted from the hero.</summary>
    public float? Goal;

    public Actor(Node scene, Role role)
    {
        Role = role;
        var figure = scene.Find(role.Figure)!;
        Figure = figure.Get<FigureView>()!;
        Node = role.Carrier == null ? figure : scene.Find(role.Carrier)!;
    }

    public bool IsSeen => Figure.Node.Shown && Figure.Alpha > faint && Node.Z > npc_script.hidden_depth;

    /// <summary>Where his face is on the canvas; null if it can't be seen, or lies on the ground.</summary>
    public Head? Head
    {
        get
        {
            if (!IsSeen || (!Role.DrawnLeft && Figure.Animation.EndsWith("die", StringComparison.Ordinal))) return null;
            var face = Figure.Face;
            var (top, bottom) = (Node.World.OnCanvas(Figure.Node, new(face.MidX, -face.Top)), Node.World.OnCanvas(Figure.Node, new(face.MidX, -face.Bottom)));
            return new((top + bottom) / 2, (top.Y - bottom.Y) / 2, Role.IsPet);
        }
    }

    public void Face(Side side)
    {
        if (side != Side.Kept) Node.Scale = new((side == Side.Left) == Role.DrawnLeft ? Role.Size : -Role.Size, Role.Size);
    }

    /// <summary>The other way round.</summary>
    public void Turn() => Node.Scale = Node.Scale with { X = -Node.Scale.X };
}

/// <summary>The circle that a face fills on the canvas.</summary>
public readonly record struct Head(Vector2 Middle, float Radius, bool OfPet)
{
    public float Top => Middle.Y + Radius;
}

/// <summary>A fixed depth, or one counted from somebody's. Larger is farther away.</summary>
public readonly record struct Depth(string? Beside, float Z)
{
    public static readonly Depth BeforeHero = new("player", -0.01f), BehindHero = new("player", 0.04f), Villagers = new(null, -5.7f);

    /// <summary>Beside the hero without hiding his face.</summary>
    public static readonly Depth ShoulderToShoulder = new("player", 0.005f);

    /// <summary>Towering behind the party, also behind a hero who has fallen.</summary>
    public static readonly Depth BehindAll = new(null, -6.4f);

    /// <summary>Fights in front of everybody but a hero who lies on the ground.</summary>
    public static readonly Depth BehindFallen = new(null, -7.03f);

    /// <summary>The hero's own depth in a fight.</summary>
    public static readonly Depth BesideHero = new(null, -7);
}

public enum Side { Kept, Left, Right }
