namespace AshenBloom.Game;

/// <summary>
/// The people of the village and the actors of the story. What they do has a name that the story's scenes call:
/// most of it is a row in the table of walks.
/// </summary>
public sealed partial class npc_script : Single<npc_script>
{
    internal const float hidden_depth = -100;
    private const float home_depth = -8.7f, people_depth = -8.68f;

    // Room that people and beasts take before and behind their place
    private const float elbow_room = 105, weapon_room = 150, beast_front = 140, beast_back = 260;

    /// <summary>One movement: a walker takes one step each time.</summary>
    private readonly Wait wait_ani_time = new(0.033f);
    private readonly Wait wait_01 = new(0.1f);

    private readonly Dictionary<string, Actor> actors = [];

    private static Node player_obj => player_act.instance.player_obj;

    protected override void Wake()
    {
        base.Wake();
        foreach (var (name, role) in roles) actors[name] = new(World.Root, role);
    }

    protected override void Start()
    {
        foreach (string name in (string[])["blacksmith_home", "shop", "soldier", "soldier_3"]) actors[name].Node.Active = false;
        Run(npc_set());
    }

    public static IEnumerable<string> Everybody => roles.Keys;

    /// <summary>Someone whom the story's scenes know, such as "robin".</summary>
    public Actor Find(string name) => actors[name];

    public Actor? TryFind(string name) => actors.GetValueOrDefault(name);

    /// <summary>From the hero to the next one before him who isn't of his party.</summary>
    public float FoeAway => actors.Values
        .Where(actor => actor.Node.Shown && actor.Node.Z > hidden_depth && actor.Node.X > player_obj.X && game_manager.friend_get_bool[actor.Role.Friend] == 0)
        .Select(actor => actor.Node.X - player_obj.X).DefaultIfEmpty().Min();

    /// <summary>The faces of all who can be seen. Pets who are still in the way make room by themselves.</summary>
    internal void HeadsSeen(List<Head> heads)
    {
        heads.Clear();
        foreach (var actor in actors.Values)
            if ((!actor.Role.IsPet || actor.Node.Y > player_act.aloft) && actor.Head is { } head) heads.Add(head);
    }

    /// <summary>How far those on the stage reach to both sides of the hero. Who is on his way counts from where he will stand.</summary>
    internal (float Left, float Right) Stage()
    {
        var stage = (Left: -elbow_room, Right: elbow_room);
        foreach (var actor in actors.Values)
        {
            if (actor.Role.IsPet || actor.Leaves || !actor.IsSeen) continue;
            float place = actor.Goal ?? actor.Node.X - player_obj.X;
            if (MathF.Abs(place) > off_stage) continue;
            var (front, back) = actor.Role.DrawnLeft ? (beast_front, beast_back) : (elbow_room, weapon_room);
            bool left = actor.Node.Scale.X > 0 == actor.Role.DrawnLeft;
            stage.Left = MathF.Min(stage.Left, place - (left ? front : back));
            stage.Right = MathF.Max(stage.Right, place + (left ? back : front));
        }
        return stage;
    }

    /// <summary>Does what has this name, such as "npc_friend_1_show_right". Nobody waits for it.</summary>
    public void Act(string name)
    {
        if (walks.TryGetValue(name, out var walk)) Run(walk_corou(walk));
        else acts[name](this);
    }

    public static bool Knows(string name) => walks.ContainsKey(name) || acts.ContainsKey(name);
}
