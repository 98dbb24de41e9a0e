/*
 * Chooses the next opponent and works out its level, health and striking power from the stage.
 * monster_set is the hub: it counts the kill, then ends the sub-stage or, by now_monster_num,
 * brings an ordinary monster (1) or a boss (0). The starting methods set that number and the kill
 * count first and then call it, except for the dungeon boss, which goes round it. Power is mostly
 * a share of monster_hp, so monster_power_set has to run after the health is set.
 */
namespace AshenBloom.Game;

// Which monster comes, and how strong it is.
// Balance counts in single precision, from left to right, and goes on with exact amounts.
public sealed partial class monster_script
{
    private const float ordinary_distance = 500, first_distance = 700, boss_distance = 700;
    /// <summary>
    /// A decimal ends at about 7.9e28, so this leaves little room above it.
    /// </summary>
    private const decimal world_boss_hp = 1e28m;

    /// <summary>
    /// The first row whose Until reaches the stage counts, so the rows must stay in rising order.
    /// Stage 50 gives 1 + 50 * 0.015 = 1.75, stage 51 gives 1 + 51 * 0.022 = 2.122.
    /// </summary>
    private static readonly (int Until, decimal Factor)[] stage_factors =
    [
        (50, 0.015m), (100, 0.022m), (150, 0.033m), (200, 0.057m), (250, 0.115m), (300, 0.254m), (350, 0.609m), (400, 1.585m), (450, 4.439m), (500, 13),
        (550, 28), (600, 62), (650, 138), (700, 304), (750, 669), (800, 1473), (850, 3242), (900, 7133), (950, 15692), (1000, 34527), (1100, 75961),
    ];

    /// <summary>Monsters to kill in the sub-stage.</summary>
    public int stage_next_monster_kill_count;

    /// <summary>Attack from which the hero outclasses the stage.</summary>
    public decimal rush_attack_chk;

    /// <summary>Counts a kill and brings what follows: the next monster, the next sub-stage or the boss.</summary>
    public void monster_set()
    {
        if (!player_act.dungeon_start_normal_bool) game_manager.stage_monster_kill++;
        // Sub-stage 1 asks for 11 kills, sub-stage 3 for 12, sub-stage 5 for 13.
        stage_next_monster_kill_count = (int)MathF.Round(0.6f * game_manager.stage_sub_num) + 10;
        rush_chk();

        if (game_manager.stage_monster_kill >= stage_next_monster_kill_count) sub_stage_end();
        else if (now_monster_num == 1)
        {
            World.Log.Write("monster_nomal_set");
            monster_nomal_set();
        }
        else if (now_monster_num == 0)
        {
            World.Log.Write("boss_set");
            game_manager.stage_monster_kill = 0;
            // Closes the arrow rows: tab matches nothing while this is false.
            game_manager.command_start = false;
            if (king_due() != null) king_boss_set();
            else boss_set();
        }
        // Runs after every branch, because face and health may have just changed.
        monster_power_set();
    }

    /// <summary>
    /// Takes the health of a strong ordinary monster of this stage and asks whether the hero's
    /// damage reaches a set share of it. At stage 10 outside the abyss the level is 25 + 4 + 1 = 30
    /// and the health 4500 * 1.15 + 100 = 5275; a quarter of that, about 1319, is the threshold
    /// unless friend_total is 1 or 2. A rush begins only at a kill count of 0, but ends at any call
    /// that finds too little damage.
    /// </summary>
    private void rush_chk()
    {
        int stage = game_manager.stage_num;
        long level = whole(2.5f * stage) + (game_manager.is_abyss ? 6 : 4) + stage_levels(stage);
        plus_method_set();
        decimal hp = Big.Add(Big.Mul(level_hp(level, 0.05f, 150, 0.1f), plus_method), 10m * stage);
        rush_attack_chk = Big.Mul(hp, player_act.friend_total switch { 1 => 0.2m, 2 => 0.14m, _ => 0.25m });

        if (game_manager.damage_total < rush_attack_chk) rush_atk_bool = false;
        else if (now_monster_num == 1 && game_manager.stage_monster_kill == 0 && !rush_atk_bool)
        {
            rush_atk_bool = true;
            event_script.instance.stage_no_delay();
        }
    }

    private void sub_stage_end()
    {
        now_monster_num = 1;
        sound_script.instance.kill_play_2();
        game_manager.stage_sub_num = Math.Min(player_act.boss_sub_stage, game_manager.stage_sub_num + (game_manager.is_abyss ? 2 : 1));
        if (game_manager.stage_sub_num == player_act.boss_sub_stage && game_manager.auto_play && game_manager.auto_play_boss_die)
        {
            // Auto-play lost to this boss before and goes round it.
            game_manager.stage_monster_kill = 0;
            // Back to the last sub-stage before the boss, or in the abyss to the first.
            game_manager.stage_sub_num = game_manager.is_abyss ? 1 : player_act.boss_sub_stage - 1;
            monster_nomal_set();
        }
        else player.battle_next();
    }

    public void monster_first_set() => ordinary_start(first_distance);

    public void monster_dungeon_set_normal()
    {
        game_manager.stage_sub_num = 3;
        ordinary_start(ordinary_distance);
    }

    private void ordinary_start(float distance)
    {
        boss_set_obj.Active = false;
        now_monster_num = 1;
        monster_set_1_obj.Active = true;
        // monster_set adds one, so the first monster starts at 0 kills. While
        // dungeon_start_normal_bool is set nothing is added and the count stays at -1.
        game_manager.stage_monster_kill = -1;
        monster_set();
        // Only after monster_set, which has placed the monster at ordinary_distance; the very
        // first one starts farther off.
        monster_set_1_obj.Place = new(hero.X + distance, monster_set_1_obj.Y, 0);
    }

    /// <summary>
    /// Goes through the boss branch of monster_set. world_boss_start_bool isn't set here, though
    /// king_due, boss_set, boss_ran_show and power all read it.
    /// </summary>
    public void monster_world_boss_set_normal()
    {
        boss_set_obj.Active = true;
        now_monster_num = 0;
        monster_set_1_obj.Active = false;
        game_manager.stage_monster_kill = -1;
        game_manager.stage_sub_num = player_act.boss_sub_stage;
        monster_set();
        monster_set_1_obj.X = hero.X + ordinary_distance;
    }

    /// <summary>
    /// Without monster_set no kill is counted and no rush is checked, so the power has to be set
    /// here.
    /// </summary>
    public void monster_dungeon_set_boss()
    {
        boss_set_dungeon();
        game_manager.stage_sub_num = player_act.boss_sub_stage;
        monster_power_set();
    }

    public void plus_method_set()
    {
        int stage = game_manager.stage_num;
        // For stages beyond the table. The cast comes first, so that the product is a decimal and
        // can't overflow an int.
        plus_method = (decimal)stage * stage * 100 + 1;
        foreach (var (until, factor) in stage_factors)
            if (stage <= until)
            {
                plus_method = 1 + stage * factor;
                break;
            }
        // Stage 500 ends at 6501, stage 501 at 14029 * 3 = 42087.
        if (stage > 500) plus_method *= 3;
    }

    /// <summary>
    /// Halves go to the even number: 2.5 becomes 2, 7.5 becomes 8.
    /// </summary>
    private static long whole(float value) => (long)MathF.Round(value);

    /// <summary>
    /// Grows with the square of the stage: 1 level at stage 10, 70 at stage 100.
    /// </summary>
    private static long stage_levels(int stage) => whole(stage * 0.7f * (stage * 0.01f));

    /// <summary>
    /// Only the first factor is rounded, and the whole grows with about the fourth power of the
    /// level. Level 30 with 0.05, 150 and 0.1 gives 1500 * 3 = 4500.
    /// </summary>
    private static decimal level_hp(long level, float cube, float add, float line) =>
        Big.From(MathF.Round(level * level * level * cube + add) * (level * line));

    private void level_set(long level)
    {
        monster_level = level;
        monster_lv_text.Text = "lv." + level;
    }

    public void monster_nomal_set()
    {
        int stage = game_manager.stage_num, sub = game_manager.stage_sub_num;
        boss_set_obj.Active = Awaited = false;
        // At stage 10 the ends are sub + 20 and sub + 25, with 1 level on top; at stage 1 both
        // ends are sub + 2.
        level_set(Random.Whole(sub + 2 * stage, sub + (int)whole(2.5f * stage)) + stage_levels(stage));
        plus_method_set();
        // The same formula as in rush_chk; change both together, or the rush threshold no longer
        // fits the monsters.
        monster_hp = Big.Add(Big.Mul(level_hp(monster_level, 0.05f, 150, 0.1f), plus_method), 10m * stage);

        monster_set_1_obj.Place = new(hero.X + ordinary_distance, 0, monster_set_1_obj.Z);
        monster_set_1_obj.Active = true;
        var (from, to) = range_of(stage, kind_ranges);
        var kind = kinds[Random.Whole(from, to)];
        slime_skeleton_ani.Node.Active = kind.Figure == "slime";
        goblin_skeleton_ani.Node.Active = kind.Figure == "goblin";
        (kind.Figure == "slime" ? slime_skeleton_ani : goblin_skeleton_ani).Skin = kind.Skin;
        (normal_monster_name, monster_what, monster_face_num) = (kind.Figure, kind.Variant, kind.Face);
        // Comes last: Body and Ways choose figure and movements by the names just set, and by
        // boss_set_obj being inactive.
        monster_idle();
    }

    public void boss_set()
    {
        int stage = game_manager.stage_num;
        boss_obj_false();
        level_set(Random.Whole((int)whole(3.4f * stage + 2), (int)whole(3.6f * stage + 2)) + stage_levels(stage));
        plus_method_set();
        monster_hp = Big.Mul(level_hp(monster_level, 0.04f, 100, 0.15f), 3);
        monster_hp = Big.Add(Big.Mul(monster_hp, plus_method), 50m * stage);
        if (player_act.world_boss_start_bool) monster_hp = Big.Add(monster_hp, world_boss_hp);
        // Must come before boss_enter: while boss_set_obj is inactive, Body still means the
        // ordinary monster.
        boss_place();

        if (stage_bosses.TryGetValue(stage, out var boss))
        {
            boss_look(boss);
            boss_enter();
        }
        else
        {
            var (from, to) = range_of(stage, random_ranges);
            boss_ran_show(from, to);
        }
    }

    private void boss_place()
    {
        Awaited = false;
        boss_set_obj.X = hero.X + boss_distance;
        boss_set_obj.Active = true;
    }

    /// <summary>A random boss; today's against the whole world.</summary>
    public void boss_ran_show(int start, int end)
    {
        int pick = player_act.world_boss_start_bool ? player_act.boss_random_num : Random.Whole(start, end);
        monster_what = "";
        if (pick >= random_bosses.Length) return;
        var (skin, places, there) = random_bosses[pick];
        // A boss may wear another skin where the background is one of its places.
        boss_look(places.Contains(bg_repeat_script.bg_name) ? there : skin);
        boss_enter();
    }

    /// <summary>Today's boss against the whole world, as its panel shows it.</summary>
    public void world_boss_show(FigureView view)
    {
        // The table of bosses is keyed by the name without its star.
        string skin = random_bosses[player_act.boss_random_num].Skin.TrimEnd('*');
        view.Become("boss_" + bosses[skin].Body, skin);
        view.Set("idle", loop: true);
    }

    private void boss_look(string marked)
    {
        string skin = marked.TrimEnd('*');
        var boss = bosses[skin];
        (boss_name, monster_face_num) = (boss.Family, boss.Face);
        // A trailing star puts the skin's name into monster_what, otherwise it is empty. For a
        // wolf this decides the movements: a marked one uses weapon_moves, whose big attack is
        // attack_3.
        monster_what = skin == marked ? "" : skin;
        boss_skeleton_ani[boss.Body].Clear(); // the next one may not know the movement of the last
        boss_skeleton_ani[boss.Body].Skin = skin;
        boss_skeleton_ani[boss.Body].Node.Active = true;
    }

    // The boss whose turn it is at this stage, while what it guards isn't won yet
    private static King? king_due()
    {
        var king = Array.Find(kings, k => k.Stage == game_manager.stage_num);
        // Against the whole world a king of this stage always comes. Otherwise -1 comes every
        // time, 0 until event_ok_count reaches the stage, and any other number until that artifact
        // has a level.
        bool guards = king != null && (player_act.world_boss_start_bool || king.Artifact switch
        {
            -1 => true,
            0 => game_manager.event_ok_count < king.Stage,
            _ => game_manager.better_artifact_level[king.Artifact] == 0,
        });
        return guards ? king : null;
    }

    public void king_boss_set()
    {
        boss_obj_false();
        boss_place();
        // Undoes a step the devil took in a story scene.
        devil_step(0);
        if (king_due() is { } king)
        {
            // Set before Body is used, since the name picks the figure. The king has a figure of
            // his own; the other families are skins of the devil.
            boss_name = king.Family;
            if (king.Family != "king") boss_devil_skeleton_ani.Skin = king.Family;
            Body.Node.Active = true;
            Body.ToSetupPose();
            monster_face_num = king.Face;
            monster_power_set();
            // Also puts "sin" behind the hero, which boss_enter doesn't do; the entrance then
            // replaces the idle movement.
            monster_idle();
            boss_enter();
            monster_level = king.Level;
        }
        // A king's level is fixed by its entry, with no chance and no stage_levels. If no king is
        // due, the last level stays.
        level_set(monster_level);
        plus_method_set();
        monster_hp = Big.Mul(Big.Mul(level_hp(monster_level, 0.04f, 200, 0.15f), 4), plus_method);
        if (player_act.world_boss_start_bool) monster_hp = Big.Add(monster_hp, world_boss_hp);
    }

    public void boss_set_dungeon()
    {
        int stage = game_manager.stage_num;
        boss_obj_false();
        level_set(Random.Whole(5 * stage, (int)whole(6f * stage)) + game_manager.player_level);
        plus_method_set();
        monster_hp = Big.Mul(level_hp(monster_level, 0.1f, 150, 0.1f), 4);
        monster_hp = Big.Mul(Big.Mul(monster_hp, plus_method), 0.9m);
        // Each revival adds the full health once more: none gives it once, two give it three
        // times. The 10000 is added afterwards and isn't multiplied.
        monster_hp = Big.Add(Big.Mul(monster_hp, game_manager.revival_count + 1), 10000);
        boss_place();
        boss_ran_show(3, 17);
        game_manager.stage_sub_num = player_act.boss_sub_stage;
    }

    /// <summary>How hard the opponent hits, what it pays, and its face.</summary>
    public void monster_power_set()
    {
        player.exp_plus_set();
        monster_face_Image.Index = monster_face_num;
        game_manager.monster_power = power();
    }

    private static decimal power()
    {
        int stage = game_manager.stage_num;
        decimal most = game_manager.player_max_hp;
        // Here and in the prologue the blow is measured by the hero's own full health, so it keeps
        // pace with him whatever the opponent's health is.
        if (player_act.world_boss_start_bool) return Big.Add(Big.Mul(most, 0.39m), 3 * stage + 2);
        if (game_manager.in_prologue) return Big.Mul(most, 0.29m);

        bool late = stage > 500;
        // With 5275 health at stage 10 this is 6.33 + 11 = 17.33. Past stage 500, where
        // plus_method leaps up, the factor is a tenth; the bosses named below keep theirs at every
        // stage.
        if (now_monster_num == 1) return part(late ? 0.00012m : 0.0012m, stage + 1);
        return instance.boss_name switch
        {
            "sin" => part(0.00000003m, 3 * stage + 2),
            "king" => part(0.000012m, 3 * stage + 2),
            "mammon" or "ares" or "lilith" => part(0.000015m, 3 * stage + 2),
            _ => late ? part(0.00002m, stage + 1) : part(0.0002m, 3 * stage + 2),
        };

        static decimal part(decimal factor, int add) => Big.Add(Big.Mul(monster_hp, factor), add);
    }
}
