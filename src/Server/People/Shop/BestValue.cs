using Server.Economy;

namespace Server.People;

/// <summary>
/// Finds the product that is worth most for its price. The value differs between players, since what they can't use only becomes gold.
/// </summary>
internal static class BestValue
{
    /// <summary>
    /// Marks the product that is worth most for its price. A single product gets no mark, since there is nothing to compare it with. Nor does a
    /// product for gems, if the player would get more by changing these gems into gold.
    /// </summary>
    public static IEnumerable<Product> MarkBest(this IEnumerable<Product> products, CallContext context)
    {
        Product[] all = [.. products];
        var best = all.Length > 1 ? all.MaxBy(product => Count(context, product.reward!) / Count(context, product.price)) : null;
        var isWorthIt = best != null && !IsBetterAsGold(context, best);
        return all.Select(product => product with { bestPrice = isWorthIt && product == best });
    }

    private static bool IsBetterAsGold(CallContext context, Product product)
        => product.price.CountOf<Gems>() is > 0 and var gems && Count(context, product.reward!) / gems < context.economy.shop.goldPerGem;

    private static double Count(CallContext context, IEnumerable<Belonging> things) => things.Sum(item => Count(context, item));

    /// <summary>About how much gold something is worth to this player.</summary>
    private static double Count(CallContext context, Belonging item)
    {
        var (economy, useful) = (context.economy, item.CountUseful(context, hero: null));
        return item switch
        {
            Gold => item.count,
            Gems => item.count * economy.shop.goldPerGem,
            Copies => Add(economy.shop.cards.copyGold),
            Souls => Add(economy.shop.cards.soulGold),
            Chest chest => Count(context, economy.chests.Get(chest.kind)),
            _ => economy.worth.GetGold(item),
        };

        double Add(int gold) => useful * gold + economy.worth.GetGold(item, item.count - useful);
    }

    private static double Count(CallContext context, Chests.Chest chest)
        => (chest.goldMin + chest.goldMax) / 2.0 + Count(context, [new Copies { count = chest.copies }, .. chest.content]);
}
