namespace AshenBloom.Game;

// The village between two fights: who stands there, and how they pass the time.
public sealed partial class npc_script
{
    // Scenes after which somebody has moved in
    private const int smith_stage = 1, shop_stage = 3, soldier_stage = 8, new_smith_stage = 498;

    /// <param name="Home">Where he is found after a fight, in units of the world.</param>
    /// <param name="Low">He goes no farther left,</param>
    /// <param name="High">and no farther right.</param>
    /// <param name="Shortest">Seconds of a walk, at least.</param>
    /// <param name="Longest">Less than this many.</param>
    /// <param name="Pause">Rest after a walk, in shares of its length.</param>
    private sealed record Wanderer(float Home, float Low, float High, float Depth, int Shortest = 1, int Longest = 3, float Pause = 1)
    {
        /// <summary>The first walk leads to where the others are.</summary>
        public Side First { get; init; }
    }

    private static readonly Dictionary<string, Wanderer> wanderers = new()
    {
        ["blacksmith_home"] = Around(-350, home_depth),
        ["cloth"] = Around(-800, home_depth),
        ["shop"] = Around(600, home_depth),
        ["soldier"] = Around(1100, home_depth),
        ["soldier_3"] = Around(600, home_depth + 0.04f),
        ["people_1"] = new(-900, -1100, 300, people_depth, 5, 10, 0.5f) { First = Side.Right },
        ["people_2"] = new(-550, -600, 500, people_depth, 5, 10, 0.5f),
        ["people"] = new(700, -200, 900, people_depth, 5, 10, 0.5f) { First = Side.Left },
    };

    private static Wanderer Around(float home, float depth) => new(home, home - 200, home + 200, depth);

    private static readonly string[] villagers = ["people_1", "people_2", "people"];
    private static readonly string[] gone_in_fights = [.. wanderers.Keys, "soldier_2", "blacksmith", "orc", "dark"];

    // What each of them does now; it ends when something new begins.
    private readonly Dictionary<string, Routine> lives = [];

    /// <summary>The village as the story has left it.</summary>
    public void npc_set_void() => Run(npc_set());

    private IEnumerator npc_set()
    {
        yield return new Wait(0.05f);
        int told = game_manager.event_ok_count;
        if (told >= smith_stage)
        {
            actors["blacksmith_home"].Figure.Skin = told >= new_smith_stage ? "blacksmith_2" : "blacksmith_1";
            move_in("blacksmith_home");
            if (game_manager.blacksmith_making_now != 0) blacksmith_work_play();
        }
        if (told >= shop_stage) move_in("shop");
        if (told >= soldier_stage) move_in("soldier");
        move_in("cloth");

        bool first_day = game_manager.intro_chk <= 1;
        if (first_day) stand("soldier", 80, home_depth);
        stand("soldier_2", first_day ? 280 : 1450, first_day ? home_depth : people_depth);
        actors["soldier_2"].Node.Active = true;

        bool quiet = game_manager.player_level < 2;
        if (game_manager.intro_chk >= 3)
        {
            people_set();
            move_in("soldier_3");
        }
        foreach (string who in villagers) actors[who].Node.Active = !quiet;
        stand("dark", 1870, people_depth);
    }

    // Three of the five, never twice the same
    private void people_set()
    {
        List<string> skins = ["extra_1", "extra_2", "extra_3", "extra_4", "extra_5"];
        foreach (string who in villagers)
        {
            int pick = Random.Whole(0, skins.Count);
            actors[who].Figure.Skin = skins[pick];
            skins.RemoveAt(pick);
            move_in(who);
        }
    }

    private void move_in(string who)
    {
        actors[who].Node.Active = true;
        stand(who, wanderers[who].Home, wanderers[who].Depth);
        live(who, home_life(who, wanderers[who]));
    }

    private void stand(string who, float x, float depth) => (actors[who].Node.X, actors[who].Node.Z) = (x, depth);

    private void live(string who, IEnumerator life)
    {
        if (lives.TryGetValue(who, out var before)) before.Stop();
        lives[who] = Run(life);
    }

    /// <summary>A fight begins: the village is empty.</summary>
    public void npc_all_hide()
    {
        foreach (var life in lives.Values) life.Stop();
        foreach (string who in gone_in_fights) actors[who].Node.Active = false;
        home_ui_script.dark_shop_open_bool = false;
    }

    /// <summary>Nobody knows the reborn hero yet.</summary>
    public void npc_people_hide()
    {
        foreach (string who in villagers) actors[who].Node.Active = false;
    }

    private Side draw_side() => Random.Whole(-10, 10) < 1 ? Side.Left : Side.Right;

    // A pause, a stroll, a pause ...
    private IEnumerator home_life(string who, Wanderer place)
    {
        var actor = actors[who];
        var side = draw_side();
        actor.Face(side);
        actor.Figure.Set("idle", loop: true);
        yield return new Wait(Random.Whole(1, 3));
        if (place.First != Side.Kept) side = place.First;
        while (true)
        {
            int seconds = Random.Whole(place.Shortest, place.Longest);
            double until = Time.Now + seconds;
            actor.Face(side);
            actor.Figure.Set("walk", loop: true);
            do
            {
                actor.Node.Glide(actor.Node.Place with { X = actor.Node.X + (side == Side.Left ? -1 : 1) }, wait_ani_time.Seconds);
                yield return wait_ani_time;
            }
            while (Time.Now < until && (side == Side.Left ? actor.Node.X >= place.Low : actor.Node.X <= place.High));
            actor.Figure.Set("idle", loop: true);
            yield return new Wait(seconds * place.Pause);
            side = draw_side();
        }
    }

    /// <summary>The smith goes to his anvil and stays there while something is being made.</summary>
    public void blacksmith_work_play() => live("blacksmith_home", blacksmith_work());

    private IEnumerator blacksmith_work()
    {
        var smith = actors["blacksmith_home"];
        stand("blacksmith_home", wanderers["blacksmith_home"].Home, home_depth);
        smith.Face(Side.Right);
        smith.Figure.Set("blacksmith_work", loop: true);
        while (game_manager.blacksmith_making_now != 0) yield return new Wait(1);
        yield return home_life("blacksmith_home", wanderers["blacksmith_home"]);
    }
}
