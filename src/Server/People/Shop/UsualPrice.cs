using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The usual price of what an offer or a pack contains, so that players see what they save.</summary>
internal static class UsualPrice
{
    /// <summary>The price in gems of a pack's content if bought piece by piece; null unless the pack is sold for fewer gems.</summary>
    public static Price? OfPack(int apart, Price price)
        => price.CountOf<Gems>() is > 0 and var gems && apart > gems ? [new Gems { count = apart }] : null;

    /// <param name="price">The price of the offer. The usual price is in the same currency.</param>
    /// <param name="hero">The number of the hero for whom the offer is; 0 for none.</param>
    /// <returns>The usual price; empty if the market doesn't sell everything in the reward for the offer's currency.</returns>
    public static Price Of(EconomyData economy, Reward reward, Price price, int hero)
    {
        if (price.CountOf<Gems>() > 0) return [new Gems { count = Of(economy, reward, Currency.Gems, hero) }];
        return price.CountOf<Gold>() > 0 ? [new Gold { count = Of(economy, reward, Currency.Gold, hero) }] : [];
    }

    private static int Of(EconomyData economy, Reward reward, Currency currency, int hero)
    {
        var prices = reward.Select(item => Find(economy, item, currency, hero)).ToArray();
        return prices.Contains(0) ? 0 : (int)prices.Sum();
    }

    private static double Find(EconomyData economy, Belonging item, Currency currency, int hero) => (item, currency) switch
    {
        (Chest chest, Currency.Gems) => chest.count * economy.chests.Get(chest.kind).gems,
        (Chest chest, Currency.Gold) => chest.count * FindSlot(economy.shop, chest)?.price.CountOf<Gold>() ?? 0,
        (Gold gold, Currency.Gems) => gold.count / economy.shop.goldPerGem,
        (Gold, Currency.Gold) or (Gems, Currency.Gems) => item.count,
        (Souls, Currency.Gold) => item.count * economy.shop.cards.soulGold,
        (Copies, Currency.Gold) => item.count * economy.shop.cards.copyGold,
        (BoosterCards, Currency.Gems) => item.count * (economy.boosters.price?.CountOf<Gems>() ?? 0),
        (Skin skin, Currency.Gems) => IsSold(economy.shop, skin, hero) ? economy.shop.store.skin.CountOf<Gems>() : 0,
        _ => 0,
    };

    private static bool IsSold(Shop shop, Skin skin, int hero)
        => Array.Exists(shop.skins, sold => (sold.id, sold.of, sold.look) == (skin.id > 0 ? skin.id : hero, skin.of, skin.look));

    private static Shop.Slot? FindSlot(Shop shop, Chest chest)
        => Array.Find(shop.daily, slot => slot.rewards.All(reward => reward.All(item => item is Chest other && other.kind == chest.kind)));
}
