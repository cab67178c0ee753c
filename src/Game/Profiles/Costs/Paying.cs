using VL2.Database;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Profiles;

/// <summary>Tells how much the player has of everything that counts, and which prices that pays.</summary>
public static class Paying
{
    /// <summary>Whether all prices can be paid together.</summary>
    /// <param name="canBuyInShop">Gold and gems can be missing, since the shop has them.</param>
    public static bool CanSpend(this LocalUser player, IEnumerable<CostTO> prices, bool canBuyInShop = false)
        => Array.TrueForAll(player.GetMissing(prices), part => canBuyInShop && part.type is (Type.Gold or Type.Gems));

    /// <summary>How much is missing to pay all prices together.</summary>
    public static PricePart[] GetMissing(this LocalUser player, IEnumerable<CostTO> prices) =>
    [
        .. from part in PricePart.Of(prices)
           let missing = part.count - player.GetResourceValue(part.type, part.customId)
           where missing > 0
           select part with { count = missing },
    ];

    /// <summary>How much the player has of something.</summary>
    /// <param name="customId">Of which hero, event, activity or rarity.</param>
    public static int GetResourceValue(this LocalUser player, Type type, int customId = 0) => type switch
    {
        Type.Card => player.skills.GetSkillById(customId)?.cards ?? 0,
        Type.Soul => player.GetHeroItem(customId)?.souls ?? 0,
        Type.HeroSkillPoints => player.GetHeroItem(customId)?.skills.passiveTreePoints ?? 0,
        Type.MetaQuestDailyTokens => player.metaQuests.data.dailyTokens,
        Type.MetaQuestWeeklyTokens => player.metaQuests.data.weeklyTokens,
        Type.ChallengePoint => player.challenges.GetById(customId)?.points ?? 0,
        Type.ChallengeToken => player.challenges.GetById(customId)?.tokens ?? 0,
        Type.Glyph => player.forge.data?.glyphs ?? 0,
        Type.ArtifactShard => player.forge.CountShards((HeroInventoryItemRarity)customId),
        Type.Currency => player.resources.Get((Currency)customId),
        _ => CurrencyInfo.Find(type) is { } info ? player.resources.Get((Currency)info.clientId, customId) : 0,
    };
}
