namespace AshenBloom.Game;

// Who comes, goes, or takes a place near the hero. A walk ends past its bound; two at once add up.
public sealed partial class npc_script
{
    private const float move_speed = 6;

    // Entrances begin out of sight, and hurry until they are where the walk says.
    private const float off_stage = 600, off_stage_broad = 700;

    private const float path = -6, slope = 2;

    // Behind the hero who lies on the path
    private const float behind_fallen = 30;

    // Below this she hides who she is.
    private const int elisha_unmasks = 200;

    /// <summary>By a companion's slot: how many walks take him his own way. The party waits for his place until they are over.</summary>
    public readonly int[] away = new int[6];

    private enum Rest { Idle, IdleAfterRound, Gone, OutOfSight, None }

    /// <param name="Who">A name among the roles.</param>
    /// <param name="Way">Where to.</param>
    /// <param name="Until">The walk ends past this place, counted from the hero.</param>
    private sealed record Walk(string Who, Side Way, float Until)
    {
        /// <summary>Begins here, counted from the hero; else where the walker stands.</summary>
        public float? From { get; init; }

        /// <summary>The walker is switched on first.</summary>
        public bool Appears { get; init; } = true;

        public Side Face { get; init; } = Way;
        public Side FaceAtEnd { get; init; }
        public Rest End { get; init; }
        public string? Skin { get; init; }

        /// <summary>Without turning his back on the hero.</summary>
        public bool Backwards { get; init; }

        /// <summary>Overrides the role's.</summary>
        public string? Moves { get; init; }

        public float Speed { get; init; } = move_speed;

        /// <summary>Fades with each step, and ends only when nothing is left.</summary>
        public float Fade { get; init; }

        /// <summary>Overrides the role's.</summary>
        public Depth? Depth { get; init; }

        /// <summary>The height at which a companion walks.</summary>
        public float Path { get; init; } = path;
    }

    private static Walk Enter(string who, float from = 500, float until = 250) => new(who, Side.Left, until) { From = from };

    /// <summary>Leaves to the right, and is ready for the next entrance.</summary>
    private static Walk Leave(string who, float until = 600, Side turned = Side.Kept) =>
        new(who, Side.Right, until) { Appears = false, FaceAtEnd = turned, End = Rest.Gone };

    /// <summary>A villager leaves to the left.</summary>
    private static Walk GoHome(string who) => new(who, Side.Left, -500) { Appears = false, End = Rest.OutOfSight };

    /// <summary>To a place behind the hero, as one of the party.</summary>
    private static Walk Join(string who) => new(who, Side.Left, -150) { Appears = false, FaceAtEnd = Side.Right };

    /// <summary>Out of the party, past the hero, and back to face him.</summary>
    private static Walk Front(string who) => new(who, Side.Right, 250) { FaceAtEnd = Side.Left };

    /// <summary>To a place near the hero.</summary>
    private static Walk Take(string who, Side way, float place, Side face = Side.Right) => new(who, way, place) { FaceAtEnd = face };

    /// <summary>Past the hero from behind.</summary>
    private static Walk Pass(string who, float place, Side face = Side.Right) => new(who, Side.Right, place) { From = -400, FaceAtEnd = face };

    private static readonly Dictionary<string, Walk> walks = new()
    {
        ["npc_blacksmith_show_right"] = Enter("blacksmith") with { Skin = "blacksmith_1" },
        ["npc_blacksmith_2_show_right"] = Enter("blacksmith") with { Skin = "blacksmith_2" },
        ["npc_blacksmith_go_left"] = GoHome("blacksmith"),
        ["npc_blacksmith_go_right_and_hide"] = Leave("blacksmith") with { Depth = Depth.BeforeHero },
        ["npc_shop_show_right"] = Enter("shop"),
        ["npc_shop_go_left"] = GoHome("shop"),
        ["npc_dark_shop_show_right"] = Enter("dark"),
        ["npc_dark_shop_go_left"] = GoHome("dark") with { End = Rest.Gone },
        ["npc_soldier_1_show_right"] = Enter("soldier"),
        ["npc_soldier_1_go_left"] = GoHome("soldier"),
        ["npc_extra_show_right"] = Enter("people") with { Skin = "extra_1" },
        ["npc_extra_go_left"] = GoHome("people"),
        ["npc_people_treasure_show_right"] = Enter("people_treasure"),
        ["npc_people_treasure_go_left"] = GoHome("people_treasure"),
        ["pet_1_heal_show_right"] = Enter("pudy"),
        ["pet_2_magic_show_right"] = Enter("nero"),

        ["npc_friend_1_show_right"] = Enter("robin"),
        ["npc_friend_1_obj_go_left"] = Join("robin"),
        ["npc_friend_1_show_left"] = Front("robin"),
        ["npc_friend_1_obj_go_right_and_hide"] = Leave("robin"),
        ["npc_friend_1_obj_go_left_and_hide"] = GoHome("robin") with { End = Rest.Gone },
        ["npc_friend_1_go_player_pos"] = Take("robin", Side.Right, -150) with { Appears = false },
        ["npc_friend_1_go_self_pos"] = Take("robin", Side.Left, -250) with { Appears = false },

        ["npc_friend_2_show_right"] = Enter("elisha"),
        ["npc_friend_2_obj_go_left"] = Join("elisha") with { FaceAtEnd = Side.Kept },
        ["npc_friend_2_show_left"] = Front("elisha"),
        ["npc_friend_2_obj_go_right_player_front_2"] = Pass("elisha", 195) with { Moves = "bad_" },
        ["npc_friend_2_go_right"] = Leave("elisha"),

        ["npc_friend_3_show_right"] = Enter("duncan"),
        ["npc_friend_3_obj_go_left"] = Join("duncan"),
        ["npc_friend_3_show_left"] = Front("duncan"),
        ["npc_friend_3_obj_go_right_player_front"] = Pass("duncan", 100) with { Depth = Depth.ShoulderToShoulder },
        ["npc_friend_3_obj_go_right_player_front_2"] = Take("duncan", Side.Right, 50) with { Depth = Depth.ShoulderToShoulder },
        ["npc_friend_3_obj_go_player_pos_x"] = Take("duncan", Side.Right, -50) with { Depth = Depth.BehindFallen, Path = behind_fallen },
        ["npc_friend_3_obj_go_left_pos_x"] = Take("duncan", Side.Left, -180),
        ["npc_friend_3_obj_go_right_and_hide"] = Leave("duncan"),
        ["npc_friend_3_obj_go_left_and_hide"] = GoHome("duncan") with { End = Rest.Gone },

        ["npc_friend_4_show_right"] = Enter("aron"),
        ["npc_friend_4_obj_go_left"] = Join("aron"),
        ["npc_friend_4_show_left"] = Front("aron"),
        ["npc_friend_4_obj_go_right_player_front_2"] = Take("aron", Side.Right, 200) with { Appears = false },
        ["npc_friend_4_obj_go_right_and_hide"] = Leave("aron"),

        ["npc_friend_5_show_right"] = Enter("kundu", until: 300),
        ["npc_friend_5_obj_go_left"] = Join("kundu"),
        ["npc_friend_5_show_left"] = Front("kundu"),
        ["npc_friend_5_obj_go_right_player_front"] = Pass("kundu", 100) with { Depth = Depth.ShoulderToShoulder },
        ["npc_friend_5_obj_go_right_player_front_2"] = Take("kundu", Side.Right, 50) with { Depth = Depth.ShoulderToShoulder },
        ["npc_friend_5_obj_go_left_pos_x"] = Take("kundu", Side.Left, -10, Side.Left) with { Depth = Depth.BehindFallen, Path = behind_fallen },
        ["npc_friend_5_obj_go_right_and_hide"] = Leave("kundu"),

        ["npc_orc_show_right"] = Enter("orc", until: 330),
        ["npc_orc_go_right"] = Leave("orc"),

        ["npc_boss_king_show_right"] = Enter("king_boss", 700),
        ["npc_boss_king_obj_go_right_and_hide"] = Leave("king_boss", 800, Side.Left),
        ["npc_boss_king_obj_go_right_stage_170"] = new("king_boss", Side.Right, 450) { Appears = false, Face = Side.Kept, Backwards = true },
        ["npc_boss_king_show_right_stage_170"] = new("king_boss", Side.Left, 250) { Appears = false, Depth = Depth.BehindAll },
        ["boss_king_2_obj_go_right_and_hide"] = Leave("boss_king_2", 800, Side.Left),
        ["npc_boss_fire_show_right"] = Enter("fire"),

        ["npc_lilith_show_right"] = Enter("lilith", 700),
        ["npc_lilith_obj_go_right_and_hide"] = Leave("lilith", 800, Side.Left),
        ["npc_lilith_obj_show_left_and_player_pos"] = Pass("lilith", 0) with { Depth = Depth.BehindAll },
        ["npc_lilith_obj_show_left"] = Pass("lilith", 150, Side.Left) with { Depth = Depth.BehindAll },
        ["npc_lilith_obj_go_right_and_right_pos"] = Take("lilith", Side.Right, 250, Side.Left) with { Appears = false },

        ["npc_mammon_show_right"] = Enter("mammon", 700),
        ["npc_mammon_obj_go_right_and_hide"] = Leave("mammon", 800, Side.Left),
        ["npc_mammon_obj_show_left_and_player_pos"] = Pass("mammon", 40) with { Depth = Depth.BehindAll },
        ["npc_mammon_obj_go_right_and_right_pos"] = Take("mammon", Side.Right, 250, Side.Left) with { Appears = false },

        ["npc_ares_show_right"] = Enter("ares", 700),
        ["npc_ares_obj_go_right_and_hide"] = Leave("ares", 800, Side.Left),
        ["npc_ares_obj_show_left_and_player_pos"] = Pass("ares", 0) with { Depth = Depth.BehindAll, Speed = 3 * move_speed },
        ["npc_ares_obj_go_right_and_pos_right"] = Take("ares", Side.Right, 300, Side.Left) with { Depth = Depth.BehindAll },
        ["npc_ares_obj_go_right_and_right"] = new("ares", Side.Right, 450) { Appears = false, Face = Side.Kept, Backwards = true, End = Rest.IdleAfterRound },
        ["npc_ares_obj_go_left_pos_re"] = new("ares", Side.Left, 250) { Appears = false, Face = Side.Kept, End = Rest.IdleAfterRound },

        ["npc_people_ares_show_right"] = Enter("ares_people", 600),
        ["npc_people_ares_go_right_and_pos_right"] = Take("ares_people", Side.Right, 330),
        ["npc_people_ares_obj_go_right_and_hide"] = Leave("ares_people", 800),

        ["npc_wolf_show_right"] = Enter("wolf", 700),
        ["npc_wolf_show_right_2"] = Enter("wolf", 700, 400) with { Depth = new("aron", 0.01f) },
        ["npc_wolf_obj_go_right_and_hide"] = Leave("wolf", 800, Side.Left) with { Depth = new("aron", 0.001f) },
        ["npc_wolf_obj_show_left_and_player_pos"] = Pass("wolf", 5) with { Depth = Depth.BehindAll },

        ["npc_ent_show_right"] = Enter("ent", 550, 300) with { Speed = 0.7f * move_speed },
        ["npc_ent_go_left_and_hide"] = new("ent", Side.Left, 0) { Appears = false, Speed = 0.5f * move_speed, Fade = 0.01f, Depth = Depth.BeforeHero, End = Rest.Gone },
    };

    private IEnumerator walk_corou(Walk walk)
    {
        var actor = actors[walk.Who];
        var (role, node, figure) = (actor.Role, actor.Node, actor.Figure);
        string pace = walk.Backwards ? "retreat" : (walk.Moves ?? moves_of(role)) + role.Walk;
        var depth = walk.Depth ?? role.Depth;
        int way = walk.Way == Side.Left ? -1 : 1;

        // Who comes or leaves does nothing else any more; else two walks might hold him where he is for ever.
        bool leaves = walk.End is Rest.Gone or Rest.OutOfSight;
        if (leaves || walk.From != null) (actor.Order, actor.Leaves) = (actor.Order + 1, leaves);
        else if (actor.Leaves) yield break;
        int order = actor.Order;
        actor.Goal = walk.Until;

        if (walk.Skin != null) figure.Skin = walk.Skin;
        if (walk.Appears) node.Active = true;
        if (walk.From is { } from)
        {
            node.X = player_obj.X + from;
            if (role.Friend > 0) node.Y = path;
            node.Z = depth_of(depth);
        }
        actor.Face(walk.Face);
        if (role.Walk != "") figure.Set(pace, loop: true);
        away[role.Friend]++;
        float late = walk.From == null ? 0 : MathF.Max(0, (role.DrawnLeft ? off_stage_broad : off_stage) - MathF.Abs(walk.From.Value));
        node.X -= late * way;
        float left_behind = 0;
        for (float hero = player_obj.X; !is_there(walk, actor) && left_behind < 1;)
        {
            yield return wait_ani_time;
            if (order != actor.Order) break;
            float hurry = MathF.Min(late, walk.Speed), step = (walk.Speed + hurry) * way;
            late -= hurry;
            // The hero walks on: who leaves to the right keeps ahead of him, or he would walk through the next fight.
            if (walk is { End: Rest.Gone, Way: Side.Right } && player_act.player_go_right_bool) step += player_obj.X - hero;
            hero = player_obj.X;
            // In the party some stand farther back; on his own way everybody is on the path.
            float rise = role.Friend > 0 ? Math.Clamp(walk.Path - node.Y, -slope, slope) : 0;
            node.Glide(new(node.X + step, node.Y + rise, depth_of(depth)), wait_ani_time.Seconds);
            if (walk.Fade > 0) figure.Alpha -= walk.Fade;
            // Whoever still walks home when the party goes on fades with the old scenery.
            if (leaves && walk.Way == Side.Left && player_act.player_go_right_bool) figure.Alpha = 1 - (left_behind += bg_repeat_script.FadeStep);
        }
        if (left_behind > 0) figure.Alpha = 1;
        away[role.Friend]--;
        if (order != actor.Order) yield break;
        (actor.Leaves, actor.Goal) = (false, null);

        actor.Face(walk.FaceAtEnd);
        switch (walk.End)
        {
            // Whoever has begun something else on the way isn't stopped.
            case Rest.Idle when role.Walk != "" && figure.Animation == pace:
                figure.Set((walk.Moves ?? moves_of(role)) + "idle", loop: true);
                break;
            case Rest.IdleAfterRound:
                figure.Queue(moves_of(role) + "idle", loop: true);
                break;
            case Rest.OutOfSight:
                node.Z = hidden_depth;
                break;
            case Rest.Gone:
                node.Active = false;
                if (walk.Fade > 0) figure.Alpha = 0;
                game_manager.friend_get_bool[role.Friend] = 0;
                break;
        }
    }

    private static string moves_of(Role role) =>
        role.Figure != "friend_2" ? role.Moves : game_manager.stage_num >= elisha_unmasks ? "g_" : "bad_";

    // The hero may walk on: he is looked for anew each time.
    private static bool is_there(Walk walk, Actor actor)
    {
        float way = actor.Node.X - player_obj.X;
        return (walk.Way == Side.Left ? way < walk.Until : way > walk.Until) && (walk.Fade == 0 || actor.Figure.Alpha < 0.04f);
    }

    private float depth_of(Depth depth) => depth.Beside == null ? depth.Z : actors[depth.Beside].Node.Z + depth.Z;
}
