using VL2.Database;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Calculates how much the player has of each resource, and whether they can pay a price.</summary>
public static class Wallet
{
    /// <summary>Whether the player can pay all prices together.</summary>
    /// <param name="canBuyInShop">Whether missing gold and gems are ignored, since the player can buy them in the shop.</param>
    public static bool CanSpend(this LocalUser player, IEnumerable<CostTO> prices, bool canBuyInShop = false)
        => Array.TrueForAll(player.GetMissing(prices), part => canBuyInShop && part.type is (GiftType.Gold or GiftType.Gems));

    /// <summary>Returns what the player lacks to pay all prices together.</summary>
    public static PricePart[] GetMissing(this LocalUser player, IEnumerable<CostTO> prices) =>
    [
        .. from part in PricePart.Of(prices)
           let missing = part.count - player.GetResourceValue(part.type, part.customId)
           where missing > 0
           select part with { count = missing },
    ];

    /// <summary>Returns how much the player has of a resource.</summary>
    /// <param name="customId">
    /// The id that distinguishes resources of the same type, such as the hero's id for souls; 0 for types with a single resource.
    /// </param>
    public static int GetResourceValue(this LocalUser player, GiftType type, int customId = 0) => type switch
    {
        GiftType.Card => player.skills.GetSkillById(customId)?.cards ?? 0,
        GiftType.Soul => player.GetHeroItem(customId)?.souls ?? 0,
        GiftType.HeroSkillPoints => player.GetHeroItem(customId)?.skills.passiveTreePoints ?? 0,
        GiftType.MetaQuestDailyTokens => player.metaQuests.data.dailyTokens,
        GiftType.MetaQuestWeeklyTokens => player.metaQuests.data.weeklyTokens,
        GiftType.ChallengePoint => player.challenges.GetById(customId)?.points ?? 0,
        GiftType.ChallengeToken => player.challenges.GetById(customId)?.tokens ?? 0,
        GiftType.Glyph => player.forge.data.glyphs,
        GiftType.ArtifactShard => player.forge.CountShards((HeroInventoryItemRarity)customId),
        GiftType.Currency => player.resources.Get((Currency)customId),
        _ => CurrencyInfo.Find(type) is { } info ? player.resources.Get((Currency)info.clientId, customId) : 0,
    };
}
