/*
 * Plays fights through their awkward moments and checks that timing, health, stage progress and
 * positions stay consistent. The helpers inherited from FightTest carry most tests: Begin loads a
 * save, Fight or Boss leads to a foe, Until ticks the world up to a condition, and Kill empties
 * the monster's health and has it checked. Much of the state is static and shared between
 * game_manager, battle_ui_script, monster_script and player_act, so tests change it directly
 * between two ticks and then look at what the game makes of it.
 */
using static AshenBloom.Game.battle_ui_script;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>What happens at the edges of a fight: between two foes, in the middle of a great attack, after a very long way.</summary>
public class FightTests : FightTest
{
    private static monster_script monster => monster_script.instance;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_command_attack_ends_with_its_boss_and_with_the_fight(bool slain)
    {
        Boss();
        battle_ui_script.instance.monster_attack();
        Until(() => command_attack_step == 1);
        Assert.Equal(0.1f, world.Time.Scale);
        if (slain) Kill();
        else hero.battle_out();
        // No tick lies between the end and this check, so Kill and battle_out must themselves
        // clear the step and the flag and bring time back from 0.1 to 1.
        Assert.Equal((0, false, 1f), (command_attack_step, monster_script.boss_big_attack, world.Time.Scale));
        Run(1.5);
        Assert.False(monster.command_attack_set_obj.Active);
        if (!slain) return;
        // A slain boss leads on from stage 12 to 13; a fight that was left has nothing more to
        // wait for.
        Until(() => command_start);
        Assert.Equal(13, stage_num);
    }

    [Fact]
    public void The_back_key_and_the_settings_wait_for_the_end_of_a_command_attack()
    {
        Boss();
        battle_ui_script.instance.monster_attack();
        Until(() => command_attack_step == 1);
        // First the attack still runs at a tenth of normal speed, then it is won and time is back
        // at 1 while boss_big_attack still holds. Both states must keep the pop-ups shut.
        foreach (bool over in (bool[])[false, true])
        {
            if (over) monster.command_success(); // its word still stands there
            world.Keys.Down(Key.Back);
            // The key is held through one tick so that the game gets to see it pressed.
            world.Tick(1 / 60.0);
            world.Keys.Up(Key.Back);
            home_ui_script.instance.option_click();
            Assert.Equal((true, "", false, over ? 1 : 0.1f), (monster_script.boss_big_attack, home_ui_script.pop_open_name, hero.home_back_pop_obj.Active, world.Time.Scale));
        }
    }

    [Fact]
    public void After_the_last_of_a_sub_stage_nobody_is_there_to_be_struck()
    {
        Begin(("STAGE_NUM", 12), ("EVENT_OK_COUNT", 12));
        Fight();
        while (stage_sub_num == 1) Kill();
        // Read after the loop, when the sub-stage's last monster has been counted. The extra Kill
        // strikes at an empty place and may change neither this number nor the stage's own count.
        long kills = archive_script.monster_kill_count;
        Kill();
        Run(0.5);
        Assert.Equal((kills, 0, false), (archive_script.monster_kill_count, stage_monster_kill, monster.monster_set_1_obj.Active));
        Assert.Equal(("?/?", 0f), (Text("hp_monster_text"), world.Root.Find("monster_hp_bar")!.Get<Picture>()!.Fill));
        // The question marks belong to the gap alone and must be gone once the next foe can be
        // fought.
        Until(() => command_start);
        Assert.DoesNotContain("?", Text("hp_monster_text") + Text("lv_monster_text"));
    }

    [Fact]
    public void Ordinary_monsters_at_the_abyss_boss_gate_attack_greatly_too()
    {
        Begin(("STAGE_NUM", 30), ("GEM_TOTAL", 900), ("ABYSS_STAGE_NUM", 50), ("ABYSS_STAGE_SUB_NUM", 5));
        hero.abyss_battle_start(0);
        Until(() => command_start);
        // Health of 1e12 lets the hero outlast the blows, and the loop draws monsters until a
        // goblin comes, because the animation read at the end is the goblin's.
        player_max_hp = hp_player_now = 1e12m;
        while (monster.normal_monster_name != "goblin") monster.monster_nomal_set();
        battle_ui_script.instance.monster_attack();
        Until(() => command_attack_step == 1);
        // The blow that landed asked for it twice.
        Assert.Equal(monster_script.first_bar_speed + 1, monster_script.command_attack_time_bar_speed);
        // After a failed command attack the monster must be able to strike in the ordinary way
        // again, so its animation has to leave idle.
        monster.command_failed();
        monster.monster_attack();
        Assert.NotEqual("idle", monster.goblin_skeleton_ani.Animation);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_boost_that_comes_or_ends_raises_nobody(bool comes)
    {
        Begin();
        // For the ending case the boost has to run before the fight, so that setting now_x2_time
        // to 0 later really ends one.
        if (!comes) game_manager.instance.x2_time_go_start();
        Fight();
        hp_player_now = 0;
        battle_ui_script.instance.hp_player_set();
        hero.player_die_ani();
        if (comes) game_manager.instance.x2_time_go_start();
        else now_x2_time = 0;
        Run(0.2);
        Assert.Equal((0, 0), (hp_player_now, player_hp_percent));
        Until(() => hero.continue_pop_obj.Active);
        // The boost's end takes effect some time after its clock is emptied, so health is looked
        // at again once x2_int is back at 1.
        if (!comes) Until(() => x2_int == 1);
        Assert.Equal((0, 0), (hp_player_now, player_hp_percent));
    }

    [Fact]
    public void The_pets_skills_look_ready_wherever_they_are()
    {
        Begin(("KEY_TOTAL", 500), ("PET_1_LEVEL", 1), ("PET_2_LEVEL", 1));
        hero.dungeon_no_cost_chk();
        hero.dungeon_start_nomal();
        Until(() => command_start);
        // Pets count from 1, so entry 0 of the buttons is left out.
        Assert.All(hero.pet_btn.Skip(1), button => Assert.Equal((1, false), (button.face.Index, button.veil.Node.Active)));
    }

    [Fact]
    public void After_a_night_on_the_road_it_begins_again_without_a_jolt()
    {
        Begin();
        Fight();
        Run(3);
        var (camera, foe) = (hero.camera_obj, monster.monster_set_1_obj);
        // Camera, foe, hero and his target all move by the same amount, putting the hero at
        // 400,000. A target left behind would send him running back.
        float far = 400_000 - hero.player_obj.X;
        foreach (var thing in new[] { camera, foe, hero.player_obj }) thing.X += far;
        hero.player_taget_x += far;
        // Measured after the move, because floats near 400,000 lie 1/32 apart and the distances
        // may have shifted slightly.
        float view = camera.X - hero.player_obj.X, away = foe.X - hero.player_obj.X;
        world.Tick(1 / 60.0);
        Assert.InRange(hero.player_obj.X, 0, 100_000);
        // One tick brings the hero back below 100,000. View and foe may together be off by less
        // than 3, which leaves room for the movement of that tick.
        Assert.Equal((view, away), (camera.X - hero.player_obj.X, foe.X - hero.player_obj.X), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 3);
    }

    [Fact]
    public void The_devil_stays_where_the_story_put_him()
    {
        Begin(("STAGE_NUM", 350), ("EVENT_OK_COUNT", 349));
        Fight();
        monster.king_boss_set();
        monster.lilith_pos_x_left();
        // A blow and a second of time must not pull him back from -100; another king_boss_set does
        // put him at 0.
        monster.monster_damage();
        Run(1);
        Assert.Equal(-100, monster.boss_devil_skeleton_ani.Node.X);
        monster.king_boss_set();
        Assert.Equal(0, monster.boss_devil_skeleton_ani.Node.X);
    }

    [Fact]
    public void The_plate_in_the_village_tells_the_attack_as_it_is()
    {
        Begin();
        damage_total = 123_456;
        Run(0.1);
        // Digits are cut, not rounded: 123,456 is 12.3456 ten-thousands and shows as 12.34, where
        // rounding would give 12.35.
        Assert.Contains("12.34万", Text("state_attack_text"));
        option_script.instance.jiliang_2_click();
        Run(0.1);
        Assert.Contains("123K", Text("state_attack_text"));
    }

    [Theory]
    [InlineData(0.2)]
    [InlineData(0.05)]
    public void Whoever_falls_in_one_blow_is_seen_before_and_the_party_keeps_up(double every)
    {
        Begin(("STAGE_NUM", 60), ("EVENT_OK_COUNT", 60), ("KEY_TOTAL", 500), ("FRIEND_1_GET_BOOL", 1), ("FRIEND_3_GET_BOOL", 1));
        hero.dungeon_no_cost_chk();
        hero.dungeon_start_nomal();
        Until(() => command_start);
        for (int i = 0; i < 60; i++)
        {
            Run(every);
            // Half the visible width follows from the camera's half height and the canvas
            // proportions. Positions are taken relative to the camera, so the left edge is -half
            // and the right edge is half.
            float half = hero.main_camera.HalfHeight * Canvas.Width / Canvas.Height, here = hero.player_obj.X - hero.camera_obj.X;
            // The first six rounds give the camera and the party time to settle. After that the
            // hero stays at least 80 inside the left edge and the foe inside the right one.
            if (i > 5) Assert.True(here > 80 - half && here + monster.Away < half, $"hero {here}, foe {here + monster.Away}, edge {half}");
            float friend = hero.friend_obj[1].X - hero.camera_obj.X;
            if (i > 5) Assert.True(friend > -half, $"friend {friend}, edge {half}");
            Kill();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_foe_under_a_hail_of_blows_is_never_run_past(bool boss)
    {
        if (boss) Boss();
        else
        {
            Begin(("STAGE_NUM", 60), ("EVENT_OK_COUNT", 60));
            Fight();
        }
        Run(1);
        for (int i = 0; i < 120; i++)
        {
            // Health is filled up before each check, so monster_kill_chk runs on a living foe at
            // every tick for two seconds, and the distance must stay between 100 and 600.
            hp_monster_now = 1e9m;
            hero.monster_kill_chk();
            world.Tick(1 / 60.0);
            Assert.InRange(monster.Away, 100, 600);
        }
    }

    /// <summary>Nobody asks him whether he goes on, and no fight begins again beneath what the stage's end has to tell.</summary>
    [Fact]
    public void Who_falls_together_with_the_boss_has_won()
    {
        Boss();
        (hp_player_now, damage_num_script.damage_ran) = (1, 100);
        // The hero's last point of health goes and the boss is killed before any tick passes, so
        // both ends meet in the same moment.
        battle_ui_script.instance.fever_minus();
        Kill();
        // Until asks its condition before each tick, so the assertion inside watches the whole way
        // to the next fight and not just its end.
        Until(() =>
        {
            Assert.False(hero.continue_pop_obj.Active);
            return stage_sub_num != player_act.boss_sub_stage && command_start;
        });
        Assert.Equal((13, 1, true), (stage_num, stage_sub_num, hp_player_now > 0));
    }

    [Fact]
    public void The_runner_has_his_own_buttons()
    {
        Begin(("KEY_TOTAL", 500));
        hero.dungeon_no_cost_chk();
        hero.dungeon_start_adven();
        Until(() => player_act.battle_ready == player_act.runner_phase);
        Assert.True(hero.jump_deck_obj.Shown);
        // Leaving must also exchange the controls: the jump buttons go and the command buttons
        // return once phase 5 is reached.
        hero.battle_out();
        Until(() => player_act.battle_ready == 5);
        Assert.Equal((false, true), (hero.jump_deck_obj.Active, hero.command_now_obj.Active));
    }
}
