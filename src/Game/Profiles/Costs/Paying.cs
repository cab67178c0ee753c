using VL2.ServerApi;
using VL2.ServerApi.Gifts;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Profiles;

/// <summary>Tells how much the player has of everything that counts, and which prices that pays.</summary>
public static class Paying
{
    /// <summary>Whether all prices can be paid together.</summary>
    /// <param name="canBuyInShop">Gold and gems can be missing, since the shop has them.</param>
    public static bool CanSpend(this LocalUser player, IReadOnlyCollection<CostTO> prices, bool canBuyInShop = false)
    {
        var needed = new CostResources(prices);
        if (canBuyInShop) needed -= new CostResources(needed.gold, needed.gems);
        return player.resources.AreAllGreaterOrEqualsThan(needed)
            && player.HasAll(prices.Select(price => price.souls).OfType<Soul>().Select(souls => (Type.Soul, souls.heroId, souls.count)))
            && player.HasAll(prices.Select(price => price.skillPoints).OfType<SkillPoint>()
                .Select(points => (Type.HeroSkillPoints, points.heroId, points.count)));
    }

    /// <summary>How much the player has of something.</summary>
    /// <param name="customId">Of which hero, event or activity.</param>
    public static int GetResourceValue(this LocalUser player, Type type, int customId = 0) => type switch
    {
        Type.Soul => player.GetHeroItem(customId)?.souls ?? 0,
        Type.HeroSkillPoints => player.GetHeroItem(customId)?.skills.passiveTreePoints ?? 0,
        Type.ChallengePoint => player.challenges.GetById(customId)?.points ?? 0,
        Type.ChallengeToken => player.challenges.GetById(customId)?.tokens ?? 0,
        _ => CurrencyInfo.Find(type) is { } currency ? player.resources.Get(currency.resource, customId) : 0,
    };

    private static bool HasAll(this LocalUser player, IEnumerable<(Type type, int customId, int count)> price)
        => price.GroupBy(part => (part.type, part.customId), part => part.count)
            .All(part => player.GetResourceValue(part.Key.type, part.Key.customId) >= part.Sum());
}
