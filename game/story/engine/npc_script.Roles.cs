/*
 * Maps the names that scenes use to the figure, size, depth and animation names of each actor.
 * Wake turns each entry into one Actor under the same key, and the walks, the village routines and
 * Find look actors up by it. A key renamed here must therefore change in those tables too, or the
 * lookup throws.
 */
namespace AshenBloom.Game;

// Who there is, by the names that the story's scenes use.
public sealed partial class npc_script
{
    /// <summary>
    /// An empty Walk makes a walk leave the current animation alone, both on the way and on
    /// arrival.
    /// </summary>
    private static readonly Dictionary<string, Role> roles = new()
    {
        ["player"] = new("player_skeleton_ani", 175, Depth.BeforeHero, Walk: "run") { Carrier = "player_obj" },
        ["robin"] = Friend(1, "m_"),
        ["elisha"] = Friend(2, ""),
        ["duncan"] = Friend(3, "duncan_"),
        ["aron"] = Friend(4, "aron_"),
        ["kundu"] = Friend(5, "orc_", 145),
        ["orc"] = new("npc_orc", 135, Depth.BeforeHero, "orc_", "hurry"),
        ["pudy"] = new("pet_1", 175, Depth.BeforeHero, Walk: ""),
        ["nero"] = new("pet_2", 175, Depth.BeforeHero, Walk: ""),

        // Their stroll is for the village: in a scene they hurry.
        ["blacksmith"] = Villager("npc_blacksmith_event", "hurry"),
        ["shop"] = Villager("npc_shop", "hurry"),
        ["soldier"] = Villager("soldier_1", "hurry"),
        ["people"] = Villager("npc_people_3", "hurry"),
        ["people_treasure"] = Villager("npc_people_treasure"),
        ["dark"] = Villager("npc_dark_shop"),
        ["ares_people"] = new("npc_people_ares", 210, Depth.BesideHero),

        ["blacksmith_home"] = Villager("npc_blacksmith"),
        ["cloth"] = Villager("npc_cloth"),
        ["soldier_2"] = Villager("soldier_2"),
        ["soldier_3"] = Villager("soldier_3"),
        ["people_1"] = Villager("npc_people_1"),
        ["people_2"] = Villager("npc_people_2"),

        ["king_boss"] = Beast("npc_boss_king", 410, "hurry"),
        ["boss_king_2"] = Beast("boss_king_2", 470, "hurry"),
        ["fire"] = Beast("npc_boss_fire", 400),
        ["lilith"] = Beast("npc_lilith", 470, "hurry"),
        ["mammon"] = Beast("npc_mammon", 470, "hurry"),
        ["ares"] = Beast("npc_ares", 470, "hurry"),
        ["wolf"] = Beast("npc_wolf", 500),
        ["ent"] = Beast("npc_ent", 500),

        // Left over from the fight that a scene follows
        ["boss_king"] = Beast("boss_king", 1) with { Carrier = "boss_set_obj" },
        ["boss_devil"] = Beast("boss_devil", 1) with { Carrier = "boss_set_obj" },
    };

    /// <summary>
    /// The slot also indexes away, which has six entries, so 5 is the highest that fits. Kundu's
    /// row gives "friend_5" and the pace "orc_" + "hurry". For "friend_2", moves_of ignores the
    /// prefix given here and picks one by stage.
    /// </summary>
    private static Role Friend(int slot, string moves, float size = 165) => new("friend_" + slot, size, Depth.BeforeHero, moves, "hurry") { Friend = slot };

    /// <summary>
    /// Only scene walks use this pace; home_life sets "walk" itself.
    /// </summary>
    private static Role Villager(string figure, string walk = "walk") => new(figure, 175, Depth.Villagers, Walk: walk);

    /// <summary>
    /// DrawnLeft swaps the sides in Stage and starts entrances from 700 instead of 600: fire,
    /// entering at 500, is set back 200 more.
    /// </summary>
    private static Role Beast(string figure, float size, string walk = "walk") => new(figure, size, Depth.BehindHero, Walk: walk) { DrawnLeft = true };
}
