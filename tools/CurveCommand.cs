using System.Diagnostics;
using System.Globalization;
using AshenBloom.Engine;
using AshenBloom.Game;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Tools;

/// <summary>
/// Plays a new game by itself and buys as a player would, so that the curve of stages, swords and money can be read:
/// where nothing new comes for long, players leave.
/// </summary>
internal static class CurveCommand
{
    public const string Help = """
        curve MINUTES [SEED]     a new game that plays and buys by itself: how stage, sword, attack and gold grow
        """;

    private const double frame = 1 / 60.0, look_every = 3, dull = 10 * 60;
    private const int lines = 30;

    private static World world = null!;
    private static readonly List<(double At, string What)> news = [];

    public static void Run(string[] args)
    {
        double minutes = double.Parse(args.FirstOrDefault() ?? throw new ArgumentException("How many minutes?"), CultureInfo.InvariantCulture);
        var store = new PreferenceStore();
        store.Set("INTRO_CHK", 100);
        using (world = GameWorld.Create(GameWorld.FindFolder(), store, args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 1))
        {
            var began = new DateTimeOffset(2026, 3, 14, 8, 0, 0, TimeSpan.Zero);
            world.Time.Device = () => began.AddSeconds(world.Time.Real);
            world.Log.Written += static line =>
            {
                if (line.StartsWith("Error", StringComparison.Ordinal)) Console.WriteLine(line);
            };
            world.Open("play");
            var watch = Stopwatch.StartNew();
            Play(minutes * 60);
            Tell(minutes * 60);
            Console.WriteLine($"{watch.Elapsed.TotalSeconds:0} s");
        }
    }

    private static void Play(double seconds)
    {
        double line = seconds / lines, nextLine = line, nextLook = 0;
        decimal before = 0, owned = 0;
        Console.WriteLine("minute  stage   level  sword        attack      gold/min    iron       gems");
        for (double now = 0; now < seconds; now = world.Time.Real)
        {
            Player.Strike();
            world.Tick(frame);
            if (gold_total > owned) Player.Earned += gold_total - owned;
            owned = gold_total;
            if (now >= nextLook)
            {
                nextLook = now + look_every;
                Player.Look(now, What);
                owned = gold_total;
            }
            if (now < nextLine) continue;
            Console.WriteLine($"{now / 60,6:0}  {stage_num + "-" + stage_sub_num,-7} {player_level,-6} {sword_now_num,2} lv.{sword_level[sword_now_num],-6} "
                + $"{Short(damage_total),-11} {Short((Player.Earned - before) / (decimal)(line / 60)),-11} {Short(iron_total),-10} {gem_total}");
            before = Player.Earned;
            nextLine += line;
        }

        void What(string what) => news.Add((world.Time.Real, what));
    }

    private static string Short(decimal amount)
    {
        int thousands = 0;
        for (; amount >= 10000; amount /= 1000) thousands++;
        return amount.ToString("0", CultureInfo.InvariantCulture) + (thousands == 0 ? "" : "e" + 3 * thousands);
    }

    private static void Tell(double seconds)
    {
        foreach (var kind in news.GroupBy(n => n.What.Split(' ')[0]))
            Console.WriteLine($"{kind.Key}: " + string.Join(", ", kind.Select(n => $"{n.What[(kind.Key.Length + 1)..]} at {n.At / 60:0}").Take(80)));
        double last = 0;
        foreach (var (at, what) in news.Where(n => !n.What.StartsWith("reborn", StringComparison.Ordinal)).Append((seconds, "the end")))
        {
            if (at - last > dull) Console.WriteLine($"Dull: nothing new from minute {last / 60:0} to {at / 60:0} ({what})");
            last = at;
        }
    }

    /// <summary>What somebody does who plays beside his work.</summary>
    private static class Player
    {
        private const double patience = 60, stuck = 20 * 60, a_tap = 0.25;
        private const decimal saved_for = 0.6m;

        private static double tried, advanced, tapped;
        private static bool by_hand;
        private static int best, hand_stage, told;

        /// <summary>All gold of this game, from whatever source.</summary>
        public static decimal Earned;
        private static decimal lifeBegan;

        public static void Look(double now, Action<string> tell)
        {
            if (event_ok_count is 0 || !player_act.instance.event_chk_bool) Buy(tell);
            if (event_ok_count > told) tell($"scene {told = event_ok_count}");
            if (stage_num > best)
            {
                best = stage_num;
                advanced = now;
                if (best % 5 == 0) tell($"stage {best}");
            }
            bool home = player_act.battle_ready == 5 && !home_ui_script.home_ui_close;
            if (home)
            {
                if (now - advanced > stuck && player_level >= 100)
                {
                    home_ui_script.instance.revival_click();
                    tell($"reborn {revival_count + 1}");
                    (advanced, best, lifeBegan) = (now, 0, Earned);
                    return;
                }
                player_act.instance.battle_start();
            }
            else if (player_act.instance.continue_pop_obj.Active) player_act.instance.battle_out();
            else if (!auto_play && !by_hand && command_start && world.Time.Scale == 1 && !monster_script.auto_play_true_chk) Fight(now);
            // The hero keeps away from a boss that beat him; the player takes over for it.
            else if (auto_play && auto_play_boss_die && now - tried > patience)
            {
                player_act.instance.auto_play_end();
                (by_hand, tried, hand_stage) = (true, now, stage_num);
            }
            if (by_hand && (home || stage_num != hand_stage)) by_hand = false;
            else if (auto_play && now - advanced > stuck && player_level >= 100) player_act.instance.battle_out();
        }

        /// <summary>The right command, four times a second.</summary>
        public static void Strike()
        {
            if (!by_hand || world.Time.Real < tapped + a_tap) return;
            tapped = world.Time.Real;
            ShotCommand.TapCommand(world);
            // What is said is read in no time.
            world.Keys.Down(Key.Enter);
            world.Keys.Up(Key.Enter);
        }

        private static void Fight(double now)
        {
            tried = now;
            var hero = player_act.instance;
            if (auto_play) hero.auto_play_end();
            hero.auto_play_pop_open();
            if (world.Time.Scale == 0) hero.auto_play_btn();
        }

        private static void Buy(Action<string> tell)
        {
            var (game, forge) = (game_manager.instance, blacksmith_script.instance);
            decimal had = gold_total;
            if (bonus_time_act_chk == 0) game.bonus_time_go();
            if (bonus_time_act_chk_2 == 0) game.bonus_time_go_2_start(); // he watches the clip
            while (stat_total > 0) home_ui_script.instance.stat_click(stat_hp <= stat_atk ? 1 : 2);
            for (int trophy = 1; trophy <= 12; trophy++) archive_script.instance.archive_btn_click(trophy);

            int found = Enumerable.Range(1, Sword.Last).FirstOrDefault(n => sword_level[n] == -1);
            if (found > 0 && blacksmith_making_now == 0 && event_ok_count > 0)
            {
                forge.select_make_sword(found);
                decimal iron = iron_total;
                forge.blacksmith_make_iron_click();
                if (iron_total < iron) tell($"forged {found}");
            }

            // Iron beyond what the next swords will need
            decimal kept = 1.5m * blacksmith_script.iron_price(Math.Min(Sword.Last, Enumerable.Range(1, Sword.Last).Last(n => n == 1 || sword_level[n] != 0) + 1));
            if (event_ok_count >= 5 && iron_total > 1.5m * kept)
            {
                var shop = shop_script.instance;
                shop.gold_change_click(1);
                for (int tenth = 0; tenth < (int)(10 * (iron_total - kept) / iron_total); tenth++) shop.consumables_plus_minus_click(1);
                shop.consumables_gold_ok_click();
                shop.consumables_pop_close();
            }
            Earned += gold_total - had;

            int held = sword_now_num, next = Enumerable.Range(0, Sword.Count).Last(n => sword_level[n] > 0 && player_level >= sword_limit[n]);
            var parity = next == held ? decimal.MaxValue : CostToEqual(next, held);
            if (parity <= gold_total) Improve(next);
            // He saves for a new sword that he can soon afford; until then the old one is improved.
            else if (parity > saved_for * (Earned - lifeBegan)) Improve(held);
            if (sword_now_num != held) tell($"sword {sword_now_num}");

            if (event_ok_count >= 3)
            {
                int before = treasure_script.treasure_save_string.Length;
                treasure_script.instance.treasure_get_btn_click();
                treasure_script.instance.treasure_get_start();
                treasure_script.instance.treasure_get_pop_close();
                if (treasure_script.treasure_save_string.Length > before) tell($"artifact {treasure_script.get_treasure_num}");
            }
        }

        private static void Improve(int num)
        {
            var swords = sword_script.instance;
            swords.sword_click(num);
            for (decimal gold = -1; gold != gold_total;)
            {
                gold = gold_total;
                swords.weapon_upgrade_click();
            }
            if (num != sword_now_num) swords.sword_use_click();
            swords.sword_upgrade_pop_close();
        }

        // What it costs until one sword is as strong as another
        private static decimal CostToEqual(int num, int other)
        {
            var swords = sword_script.instance;
            swords.sword_atk_set(other);
            long aim = sword_script.sword_atk;
            int level = sword_level[num];
            decimal cost = 0;
            for (swords.sword_atk_set(num); sword_script.sword_atk <= aim; swords.sword_atk_set(num))
            {
                cost += sword_script.upgrade_cost;
                sword_level[num]++;
            }
            sword_level[num] = level;
            return cost;
        }
    }
}
