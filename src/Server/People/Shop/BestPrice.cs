using Server.Economy;

namespace Server.People;

/// <summary>Reckons which of the things that always lie side by side brings most for its price. So nobody has to do it, or to believe it.</summary>
internal static class BestPrice
{
    /// <summary>Marks the product that brings most for its price. A single one gets no mark, since nothing lies beside it.</summary>
    public static IEnumerable<Product> MarkBest(this IEnumerable<Product> products, EconomyData economy)
    {
        Product[] all = [.. products];
        var best = all.Length > 1 ? all.MaxBy(product => Count(economy, product.reward!) / Count(economy, product.price)) : null;
        return all.Select(product => product with { bestPrice = product == best });
    }

    /// <summary>What things are worth in gold, as the market sells them one by one.</summary>
    private static double Count(EconomyData economy, IEnumerable<Belonging> things) => things.Sum(some => some switch
    {
        Gold gold => gold.count,
        Gems gems => gems.count * economy.shop.goldPerGem,
        Copies copies => copies.count * economy.shop.cards.copyGold,
        Souls souls => souls.count * economy.shop.cards.soulGold,
        Chest chest => Count(economy, economy.chests.Get(chest.kind)),
        _ => economy.worth.GetGold(some),
    });

    private static double Count(EconomyData economy, Chests.Chest chest)
        => (chest.goldMin + chest.goldMax) / 2.0 + chest.copies * economy.shop.cards.copyGold + Count(economy, chest.content);
}
