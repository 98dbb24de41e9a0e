/*
 * Brings the equipped summon into the fight, lets it strike on a timer and fades it out when its
 * hits are used up. summon_first_set prepares the body unseen, and summon_show makes it visible
 * and starts summon_act, which launches summon_effect_show for a strike. summon_hide counts the
 * hits taken and starts the fade. summon_active_bool ties these together: clearing it ends the
 * strike loop and turns the walk and idle calls into no-ops.
 */
namespace AshenBloom.Game;

// The equipped summon in the fight.
public sealed partial class player_act
{
    /// <summary>
    /// The first two are distances behind the hero, so a negative one lies ahead of him.
    /// summon_from is added to his X instead, so there negative means behind.
    /// </summary>
    private const float behind_hero = 140, ahead_of_hero = -50, summon_from = -700;
    private const float summon_fade = 0.02f, summon_gone = 0.04f;

    /// <summary>
    /// The same 0.3 seconds go to the animation and to the wait before the damage, which keeps blow
    /// and number together.
    /// </summary>
    private static readonly Wait wait_summon_strike = new(0.3f);

    /// <summary>The bodies: 1 on all fours and its kin, 2 golems, 3 ogres, 4 Ares. Each wears the skins of its summons.</summary>
    [Node] private FigureView[] summon_skeleton_ani = new FigureView[5];

    /// <summary>Hits it can still take.</summary>
    public int summon_hp;

    /// <summary>The body in use.</summary>
    public int summon_type;

    /// <summary>A strike is on its way.</summary>
    public bool summon_act_bool;

    /// <summary>
    /// Kept so that summon_show can stop them: an old fade would dim the returning summon, and an
    /// old loop would strike beside the new one.
    /// </summary>
    private Routine? summon_acting, summon_leaving;

    /// <summary>Makes the equipped summon's body ready, still unseen.</summary>
    public void summon_first_set()
    {
        if (summon_script.summon_now is not { } summon) return;
        summon_obj.Active = true;
        summon_setactive(summon.Body);
        var body = summon_skeleton_ani[summon.Body];
        body.Skin = summon.Skin;
        body.Alpha = 0;
        walk_then_idle(body);
    }

    public void summon_setactive(int num)
    {
        // A number outside 1 to 4 leaves the current body and summon_type as they were.
        if (num is < 1 or > 4) return;
        summon_type = num;
        for (int i = 1; i <= 4; i++) summon_skeleton_ani[i].Node.Active = i == num;
    }

    public void summon_chk(bool is_skill)
    {
        // The combo must equal the number exactly, so a count already past it calls nobody;
        // summon_hide sets it back to 0. A skill skips both conditions.
        if (is_skill || (game_manager.summon_now_string != "" && summon_combo_count == summon_script.summon_show_combo)) summon_show();
    }

    /// <summary>The summon runs in.</summary>
    public void summon_show()
    {
        if (summon_script.summon_now is not { } summon) return;
        summon_leaving?.Stop();
        summon_acting?.Stop();
        summon_hp = summon.Hits;
        var body = summon_skeleton_ani[summon.Body];
        body.Alpha = 1;
        walk_then_idle(body);
        summon_obj.Scale = new(1);
        game_manager.summon_active_bool = true;

        summon_acting = Run(summon_act());
        battle_ui_script.instance.summon_start_effect();
        summon_obj.X = player_obj.X + summon_from;
    }

    private static void walk_then_idle(FigureView body)
    {
        body.Set("walk", loop: true);
        body.Queue("idle", loop: true);
    }

    public IEnumerator summon_act()
    {
        while (true)
        {
            // Back behind the hero at the start of a round, which also ends the leap of the last
            // strike.
            summon_pos_x = behind_hero;
            yield return new Wait(summon_script.summon_speed);
            if (!game_manager.summon_active_bool) yield break;
            // No strike while the party walks or the story is checked; the summon waits another
            // full summon_speed instead.
            if (player_go_right_bool || event_chk_bool) continue;
            Run(summon_effect_show());
            yield return wait_strike;
        }
    }

    /// <summary>One strike: it leaps ahead of the hero.</summary>
    public IEnumerator summon_effect_show()
    {
        if (can_strike)
        {
            foreach (var body in summon_skeleton_ani.AsSpan(1))
            {
                body.Strike("attack_2", wait_summon_strike.Seconds);
                body.Queue("idle", loop: true);
            }
            summon_pos_x = ahead_of_hero;
            summon_act_bool = true;
        }
        yield return wait_summon_strike;
        // Asked again after the wind-up, because the target may be gone by then; in that case no
        // damage is dealt.
        if (!can_strike || !summon_act_bool) yield break;
        summon_act_bool = false;
        strike_land();
        damage_num_script.instance.damage_num_summon();
        monster_kill_chk();
    }

    /// <summary>The summon takes a hit; after the last one, or when the story begins, it leaves.</summary>
    public void summon_hide()
    {
        summon_hp--;
        // Held at 0, so extra hits cannot push it below. A summon with 3 hits leaves on the third
        // call, or on the first one made while the story shows.
        if (summon_hp < 0 || event_shown) summon_hp = 0;
        if (!game_manager.summon_active_bool || summon_hp != 0) return;
        summon_play("idle");
        game_manager.summon_active_bool = false;
        summon_leaving = Run(summon_hide_corou());
        summon_combo_count = 0;
    }

    public IEnumerator summon_hide_corou()
    {
        // From full alpha this takes about 48 steps of 0.03 seconds, roughly 1.5 seconds. The
        // depth is set anew in each step because the hero may move meanwhile.
        for (var body = summon_skeleton_ani[summon_type]; body.Alpha > summon_gone; body.Alpha -= summon_fade)
        {
            summon_obj.Z = player_obj.Z + 0.2f;
            yield return wait_003;
        }
        foreach (var body in summon_skeleton_ani.AsSpan(1)) body.Alpha = 0;
    }

    public void summon_walk()
    {
        if (game_manager.summon_active_bool) summon_play("walk");
    }

    public void summon_idle()
    {
        if (game_manager.summon_active_bool) summon_play("idle");
    }

    private void summon_play(string animation)
    {
        // Played on all four bodies, hidden ones too, so it works whichever is in use.
        foreach (var body in summon_skeleton_ani.AsSpan(1)) body.Set(animation, loop: true);
    }

    /// <summary>A step forward after a hit.</summary>
    public void summon_walk_idle()
    {
        if (!game_manager.summon_active_bool) return;
        var body = summon_skeleton_ani[summon_type];
        // Only a resting summon steps forward; a strike or a walk under way is not cut off.
        if (body.Animation != "idle") return;
        body.Set("walk", loop: true);
        body.Queue("idle", loop: true, delay: 0.5f);
    }
}
