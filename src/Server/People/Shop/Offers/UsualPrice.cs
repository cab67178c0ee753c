using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>What the shop takes for the same things one by one. So nobody has to believe that an offer is a good one.</summary>
internal static class UsualPrice
{
    /// <param name="price">What is asked here: what counts is the same currency.</param>
    /// <returns>Empty if not all of it can be had there for that.</returns>
    public static Price Of(EconomyData economy, Reward reward, Price price)
        => price.CountOf<Gems>() > 0 ? [new Gems { count = Of(economy, reward, Currency.Gems) }]
            : price.CountOf<Gold>() > 0 ? [new Gold { count = Of(economy, reward, Currency.Gold) }] : [];

    private static int Of(EconomyData economy, Reward reward, Currency currency)
    {
        var prices = economy.worth.Today(reward).Where(some => some.count > 0).Select(some => Find(economy.shop, economy.chests, some, currency))
            .ToArray();
        return prices.Contains(0) ? 0 : (int)prices.Sum();
    }

    private static double Find(Shop shop, Chests chests, Belonging some, Currency currency) => (some, currency) switch
    {
        (Chest chest, Currency.Gems) => chests.Get(chest.kind).gems,
        (Chest chest, Currency.Gold) => FindSlot(shop, chest)?.price.CountOf<Gold>() ?? 0,
        (Gold gold, Currency.Gems) => gold.count / shop.goldPerGem,
        (Gold, Currency.Gold) or (Gems, Currency.Gems) => some.count,
        (Souls, Currency.Gold) => some.count * shop.cards.soulGold,
        (Copies, Currency.Gold) => some.count * shop.cards.copyGold,
        _ => 0,
    };

    private static Shop.Slot? FindSlot(Shop shop, Chest chest)
        => Array.Find(shop.daily,
            slot => slot.needs == null && slot.rewards.All(reward => reward.All(some => some is Chest other && other.kind == chest.kind)));
}
