/*
 * Places the hero, camera, background and party from frame to frame. Other code moves
 * player_taget_x; Frame eases the hero towards it, then the layers and the camera after the hero,
 * and sets the zoom last because stage_frame may have changed stage_view. Step runs in ticks of
 * fixed length and handles the darkness, the pets' heights and the steady walk to the right.
 * battle_ready picks the movement in both. When the hero has gone far enough, road_begin_again
 * shifts the whole scene back at once.
 */
using System.Numerics;

namespace AshenBloom.Game;

// Where the hero, the camera, the background and his party are in every frame.
public sealed partial class player_act
{
    private const float run_out_speed = 650, walk_back_speed = 480, walk_off_speed = 300, runner_speed = 360, walk_on_speed = 300;
    private const float camera_lead = 80, row_lead = 35, crowd_lead = 10, story_camera_lead = 50, king_camera_lead = 150, runner_camera_lead = 280, camera_speed = 8, most_outrun = 20, far_behind = 50, camera_height_speed = 16, runner_camera_rise = 0.34f;
    private const float foe_half_width = 90, boss_half_width = 215, most_foe_lead = 290, most_boss_lead = 80, foe_lead_speed = 5, foe_lead_rest = 1.5f;
    private const float layer_speed = 7, runner_layer_speed = 14, summon_speed = 5, friend_speed = 15;
    private const float home_view = 900, fight_view = 770, kill_view = 620, kill_zoom_speed = 50, fight_zoom_speed = 3;
    /// <summary>What a unit of the village takes on the canvas.</summary>
    internal const float home_pixels = Canvas.Height / 2 / home_view;
    private const float combo_fade_speed = 2.5f;

    // How far each layer goes with the hero
    private const float middle_share = 0.65f, far_share = 0.85f, front_share = -0.5f;

    // 20 tiles back all layers look the same. Beyond the end places would become inexact.
    private const float road_turn = 20 * 1749, road_end = 10 * road_turn;

    private const float lying_height = -62, lying_speed = 6;

    private float foe_lead;

    /// <summary>
    /// Indexed by pet number; entry 0 belongs to no pet.
    /// </summary>
    private static readonly float[] pet_heights = [0, 220, 170, 270, 200];

    private bool event_shown => event_pop_obj.Shown;
    private bool facing_left => player_obj.Scale.X < 0;

    protected override void Start()
    {
        main_camera.HalfHeight = home_view;
        world_boss_btn_obj.Active = World.Store.GetInt("INTRO_CHK") != 0;
        combo_text_obj.Active = false;
        player_skeleton_ani.Set("idle", loop: true);
        // In state 5 Step clears the darkness, and a pet's cooldown that still counts ends at its
        // next second.
        battle_ready = 5;
        // combo_text_fade shows the count only while the third text has scale 0, so it has to
        // start that way.
        combo_text_2_text.Node.Scale = combo_text_3_text.Node.Scale = Vector2.Zero;
        Run(combo_text_effect());
        pet_speeds_roll();
        Run(pet_skill_skeleton_ani_delay());
        Run(friend_idle_delay());
        abyss_slider_set();
        boss_of_day_set();
    }

    /// <summary>How lively each pet follows; drawn again with every kill.</summary>
    public void pet_speeds_roll()
    {
        ran_pet_skill_speed = Random.Whole(2, 4);
        ran_pet_heal_speed = Random.Whole(3, 6);
        ran_pet_dragon_speed = Random.Whole(4, 8);
        ran_pet_sin_speed = 2;
    }

    private void abyss_slider_set()
    {
        // With nothing stored the slider runs from 1 to 1.
        int reached = World.Store.GetInt("ABYSS_STAGE_NUM", 1);
        text_abyss_tip_num_now.Text = text_abyss_max_now.Text = Plain.Text(reached);
        slider_auto_abyss.Min = 1;
        slider_auto_abyss.Max = reached;
        slider_auto_abyss.Place();
        slider_auto_abyss.Changed += _ => abyss_auto_set();
        // Called once by hand, as the handler is attached only after the slider has been placed;
        // this fills the number and its label from the start.
        abyss_auto_set();
    }

    private void abyss_auto_set()
    {
        abyss_auto_now = Math.Max(1, (int)MathF.Round(slider_auto_abyss.Value));
        text_abyss_num_now.Text = Plain.Text(abyss_auto_now);
    }

    // Sunday leaves the number as it is.
    private void boss_of_day_set() => boss_random_num = Time.Device().DayOfWeek switch
    {
        DayOfWeek.Monday => 17,
        DayOfWeek.Tuesday => 15,
        DayOfWeek.Wednesday => 20,
        DayOfWeek.Thursday => 21,
        DayOfWeek.Friday => 22,
        DayOfWeek.Saturday => 23,
        _ => boss_random_num,
    };

    /// <summary>
    /// Goes a share of the remaining way: at speed 8 and 0.05 s it is 40 percent, so 0 towards 100
    /// gives 40. The cap at 1 makes a long frame land on the target instead of beyond it.
    /// </summary>
    private static float Ease(float from, float to, float speed, float seconds) => from + (to - from) * MathF.Min(1, speed * seconds);

    protected override void Frame()
    {
        float time = Time.Delta;
        if (battle_ready == 2) player_obj.Place = new(player_obj.X + run_out_speed * time, player_obj.Y, -9);
        // A hero without hit points stays where he fell.
        if (battle_ready == 4 && battle_ui_script.player_hp_percent > 0) player_obj.X -= walk_back_speed * time;

        // road_end is 349800. While the party walks on, the road turns back right there; otherwise
        // it waits another 34980, so that a fight is seldom interrupted. This comes before
        // follow_hero, which then works with the shifted places.
        if (player_obj.X > (player_go_right_bool ? road_end : road_end + road_turn)) road_begin_again();
        if (game_manager.battle_start) follow_hero(time);
        wood_set.Alpha = 1 - bg_black_bg_obj.Alpha;
        leap_frame(time);
        lie_frame(time);
        runner_frame();
        tale_music_frame();
        view_set(time);
        combo_text_fade(time);
        // The party keeps no formation in these cases. During the story Step calls pets_listen for
        // the pets instead.
        if (home_ui_script.pop_open_name == "state" || event_shown || adven_bool) return;
        formation(time);
    }

    private void follow_hero(float time)
    {
        // A runner moves at constant speed and ignores player_taget_x. Otherwise the hero follows
        // fastest in state 1, at speed 13. battle_ready is a divisor here and must not be 0 while
        // battle_start is set.
        if (adven_bool) player_obj.X += runner_speed * time;
        else player_obj.X = Ease(player_obj.X, player_taget_x, 13 / battle_ready, time);

        // Outside the story stage_lead keeps the camera's present distance from the hero, so the
        // story's view sets off from there without a jump.
        if (event_shown) stage_frame(time);
        else stage_lead = camera_obj.X - player_obj.X;
        float hero = player_obj.X, layers = adven_bool ? runner_layer_speed : layer_speed;
        // When hero and camera go 100, this layer goes 65 along with them and slips back by only
        // 35, so it looks distant. The wood goes 50 the other way, slips back by 150 and looks
        // near.
        bg_1_set.X = Ease(bg_1_set.X, hero * middle_share, layers, time);
        bg_2_set.X = Ease(bg_2_set.X, hero * far_share, layers, time);
        wood_set.X = Ease(wood_set.X, hero * front_share, layer_speed, time);
        // Comes before the camera moves, since camera_ahead includes foe_lead.
        foe_lead_set(time);
        camera_obj.X = Ease(camera_obj.X, hero + camera_ahead, camera_speed, time);
        // Whoever kills with every blow runs faster than the camera turns.
        if (battle_ready == 1 && !adven_bool) camera_obj.X = MathF.Max(camera_obj.X, hero - most_outrun);
        // A leap would take the runner out of sight.
        camera_obj.Y = Ease(camera_obj.Y, adven_bool ? MathF.Max(0, player_obj.Y * runner_camera_rise) : 0, camera_height_speed, time);
        if (game_manager.summon_active_bool)
            summon_follow(time);
    }

    /// <summary>
    /// The first case that holds wins: runner, prologue, story, then the plain fight. Only the
    /// plain fight adds foe_lead: a crowd with a foe_lead of 60 gives 70.
    /// </summary>
    private float camera_ahead => adven_bool ? runner_camera_lead : game_manager.in_prologue ? king_camera_lead : event_shown ? stage_lead : (crowd ? crowd_lead : friend_total > 1 ? row_lead : camera_lead) + foe_lead;

    // In the story the fallen hero lies nearer to us, and covers nobody who stands by him.
    private void lie_frame(float time)
    {
        var figure = player_skeleton_ani.Node;
        figure.Y = Ease(figure.Y, event_shown && player_skeleton_ani.Animation == "die" ? lying_height / hero_scale : 0, lying_speed, time);
    }

    // In the story everybody on the stage is in view: it looks ahead or steps back as far as that takes, and sets off gently.
    private float stage_lead, stage_view = fight_view;

    private void stage_frame(float time)
    {
        const float shape = Canvas.Width / Canvas.Height;
        var (left, right) = npc_script.instance.Stage();
        // Half the stage's width divided by the shape is the half height that just holds it, kept
        // between 770 and 900.
        stage_view = Math.Clamp((right - left) / 2 / shape, fight_view, home_view);
        float half = stage_view * shape;
        // Left and right count from the hero. A stage wider than the view shows its left end,
        // which also keeps Clamp from getting a minimum above its maximum. Otherwise the lead is
        // as near to 50 as fits: with half = 400, left = -500 and right = 200 it may lie from -200
        // to -100 and becomes -100.
        float lead = right - half > left + half ? left + half : Math.Clamp(story_camera_lead, right - half, left + half);
        stage_lead = Ease(stage_lead, lead, camera_speed, time);
    }

    // The camera looks as much farther ahead as it takes to have the whole foe in view, also while he runs from kill to kill.
    private void foe_lead_set(float time)
    {
        float edge = camera_obj.X + main_camera.HalfHeight * Canvas.Width / Canvas.Height - (monster.BossHere ? boss_half_width : foe_half_width);
        // How far the foe reaches past the right edge of the view: a foe at 1500 with the edge at
        // 1440 gives 60. With no foe to show, the negative value lets the lead shrink.
        float hidden = battle_ready == 1 && !monster.Awaited ? player_obj.X + monster.Away - edge : -most_foe_lead;
        // Grows at speed 5 but shrinks at 1.5, so the camera doesn't swing back between quick
        // kills. A hidden part of 60 adds 6 in 0.02 s.
        foe_lead = Math.Clamp(foe_lead + hidden * (hidden > 0 ? foe_lead_speed : foe_lead_rest) * time, 0, monster.BossHere ? most_boss_lead : most_foe_lead);
    }

    // Between two fights, where nobody sees that everything moves; or within one that never ends.
    private void road_begin_again()
    {
        // The home and the parent of the layers stay; the layers are shifted on their own below.
        foreach (var thing in main_camera.Node.Children)
            if (thing != home_obj && thing != bg_1_set.Parent) thing.X -= road_end;
        monster.falls_shift(road_end);
        // The target must move with the hero, or he would be drawn all the way back to it.
        player_taget_x -= road_end;
        // road_end is 200 tiles, and each share of it is a whole number of them: 130, 170 and
        // -100. A share that breaks this makes the background jump.
        bg_1_set.X -= road_end * middle_share;
        bg_2_set.X -= road_end * far_share;
        wood_set.X -= road_end * front_share;
    }

    // The view narrows with a kill and opens again.
    private void view_set(float time)
    {
        // While a kill holds the flag the view narrows to 620 at full force, or 732.5 at force
        // 0.25. In auto play, high fever or a rush it just stays as it is until the flag falls.
        if (!monster_kill_bool)
        {
            if (Time.Scale == 1 && game_manager.battle_start) main_camera.HalfHeight = Ease(main_camera.HalfHeight, event_shown ? stage_view : fight_view, fight_zoom_speed, time);
        }
        else if (!game_manager.auto_play && battle_ui_script.fever_num < 99 && !monster_script.rush_atk_bool)
            main_camera.HalfHeight = Ease(main_camera.HalfHeight, float.Lerp(fight_view, kill_view, kill_force), kill_zoom_speed, time);
    }

    // The count stays for a moment after the blow, so that it doesn't flicker between slow taps.
    private void combo_text_fade(float time)
    {
        bool announces = effect_script.instance.announces;
        combo_text_2_text.Node.Active = !announces;
        bool shows = !announces && battle_ready == 1 && !event_shown && !game_manager.auto_play && Time.Scale == 1 && game_manager.intro_chk != 1
            && battle_ui_script.player_hp_percent > 0 && !game_manager.instance.tip_shows && combo_text_3_text.Node.Scale.X == 0;
        bool fighting = player_skeleton_ani.Animation is not ("idle" or "run");
        // Full during any move but idle and run, then gone within 0.4 s. It never rises while the
        // hero rests, and vanishes at once when something else takes its place.
        combo_text_obj.Alpha = !shows ? 0 : fighting ? 1 : MathF.Max(0, combo_text_obj.Alpha - combo_fade_speed * time);
        combo_text_obj.Active = combo_text_obj.Alpha > 0;
    }

    protected override void Step()
    {
        const float time = Clock.StepLength;
        if (player_go_right_bool) player_taget_x += walk_on_speed * time;
        // Comes before the switch, so that state 5 can still lower pet 3.
        if (!game_manager.summon_active_bool || event_shown) pet_heights.CopyTo(pet_y_pos, 0);

        switch (battle_ready)
        {
            case 2 or 4: dark(1.5f); break;
            case 3:
                dark(-2);
                // The pets are held at the left, just off the hero's depth, for as long as state 3
                // lasts.
                for (int i = 1; i < pet_obj.Length; i++) pet_obj[i].Place = new(-600, pet_obj[i].Y, player_obj.Z + 0.01f);
                break;
            case 5:
                dark(-1.5f);
                if (game_manager.pet_level[3] != 0) pet_y_pos[3] = home_ui_script.pop_open_name is "cloth" or "summon" ? 210 : pet_heights[3];
                break;
            case 10:
                player_obj.Place = new(player_obj.X - walk_off_speed * time, player_obj.Y, -8.9f);
                dark(1.5f);
                break;
        }
        if (home_ui_script.pop_open_name != "state" && event_shown)
            pets_listen(time);
    }

    /// <summary>
    /// The speed is alpha per second, positive to darken: at 1.5 full darkness takes two thirds of
    /// a second. It counts in step lengths, so call it once per Step, not from Frame.
    /// </summary>
    private void dark(float speed) => bg_black_bg_obj.Alpha = Math.Clamp(bg_black_bg_obj.Alpha + speed * Clock.StepLength, 0, 1);

    public void player_hide() => party_fade(0);
    public void player_show() => party_fade(1);

    private void party_fade(float alpha)
    {
        player_skeleton_ani.Alpha = alpha;
        // Entry 0 is skipped, as companions and pets count from 1.
        foreach (var friend in friend_skeleton_ani.AsSpan(1)) friend.Alpha = alpha;
        foreach (var pet in pet_skeleton_ani.AsSpan(1)) pet.Alpha = alpha;
    }

    public void new_battle_home_show() => new_battle_home_obj.Active = true;

    /// <summary>
    /// Stays shown while either flag is set, so clear the flag before calling this.
    /// </summary>
    public void new_battle_home_hide() => new_battle_home_obj.Active = gold_get_script.new_home_armor_bool || gold_get_script.new_home_summon_bool;

    public void player_ghost_enabled() { }

    public IEnumerator intro_start()
    {
        player_skeleton_ani.Attach("weapon", "weapon/036");
        yield return wait_003;
        // Set after the pause and just before the story begins; whatever reads the stage during
        // the pause still gets the earlier number.
        game_manager.stage_num = 500;
        event_script.instance.intro_1_start();
    }
}
