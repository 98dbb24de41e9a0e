using static AshenBloom.Game.game_manager;
using static AshenBloom.Game.monster_script;

namespace AshenBloom.Game.Tests;

public class MonsterTests : GameTest
{
    private readonly monster_script monsters;

    public MonsterTests()
    {
        Play();
        monsters = monster_script.instance;
        damage_total = 0;
    }

    private void Come(int stage, int sub)
    {
        (stage_num, stage_sub_num) = (stage, sub);
        now_monster_num = sub == 5 ? 0 : 1;
        stage_monster_kill = 0;
        monsters.monster_set();
    }

    // Level and kind, drawn lowest and highest
    private void Draw(double share)
    {
        world.Random.Next.Clear();
        for (int i = 0; i < 2; i++) world.Random.Next.Enqueue(share);
    }

    private static void Has(int stage, double hp, double attack, double exp)
    {
        foreach (var (expected, found) in ((double, decimal)[])[(hp, monster_hp), (attack, monster_power), (exp, player_act.exp_plus)])
            Assert.True(Math.Abs((double)found / expected - 1) < 1e-5, $"stage {stage}: {found} instead of {expected}");
    }

    private void Grown(int stage, int sub, (long Level, int Face) first, (long, int) last, double hp, double attack, double exp)
    {
        foreach (var (share, expected) in ((double, (long, int))[])[(0.9999, last), (0, first)])
        {
            Draw(share);
            Come(stage, sub);
            Assert.Equal((stage, expected), (stage, (monsters.monster_level, monster_face_num)));
        }
        Has(stage, hp, attack, exp);
    }

    // On both sides of every change of rule: levels, faces, and the weakest one's hit points, attack and experience.
    [Fact]
    public void Monsters_grow_with_the_stages()
    {
        foreach (var (stage, least, most, first, last, hp, attack, exp) in ((int, int, int, int, int, double, double, double)[])
        [
            (1, 3, 3, 1, 8, 55.9795, 2.06718, 10.6361), (4, 9, 10, 1, 8, 217.444, 5.26093, 41.3144), (5, 11, 12, 1, 10, 306.603, 6.36792, 58.2545),
            (24, 53, 64, 1, 10, 54977.6, 90.9731, 10445.7), (25, 55, 66, 7, 10, 64296.8, 103.156, 12216.4),
            (26, 58, 70, 7, 10, 80122.2, 123.147, 14422), (44, 103, 124, 7, 10, 937171, 1169.61, 168691),
            (45, 105, 126, 7, 22, 1.02107e6, 1271.28, 183793), (50, 119, 143, 7, 22, 1.7583e6, 2160.96, 316493),
            (51, 121, 146, 7, 22, 2.27871e6, 2786.45, 387380), (75, 190, 227, 7, 22, 1.72758e7, 20807, 2.93689e6),
            (76, 193, 230, 7, 22, 1.85453e7, 22331.4, 2.96725e6), (89, 234, 277, 7, 22, 4.43549e7, 53315.9, 7.09679e6),
            (90, 238, 282, 27, 25, 4.78188e7, 57473.6, 7.65102e6), (100, 271, 320, 27, 25, 8.63113e7, 103675, 1.38098e7),
            (101, 274, 323, 27, 25, 1.22132e8, 146660, 1.46558e7), (149, 454, 527, 27, 25, 1.25693e9, 1.50846e6, 1.50831e8),
            (150, 459, 533, 7, 25, 1.32054e9, 1.5848e6, 1.58465e8), (151, 463, 538, 7, 25, 2.20747e9, 2.64912e6, 1.32448e8),
            (200, 681, 780, 7, 25, 1.33347e10, 1.60019e7, 8.00084e8), (201, 686, 785, 7, 25, 2.67029e10, 3.20436e7, 8.01086e8),
            (250, 939, 1063, 7, 25, 1.15643e11, 1.38772e8, 3.4693e9), (251, 944, 1069, 7, 25, 2.57114e11, 3.08537e8, 3.85671e9),
            (300, 1231, 1380, 7, 25, 8.8638e11, 1.06366e9, 1.32957e10), (301, 1237, 1386, 7, 25, 2.15773e12, 2.58927e9, 1.61829e10),
            (350, 1559, 1733, 7, 25, 6.32518e12, 7.59022e9, 4.74389e10), (351, 1565, 1740, 7, 25, 1.67164e13, 2.00597e10, 5.43285e10),
            (400, 1921, 2120, 7, 25, 4.32368e13, 5.18841e10, 1.4052e11), (401, 1929, 2128, 7, 25, 1.23303e14, 1.47963e11, 1.97284e11),
            (450, 2319, 2543, 7, 25, 2.88994e14, 3.46792e11, 4.6239e11), (451, 2327, 2552, 7, 25, 8.59705e14, 1.03165e12, 6.87764e11),
            (474, 2522, 2758, 7, 25, 1.24664e15, 1.49597e12, 9.97315e11), (475, 2530, 2767, 7, 25, 1.2652e15, 1.51824e12, 5.0608e11),
            (500, 2751, 3000, 7, 25, 1.86171e15, 2.23405e12, 7.44685e11), (501, 2760, 3009, 16, 61, 1.22111e16, 1.46533e12, 8.05932e11),
            (550, 3219, 3493, 16, 61, 2.48041e16, 2.9765e12, 1.63707e12), (551, 3228, 3503, 16, 61, 5.56393e16, 6.67671e12, 3.12136e12),
            (600, 3721, 4020, 16, 61, 1.06976e17, 1.28371e13, 6.00133e12), (601, 3731, 4030, 16, 61, 2.41074e17, 2.89289e13, 1.27287e13),
            (650, 4259, 4583, 16, 61, 4.4271e17, 5.31252e13, 2.33751e13), (651, 4270, 4595, 16, 61, 9.86869e17, 1.18424e14, 4.885e13),
            (700, 4831, 5180, 16, 61, 1.73865e18, 2.08638e14, 8.60634e13), (701, 4843, 5192, 16, 61, 3.86985e18, 4.64382e14, 1.78787e14),
            (750, 5439, 5813, 16, 61, 6.58652e18, 7.90382e14, 3.04297e14), (751, 5451, 5826, 16, 61, 1.46501e19, 1.75801e15, 6.28487e14),
            (800, 6081, 6480, 16, 61, 2.41704e19, 2.90045e15, 1.03691e15), (801, 6094, 6493, 16, 61, 5.37213e19, 6.44656e15, 2.12736e15),
            (850, 6759, 7183, 16, 61, 8.62687e19, 1.03522e16, 3.41624e15), (851, 6772, 7197, 16, 61, 1.91497e20, 2.29796e16, 6.95132e15),
            (900, 7471, 7920, 16, 61, 3e20, 3.6e16, 1.089e16), (901, 7486, 7935, 16, 61, 6.6603e20, 7.99236e16, 2.1979e16),
            (950, 8219, 8693, 16, 61, 1.0204e21, 1.22448e17, 3.36731e16), (951, 8234, 8709, 16, 61, 2.26399e21, 2.71679e17, 6.72404e16),
            (1000, 9001, 9500, 16, 61, 3.39949e21, 4.07938e17, 1.00965e17), (1001, 9017, 9516, 7, 25, 7.53988e21, 9.04785e17, 1.99053e17),
            (1100, 10671, 11220, 7, 25, 1.62516e22, 1.95019e18, 4.29041e17), (1101, 10688, 11237, 7, 25, 2.37275e22, 2.8473e18, 5.39484e17),
            (2000, 32001, 33000, 7, 25, 6.29224e24, 7.55069e20, 1.41198e20),
        ])
            Grown(stage, 1, (least, first), (most, last), hp, attack, exp);
    }

    [Fact]
    public void So_do_bosses()
    {
        event_ok_count = 500;
        foreach (var (stage, least, most, first, last, hp, attack, exp) in ((int, int, int, int, int, double, double, double)[])
        [
            (12, 44, 45, 29, 36, 82537.5, 54.5075, 15682.1), (49, 186, 194, 29, 36, 3.73956e7, 7628.12, 6.73121e6),
            (50, 190, 199, 28, 41, 4.10686e7, 8365.72, 7.39234e6), (98, 402, 421, 28, 41, 1.48365e9, 297026, 2.37384e8),
            (101, 416, 436, 28, 44, 2.33588e9, 467481, 2.80306e8), (500, 3452, 3551, 28, 44, 1.66164e16, 3.32327e12, 6.64654e12),
            (501, 3462, 3562, 56, 55, 1.08825e17, 2.1765e12, 7.18245e12), (999, 10385, 10583, 56, 55, 2.16643e22, 4.33285e17, 6.43429e17),
            (1001, 10419, 10619, 28, 44, 4.83863e22, 9.67727e17, 1.2774e18), (1101, 12230, 12450, 28, 44, 1.46445e23, 2.9289e18, 3.32967e18),
        ])
            Grown(stage, 5, (least, first), (most, last), hp, attack, exp);
    }

    [Fact]
    public void Kings_wait_until_their_story_is_told_or_their_artifact_won()
    {
        foreach (var (stage, family, face, level, hp, attack, exp) in ((int, string, int, int, double, double, double)[])
        [
            (250, "mammon", 48, 3000, 5.7834e13, 8.67511e8, 1.73502e12), (350, "lilith", 49, 5000, 3.21225e15, 4.81838e10, 2.40919e13),
            (400, "ares", 50, 7000, 3.65912e16, 5.48869e11, 1.18922e14), (500, "king", 51, 8999, 1.02322e18, 1.22786e13, 4.09287e14),
            (1000, "sin", 62, 50000, 1.55372e25, 4.66115e17, 4.61453e20), (1200, "mammon", 48, 60000, 1.34369e26, 2.01554e21, 3.05072e21),
            (1400, "lilith", 49, 70000, 3.38829e26, 5.08244e21, 7.67041e21), (1600, "ares", 50, 80000, 7.54975e26, 1.13246e22, 1.70413e22),
            (1800, "king", 51, 99999, 2.33271e27, 2.79925e22, 5.24999e22), (2000, "mammon", 48, 110000, 4.21661e27, 6.32491e22, 9.46207e22),
            (2200, "lilith", 49, 120000, 7.22608e27, 1.08391e23, 1.61676e23), (2400, "ares", 50, 150000, 2.09952e28, 3.14928e23, 4.68361e23),
            (3000, "sin", 62, 180000, 6.80245e28, 2.04073e21, 1.50402e24),
        ])
        {
            event_ok_count = stage - 1;
            Come(stage, 5);
            Assert.Equal((stage, family, face, level), (stage, monsters.boss_name, monster_face_num, monsters.monster_level));
            Has(stage, hp, attack, exp);
        }
    }

    [Fact]
    public void Each_stage_has_its_kinds()
    {
        int[] Faces(int stage, int kinds) =>
        [
            .. Enumerable.Range(0, kinds).Select(kind =>
            {
                (stage_num, stage_sub_num) = (stage, 1);
                Draw((kind + 0.5) / kinds);
                monsters.monster_nomal_set();
                return monster_face_num;
            }),
        ];
        Assert.Equal([1, 4, 3, 2, 8, 7, 5, 6, 11, 10], Faces(5, 10));
        Assert.Equal([7, 5, 6, 11, 10, 27, 19, 20, 18, 17, 21, 23, 22, 9, 12, 13, 15, 14, 16, 24, 26, 25], Faces(150, 22));
        Assert.Equal([16, 24, 26, 25, 58, 59, 60, 61], Faces(501, 8));
    }

    [Fact]
    public void Bosses_wait_at_their_stages()
    {
        event_ok_count = 500;
        foreach (var (family, face, stages) in ((string, int, int[])[])
        [
            ("goblin", 28, [1, 44, 140]), ("orc", 29, [3]), ("orc", 30, [5, 51]),
            ("wolf", 31, [4, 9, 25, 450]), ("wolf", 32, [14, 23]), ("wolf", 33, [6, 20]), ("wolf", 34, [17, 161]), ("wolf", 35, [18]), ("wolf", 36, [7, 231, 248]),
            ("stone", 37, [2, 19, 39, 380]), ("stone", 38, [15, 160, 230, 425]), ("stone", 39, [24, 35, 251]), ("stone", 40, [40]),
            ("stone", 41, [10, 21, 45, 100, 110, 170, 240, 290, 315, 351, 365, 400]), ("stone", 42, [8, 22, 65, 85, 249, 280, 330, 349, 399]),
            ("orge", 43, [95]), ("orge", 44, [99]), ("orge", 45, [171, 300, 498]), ("orge", 46, [499]), ("orge", 47, [169, 475]), ("sin", 62, [4500]),
        ])
            foreach (int stage in stages)
            {
                command_start = true;
                Come(stage, 5);
                Assert.Equal((stage, family, face), (stage, monsters.boss_name, monster_face_num));
                Assert.True(monsters.boss_set_obj.Active && !command_start && monster_hp > 0 && monster_power > 0);
            }
    }

    [Fact]
    public void A_king_leaves_once_its_artifact_is_won()
    {
        int[] guards = [8, 9, 10, 11, 12, 14, 15];
        for (int i = 0; i < guards.Length; i++)
            foreach (int won in guards)
            {
                Array.Clear(better_artifact_level);
                better_artifact_level[won] = 1;
                Come(1200 + 200 * i, 5);
                Assert.Equal((guards[i], won, won != guards[i]), (guards[i], won, monsters.boss_name is "mammon" or "lilith" or "ares" or "king"));
            }
        Come(1000, 5);
        Assert.Equal("sin", monsters.boss_name);
        better_artifact_level[13] = 1;
        Come(1000, 5);
        Assert.Equal("stone", monsters.boss_name);
    }

    [Fact]
    public void The_world_boss_can_hardly_be_beaten_and_hits_by_the_heros_strength()
    {
        (player_act.world_boss_start_bool, player_max_hp) = (true, 1000);
        Come(555, 5);
        Assert.InRange(monster_hp, 1e28m, 1.0001e28m);
        Assert.Equal(390 + 3 * 555 + 2, monster_power);
    }

    [Fact]
    public void Every_boss_can_come_by_chance()
    {
        var faces = new HashSet<int>();
        for (int pick = 0; pick < 25; pick++)
        {
            monsters.boss_obj_false();
            monsters.boss_set_obj.Active = true;
            monsters.boss_ran_show(pick, pick);
            Assert.Single(monsters.boss_skeleton_ani, b => b is { Node.Active: true });
            faces.Add(monster_face_num);
        }
        Assert.Equal(Enumerable.Range(28, 20).Concat(Enumerable.Range(53, 5)), faces.Order());
    }

    [Theory]
    [InlineData(1, 10, 1, false)]
    [InlineData(1, 9, 1, true)]
    [InlineData(4, 11, 5, false)]
    public void A_sub_stage_ends_with_its_last_kill(int sub, int kills, int then, bool stays)
    {
        (stage_num, stage_sub_num, now_monster_num, stage_monster_kill) = (3, sub, 1, kills);
        monsters.monster_set();
        Assert.Equal(stays ? sub : Math.Max(then, sub + 1), stage_sub_num);
    }

    [Fact]
    public void Auto_play_goes_round_the_boss_that_beat_it()
    {
        (stage_num, stage_sub_num, now_monster_num, stage_monster_kill) = (3, 4, 1, 40);
        (auto_play, auto_play_boss_die) = (true, true);
        monsters.monster_set();
        Assert.Equal((4, 0), (stage_sub_num, stage_monster_kill));
        (is_abyss, stage_sub_num, stage_monster_kill) = (true, 3, 40);
        monsters.monster_set();
        Assert.Equal(1, stage_sub_num);
    }

    [Fact]
    public void The_party_rushes_where_it_is_too_strong()
    {
        (stage_num, stage_sub_num, now_monster_num) = (1, 1, 1);
        foreach (var (friends, share) in new[] { (0, 0.25m), (1, 0.2m), (2, 0.14m), (3, 0.25m) })
        {
            player_act.friend_total = friends;
            damage_total = 0;
            monsters.monster_set();
            // A monster of level 6 has 161 × 0.6 hit points, by the stage's 1.015 and 10 more.
            Assert.Equal(108.049m * share, monsters.rush_attack_chk, precision: 3);

            (damage_total, stage_monster_kill) = (monsters.rush_attack_chk, -1);
            monsters.monster_set();
            Assert.True(rush_atk_bool);
            damage_total -= 0.001m;
            monsters.monster_set();
            Assert.False(rush_atk_bool);
        }
        is_abyss = true; // a monster of level 8
        monsters.monster_set();
        Assert.Equal(152.912m / 4, monsters.rush_attack_chk, precision: 3);
    }
}
