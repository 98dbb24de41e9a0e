/*
 * Shows the followers, gives them their places and lets them strike. friend_show_chk reads who has
 * joined, counts them and passes the wanted distances on to friend_rows_set, which the formation
 * uses. In battle, battle_open starts one endless loop for each companion who is there and one for
 * the dragon; a loop rests, checks the phase and then launches a single strike as its own
 * coroutine. Loops end when battle_ready is no longer 1, and each strike asks can_strike before
 * the swing and again before the blow.
 */
using System.Numerics;

namespace AshenBloom.Game;

// The companions and the baby dragon: who is there, and when they strike.
public sealed partial class player_act
{
    private const float pets_wait_at = -600;

    // Seconds between a companion's strikes are three waits (two for the first); each level of artifacts 22 and 24 shortens all of them.
    private sealed record Fighter(string Attack, string Idle, float Cut, params float[] Waits);

    /// <summary>
    /// The index is the companion's number, 1 to 5, the same as in friend_obj and friend_get_bool.
    /// Slot 0 is null, so loops over the companions must start at 1.
    /// </summary>
    private static readonly Fighter[] fighters =
    [
        null!,
        new("m_attack", "m_idle", 0.005f, 1.25f, 1.25f),
        new("g_attack", "g_idle", 0.0033f, 1.1f, 1.1f, 1.1f),
        new("duncan_attack", "duncan_idle", 0.0033f, 1.1f, 1, 1),
        new("aron_attack", "aron_idle", 0.0033f, 1.2f, 1.1f, 1.1f),
        new("orc_attack_2", "orc_idle", 0.0033f, 1.2f, 1.2f, 1.2f),
    ];

    /// <summary>
    /// The cut is 0, so artifacts don't change its pace: three waits of 1 make 3 seconds between
    /// strikes.
    /// </summary>
    private static readonly Fighter dragon = new("attack", "idle", 0, 1, 1, 1);
    private static readonly Wait wait_strike = new(0.5f), wait_dragon_strike = new(0.6f);

    /// <summary>An attack loop runs. A loop that the battle's end stops leaves it set; whoever leaves the battle clears it.</summary>
    public bool[] friend_activate_bool = new bool[6];
    public bool pet_dragon_activate_bool;

    /// <summary>A strike is on its way.</summary>
    public bool[] f_act_bool = new bool[6];
    /// <summary>
    /// As with f_act_bool, clearing this during the wait before the blow calls the strike off.
    /// </summary>
    public bool pet_dragon_bool;

    // Places that the character sheet takes the followers away from
    private readonly float[] friend_x_pos_chk = new float[6];
    /// <summary>
    /// Pets are numbered 1 to 4, so there is one slot fewer than for the companions; slot 0 is
    /// unused in both.
    /// </summary>
    private readonly Vector2[] pet_pos_chk = new Vector2[5];

    /// <summary>A follower's blow can land.</summary>
    private bool can_strike => monster_script.monster_hp > 0 && battle_ui_script.hp_player_now > 0 && Time.Scale == 1
        && battle_ready == 1 && game_manager.command_start;

    /// <summary>Shows who belongs to the party, in what they wear, and gives the companions their places.</summary>
    public void friend_show_chk()
    {
        var here = game_manager.friend_get_bool;
        for (int pet = 1; pet <= 2; pet++)
        {
            pet_btn[pet].Node.Active = game_manager.pet_level[pet] != 0;
            pet_btn[pet].Ready(!pet_btn[pet].Cooling, is_grown(pet));
        }
        for (int pet = 1; pet <= 3; pet++) pet_obj[pet].Active = game_manager.pet_level[pet] != 0;
        pet_obj[4].Active = false;
        pet_skeleton_ani[1].Skin = game_manager.pet_up[1] == 1 ? "heal_lv" : "default";
        pet_skeleton_ani[2].Skin = game_manager.pet_up[2] == 1 ? "cat_lv" : "default";
        friend_skeleton_ani[1].Skin = game_manager.friend_up_bool[1] == 1 ? "man_new" : "default";
        friend_skeleton_ani[2].Skin = game_manager.friend_up_bool[2] == 1 ? "girl_new" : "default";

        // The count must be complete before friend_places_set, because the choice between one row
        // and two depends on it. The entries are 0 or 1, so adding them counts the party.
        friend_total = 0;
        for (int i = 1; i <= 5; i++)
        {
            friend_obj[i].Active = here[i] == 1;
            friend_total += here[i];
        }
        friend_places_set();

        // A story scene left him lying there.
        if (friend_skeleton_ani[3].Animation == "duncan_die") friend_obj[3].Active = true;
        if (game_manager.combo_count == 0) pet_per_reset();
    }

    private void friend_places_set()
    {
        friend_x_pos = [0, 180, 120, 180, 180, 140];
        // With 1, 3 and 4 present the distances are 250, 120 and 250; with only 1 and 4 they are
        // 250 and 130. The distance of 4 also picks his attack: friend_effect_show uses the short
        // one below 200.
        if (is_here(1) && (is_here(2) || is_here(3) || is_here(4) || is_here(5))) friend_x_pos[1] = 250;
        if (is_here(3) && (is_here(1) || is_here(4))) friend_x_pos[3] = 120;
        if (is_here(4)) friend_x_pos[4] = is_here(3) ? 250 : is_here(1) ? 130 : friend_x_pos[4];
        // In one row these distances are minimums that the row may widen; with more than two
        // companions the fixed stands of two rows replace them.
        friend_rows_set();
    }

    private static bool is_here(int num) => game_manager.friend_get_bool[num] == 1;

    private const float off_the_sheet = -2000;

    /// <summary>Lines the followers up around the hero for the character sheet, which has room for two companions.</summary>
    public void state_friend_pos_up()
    {
        // Companions other than these two are moved 2000 units aside instead of being hidden, so
        // their active state stays untouched.
        var (left, right) = home_ui_script.companions_shown();
        var hero = player_obj.Place;
        for (int i = 1; i <= 5; i++)
        {
            // Calls of up and down have to alternate: a second call of this before
            // state_friend_pos_down would save the places on the sheet as the ones to return to.
            friend_x_pos_chk[i] = friend_obj[i].X;
            friend_obj[i].Place = hero + new Vector3(i == left ? -200 : i == right ? 200 : off_the_sheet, 0, 0.01f);
        }
        Vector2[] around = [default, new(-100, 150), new(100, 150), new(-250, 200), new(250, 200)];
        for (int i = 1; i <= 4; i++)
        {
            pet_pos_chk[i] = new(pet_obj[i].X, pet_obj[i].Y);
            pet_obj[i].Place = hero + new Vector3(around[i], -0.01f);
        }
    }

    public void state_friend_pos_down()
    {
        var hero = player_obj.Place;
        // Only X was saved for companions, so their height becomes the hero's; the pets get both X
        // and Y back.
        for (int i = 1; i <= 5; i++) friend_obj[i].Place = hero with { X = friend_x_pos_chk[i], Z = hero.Z + 0.01f };
        for (int i = 1; i <= 4; i++) pet_obj[i].Place = new(pet_pos_chk[i], hero.Z + 0.01f);
    }

    public IEnumerator friend_attack_corou(int num)
    {
        // Keeps a second loop from starting for the same companion, which would double his
        // strikes.
        if (friend_activate_bool[num]) yield break;
        friend_activate_bool[num] = true;
        while (game_manager.friend_get_bool[num] != 0)
        {
            for (int i = 0; i < fighters[num].Waits.Length; i++)
            {
                yield return rest(fighters[num], i);
                // Checked after each part of the rest, so the loop ends within one wait of the
                // battle's end and not after a whole round.
                if (battle_ready != 1) yield break;
            }
            // On the way to the next monster and during events the strike is skipped, but the
            // rhythm goes on.
            if (!player_go_right_bool && !event_chk_bool) Run(friend_effect_show(num));
        }
        friend_activate_bool[num] = false; // he may come back
    }

    public IEnumerator pet_dragon_attack_corou()
    {
        if (pet_dragon_activate_bool) yield break;
        pet_dragon_activate_bool = true;
        while (game_manager.pet_level[3] != 0)
        {
            for (int i = 0; i < dragon.Waits.Length; i++)
            {
                yield return rest(dragon, i);
                if (battle_ready != 1) yield break;
            }
            if (!player_go_right_bool && !event_chk_bool) RunBattle(pet_dragon_effect_show());
        }
    }

    /// <summary>
    /// Companion 1 with artifact 24 at level 10 and 22 at level 5 waits 1.25 - 0.1 - 0.05 = 1.1
    /// seconds per part, so 2.2 instead of 2.5 for both.
    /// </summary>
    private static Wait rest(Fighter who, int part) =>
        new(who.Waits[part] - 2 * who.Cut * game_manager.artifact_level[24] - 2 * who.Cut * game_manager.artifact_level[22]);

    /// <summary>One strike of a companion.</summary>
    public IEnumerator friend_effect_show(int num)
    {
        if (can_strike)
        {
            // Aron jumps at a foe who is far away.
            string attack = num == 4 && friend_x_pos[4] < 200 ? "aron_s_attack" : fighters[num].Attack;
            strike_play(friend_skeleton_ani[num], attack, fighters[num].Idle);
            f_act_bool[num] = true;
        }
        yield return wait_strike;
        // Half a second has passed since the swing, in which the monster or the hero may have died
        // or time may have been stopped; then the swing was seen but nothing lands.
        if (!can_strike || !f_act_bool[num]) yield break;
        f_act_bool[num] = false;
        strike_land();
        damage_num_script.instance.damage_num_friend(num);
        monster_kill_chk();
    }

    public IEnumerator pet_dragon_effect_show()
    {
        if (!can_strike) yield break;
        strike_play(pet_skeleton_ani[3], dragon.Attack, dragon.Idle);
        pet_dragon_bool = true;
        yield return wait_dragon_strike;
        // Comes before the second check, so the effect shows even when the blow no longer counts.
        effect_script.instance.pet_3_effect_show();
        if (!can_strike || !pet_dragon_bool) yield break;
        pet_dragon_bool = false;
        strike_land();
        damage_num_script.instance.damage_num_pet_3();
        monster_kill_chk();
    }

    private static void strike_play(FigureView who, string attack, string idle)
    {
        // The attack replaces the running animation at once, and the queued idle takes over when
        // it ends; in the other order the attack would cut off the idle.
        who.Set(attack, loop: false);
        who.Queue(idle, loop: true);
    }

    private static void strike_land()
    {
        effect_script.instance.FX_hit();
        monster_script.instance.monster_damage();
        sound_script.instance.friend_hit_play();
    }

    public IEnumerator pet_skill_skeleton_ani_delay()
    {
        yield return wait_01;
        // Puts all the pets at one spot left of the middle, each at its own height and a little
        // behind the hero in depth.
        for (int i = 1; i <= 4; i++) pet_obj[i].Place = new(pets_wait_at, pet_y_pos[i], player_obj.Z + 0.01f);
        yield return wait_01;
        pet_skeleton_ani[2].Set("idle", loop: true);
    }

    public IEnumerator friend_idle_delay()
    {
        yield return new Wait(0.05f);
        // Before the intro has been played, the intro starts here and the music's volume is left
        // alone.
        if (game_manager.intro_chk != 0) house_music_AudioSource.Volume = 1;
        else Run(intro_start());
        // The idle loops begin in three steps, 1, then 2 and 3, then 4 and 5, so the group doesn't
        // move in unison.
        friend_idle(1);
        yield return wait_01;
        friend_idle(2);
        friend_idle(3);
        yield return wait_01;
        friend_idle(4);
        friend_idle(5);
    }

    private void friend_idle(int num) => friend_skeleton_ani[num].Set(fighters[num].Idle, loop: true);
}
