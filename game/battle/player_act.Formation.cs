using System.Numerics;

namespace AshenBloom.Game;

// Where the party stands around the hero: a group portrait in which every face is seen.
public sealed partial class player_act
{
    private const float friend_scale = 165, kundu_scale = 145, pet_scale = 150;
    private const float near_depth = 0.007f, far_depth = 0.011f, pet_depth = 0.012f, summon_depth = 0.05f;

    // From the hero on. One or two companions walk in a row with him.
    private static readonly int[] one_row = [2, 3, 5, 4, 1];
    private const float row_spacing = 122;

    // More of them make two rows: the first two stand near, and the others look over their heads.
    private static readonly int[] near_first = [2, 1, 3, 5, 4];
    private static readonly Stand[] two_rows = [.. near(112, 226), .. far(98, 200, 304)];

    // The pets fly side by side, clear of the faces: how high, and how much farther back than their liveliness keeps them
    private const float over_hero = 245, over_friends = 330;
    private static readonly float[] pet_behind = [0, -40, 8, 48];

    // A summon's face is where they would fly, so they go ahead over the hero.
    private static readonly (float Height, float Behind)[] beside_summon = [default, (300, -22), (306, -124), (396, -72)];

    // From the picture's left edge, before the leaves that hang there. One who is still a stranger comes down to speak.
    private static readonly float[] listen_x = [0, 230, 95, 350, 0];
    internal const float aloft = 530;
    private const float listen_height = 622, under_counters = 562, listen_speed = 4, listen_slack = 15, most_hurry = 4, before_leaves = -9.6f, stranger_height = 90;

    private const float beside_size = 0.86f, beside_speed = 8, beside_rise = 3;

    // Behind the party a summon stands farther back and on higher ground, each body so that its face is free.
    private static readonly (float Behind, float Up)[] summon_stand = [default, (82, 96), (85, 158), (72, 92), (60, 92)];

    // Behind one row half of that is enough.
    private const float one_row_share = 0.5f;

    private readonly record struct Stand(float Behind, float Up = 0, float Size = 1);

    private readonly Stand[] friend_stand = new Stand[6];

    private static bool crowd => friend_total > 2;

    /// <summary>How far left of the middle the hero stands in the village: a crowd behind him needs the room.</summary>
    internal float beside_camera => crowd ? 40 : friend_total > 1 ? 65 : 100;

    private static IEnumerable<Stand> near(params float[] behind) => behind.Select(x => new Stand(x, -72, 0.95f));
    private static IEnumerable<Stand> far(params float[] behind) => behind.Select(x => new Stand(x, 88, 0.88f));

    private void friend_rows_set()
    {
        int place = 0;
        float next = 0;
        foreach (int num in (crowd ? near_first : one_row).Where(is_here))
        {
            friend_stand[num] = crowd ? two_rows[place++] : new(MathF.Max(next, friend_x_pos[num]));
            next = friend_stand[num].Behind + row_spacing;
        }
    }

    /// <summary>The party is at the hero's side at once, wherever he has appeared.</summary>
    private void party_join() => formation(1);

    private void formation(float time)
    {
        float side = facing_left ? -1 : 1;
        for (int i = 1; i < friend_obj.Length; i++)
        {
            if (game_manager.friend_get_bool[i] != 1 || npc_script.instance.away[i] > 0) continue;
            var (behind, up, size) = friend_stand[i];
            float scale = size * (i == 5 ? kundu_scale : friend_scale);
            follow(friend_obj[i], side, scale, behind, friend_speed, (up < 0 ? near_depth : far_depth) - behind * 1e-5f, time);
            friend_obj[i].Y = Ease(friend_obj[i].Y, ground + up, friend_speed, time);
        }
        pet_follow(1, side, 10 * ran_pet_skill_speed + 50, ran_pet_heal_speed, time);
        pet_follow(2, side, 10 * ran_pet_heal_speed + 100, ran_pet_skill_speed, time);
        pet_follow(3, side, 10 * ran_pet_dragon_speed + 150, ran_pet_dragon_speed, time);
    }

    private static float pet_height => friend_total > 0 ? over_friends : over_hero;

    private void pet_follow(int pet, float side, float distance, float speed, float time)
    {
        if (game_manager.pet_level[pet] == 0) return;
        var node = pet_obj[pet];
        if (game_manager.summon_active_bool)
        {
            var (height, behind) = beside_summon[pet];
            follow(node, side, pet_scale * beside_size, behind, beside_speed, pet_depth, time);
            node.Y = Ease(node.Y, height, beside_rise, time);
            return;
        }
        follow(node, side, pet_scale, distance + pet_behind[pet], speed, pet_depth, time);
        node.Y = Ease(node.Y, MathF.Max(pet_height, pet_y_pos[pet]), 1, time);
    }

    // While others speak the pets listen from the corner of the picture, clear of the bubbles. They leave it to a banner.
    private void pets_listen(float time)
    {
        var story = event_script.instance;
        bool below = story.BannerShows || story.Speaker is { Role.IsPet: true };
        float height = gold_get_script.instance.drops_fly ? under_counters : listen_height;
        float edge = camera_obj.X - main_camera.HalfHeight * Canvas.Width / Canvas.Height;
        for (int i = 1; i < pet_obj.Length; i++)
        {
            var node = pet_obj[i];
            bool stranger = i < 3 && game_manager.pet_level[i] == 0;
            var place = new Vector3(node.X, stranger ? stranger_height : MathF.Max(pet_height, pet_y_pos[i]), player_obj.Z + 0.03f);
            if (!below && !stranger) place = new(edge + listen_x[i], height, before_leaves);
            // They keep up with a view that makes room for a guest.
            float hurry = Math.Clamp((place.X - node.X) / listen_slack, 1, most_hurry);
            node.Place = place with { X = Ease(node.X, place.X, hurry * listen_speed, time), Y = Ease(node.Y, place.Y, listen_speed, time) };
        }
    }

    private void follow(Node who, float side, float scale, float distance, float speed, float depth, float time)
    {
        who.Scale = new(side * scale, scale);
        float place = player_obj.X - side * distance;
        // In a chase nobody is left behind.
        if (battle_ready == 1) speed *= MathF.Max(1, (place - who.X) / far_behind);
        who.Place = new(Ease(who.X, place, speed, time), who.Y, player_obj.Z + depth);
    }

    // To strike it leaves its place for the street.
    private void summon_follow(float time)
    {
        var (behind, up) = summon_pos_x > 0 ? summon_stand[summon_type] : default;
        float share = crowd ? 1 : friend_total > 0 ? one_row_share : 0;
        summon_obj.Place = new(Ease(summon_obj.X, player_obj.X - summon_pos_x - share * behind, summon_speed, time),
            Ease(summon_obj.Y, ground + share * up, summon_speed, time), player_obj.Z + summon_depth);
    }
}
