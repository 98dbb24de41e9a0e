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

    [Fact]
    public void The_first_monster_has_56_hit_points()
    {
        Come(1, 1);
        Assert.Equal((3, 55.9795m), (monsters.monster_level, monster_hp));
        Assert.Equal(55.9795m * 0.0012m + 2, monster_power);
        Assert.Equal("lv.3", monsters.monster_lv_text.Text);
    }

    [Theory]
    [InlineData(1, 1.015)]
    [InlineData(50, 1.75)]
    [InlineData(51, 2.122)]
    [InlineData(500, 6501)]
    [InlineData(501, 42087)]
    [InlineData(1100, 250671303)]
    [InlineData(1101, 363660303)]
    [InlineData(5000, 7500000003)]
    public void Stages_strengthen_their_monsters(int stage, double factor)
    {
        stage_num = stage;
        monsters.plus_method_set();
        Assert.Equal((decimal)factor, monsters.plus_method);
    }

    // Every kind of a stage has a figure, a face and movements of its own.
    [Theory]
    [InlineData(1, 1, 4, 3, 2, 8)]
    [InlineData(600, 16, 24, 25, 26, 58, 59, 60, 61)]
    public void Each_stage_has_its_kinds(int stage, params int[] faces)
    {
        var seen = new HashSet<int>();
        for (int i = 0; i < 300; i++)
        {
            (stage_num, stage_sub_num) = (stage, 1);
            monsters.monster_nomal_set();
            seen.Add(monster_face_num);
        }
        Assert.Equal(faces.Order(), seen.Order());
    }

    [Theory]
    [InlineData(1, 0, "goblin", 28)]
    [InlineData(17, 0, "wolf", 34)]
    [InlineData(499, 0, "orge", 46)]
    [InlineData(250, 249, "mammon", 48)]
    [InlineData(500, 0, "king", 51)]
    [InlineData(400, 400, "stone", 41)]
    [InlineData(1200, 0, "mammon", 48)]
    [InlineData(4500, 0, "sin", 62)]
    public void Bosses_wait_at_their_stages(int stage, int story, string family, int face)
    {
        event_ok_count = story;
        Come(stage, 5);
        Assert.Equal((family, face), (monsters.boss_name, monster_face_num));
        Assert.True(monsters.boss_set_obj.Active);
        Assert.False(command_start);
        Assert.True(monster_hp > 0 && monster_power > 0);
    }

    [Fact]
    public void A_king_leaves_once_its_artifact_is_won()
    {
        better_artifact_level[8] = 1;
        Come(1200, 5);
        Assert.Contains(monsters.boss_name, (string[])["orc", "goblin", "wolf", "stone", "orge"]);
        Come(1000, 5);
        Assert.Equal(("sin", 50000L), (monsters.boss_name, monsters.monster_level));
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
    }
}
