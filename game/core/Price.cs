using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>What the player pays with. Jelly is the one that clips pay; it stands in the store alone.</summary>
public enum Currency { Gold, Iron, Key, Gem, RedGem, Jelly }

/// <summary>
/// What something costs: compute it at the click, pay, grant, and have both written:
/// <code>if (!new Price(Currency.RedGem, (level + 1) * 60).Pay()) return; … World.Store.Flush();</code>
/// </summary>
public readonly record struct Price(Currency Currency, decimal Amount)
{
    private decimal Owned => Currency switch
    {
        Currency.Gold => gold_total,
        Currency.Iron => iron_total,
        Currency.Key => key_total,
        Currency.Gem => gem_total,
        Currency.RedGem => red_gem_total,
        _ => shop_script.jelly,
    };

    public bool Affordable => Amount >= 0 && Owned >= Amount;

    /// <summary>Takes the amount and shows what is left; false, and nothing taken, if it can't be paid.</summary>
    public bool Pay()
    {
        if (!Affordable) return false;
        switch (Currency)
        {
            case Currency.Gold: gold_total -= Amount; break;
            case Currency.Iron: iron_total -= Amount; break;
            case Currency.Key: key_total -= (int)Amount; break;
            case Currency.Gem: gem_total -= (int)Amount; break;
            case Currency.RedGem: red_gem_total -= (int)Amount; break;
            case Currency.Jelly: shop_script.jelly -= (int)Amount; break;
        }
        game_manager.instance.get_total_set();
        return true;
    }
}
