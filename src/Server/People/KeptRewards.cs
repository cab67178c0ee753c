using KX;
using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// Rewards that players could have taken at a feature of the game that isn't open to them yet, such as the market. The server keeps them, and gives
/// all at once when the feature opens, so nobody loses anything by not knowing it.
/// </summary>
internal static class KeptRewards
{
    /// <summary>Whether the player's rewards at this feature are kept: it is still closed, but will open.</summary>
    public static bool Keeps(this CallContext context, FeatureId feature)
        => context.economy.start.Find(feature) is { } part && !context.person.OpensEarlier(part) && context.CountMatchesTo(part) > 0
            && !context.NeverOpens(feature);

    /// <summary>
    /// Keeps a reward. Points and tokens count at once, since they belong to the current day or season, and so do trophies, on which the result of
    /// the season is written when it ends. The look of a season stays the same, even if the feature opens in a later season.
    /// </summary>
    public static void Keep(this RewardGrant grant, FeatureId feature, Belonging item)
    {
        if (item is PassPoints or TaskTokens or Trophy) item.Give(grant, hero: null);
        else grant.context.person.keptRewards.GetOrCreateValue(feature).Join(item is SeasonSkin ? SeasonSkin.Choose(grant.context) : item);
    }

    /// <summary>Keeps what would have been free on the player's last day. Must be called before the next day begins.</summary>
    public static void KeepGifts(this CallContext context)
    {
        var (today, economy) = (context.person.today, context.economy);
        if (context.Keeps(FeatureId.Quests))
            context.person.dailyChests.TakeAll(today.number, economy.gifts.daily, RewardGrant.For(context, FeatureId.Quests));
        if (context.Keeps(FeatureId.Season) && economy.freeUses.Find(FreeUse.PassPoints) is var points && today.CountLeft(points) > 0)
            RewardGrant.For(context, FeatureId.Season).Add(points.reward ?? []);
        if (!context.Keeps(FeatureId.Shop)) return;
        foreach (var product in Shelf.all.Where(shelf => shelf.place == MarketSection.Today).SelectMany(shelf => shelf.GetProducts(context)))
            if (product.isFree && product.IsForSale(context) && !today.bought.ContainsKey(product.id))
                RewardGrant.For(context, FeatureId.Shop).Add(product.reward ?? []);
        if (today.roulette.drawn.Count == 0) today.roulette.Spin(context); // the prize is credited at the end of the day, like any other
    }

    /// <summary>Gives what waits at features that the owner of the server has closed for good since then.</summary>
    public static void ReturnRewards(this CallContext context)
    {
        var person = context.person;
        foreach (var (feature, reward) in person.keptRewards.Where(kept => context.NeverOpens(kept.Key)).ToArray())
        {
            person.keptRewards.Remove(feature);
            person.news.drops.Add(context.Grant(reward));
            person.hasChanged = true;
        }
        if (context.NeverOpens(FeatureId.Forge)) context.EmptyForge();
        if (context.NeverOpens(FeatureId.Knowledge)) context.BringTierRewards();
    }

    /// <summary>
    /// Whether a daily gift is kept although the player sees the others: it is only gems, which new players don't know before there is a market.
    /// </summary>
    public static bool KeepsGems(this CallContext context, Reward gift)
        => context.Keeps(FeatureId.Shop) && !context.Keeps(FeatureId.Quests) && gift.Any() && gift.All(item => item is Gems)
            && context.person.CountMatches() < ProfileResponseTO.LockedFeatureTO.MatchesToKnowAll;

    /// <summary>Keeps the next daily gifts as long as they are only gems, so that the player can take those after them.</summary>
    public static void KeepGems(this CallContext context)
    {
        var (gifts, chests, today) = (context.economy.gifts.daily, context.person.dailyChests, context.person.today.number);
        while (chests.IsOpen(today) && chests.taken < gifts.chests.Length && context.KeepsGems(gifts.chests[chests.taken]))
        {
            RewardGrant.For(context, FeatureId.Shop).Add(chests.Take(today, gifts));
            context.person.hasChanged = true;
        }
    }

    /// <summary>The kept rewards of all features that are open now.</summary>
    public static IEnumerable<(FeatureId feature, Reward reward)> GetReadyRewards(this CallContext context)
        => from kept in context.person.keptRewards
           where !context.Keeps(kept.Key)
           select (kept.Key, kept.Value);
}
