using System.Globalization;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Gives welcome gifts, and the rewards for articles, for new features and for first looks at types of matches.</summary>
public static class GiftCalls
{
    public static OpenCampaignCargoResponseTO Take(CallContext context, ChallengesTO.RewardPlacementRequestTO request) => request.placementName switch
    {
        GiftOccasions.Welcome => WelcomeGifts.Take(context),
        { } name when name.StartsWith(GiftOccasions.Article, StringComparison.Ordinal)
            => ArticleGifts.Take(context, name[GiftOccasions.Article.Length..]),
        { } name when name.StartsWith(GiftOccasions.Mode, StringComparison.Ordinal)
            => FirstLookGifts.Take(context, name[GiftOccasions.Mode.Length..]),
        { } name when name.StartsWith(GiftOccasions.Feature, StringComparison.Ordinal)
            => KeptRewardGifts.Take(context, name[GiftOccasions.Feature.Length..]),
        _ => throw new RefusedException(ErrorCode.NOT_FOUND, "There is no gift for this occasion"),
    };
}

/// <summary>Small rewards at the end of some library articles.</summary>
public static class ArticleGifts
{
    internal static OpenCampaignCargoResponseTO Take(CallContext context, string number)
    {
        var gift
            = Array.Find(context.economy.library.articles, articleReward => articleReward.number.ToString(CultureInfo.InvariantCulture) == number)
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "This article has no gift");
        return new() { drops = [context.GrantOnce(context.person.articlesTaken, gift.number, true, gift.reward)] };
    }

    /// <summary>The rewards of articles that the player hasn't taken yet.</summary>
    internal static IEnumerable<ProfileResponseTO.PlacementDataTO> Show(CallContext context)
        => from article in context.economy.library.articles
           where !context.person.articlesTaken.Contains(article.number)
           select new ProfileResponseTO.PlacementDataTO
           {
               name = $"{GiftOccasions.Article}{article.number}", countRemaining = 1, cargoes = Cargoes.Of(context, article.reward),
           };
}

/// <summary>Points of the season for looking at a type of match for the first time.</summary>
public static class FirstLookGifts
{
    internal static OpenCampaignCargoResponseTO Take(CallContext context, string number)
    {
        var mode = Array.Find(context.economy.modes.all, mode => mode.clientId.ToString(CultureInfo.InvariantCulture) == number)
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "There is no such type of match");
        return new() { drops = [context.GrantOnce(context.person.modesSeen, mode.clientId, IsOpen(context, mode), context.economy.modes.firstLook)] };
    }

    /// <summary>The rewards for types of matches that are open to the player, and that they haven't looked at yet.</summary>
    internal static IEnumerable<ProfileResponseTO.PlacementDataTO> Show(CallContext context)
        => from mode in context.economy.modes.all
           where IsOpen(context, mode) && !context.person.modesSeen.Contains(mode.clientId)
           select new ProfileResponseTO.PlacementDataTO
           {
               name = $"{GiftOccasions.Mode}{mode.clientId}", countRemaining = 1, cargoes = Cargoes.Of(context, context.economy.modes.firstLook),
           };

    private static bool IsOpen(CallContext context, Economy.MatchModes.Mode mode)
        => context.person.HasOpened(context.economy, FeatureId.Season) && context.person.CanChoose(context.economy, mode.type);
}
