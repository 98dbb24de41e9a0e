/*
 * Pays gems and red gems once a day for the total damage dealt to the world boss. get_rank_reward
 * reads the damage from the store, finds its tier, marks the reward as taken, pays and shows the
 * cards. day_begin resets both the mark and the damage on a new day.
 */
namespace AshenBloom.Game;

// What the day's best fight against the world boss brings.
public sealed partial class OffLineReward
{
    // More damage than this, and what it is worth
    private static readonly (decimal Damage, int Gems, int RedGems)[] ranks =
    [
        (1e28m, 10_000, 1800), (1e25m, 9000, 1500), (1e21m, 8000, 1300), (1e17m, 7000, 1100),
        (1e13m, 6000, 900), (1e9m, 5000, 700), (1e8m, 4000, 500), (decimal.MinValue, 2000, 300),
    ];

    [Node] private Node boss_world_rewardPanel, world_boss_get_btn_obj;
    [Node] private PrizeCard boss_world_reward_gem, boss_world_reward_gem_red;

    public void get_rank_reward()
    {
        string damage = World.Store.GetString("WORLD_BOSS_DAMAGE_TOTAL");
        if (damage == "")
        {
            game_manager.instance.set_tip_anim(Texts.Get("tip.no_damage"));
            return;
        }
        if (World.Store.GetInt("BOSS_RANK_REWARD") != 0) return;
        // Tiers run from highest to lowest and the first one exceeded wins, so their order
        // matters. Damage of 5e9 gives 5000 and 700; exactly 1e8 is not above that tier and falls
        // to 2000 and 300.
        var (_, gems, red_gems) = ranks.First(rank => Plain.Decimal(damage) > rank.Damage);
        World.Store.Set("BOSS_RANK_REWARD", 1);
        world_boss_get_btn_obj.Active = false;
        game_manager.instance.add_res_reward(0, 0, gems, 0, red_gems);
        World.Store.Flush();
        sound_script.instance.reward_play();
        boss_world_rewardPanel.Active = true;
        PrizeCard.DealWon((boss_world_reward_gem, gems), (boss_world_reward_gem_red, red_gems));
    }

    public void rank_reward_close() => boss_world_rewardPanel.Active = false;
}
