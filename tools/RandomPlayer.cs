/*
 * Plays the game with random input and throws a Fault as soon as a rule of the game is broken.
 * Play repeats Act, and after every so many acts runs directed probes: go home, inspect the
 * village, begin a fight, land blows. Time passes only through Tick, which also raises logged
 * errors, restarts a game that has quit and calls Check. Start builds a world over the current
 * store; End replaces both with what was last written. All chance comes from one seeded generator,
 * and Story and State describe what led to a fault.
 */
using System.Globalization;
using AshenBloom.Engine;
using AshenBloom.Game;
using SkiaSharp;

namespace AshenBloom.Tools;

/// <summary>Somebody who taps, drags and presses whatever he likes, leaves when he likes and comes back days later, and tells what he finds broken.</summary>
internal sealed class RandomPlayer : IDisposable
{
    /// <summary>The player has met something that must never be.</summary>
    public sealed class Fault(string message) : Exception(message);

    // What was flushed last is all that a killed program leaves behind.
    private sealed class Disk : PreferenceStore
    {
        private static readonly string[] Money = ["GOLD_TOTAL", "IRON_TOTAL", "KEY_TOTAL", "GEM_TOTAL", "RED_GEM_TOTAL", "dollar"];
        /// <summary>
        /// The values as text at the previous write; each write is compared with them.
        /// </summary>
        private Dictionary<string, string> _before = [];

        public string Written = "";

        /// <summary>What was paid and brought nothing, as far as the save tells.</summary>
        public string Lost = "";

        /// <summary>
        /// Looks for a payment without a return. If GOLD_TOTAL falls from 500 to 400 and nothing
        /// else changes but a key with TIME in its name, Lost is set; any other changed key counts
        /// as the return. Check reads Lost and throws, so nothing is thrown in the middle of a
        /// write.
        /// </summary>
        protected override void Write()
        {
            base.Write();
            Written = Export();
            var now = Keys.ToDictionary(key => key, GetString);
            string[] changed = [.. now.Keys.Where(key => now[key] != _before.GetValueOrDefault(key, ""))];
            string[] paid = [.. changed.Where(key => Money.Contains(key) && Amount(now[key]) < Amount(_before.GetValueOrDefault(key)))];
            // The abyss and the dungeons take their entry and leave nothing behind, and a new enchantment may be the old one.
            decimal spent = paid.Length == 1 ? Amount(_before.GetValueOrDefault(paid[0])) - Amount(now[paid[0]]) : 0;
            // Only a payment in a single currency can be an entry: keys in any number, exactly 300
            // of GEM_TOTAL or exactly 500 of RED_GEM_TOTAL. If two currencies fall at once, spent
            // stays 0 and no pattern fits.
            bool entry = paid is ["KEY_TOTAL"] || (paid is ["GEM_TOTAL"] && spent == 300) || (paid is ["RED_GEM_TOTAL"] && spent == 500);
            if (paid.Length > 0 && !entry && !changed.Except(paid).Any(key => !key.Contains("TIME", StringComparison.OrdinalIgnoreCase)))
                Lost = string.Join(' ', paid.Select(key => $"{key} {_before.GetValueOrDefault(key)} to {now[key]}"));
            _before = now;
        }

        private string GetString(string key) => Convert.ToString(Get(key), CultureInfo.InvariantCulture) ?? "";
        /// <summary>
        /// Missing or unreadable text counts as 0, so a currency first seen with a positive amount
        /// is no payment.
        /// </summary>
        private static decimal Amount(string? text) => decimal.TryParse(text, CultureInfo.InvariantCulture, out var amount) ? amount : 0;
    }

    private const float PatienceInSeconds = 15; // a boss may begin one command attack after the other
    private const int RememberedActs = 40;

    /// <summary>
    /// Keys of labels, not names of buttons: IsExit compares them with the first label key found
    /// inside a button.
    /// </summary>
    private static readonly string[] ClosingTexts =
    [
        "btn_game_end_pop_close_text", "btn_option_ok_text", "btn_artifact_pop_close_text", "btn_auto_no_text", "btn_auto_pop_close_text", "btn_homeback_text", "bonus_pop_btn_text",
        "shop_no_gem_btn_text", "shop_buy_btn_no_text", "btn_state_info_pop_close_text", "dungeon_close_btn_text", "common.take", "reset.keep",
        "next_btn_text", "next_btn_all_black_text",
    ];

    /// <summary>
    /// Names of figures that may stand in the village. HomeCheck also allows pets, by their prefix,
    /// and the friends already won.
    /// </summary>
    private static readonly string[] AtHomeHere =
    [
        "player_skeleton_ani", "npc_blacksmith", "npc_cloth", "npc_shop", "npc_dark_shop", "soldier_1", "soldier_2", "soldier_3", "npc_people_1", "npc_people_2", "npc_people_3",
    ];

    /// <summary>
    /// Names of buttons that must be within reach at home; HomeCheck adds the menu tiles it finds
    /// in the tree.
    /// </summary>
    private static readonly string[] HomeButtons =
    [
        "menu_battle", "world_boss_btn_obj", "state_btn", "option_btn", "gifts_btn", "statue_btn", "mail_btn",
    ];

    /// <summary>
    /// Acts, frame lengths and the seeds of new worlds are all drawn from here, so one more or one
    /// fewer draw changes everything that follows for a given seed.
    /// </summary>
    private readonly Random _random;
    private readonly Queue<string> _acts = new();
    private Disk _store = new();
    private readonly Func<World, Action<double>> _show;
    private World _world = null!;
    private Action<double> _pass = null!;
    /// <summary>
    /// The device time at which the current world's Real was 0. The device clock is this plus Real,
    /// so Leave adds only the jump, while End must add Real as well.
    /// </summary>
    private DateTimeOffset _clock = new(2026, 3, 14, 20, 0, 0, TimeSpan.FromHours(2));
    /// <summary>
    /// Counted in the world's Real time, like the patience it is measured against.
    /// </summary>
    private double _strangeSince;
    private string _strange = "", _error = "";

    /// <param name="show">Shows each new world, and answers what lets time pass in it; without one, nobody looks.</param>
    public RandomPlayer(int seed, IEnumerable<KeyValuePair<string, object>> save, Func<World, Action<double>>? show = null)
    {
        _random = new Random(seed);
        _show = show ?? (static world =>
        {
            world.Unseen = true;
            return world.Tick;
        });
        // A save may hold only int and string values; the cast throws on anything else.
        foreach (var (key, value) in save)
            if (value is int number) _store.Set(key, number);
            else _store.Set(key, (string)value);
        // Must come before Start: it fills Written, so a game killed before its own first write
        // still comes back with the given save.
        _store.Flush();
        Start();
    }

    public World World => _world;
    public string Saved => _store.Written;

    /// <summary>His blows fell anything.</summary>
    public bool Mighty { get; init; }

    /// <summary>He begins the game anew, too.</summary>
    public bool Bold { get; init; }

    /// <summary>He presses buttons with these in their names more often.</summary>
    public string[] Likes { get; init; } = [];

    /// <summary>The last things done, the newest at the end.</summary>
    public string Story => string.Join("\n  ", _acts);

    private void Start()
    {
        // The old world goes before the new one is built; on the first call there is none.
        _world?.Dispose();
        _world = GameWorld.Create(GameWorld.FindFolder(), _store, _random.Next());
        _pass = _show(_world);
        // Copies, so that this world's clock doesn't follow when the field moves on. Whoever
        // changes _clock for a running world must therefore set Device again, as Leave does.
        var clock = _clock;
        var world = _world;
        _world.Time.Device = () => clock.AddSeconds(world.Time.Real);
        // The handler only remembers the line; Tick throws it once the time step is over, outside
        // the game's own code.
        _world.Log.Written += line =>
        {
            // The store in memory has no folder for copies.
            if (line.StartsWith("Error", StringComparison.Ordinal) && !line.Contains("cloud folder")) _error = line;
        };
        // An oddity of the last world must not use up patience in this one.
        _strange = "";
        _world.Open("play");
    }

    /// <summary>Does so many things and looks after each whether all is well; now and then he wants to go home and fight.</summary>
    public void Play(int acts, int rest = 100)
    {
        // Counting from 1 puts the probes after a full round of acts: with a rest of 100, 250 acts
        // are probed after 100 and 200.
        for (int i = 1; i <= acts; i++)
        {
            Act();
            if (i % rest != 0) continue;
            if (!GoHome()) throw new Fault("there is no way home: " + State);
            HomeCheck();
            if (!Fight()) throw new Fault("no fight begins: " + State);
            // Once a fight has begun, the people of the village must be gone, unless a scene of
            // the story is showing.
            string[] villagers = [.. Figures.Where(name => name.StartsWith("npc_") || name.StartsWith("soldier_"))];
            if (villagers.Length > 0 && !Told) throw new Fault($"in the fight stands {string.Join(' ', villagers)}; {State}");
            if (!Hurts()) throw new Fault("blows do nothing: " + State);
        }
    }

    private void Act()
    {
        // Each arm takes what the ones above leave, so the difference of two bounds is the weight
        // in percent: 38 for buttons, 24 for blows, 2 for leaving, 1 for ending the game, 6 for
        // waiting.
        switch (_random.Next(100))
        {
            case < 38: PressAny(); break;
            case < 44: TapAnywhere(); break;
            case < 50: Drag(); break;
            case < 55: Hit(Key.Back); break;
            case < 60: Hit((Key)_random.Next(Enum.GetValues<Key>().Length)); break;
            case < 66: TwoAtOnce(); break;
            case < 90: Strike(_random.Next(1, 25)); break;
            // Five seconds away comes up twice in five; the others are over an hour, over two
            // days, and a clock set back by nearly two hours.
            case < 92: Leave(_random.Next(5) switch { 0 or 1 => 5, 2 => 4000, 3 => 200000, _ => -7000 }); break;
            // If nothing is being written the guard fails, and the same number falls to the next
            // arm, which takes the keyboard away. The texts try a plain letter, a tag with a
            // format placeholder, and forty wide characters.
            case < 93 when _world.Writing != null:
                string text = _random.Next(3) switch { 0 => "x", 1 => "<b>{0}", _ => new string('国', 40) };
                Note("types " + text);
                _world.Keys.Type(text);
                break;
            case < 93:
                Note("loses the keyboard");
                _world.LoseKeyboard();
                break;
            case < 94: End(); break;
            default: Wait(_random.Next(1, 8)); break;
        }
        // The product of two draws favours short pauses: half a second on average, never as much
        // as two.
        Wait(_random.NextDouble() * _random.NextDouble() * 2);
    }

    private void Note(string act)
    {
        _acts.Enqueue($"{_world.Time.Real:0.0} {act}");
        if (_acts.Count > RememberedActs) _acts.Dequeue();
    }

    /// <summary>
    /// One frame length is drawn for the whole wait, 1/60 s in six cases of eight; besides that,
    /// about one tick in 500 takes a quarter of a second.
    /// </summary>
    private void Wait(double seconds)
    {
        // Some machines are slow, and all of them sometimes.
        double frame = _random.Next(8) switch { 0 => 1 / 30.0, 1 => 1 / 12.0, _ => 1 / 60.0 };
        for (double end = _world.Time.Real + seconds; _world.Time.Real < end;) Tick(_random.Next(500) == 0 ? 0.25 : frame);
    }

    private void Tick(double seconds)
    {
        _pass(seconds);
        // Comes before the request to quit, or End would start a new world before the error is
        // reported.
        if (_error != "") throw new Fault(_error);
        // End replaces _world, so the lines below already look at the new one.
        if (_world.QuitAsked) End();
        else if (_world.SceneName == "play") Check();
        else _strange = "";
        // A world that stays in the load scene is sent on to play at frame 599, 1199 and so on.
        if (_world.SceneName == "load" && _world.Time.Frame % 600 == 599) _world.Open("play");
    }

    /// <summary>
    /// Buttons a player could really press: enabled, with their middle on the 720 x 1280 canvas,
    /// whose origin is its centre, and not covered, since the control found at that point must be
    /// the button itself. Each enumeration walks the tree anew, so take an array before counting
    /// and indexing.
    /// </summary>
    private IEnumerable<Button> Shown => _world.Root.Tree().Where(n => n.Shown).Select(n => n.Get<Button>()).OfType<Button>()
        .Where(b => b.Interactable && _world.OnCanvas(b.Node) is var at && MathF.Abs(at.Y) < 640 && MathF.Abs(at.X) < 360 && _world.ControlAt(at) == b);

    private void PressAny()
    {
        // Whoever really wants to can begin the game anew; here it would end the long ones.
        var buttons = Shown.Where(b => Bold || b.Node.Name != "reset_yes_btn").ToArray();
        // Half the time the choice narrows to the liked buttons; if none of them shows, all stay
        // in play.
        if (Likes.Length > 0 && _random.Next(2) == 0 && buttons.Where(b => Likes.Any(b.Node.Name.Contains)).ToArray() is { Length: > 0 } liked) buttons = liked;
        if (buttons.Length > 0) Press(buttons[_random.Next(buttons.Length)]);
    }

    private void Press(Button button)
    {
        // Noted before the tap, which may change the tree the name is read from. The tap goes to a
        // point on the canvas, so it passes the same hit test as a player's finger.
        Note("presses " + Path(button.Node));
        var at = _world.OnCanvas(button.Node);
        _world.Tap(at.X, at.Y);
        Tick(1 / 60.0);
    }

    /// <summary>
    /// A nameless node is described by the first label key or sprite inside it and the names of two
    /// ancestors.
    /// </summary>
    private static string Path(Node node) => node.Name != "" ? node.Name
        : $"{node.Tree().Select(n => n.Get<Label>()?.Key ?? n.Get<Picture>()?.Sprite).FirstOrDefault(t => !string.IsNullOrEmpty(t))} in {node.Parent?.Name} in {node.Parent?.Parent?.Name}";

    /// <summary>
    /// Each reading gives a new point; the upper bounds 360 and 640 themselves are never drawn.
    /// </summary>
    private (float X, float Y) Anywhere => (_random.Next(-360, 360), _random.Next(-640, 640));

    private void TapAnywhere()
    {
        var (x, y) = Anywhere;
        Note($"taps {x},{y}");
        _world.Tap(x, y);
        Tick(1 / 60.0);
    }

    private void Drag()
    {
        var ((x, y), (toX, toY)) = (Anywhere, Anywhere);
        Note($"drags {x},{y} to {toX},{toY}");
        _world.Pointer(PointerAct.Down, x, y);
        // Eight even steps with a frame before each: from 0 to 80 the pointer passes 10, 20 and so
        // on, and rests at 80 for a frame before it is lifted.
        for (int i = 1; i <= 8; i++)
        {
            Tick(1 / 30.0);
            _world.Pointer(PointerAct.Move, x + (toX - x) * i / 8, y + (toY - y) * i / 8);
        }
        Tick(1 / 60.0);
        _world.Pointer(PointerAct.Up, toX, toY);
        Tick(1 / 60.0);
    }

    // Two taps before the next frame
    private void TwoAtOnce()
    {
        var buttons = Shown.Where(b => Bold || b.Node.Name != "reset_yes_btn").ToArray();
        if (buttons.Length < 2) return;
        // Drawn independently, so both may be the same button, which makes a double tap.
        Button first = buttons[_random.Next(buttons.Length)], second = buttons[_random.Next(buttons.Length)];
        Note($"presses {Path(first.Node)} and {Path(second.Node)} at once");
        // Both points are taken before the first tap, which may move or close the second button.
        foreach (var at in new[] { _world.OnCanvas(first.Node), _world.OnCanvas(second.Node) }) _world.Tap(at.X, at.Y);
        Tick(1 / 60.0);
    }

    private void Hit(Key key)
    {
        Note("hits " + key);
        Type(key);
    }

    /// <summary>
    /// Holds the key down for one frame. It leaves no note, so a series of blows doesn't push the
    /// other acts out of the story.
    /// </summary>
    private void Type(Key key)
    {
        _world.Keys.Down(key);
        Tick(1 / 60.0);
        _world.Keys.Up(key);
    }

    private void Strike(int times)
    {
        Note($"strikes {times} times");
        // For the mighty, the monster's health is cut before each blow to damage_total, but at
        // least 1: with 900 left and a damage of 40 it becomes 40.
        for (int i = 0; i < times; i++)
        {
            // The mighty see the whole story.
            if (Mighty) battle_ui_script.hp_monster_now = Math.Min(battle_ui_script.hp_monster_now, Math.Max(1, game_manager.damage_total));
            // While command_attack_step is above 0 the side comes from the list of that command
            // attack, otherwise from the current command; 0 asks for Left, anything else for
            // Right. One press in thirty is Left regardless, which is a mistake only where Right
            // was asked.
            int arrow = game_manager.command_attack_step, side = arrow > 0 ? game_manager.instance.command_attack_what[arrow] : game_manager.command_now_num;
            Type(_random.Next(30) == 0 || side == 0 ? Key.Left : Key.Right);
            Wait(0.12);
        }
    }

    /// <summary>
    /// Minimising tells the world that it is paused and has lost focus; sleep tells it nothing, and
    /// the clock simply jumps. The clock moves between pause and return, so the world already sees
    /// the later time when it wakes.
    /// </summary>
    private void Leave(double seconds)
    {
        bool sleeps = _random.Next(3) == 0; // with the window open
        Note($"{(sleeps ? "puts the computer to sleep" : "minimises")} for {seconds} s");
        if (!sleeps)
        {
            _world.Pause(true);
            _world.Focus(false);
        }
        _clock = _clock.AddSeconds(seconds);
        var (clock, world) = (_clock, _world);
        _world.Time.Device = () => clock.AddSeconds(world.Time.Real);
        if (!sleeps)
        {
            _world.Pause(false);
            _world.Focus(true);
        }
        Tick(1 / 60.0);
    }

    // Closed properly, or killed with what was written last
    private void End()
    {
        // A game that asked to quit is always closed properly; otherwise it is killed half the
        // time.
        bool killed = !_world.QuitAsked && _random.Next(2) == 0;
        // From 1 second to 100000, a little over a day, in powers of ten.
        double later = Math.Pow(10, _random.Next(6));
        Note($"{(killed ? "is killed" : "closes the game")} and comes back {later} s later");
        _clock = _clock.AddSeconds(_world.Time.Real + later);
        // Must come before Written is read below, so that whatever the game writes on quitting is
        // kept. A killed world doesn't get this chance.
        if (!killed) _world.Quit();
        // A fresh store takes only the last written text, so values set but not flushed are lost.
        // The flush gives it a Written and a basis for comparison of its own before the new world
        // starts.
        var left = new Disk();
        left.Import(_store.Written);
        left.Flush();
        _store = left;
        Start();
    }

    /// <summary>What is wrong for a moment is on its way; what stays so is a fault.</summary>
    private void Check()
    {
        if (game_manager.gold_total < 0 || game_manager.iron_total < 0 || game_manager.key_total < 0 || game_manager.gem_total < 0 || game_manager.red_gem_total < 0 || _store.GetInt("dollar") < 0)
            throw new Fault($"a currency is below nothing: gold {game_manager.gold_total}, iron {game_manager.iron_total}, keys {game_manager.key_total}, gems {game_manager.gem_total}, red {game_manager.red_gem_total}, jelly {_store.GetInt("dollar")}");
        if (_store.Lost != "") throw new Fault("paid for nothing: " + _store.Lost);
        // Currencies and lost payments are looked at on every tick in the play scene, what follows
        // only on every tenth frame.
        if (_world.Time.Frame % 10 != 0) return;
        // Only the question whether to leave lies over the story.
        if (Told && _world.TopPopup?.Node.Parent!.Name is { } covered and not "end_pop_obj") throw new Fault($"{covered} is open in a scene: " + State);

        string strange = Strange();
        // Only the same text standing for more than 15 seconds is a fault. Another finding, or
        // none, starts the count again.
        if (strange != _strange) (_strange, _strangeSince) = (strange, _world.Time.Real);
        else if (strange != "" && _world.Time.Real - _strangeSince > PatienceInSeconds) throw new Fault(strange + ": " + State);
    }

    /// <summary>
    /// Returns the first oddity found, or an empty text. Here battle_ready 5 is treated as the
    /// village, 1 as the fight, and 2, 3, 4 and 10 as the way to it.
    /// </summary>
    private string Strange()
    {
        var open = home_ui_script.panels.Where(p => _world.Root.Find(p.Object) is { Shown: true }).Select(p => p.Key).ToArray();
        if (open.Length > 1) return "several panels are open: " + string.Join(' ', open);
        // A popup or an advertisement may hold up time and the fight, so the rules below apply
        // only when neither is there.
        bool free = _world.TopPopup == null && !AnyThinkAdsManager.instance.Covers;
        if (free && _world.Time.Scale != 1) return $"time runs at {_world.Time.Scale} with nothing open";
        if (free && home_ui_script.pop_open_name != "" && player_act.battle_ready == 5) return $"\"{home_ui_script.pop_open_name}\" is said to be open and isn't";
        if (free && !Told && !game_manager.in_prologue)
        {
            if (player_act.battle_ready is 2 or 3 or 4 or 10) return "the party never arrives";
            if (player_act.battle_ready == 1 && battle_ui_script.hp_player_now <= 0) return "the hero lies there, and nobody asks whether he goes on";
            if (player_act.battle_ready == 1 && !game_manager.command_start) return "the fight doesn't go on";
        }
        // A node shows only if it is visible, not faded out, and in front of z -100; a figure's
        // own alpha counts too.
        if (player_act.battle_ready == 5 && !home_ui_script.home_ui_close && free)
        {
            foreach (string stranger in (string[])["monster", "boss_time_pop", "continue_pop_obj", "jump_deck_obj"])
                if (_world.Root.Find(stranger) is { Shown: true } node && node.Alpha > 0 && node.Z > -100 && (node.Get<FigureView>()?.Alpha ?? 1) > 0 && stranger != "monster") return $"{stranger} shows in the village";
        }
        return "";
    }

    private void HomeCheck()
    {
        // Gives latecomers three seconds to arrive or go. If the village is no longer open after
        // that, there is nothing to check.
        Wait(3);
        if (player_act.battle_ready != 5 || home_ui_script.home_ui_close || game_manager.in_prologue) return;
        string[] strangers = [.. Figures.Where(name => !AtHomeHere.Contains(name) && !name.StartsWith("pet_") && !Friends.Contains(name))];
        if (strangers.Length > 0) throw new Fault("in the village stands " + string.Join(' ', strangers));
        // Whatever is expected but not among the pressable buttons is out of reach, be it hidden,
        // disabled, covered or off the canvas.
        string[] lost = [.. HomeButtons.Concat(_world.Root.Tree().Where(node => node.Get<MenuTile>() != null).Select(tile => tile.Name)).Except(Shown.Select(button => button.Node.Name))];
        if (lost.Length > 0) throw new Fault($"at home these are out of reach: {string.Join(' ', lost)}; {State}");
        var hero = player_act.instance.player_skeleton_ani;
        string worn = armor_script.skins[game_manager.armor_now_num];
        // The skin must belong to the armour now worn; the lines after it want the hero visible,
        // armed and within the canvas.
        if (hero.Skin != worn) throw new Fault($"the hero wears {hero.Skin}, not {worn}");
        if (!hero.Node.Shown || hero.Alpha < 1 || hero.Node.Alpha < 1 || hero.Node.Z <= -100) throw new Fault($"the hero can't be seen: alpha {hero.Alpha}, z {hero.Node.Z}");
        if (string.IsNullOrEmpty(hero.Attached("weapon"))) throw new Fault("the hero is unarmed");
        if (MathF.Abs(_world.OnCanvas(hero.Node).X) > 360) throw new Fault($"the hero is out of sight at {_world.OnCanvas(hero.Node)}: " + State);
    }

    /// <summary>
    /// Names of the figures that can be seen; what is parked at z -99 or further back, or faded
    /// out, doesn't count.
    /// </summary>
    private IEnumerable<string> Figures => _world.Root.Tree().Where(n => n.Shown && n.Z > -99 && n.Get<FigureView>() is { Alpha: > 0 }).Select(n => n.Name);

    private static IEnumerable<string> Friends => Enumerable.Range(1, 5).Where(friend => game_manager.friend_get_bool[friend] == 1).Select(friend => "friend_" + friend);

    public string State => $"stage {game_manager.stage_num}-{game_manager.stage_sub_num}, told {game_manager.event_ok_count}, prologue {game_manager.intro_chk}, phase {player_act.battle_ready}, "
        + $"commands {game_manager.command_start}, battle {game_manager.battle_start}, closed {home_ui_script.home_ui_close}, pop \"{home_ui_script.pop_open_name}\", time {_world.Time.Scale}, "
        + $"auto {game_manager.auto_play}/{monster_script.auto_play_true_chk}, hero {battle_ui_script.hp_player_now} {player_act.instance.player_skeleton_ani.Animation}, monster {battle_ui_script.hp_monster_now}, "
        + $"top {_world.TopPopup?.Node.Parent?.Name}, in the middle {Covering}, buttons: {string.Join(' ', Shown.Select(b => Path(b.Node)))}";

    private bool Told => _world.Root.Find("event_pop_obj") is { Shown: true };

    /// <summary>
    /// The default point is 0,0, the middle of the canvas, where something invisible that swallows
    /// taps would be found.
    /// </summary>
    private string Covering => _world.ControlAt(default) is { } control ? $"{control.GetType().Name} {Path(control.Node)} in {control.Node.Parent?.Name}" : "nothing";

    /// <summary>
    /// Asks more than HomeCheck does: no popup, no name of an open one, time at normal speed, and
    /// no visible shield except menu_ground.
    /// </summary>
    private bool AtHome => _world.SceneName == "play" && player_act.battle_ready == 5 && !home_ui_script.home_ui_close && home_ui_script.pop_open_name == "" && _world.Time.Scale == 1
        && _world.TopPopup == null && !_world.Root.Tree().Any(n => n.Shown && n.Get<Shield>() != null && n.Name != "menu_ground");

    // What a player does who only wants out: closes what is open, reads on, and presses the house.
    private bool GoHome()
    {
        Note("wants home");
        // Up to 400 rounds of at least half a second, over three minutes of game time. Of several
        // exits the last in the tree is pressed; in the prologue, when no exit shows, he fights on
        // instead.
        for (int i = 0; i < 400; i++)
        {
            if (AtHome) return true;
            if (Shown.LastOrDefault(IsExit) is { } exit) Press(exit);
            else if (_world.SceneName == "play" && game_manager.in_prologue) Strike(5);
            Wait(0.5);
        }
        return false;
    }

    /// <summary>
    /// The close picture, two buttons known by name, or a closing text. Only the first label with a
    /// key counts, and a button without one isn't matched by text.
    /// </summary>
    private static bool IsExit(Button button) =>
        button.Node.Get<Picture>()?.Sprite == "ui/close" || button.Node.Name is "home_btn" or "event_next_btn"
        || ClosingTexts.Contains(button.Node.Tree().Select(n => n.Get<Label>()?.Key).FirstOrDefault(key => key != null));

    private bool Fight()
    {
        Note("wants to fight");
        // Up to thirty rounds of a second each: the first press may only open a scene, which
        // event_next_btn then reads through until commands are accepted.
        for (int i = 0; i < 30; i++)
        {
            if (Shown.FirstOrDefault(b => b.Node.Name is "menu_battle" or "event_next_btn") is { } button) Press(button);
            Wait(1);
            if (game_manager.command_start) return true;
        }
        return false;
    }

    /// <summary>What he sees now.</summary>
    public void Draw(string path)
    {
        // The same size as the canvas that taps are aimed at, so a pixel is a unit, with the
        // origin moved from the centre to the corner.
        using var surface = SKSurface.Create(new SKImageInfo(720, 1280));
        _world.Draw(surface.Canvas, 720, 1280);
        using var file = File.Create(path);
        surface.Snapshot().Encode(SKEncodedImageFormat.Png, 90).SaveTo(file);
    }

    // Whoever strikes right for a while wounds the monster or fells it, unless something is told or he falls.
    private bool Hurts()
    {
        // Health is compared for any difference, not only a fall, because a new monster may have
        // more. A new stage or a fallen hero also ends the probe well.
        var (before, stage) = (battle_ui_script.hp_monster_now, (game_manager.stage_num, game_manager.stage_sub_num));
        for (int i = 0; i < 60; i++)
        {
            // His window was hidden, and the game asks whether he wants to leave the fight.
            if (home_ui_script.pop_open_name == "home_back") player_act.instance.battle_out_pop_close();
            Type(game_manager.command_now_num == 0 ? Key.Left : Key.Right);
            Wait(0.15);
            if (battle_ui_script.hp_monster_now != before || stage != (game_manager.stage_num, game_manager.stage_sub_num) || battle_ui_script.hp_player_now <= 0) return true;
        }
        return false;
    }

    /// <summary>
    /// Only the current world is left to dispose; Start has seen to the earlier ones.
    /// </summary>
    public void Dispose() => _world.Dispose();
}
