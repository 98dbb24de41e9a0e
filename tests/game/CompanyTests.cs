/*
 * Checks how the hero's party fights beside him: when companions, pet and summon strike, where
 * they stand, how heal and bolt grow and rest, and how damage numbers and the bomb effect run. The
 * constructor starts a game and then overwrites static fight state in player_act, game_manager,
 * monster_script and battle_ui_script, which the tests go on to change. Tests set flags or counts,
 * start a coroutine or call a skill, and let world time pass through Run, Tick or NextBlow before
 * they read the outcome.
 */
using static AshenBloom.Game.battle_ui_script;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

public class CompanyTests : GameTest
{
    private readonly player_act player;

    public CompanyTests()
    {
        // The fight state is written after the game has started and run for half a second, so
        // loading cannot overwrite it. A billion health keeps the monster standing through the
        // blows, and 500 of 1000 leaves the hero room to be healed.
        Play();
        Run(0.5);
        player = player_act.instance;
        (player_act.battle_ready, command_start, battle_start, intro_chk) = (1, true, true, 100);
        (stage_num, stage_sub_num, monster_script.now_monster_num) = (1, 1, 1);
        (damage_total, hp_monster_now, monster_script.monster_hp) = (1000, 1_000_000_000, 1_000_000_000);
        (player_max_hp, hp_player_now) = (1000, 500);
    }

    /// <summary>Seconds until the next blow lands, while the monster's own rests.</summary>
    private double NextBlow()
    {
        decimal before = hp_monster_now;
        double start = world.Time.Now;
        // Ten seconds without a blow end the wait, so a result of 10 or more means that nothing
        // struck.
        while (hp_monster_now == before && world.Time.Now < start + 10)
        {
            // Written again before each tick, because one reset would let the monster's own attack
            // draw near while the loop waits.
            monstart_attack_x_pos = 68;
            world.Tick(1 / 100.0);
        }
        return world.Time.Now - start;
    }

    /// <summary>
    /// Entry 0 belongs to damage_num_1. A missing node throws here and is not taken for a free
    /// number.
    /// </summary>
    private bool[] NumbersInFlight() =>
        [.. Enumerable.Range(1, 7).Select(i => world.Root.Find("damage_num_" + i)!.Get<floating_number>()!.Busy)];

    [Theory]
    [InlineData(1, 0, 3.0)]
    [InlineData(2, 0, 3.8)]
    [InlineData(3, 0, 3.6)]
    [InlineData(4, 0, 3.9)]
    [InlineData(5, 0, 4.1)]
    [InlineData(1, 20, 2.6)]
    public void A_companion_strikes_in_its_own_time(int num, int artifact, double seconds)
    {
        (friend_get_bool[num], artifact_level[24]) = (1, artifact);
        player.Run(player.friend_attack_corou(num));
        player.Run(player.friend_attack_corou(num));
        // The first strike takes half a second longer than the next: companion 1 needs 3.0 seconds
        // and then 2.5, or 2.6 and then 2.1 with the artifact at level 20.
        Assert.Equal(seconds, NextBlow(), 0.06);

        // The second start made no second loop.
        Assert.Equal(seconds - 0.5, NextBlow(), 0.06);
    }

    [Fact]
    public void A_companion_who_left_and_comes_back_strikes_again()
    {
        friend_get_bool[4] = 1;
        player.Run(player.friend_attack_corou(4));
        friend_get_bool[4] = 0;
        // Five seconds outlast the 3.9 of a first strike, so the old loop has had its turn to meet
        // the cleared flag. The full 3.9 afterwards, not 3.4, shows a loop that began afresh.
        Run(5);
        friend_get_bool[4] = 1;
        player.Run(player.friend_attack_corou(4));
        Assert.Equal(3.9, NextBlow(), 0.06);
    }

    [Fact]
    public void The_baby_dragon_strikes_but_not_in_slow_motion()
    {
        pet_level[3] = 1;
        player.Run(player.pet_dragon_attack_corou());
        Assert.Equal(3.6, NextBlow(), 0.06);
        world.Time.Scale = 0.9f;
        // Reaching 10 means NextBlow gave up: at a scale of 0.9 the dragon holds back altogether
        // and does not merely strike later.
        Assert.InRange(NextBlow(), 10, 11);
    }

    [Theory]
    [InlineData("15", 250, 0, 0, 140)]
    [InlineData("34", 0, 120, 250, 0)]
    [InlineData("14", 250, 0, 130, 0)]
    [InlineData("3", 0, 180, 0, 0)]
    [InlineData("12345", 250, 120, 250, 140)]
    public void Companions_keep_their_places(string party, int first, int third, int fourth, int fifth)
    {
        // The digits name the companions, so "15" sets flags 1 and 5. The flags must stand before
        // friend_show_chk, which counts the party and gives out the places.
        foreach (char num in party) friend_get_bool[num - '0'] = 1;
        player.friend_show_chk();
        Assert.Equal(party.Length, player_act.friend_total);
        // A place of 0 in the table means that companion is absent and goes unchecked. Companion 3
        // stands at 180 alone but at 120 beside companion 4.
        foreach (var (num, place) in new[] { (1, first), (3, third), (4, fourth), (5, fifth) })
            if (place > 0) Assert.Equal(place, player.friend_x_pos[num]);
    }

    [Fact]
    public void No_party_hides_a_face_or_leaves_the_picture()
    {
        for (int party = 1; party < 32; party++)
        {
            // Bit i - 1 of the number stands for companion i, so party 5 (binary 00101) is
            // companions 1 and 3, and 1 to 31 covers each party that is not empty.
            for (int i = 1; i <= 5; i++) friend_get_bool[i] = party >> (i - 1) & 1;
            player.friend_show_chk();
            Run(1);
            Node[] all = [player.player_obj, .. player.friend_obj.Skip(1).Where(friend => friend.Active)];
            foreach (var who in all)
            {
                // Companions stand level with the hero or up to 320 behind him, never in front.
                Assert.InRange(who.X - player.player_obj.X, -320, 0);
                // Two figures may be close in one direction if they are far enough apart in the
                // other: more than 90 sideways or more than 130 in height.
                foreach (var other in all)
                    if (other != who) Assert.True(MathF.Abs(who.X - other.X) > 90 || MathF.Abs(who.Y - other.Y) > 130, $"party {party}: {who.Name}, {other.Name}");
            }
        }
    }

    [Fact]
    public void The_character_sheet_lines_the_party_up_and_gives_it_back()
    {
        (friend_get_bool[1], friend_get_bool[3]) = (1, 1);
        player.friend_show_chk();
        float before = player.friend_obj[3].X, hero = player.player_obj.X;
        player.state_friend_pos_up();
        Assert.Equal((hero - 200, hero + 200), (player.friend_obj[1].X, player.friend_obj[3].X));
        player.state_friend_pos_down();
        Assert.Equal(before, player.friend_obj[3].X);
    }

    [Theory]
    [InlineData("b", 1, 40, 275, 4)]
    [InlineData("g", 2, 110, 550, 5)]
    [InlineData("n", 3, 200, 825, 5)]
    [InlineData("o", 5, 300, 1500, 4)]
    public void A_summon_comes_at_its_count_and_bears_so_many_hits(string letter, int hits, int count, int attack, int speed)
    {
        (summon_now_string, summon_wolf_lv, summon_golem_lv, summon_oger_king_lv) = (letter, 1, 1, 1);
        // The letter and levels must be set first, since summon_now_set derives count, attack and
        // speed from them.
        summon_script.instance.summon_now_set();
        Assert.Equal((count, attack, speed), (summon_script.summon_show_combo, summon_script.summon_atk, summon_script.summon_speed));

        player.summon_first_set();
        // One attack short of the count nothing may come: "g" stays away at 109 and appears at 110
        // with 2 hits to bear.
        player.summon_combo_count = count - 1;
        player.summon_chk(false);
        Assert.False(summon_active_bool);
        player.summon_combo_count = count;
        player.summon_chk(false);
        Assert.Equal((true, hits), (summon_active_bool, player.summon_hp));

        // Each summon_hide takes one hit. All but the last leave the summon standing; the last
        // sends it away and sets the attack count back to 0.
        for (int i = 1; i < hits; i++) player.summon_hide();
        Assert.True(summon_active_bool);
        player.summon_hide();
        Assert.Equal((false, 0), (summon_active_bool, player.summon_combo_count));
    }

    [Fact]
    public void A_summon_called_back_while_it_fades_is_there_and_strikes_once()
    {
        (summon_now_string, summon_ent_lv) = ("a", 1);
        summon_script.instance.summon_now_set();
        player.summon_first_set();
        player.summon_show();
        player.summon_hide();
        Run(0.5);
        player.summon_show();
        // Timed from the second call. A strike loop left over from the first call, half a second
        // older, would land its blow at about 3.8 and fail here.
        Assert.Equal(4.3, NextBlow(), 0.1);
        Assert.Equal(4.5, NextBlow(), 0.1);
        // Full opacity after both blows shows that the interrupted fade did not go on over the
        // returned summon.
        Assert.Equal(1, player.summon_obj.Children[0].Get<FigureView>()!.Alpha);
    }

    [Fact]
    public void Without_an_equipped_summon_none_can_be_called()
    {
        player.summon_chk(true);
        Assert.False(summon_active_bool);
    }

    [Fact]
    public void A_heal_grows_with_the_attacks_and_then_rests()
    {
        pet_level[1] = 1;
        player.friend_show_chk();
        player.heal_combo_count = 250;
        // 250 attacks make the heal worth 10 + 250 / 10 = 35 percent of 1000 health, so 500
        // becomes 850. The second call falls into the rest and adds nothing.
        player.skill_heal(0);
        Assert.Equal((350, 850), (player_act.heal_plus, hp_player_now));
        player.skill_heal(0);
        Assert.Equal(850, hp_player_now);

        // An artifact heals in spite of that, and the rest begins anew.
        Run(3.1);
        // The rest counts down from 10 by one each second, so 7 remain after 3.1 seconds. The
        // artifact's heal gives the bare 10 percent, since the attacks were spent, and puts the
        // count back to 10.
        Assert.Equal(7, player.pet_count[1]);
        player.skill_heal(1);
        Assert.Equal((950, 10), (hp_player_now, player.pet_count[1]));
    }

    [Fact]
    public void The_bolt_counts_every_attack_but_its_label_only_tens()
    {
        player_act.magic_combo_count = 30;
        player.pet_combo_set();
        player_act.magic_combo_count = 37;
        player.pet_combo_set();
        // The label still shows the value from 30 attacks, 200 + 30, while the blow uses all 37:
        // 237 percent of 1000 is 2370.
        Assert.Equal("230%", player.magic_per.Text);
        player.skill_attack(0);
        Assert.Equal(2370, Math.Round(1_000_000_000 - hp_monster_now));
        Assert.Equal(68, monstart_attack_x_pos);
        Run(1);
        Assert.Equal((0, "200%"), (player_act.magic_combo_count, player.magic_per.Text));
    }

    [Theory]
    [InlineData(910, "100%", 909)]
    [InlineData(900, "100%", 900)]
    [InlineData(899, "99%", 899)]
    public void A_heal_is_never_worth_more_than_everything(int attacks, string shown, int kept)
    {
        player.heal_combo_count = attacks;
        // The percentage is 10 + attacks / 10 in whole numbers, so 899 gives 99 and 900 gives 100.
        // Attacks beyond 909, the last count that still yields 100, are cut off.
        player.pet_combo_set();
        Assert.Equal((shown, kept), (player.heal_per.Text, player.heal_combo_count));
    }

    [Fact]
    public void Auto_play_ends_a_cooldown()
    {
        player.Run(player.pet_magic_count_start());
        // Set after the cooldown began, so the running countdown itself has to notice the flag.
        auto_play = true;
        Run(1.1);
        Assert.Equal(0, player.pet_count[2]);
    }

    [Fact]
    public void Seven_numbers_fly_and_the_eighth_hit_counts_without_one()
    {
        option_script.attack_font_bool = true;
        for (int i = 0; i < 7; i++)
        {
            Assert.Equal(i, NumbersInFlight().Count(busy => busy));
            damage_num_script.instance.damage_num_show();
        }
        decimal before = hp_monster_now;
        // With all seven numbers in the air the hit finds none free, yet its damage must still be
        // taken off.
        damage_num_script.instance.damage_num_show();
        Assert.True(hp_monster_now < before);
        Assert.DoesNotContain(false, NumbersInFlight());
        Run(0.6);
        Assert.DoesNotContain(true, NumbersInFlight());
    }

    [Theory]
    [InlineData(12, 1.29)]
    [InlineData(500, 1.65)]
    public void A_bomb_grows_from_nothing_only_where_the_king_is(int stage, double seconds)
    {
        stage_num = stage;
        var bomb = world.Root.Find("bomb_effect")!;
        effect_script.instance.bomb_effect_end();
        Assert.Equal(stage == 500 ? 0 : 2.35f, bomb.Scale.X);
        // The expected times are whole multiples of this step, 43 × 0.03 = 1.29 and 55 × 0.03 =
        // 1.65, so another step size would change what is measured.
        double start = world.Time.Now;
        while (bomb.Get<Flipbook>()!.Alpha > 0) world.Tick(0.03);
        Assert.Equal(seconds, world.Time.Now - start, 0.001);
        Assert.Equal(4.63, bomb.Scale.X, 0.001);
    }
}
