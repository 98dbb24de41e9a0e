/*
 * Throws a chest beside the hero, bursts it open, scatters loot and decides what it holds. Both
 * kinds of chest go through chest_show to treasure_chest_open; a sword chest then tries for a
 * sword's remains, while a golden one first asks stage_reward and rolls dice only if that gives
 * nothing. The single chest node is shared by all of them, story chest included, so one has to
 * fade before the next is thrown. The gold won by a run is also reckoned here, without a chest.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Chests fall beside the hero, are struck twice, and burst open.
public sealed partial class gold_get_script
{
    // Pictures of the one chest
    private const int sword_closed = 0, sword_open = 1, gold_closed = 2, gold_open = 3;

    private const int roll_sides = 15, first_story = 19, last_story = 500;
    private const int super_artifacts_from = 352, super_artifact_sides = 200, super_artifact_base = 5;
    private const float super_artifact_share = 0.05f;

    private static readonly Wait wait_15 = new(1.5f), chest_stands = new(2), story_chest_stands = new(3);

    /// <summary>
    /// Sorted from the highest stage down, since the first row that fits wins; a new row must keep
    /// that order.
    /// </summary>
    private static readonly (int From, float Factor)[] runner_gold_factors = [(901, 2.6f), (801, 2.2f), (701, 1.8f), (601, 1.5f), (501, 1.2f)];

    [Node] private treasure_chest treasure_chest_obj;

    /// <summary>Stands on the chest of the stranger.</summary>
    [Node] private Node pet_sin_obj;

    private treasure_chest chest => treasure_chest_obj;

    /// <summary>A chest with the remains of a sword.</summary>
    public void treasure_chest_show() => chest_show(sword_closed);

    /// <summary>A golden chest, with anything.</summary>
    public void treasure_chest_gold_show() => chest_show(gold_closed);

    private void chest_show(int picture)
    {
        chest_throw(picture);
        Run(treasure_chest_open(gold: picture == gold_closed));
    }

    private void chest_throw(int picture) => chest.Throw(picture, hero);

    // It lands, something inside wants to get out, and does.
    private IEnumerator chest_bursts(int picture)
    {
        yield return chest_falls;
        effect_script.instance.FX_hit();
        chest.Shake();
        yield return chest_lies;
        effect_script.instance.FX_hit();
        chest.Open(picture);
    }

    private IEnumerator treasure_chest_open(bool gold)
    {
        // The stranger appears only while artifact 13 is missing, the same test by which
        // stage_reward gives it.
        if (foe_stage == stranger_stage && better_artifact_level[stranger_artifact] == 0)
        {
            pet_sin_obj.Active = true;
            pet_sin_obj.WorldPlace = hero.WorldPlace + new System.Numerics.Vector3(230, 250, 0);
        }
        yield return chest_bursts(gold ? gold_open : sword_open);
        // The loot flies in a coroutine of its own, so the contents are settled at once and not
        // after the last throw.
        Run(gold ? chest_drop_2_corou() : chest_drop_1_corou());
        if (!gold) sword_get_void();
        else if (!stage_reward()) gold_chest_roll();
        // Cleared only after stage_reward has read it; left standing, it would make a later golden
        // chest of that stage give the companion's armour again.
        friend_armor_num = 0;
        yield return chest_stands;
        Run(treasure_chest_hide());
    }

    /// <summary>What the chests of thirteen stages hold until the player has it.</summary>
    private bool stage_reward()
    {
        int stage = foe_stage;
        bool untold = event_ok_count < stage;
        // A stage whose condition fails drops to the default and returns false, which sends the
        // caller to the dice. These conditions have to agree with those of boss_loot, which throws
        // the golden chest for them.
        switch (stage)
        {
            case 250 when untold: mammon_item_get(); break;
            case 350 when untold: lilith_item_get(); break;
            case 400 when untold: armor_g_get(); break;
            case 500 when untold: king_sword_get(); break;
            case 600 when friend_armor_num == 1:
            case 700 when friend_armor_num == 2:
                friend_armor_get(friend_armor_num);
                Run(get_fx_friend_armor_corou());
                // Returns early because companions have a card coroutine of their own, which
                // doesn't call new_battle_home_show.
                return true;
            case 800 when friend_armor_num == 3: friend_armor_get(3); break;
            case stranger_stage when better_artifact_level[stranger_artifact] == 0: better_13_sin_get(); break;
            // super_artifact_of turns 1200 into 8 and 2000 into 12; the number is passed on as a
            // letter.
            case 1200 or 1400 or 1600 or 1800 or 2000 when better_artifact_level[super_artifact_of(stage)] == 0:
                better_artifact_get($"{Letter.Of(super_artifact_of(stage))}");
                break;
            default: return false;
        }
        Run(get_fx_armor_corou());
        return true;
    }

    internal void gold_chest_roll()
    {
        // The upper bound is exclusive, so the roll is 0 to 14. A number whose story condition
        // isn't met yet falls to the default as well: before event_ok_count reaches 19, all
        // fifteen lead there.
        switch (Random.Whole(0, roll_sides))
        {
            case 0 when event_ok_count >= first_story: treasure_chest_open_armor_get(); break;
            case 1 or 2 when event_ok_count >= first_story: treasure_chest_open_summon_get(); break;
            case 3 when event_ok_count >= first_story: sword_get_void(); break;
            case 4 or 5 when event_ok_count >= last_story: sword_get_void(); break;
            default:
                if (foe_stage < super_artifacts_from) break;
                // The chance grows with the stage: at 400 it is 20 + 5 = 25 in 200, at 1000 it is
                // 50 + 5 = 55 in 200.
                if (Random.Whole(0, super_artifact_sides) >= MathF.Round(foe_stage * super_artifact_share) + super_artifact_base) break;
                World.Log.Write("better_artifact_chest_open_get");
                better_artifact_chest_open_get();
                break;
        }
    }

    private IEnumerator chest_drop_1_corou()
    {
        // Off while the loot is thrown, and on again only at the end, so this coroutine has to run
        // through.
        gem_drop_sound = false;
        yield return wait_01;
        for (int i = 0; i < 3; i++)
        {
            yield return wait_01;
            launch("gigg");
        }
        gem_drop_sound = true;
    }

    private IEnumerator chest_drop_2_corou()
    {
        // Played once here for the whole shower, before the flag goes off for its three throws.
        sound_script.instance.gem_drop_play();
        gem_drop_sound = false;
        launch("eggig");
        yield return wait_01;
        launch("eggig");
        yield return wait_01;
        launch("Reggig");
        gem_drop_sound = true;
    }

    public IEnumerator treasure_chest_hide() => chest_fade(wait_0033);

    /// <summary>
    /// Sets eleven opacities with ten waits between them, none after the last: a step of 0.03 takes
    /// about 0.3 seconds. The stranger fades along and is then hidden at full opacity, ready for
    /// its next appearance.
    /// </summary>
    private IEnumerator chest_fade(Wait step)
    {
        for (int tenths = 10; tenths >= 0; tenths--)
        {
            chest.Alpha = tenths / 10f;
            if (pet_sin_obj.Active) pet_sin_obj.Alpha = chest.Alpha;
            if (tenths > 0) yield return step;
        }
        (pet_sin_obj.Active, pet_sin_obj.Alpha) = (false, 1);
    }

    /// <summary>The chest that the story finds; the next line opens it.</summary>
    public void treasure_event() => Run(treasure_chest_show_event());

    /// <summary>
    /// Keeps its own times instead of using chest_bursts, and gives neither loot nor contents.
    /// </summary>
    private IEnumerator treasure_chest_show_event()
    {
        chest_throw(gold_closed);
        yield return wait_15;
        chest.Rest();
        yield return story_chest_stands;
        yield return chest_fade(new Wait(0.03f));
    }

    /// <summary>The gold that a run wins.</summary>
    public void treasure_chest_open_gold_icon_get()
    {
        int stage = stage_num;
        Run(treasure_chest_open_gold_icon_get_corou());
        // Stage 10 with a bonus of 20 gives 3 * 100 + 1 = 301, plus 60 is 361, times the stage is
        // 3610. The cast to long comes before the square, so that a high stage can't overflow an
        // int.
        long adven_gold_get = (long)MathF.Round((float)((long)stage * stage) * 3) + 1;
        adven_gold_get += (long)MathF.Round(gold_bonus * 0.01f * adven_gold_get);
        adven_gold_get *= stage;
        // Below stage 501 no row fits and Find returns a row of zeros; the test for a positive
        // factor then leaves the sum as it is.
        if (Array.Find(runner_gold_factors, row => stage >= row.From) is { Factor: > 0 } row) adven_gold_get = (long)MathF.Round(adven_gold_get * row.Factor);
        gold_total = Big.Add(gold_total, adven_gold_get);
        armor_card.Show("icons/currency-gold", short_text(adven_gold_get));
        game_manager.instance.get_total_set();
    }
}
