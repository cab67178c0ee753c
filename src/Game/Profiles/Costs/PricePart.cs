using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>One resource of a price.</summary>
/// <param name="customId">
/// The id that distinguishes resources of the same type, such as the hero's id for souls; 0 for types with a single resource.
/// </param>
public readonly record struct PricePart(GiftType type, int customId, int count)
{
    /// <summary>Adds up prices, so that each resource occurs once. Currencies unknown to this version of the game are left out.</summary>
    public static PricePart[] Of(params IEnumerable<CostTO> prices) =>
    [
        .. from part in prices.SelectMany(Split)
           where part.count > 0
           group part.count by (part.type, part.customId) into same
           select new PricePart(same.Key.type, same.Key.customId, same.Sum()),
    ];

    private static IEnumerable<PricePart> Split(CostTO price)
    {
        if (CurrencyInfo.Find(price.currency.clientId) is { } info)
            yield return new(info.type, info.GetCustomId(price.currency), price.currency.count);
        if (price.souls is { } souls) yield return new(GiftType.Soul, souls.heroId, souls.count);
        if (price.eventTokens is { } tokens) yield return new(GiftType.ChallengeToken, tokens.challengeId, tokens.count);
        if (price.eventPoints is { } eventPoints) yield return new(GiftType.ChallengePoint, eventPoints.challengeId, eventPoints.count);
        if (price.skillPoints is { } points) yield return new(GiftType.HeroSkillPoints, points.heroId, points.count);
        if (price.shards is { } shards) yield return new(GiftType.ArtifactShard, shards.rarity, shards.count);
        if (price.glyphs is { } glyphs) yield return new(GiftType.Glyph, 0, glyphs.count);
    }
}
