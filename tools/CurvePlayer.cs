/*
 * Decides what a casual player would do, for CurveCommand. Look runs every few seconds: it
 * collects gifts, buys, reports progress, and then makes at most one choice about where and how to
 * fight. When the automatic play shies away from a boss, Look sets by_hand, and Strike, which is
 * called in each frame, gives the commands until the stage changes. Everything is done through the
 * methods behind the game's buttons. The static fields hold the player's memory between the calls.
 */
using AshenBloom.Engine;
using AshenBloom.Game;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Tools;

/// <summary>What somebody does who plays beside his work.</summary>
internal static class CurvePlayer
{
    /// <summary>
    /// Seconds of game time: the wait before taking over from the automatic play, the time without
    /// progress before a rebirth, the gap between two commands and between two clips, and the time
    /// without a new sword before the abyss is worth its price.
    /// </summary>
    private const double patience = 60, stuck = 20 * 60, a_tap = 0.25, between_clips = 3 * 60, drought = 4 * 60;
    /// <summary>
    /// Of these, forge_at_once and twice_as_fast are item numbers in the shop and indices of
    /// artifact_shop; the others are amounts, in gems or, for an_enchantment, in red gems.
    /// </summary>
    private const int cheap = 1000, forge_at_once = 2, twice_as_fast = 3, abyss_gems = 300, many_gems = 2500, an_enchantment = 100;
    /// <summary>
    /// The part of this life's income that a better sword may cost for the player to save for it.
    /// </summary>
    private const decimal saved_for = 0.6m;

    /// <summary>
    /// Moments in world.Time.Real. The last clip is dated a full interval before the start, so the
    /// first one can be watched at once.
    /// </summary>
    private static double tried, advanced, tapped, looked, watched = -between_clips, found_at;
    private static bool by_hand;
    /// <summary>
    /// best is the highest stage of this life and returns to 0 at a rebirth; swords is the largest
    /// number found so far.
    /// </summary>
    private static int best, hand_stage, told, swords;

    /// <summary>All gold of this game, from whatever source.</summary>
    public static decimal Earned;
    /// <summary>
    /// The value of Earned at the last rebirth, so the difference is the income of the present
    /// life.
    /// </summary>
    private static decimal lifeBegan;

    public static void Look(World world, Action<string> tell)
    {
        double now = world.Time.Real;
        if (event_ok_count is 0 || !player_act.instance.event_chk_bool)
        {
            Collect(world);
            Buy(tell);
        }
        if (event_ok_count > told) tell($"scene {told = event_ok_count}");
        // Moves the mark along with the time spent in the abyss, which therefore doesn't count as
        // being stuck. With advanced at 100 and looks at 400 and 403 it becomes 103, and the
        // waiting time stays 300.
        if (is_abyss) advanced += now - looked;
        else if (stage_num > best)
        {
            best = stage_num;
            advanced = now;
            if (best % 5 == 0) tell($"stage {best}");
        }
        looked = now;
        bool home = player_act.battle_ready == 5 && !home_ui_script.home_ui_close;
        if (home)
        {
            // Twenty minutes without a new stage lead to a rebirth, but only at home. With best
            // back at 0, the low stages count as progress again and the waiting starts anew.
            if (now - advanced > stuck && player_level >= 100)
            {
                home_ui_script.instance.revival_click();
                tell($"reborn {revival_count + 1}");
                (advanced, best, lifeBegan) = (now, 0, Earned);
                return;
            }
            if (WantsAbyss(now)) EnterAbyss();
            else player_act.instance.battle_start();
        }
        else if (command_start && (!by_hand || is_abyss) && (is_abyss != WantsAbyss(now) || BetterAgain)) player_act.instance.battle_out();
        else if (player_act.instance.continue_pop_obj.Active) player_act.instance.battle_out();
        else if (!auto_play && !by_hand && command_start && world.Time.Scale == 1 && !monster_script.auto_play_true_chk) Fight(world);
        // The hero keeps away from a boss that beat him; the player takes over for it.
        else if (auto_play && auto_play_boss_die && now - tried > patience)
        {
            // Stopping the automatic play comes first; by_hand then lets Strike act from the next
            // frame on. Remembering the time keeps the next takeover at least a minute away.
            player_act.instance.auto_play_end();
            (by_hand, tried, hand_stage) = (true, now, stage_num);
        }
        // The takeover ends at home, on another stage, or at the first part of an abyss stage. If
        // the automatic play is stuck for long, the hero is sent home instead, where the rebirth
        // above can happen.
        if (by_hand && (home || stage_num != hand_stage || is_abyss && stage_sub_num == 1)) by_hand = false;
        else if (auto_play && now - advanced > stuck && player_level >= 100) player_act.instance.battle_out();
    }

    // Who has waited long for a sword looks for it in the abyss, where a stage that was won can be played again and again.
    private static bool WantsAbyss(double now)
    {
        // Counts -1 as well, so a sword is found before it is forged. Sword 0 is left out.
        int found = sword_level.Skip(1).Count(level => level != 0);
        if (found > swords) (swords, found_at) = (found, now);
        // The stage and the gems matter only for going in; once inside, the player stays as long
        // as the drought lasts and the next sword lies within reach of the normal stages.
        return now - found_at > drought && NextSwordFrom <= normal_stage_num && (is_abyss || normal_stage_num > 20 && gem_total >= abyss_gems);
    }

    // The first stage where the next sword can lie
    private static int NextSwordFrom => Math.Max(1, gold_get_script.sword_from_stage(Array.IndexOf(sword_level, 0)));

    /// <summary>
    /// True when the abyss has gone past the first stage that can hold the sword and there are gems
    /// for another entry. Look then leaves, so that EnterAbyss can begin lower down.
    /// </summary>
    private static bool BetterAgain => is_abyss && !player_act.is_target_abyss && stage_num > NextSwordFrom && gem_total >= abyss_gems;

    private static void EnterAbyss()
    {
        var hero = player_act.instance;
        bool again = abyss_stage_num > NextSwordFrom;
        // The slider has to hold the stage before the battle is started with 1; without a better
        // stage to go back to, the call gets 0.
        if (again) hero.slider_auto_abyss.Value = NextSwordFrom;
        hero.abyss_battle_start(again ? 1 : 0);
    }

    /// <summary>The right command, four times a second.</summary>
    public static void Strike(World world)
    {
        // Does nothing unless the player has taken over. At 60 frames a second this lets about
        // every fifteenth call through.
        if (!by_hand || world.Time.Real < tapped + a_tap) return;
        tapped = world.Time.Real;
        ShotCommand.TapCommand(world);
        // What is said is read in no time.
        world.Keys.Down(Key.Enter);
        world.Keys.Up(Key.Enter);
    }

    /// <summary>
    /// Starts the automatic play through its panel. The time is noted so that a takeover by hand
    /// waits its minute from here.
    /// </summary>
    private static void Fight(World world)
    {
        tried = world.Time.Real;
        var hero = player_act.instance;
        if (auto_play) hero.auto_play_end();
        hero.auto_play_pop_open();
        // The panel stops time while it is open, so the button is pressed only if it really came
        // up.
        if (world.Time.Scale == 0) hero.auto_play_btn();
    }

    private static void Buy(Action<string> tell)
    {
        var forge = blacksmith_script.instance;
        // Income from trophies and the sale of iron is measured as the difference at the end of
        // this part. Whatever costs gold must therefore stay below that sum, or it would lower
        // Earned.
        decimal had = gold_total;
        while (stat_total > 0) home_ui_script.instance.stat_click(stat_hp <= stat_atk ? 1 : 2);
        for (int trophy = 1; trophy <= 12; trophy++) archive_script.instance.archive_btn_click(trophy);

        // The first sword that is found but not forged. Since the range starts at 1, a result of 0
        // clearly means none.
        int found = Enumerable.Range(1, Sword.Last).FirstOrDefault(n => sword_level[n] == -1);
        if (found > 0 && blacksmith_making_now == 0 && event_ok_count > 0)
        {
            forge.select_make_sword(found);
            // The click may be refused, so success is read from the iron that is gone.
            decimal iron = iron_total;
            forge.blacksmith_make_iron_click();
            if (iron_total < iron) tell($"forged {found}");
        }

        // Iron beyond what the next swords will need
        decimal kept = 1.5m * blacksmith_script.iron_price(Math.Min(Sword.Last, Enumerable.Range(1, Sword.Last).Last(n => n == 1 || sword_level[n] != 0) + 1));
        if (event_ok_count >= 5 && iron_total > 1.5m * kept)
        {
            var shop = shop_script.instance;
            shop.gold_change_click(1);
            // Each click moves the amount one step, and the number of tenths is rounded down so
            // that the reserve remains. With 300 iron and 100 to keep, 10 × 200 / 300 gives 6
            // clicks.
            for (int tenth = 0; tenth < (int)(10 * (iron_total - kept) / iron_total); tenth++) shop.consumables_plus_minus_click(1);
            shop.consumables_gold_ok_click();
            shop.consumables_pop_close();
        }
        Earned += gold_total - had;

        // The last sword that is forged and allowed at the player's level; it may be the one
        // already held.
        int held = sword_now_num, next = Enumerable.Range(0, Sword.Count).Last(n => sword_level[n] > 0 && player_level >= sword_limit[n]);
        // Holding the best sword already gives the largest value, which fails the first test below
        // and passes the second, so that sword is improved. With 1000 gold earned in this life the
        // limit is 600: a better sword that costs 700 is put off, one that costs 500 is saved for
        // and nothing is bought meanwhile.
        var parity = next == held ? decimal.MaxValue : CostToEqual(next, held);
        if (parity <= gold_total) Improve(next);
        // He saves for a new sword that he can soon afford; until then the old one is improved.
        else if (parity > saved_for * (Earned - lifeBegan)) Improve(held);
        if (sword_now_num != held) tell($"sword {sword_now_num}");

        if (event_ok_count >= 3) BuyArtifacts(tell);
        if (event_ok_count >= 5) BuyFromShop(tell);
    }

    private static void BuyArtifacts(Action<string> tell)
    {
        var artifacts = treasure_script.instance;
        // Beyond stage 10, 6 × 300 = 1800 gems are held back, enough for six entries to the abyss.
        int kept = normal_stage_num > 10 ? 6 * abyss_gems : 0, cost = treasure_script.treasure_gem_cost;
        // An artifact of 1000 gems or more has to wait until the shop's item for double speed is
        // bought.
        if (gem_total >= cost + kept && (cost < cheap || artifact_shop[twice_as_fast] == 1))
        {
            artifacts.treasure_get_btn_click();
            artifacts.treasure_get_start();
            artifacts.treasure_get_pop_close();
            // The newest artifact stands first in the saved string.
            tell($"artifact {treasure_script.number_of(treasure_script.treasure_save_string[0])}");
        }
        // One upgrade for each artifact that is owned in a round; the gems are checked again
        // before each, so it stops as soon as the reserve is reached.
        for (int num = 1; num < artifact_level.Length && gem_total > many_gems; num++)
        {
            if (artifact_level[num] == 0) continue;
            artifacts.treasure_upgrade_click(num);
            artifacts.treasure_upgrade_btn_ok_click();
            artifacts.treasure_upgrade_pop_close();
        }
    }

    private static void BuyFromShop(Action<string> tell)
    {
        var shop = shop_script.instance;
        if (artifact_shop[forge_at_once] == 0)
        {
            shop.shop_money_click(forge_at_once);
            // Whether the purchase went through shows only in the item's entry, so it is told
            // after a look there.
            if (artifact_shop[forge_at_once] == 1) tell($"shop {forge_at_once}");
        }
        else foreach (int pack in (ReadOnlySpan<int>)[5500, 11000, 22000]) shop.buy_gem_click(pack);
        // Leaves early once the item is owned; otherwise it is tried at each visit, and the entry
        // tells whether the gems were enough.
        if (artifact_shop[twice_as_fast] == 1) return;
        shop.shop_gem_click(twice_as_fast);
        shop.shop_item_get();
        if (artifact_shop[twice_as_fast] == 1) tell($"shop {twice_as_fast}");
    }

    /// <summary>What costs nothing but a look: the free chest, the day's gifts, and now and then a clip for a boost.</summary>
    private static void Collect(World world)
    {
        var (game, time) = (game_manager.instance, OffLineReward.instance);
        if (bonus_time_act_chk == 0) game.bonus_time_go();
        for (int gift = 1; gift <= 5; gift++) OnlinePanel.instance.OnlineReward(gift);
        time.held_reward_get(1);

        // A clip that has run to its end is closed first, because nothing new is started while one
        // covers the game.
        var done = world.Root.Find("video_done_btn");
        if (done is { Shown: true }) world.Root.Find("video_obj")!.Get<video_script>()!.close();
        if (AnyThinkAdsManager.instance.Covers || world.Time.Real < watched + between_clips) return;
        // Noted before the choice below. If there is nothing to watch a clip for, it is set to 0
        // again, so that the next look may try at once.
        watched = world.Time.Real;
        if (x2_int != 2) game.x2_time_go();
        else if (!OffLineReward.auto_speed_add) time.auto_speed_time_go();
        else if (bonus_time_act_chk_2 == 0) game.bonus_time_go_2();
        else if (blacksmith_making_now == 1) blacksmith_script.instance.blacksmith_make_ad_click();
        else watched = 0;
    }

    /// <summary>
    /// The sword's panel has to be open for the steps in between, so they stand between sword_click
    /// and the closing call.
    /// </summary>
    private static void Improve(int num)
    {
        var swords = sword_script.instance;
        swords.sword_click(num);
        // Buys levels until a click no longer changes the gold, which means it was refused. The
        // start of -1 ensures a first try even with no gold.
        for (decimal gold = -1; gold != gold_total;)
        {
            gold = gold_total;
            swords.weapon_upgrade_click();
        }
        // Enchants a sword only while it has no enchantment, so red gems are not spent on
        // replacing one.
        if (red_gem_total >= an_enchantment && game_manager.instance.get_now_sword_enchant(num) == "") swords.weapon_enchant();
        if (gem_total > many_gems)
        {
            swords.open_strengthen_win();
            swords.strengthen_sword();
            swords.close_strengthen_win();
        }
        if (num != sword_now_num) swords.sword_use_click();
        swords.sword_upgrade_pop_close();
    }

    // What it costs until one sword is as strong as another
    private static decimal CostToEqual(int num, int other)
    {
        // Tries out levels on the real sword_level and reads attack and price after each call of
        // sword_atk_set; nothing is paid. The level has to be put back at the end.
        var swords = sword_script.instance;
        swords.sword_atk_set(other);
        long aim = sword_script.sword_atk;
        int level = sword_level[num];
        decimal cost = 0;
        // Goes on until the attack is above the other's, not just equal. With an aim of 29, a
        // sword of attack 29 whose next level has 32 and costs 83 gives 83; one that is stronger
        // from the start gives 0 and is taken up at once.
        for (swords.sword_atk_set(num); sword_script.sword_atk <= aim; swords.sword_atk_set(num))
        {
            cost += sword_script.upgrade_cost;
            sword_level[num]++;
        }
        sword_level[num] = level;
        return cost;
    }
}
