/*
 * Pays arriving pickups into the five currency totals and keeps their counters up to date. arrive
 * plays a note, reckons the worth from the current stage and bonuses, adds it, rewrites the label
 * and then animates the counters. counters_start has to run before the first arrival, because
 * arrive and counter_place look counters up by the number of the currency.
 */
using System.Numerics;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// The five currencies at the top of the screen, and what a pickup is worth when it arrives.
public sealed partial class gold_get_script
{
    private const float gold_share = 0.3f, iron_share = 0.1f, key_share = 0.05f, red_gem_share = 0.01f;

    /// <summary>
    /// The last row fits any stage; without it Find would return zeros and the metal would be worth
    /// nothing.
    /// </summary>
    private static readonly (int From, int Times)[] stage_multipliers = [(901, 6), (801, 5), (701, 4), (601, 3), (501, 2), (int.MinValue, 1)];

    [Node] private Label gold_total_text, iron_total_text, key_total_text, gem_total_text, red_gem_total_text;

    // What arrives in quick succession plays this tune, in semitones.
    private static readonly int[] arrival_tune = [0, 2, 4, 7, 9, 12, 9, 7, 4, 2];
    private const double same_note = 0.04, tune_pause = 0.4;

    // By currency
    private top_counter[] counters = [];
    private double last_arrival;
    private int arrival_note;

    /// <summary>
    /// The order of the labels has to match the numbers of Currency, which index this array.
    /// </summary>
    private void counters_start() => counters = [.. new[] { gold_total_text, iron_total_text, key_total_text, gem_total_text, red_gem_total_text }.Select(t => t.Node.Parent!.Get<top_counter>()!)];

    public void gold_total_set() => show(gold_total_text, gold_total);
    public void iron_total_set() => show(iron_total_text, iron_total);
    public void key_total_set() => show(key_total_text, key_total);
    public void gem_total_set() => show(gem_total_text, gem_total);
    public void red_gem_total_set() => show(red_gem_total_text, red_gem_total);

    private static void show(Label counter, decimal amount)
    {
        counter.Text = short_text(amount);
    }

    /// <summary>Pays one pickup, by the game of this moment.</summary>
    private void arrive(Kind kind)
    {
        arrive_sound();
        switch (kind.Currency)
        {
            case Currency.Gold:
                gold_total = Big.Add(gold_total, metal_worth(gold_share, gold_bonus));
                gold_total_set();
                break;
            case Currency.Iron:
                iron_total = Big.Add(iron_total, metal_worth(iron_share, iron_bonus));
                iron_total_set();
                break;
            case Currency.Key:
                key_total += (int)MathF.Round(stage_num * key_share) + 1;
                key_total_set();
                return; // its counter stays calm
            case Currency.Gem:
                gem_total++;
                // The limit is applied before the label is written, so the counter shows the
                // limited total.
                gems_limit();
                gem_total_set();
                break;
            case Currency.RedGem:
                int few = (int)MathF.Round(stage_num * red_gem_share) + 1;
                // Rounded up, so even a small bonus pays a whole gem more: at stage 200 few is 3,
                // and level 10 makes 3.3 of it, paid as 4.
                red_gem_total += (int)MathF.Ceiling((shenxiang_level[8] * 0.01f + 1) * few);
                gems_limit();
                red_gem_total_set();
                break;
        }
        counters[(int)kind.Currency].Light();
        counters[(int)kind.Counter].Pulse();
    }

    private void arrive_sound()
    {
        double since = Time.Real - last_arrival;
        // An arrival within 0.04 seconds of the last note is silent and leaves last_arrival alone,
        // so a dense stream still sounds at intervals. After 0.4 seconds without a note the tune
        // starts over.
        if (since < same_note) return;
        arrival_note = since < tune_pause ? (arrival_note + 1) % arrival_tune.Length : 0;
        last_arrival = Time.Real;
        sound_script.instance.score_up_play(arrival_tune[arrival_note]);
    }

    /// <summary>Where a currency's counter hangs in the world as it is seen now.</summary>
    private Vector2 counter_place(Currency currency)
    {
        // Canvas pixels are divided into world units and added to the camera's place, so the
        // result holds only until the camera moves.
        var icon = World.OnCanvas(counters[(int)currency].Icon) / player_act.instance.main_camera.PixelsPerUnit;
        var eye = player_act.instance.camera_obj;
        return new(eye.X + icon.X, eye.Y + icon.Y);
    }

    private static decimal metal_worth(float share, int bonus)
    {
        // The added 1 keeps the worth above zero at stage 1, where the share rounds to 0. Stage
        // 600 with the gold share and no bonus gives 108000 + 1, doubled to 216002.
        decimal worth = Big.From(MathF.Round((float)((long)stage_num * stage_num) * share)) + 1;
        worth += Big.From(MathF.Round((float)worth * (bonus * 0.01f)));
        return worth * Array.Find(stage_multipliers, row => stage_num >= row.From).Times;
    }
}
