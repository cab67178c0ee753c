using Server.Economy;

namespace Server.People;

/// <summary>
/// Finds the product that is worth most for its price. The value differs between players, since what they can't use only becomes gold.
/// </summary>
internal static class BestPrice
{
    /// <summary>
    /// Marks the product that is worth most for its price. A single product gets no mark, since there is nothing to compare it with. Nor does a
    /// product for gems, if the player would get more by changing these gems into gold.
    /// </summary>
    public static IEnumerable<Product> MarkBest(this IEnumerable<Product> products, Turn turn)
    {
        Product[] all = [.. products];
        var best = all.Length > 1 ? all.MaxBy(product => Count(turn, product.reward!) / Count(turn, product.price)) : null;
        var isWorthIt = best != null && !IsBetterAsGold(turn, best);
        return all.Select(product => product with { bestPrice = isWorthIt && product == best });
    }

    private static bool IsBetterAsGold(Turn turn, Product product)
        => product.price.CountOf<Gems>() is > 0 and var gems && Count(turn, product.reward!) / gems < turn.economy.shop.goldPerGem;

    private static double Count(Turn turn, IEnumerable<Belonging> things) => things.Sum(some => Count(turn, some));

    /// <summary>About how much gold something is worth to this player.</summary>
    private static double Count(Turn turn, Belonging some)
    {
        var (economy, useful) = (turn.economy, some.CountUseful(turn, hero: null));
        return some switch
        {
            Gold => some.count,
            Gems => some.count * economy.shop.goldPerGem,
            Copies => Add(economy.shop.cards.copyGold),
            Souls => Add(economy.shop.cards.soulGold),
            Chest chest => Count(turn, economy.chests.Get(chest.kind)),
            _ => economy.worth.GetGold(some),
        };

        double Add(int gold) => useful * gold + economy.worth.GetGold(some, some.count - useful);
    }

    private static double Count(Turn turn, Chests.Chest chest)
        => (chest.goldMin + chest.goldMax) / 2.0 + Count(turn, [new Copies { count = chest.copies }, .. chest.content]);
}
