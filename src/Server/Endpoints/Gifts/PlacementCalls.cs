using System.Globalization;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Gives welcome gifts, and the rewards for articles and for first looks at types of matches.</summary>
public static class PlacementCalls
{
    public static OpenCampaignCargoResponseTO Take(Turn turn, ChallengesTO.RewardPlacementRequestTO request) => request.placementName switch
    {
        Placements.Welcome => WelcomeGifts.Take(turn),
        { } name when name.StartsWith(Placements.Article, StringComparison.Ordinal) => ArticleGifts.Take(turn, name[Placements.Article.Length..]),
        { } name when name.StartsWith(Placements.Mode, StringComparison.Ordinal) => FirstLooks.Take(turn, name[Placements.Mode.Length..]),
        _ => throw new Refusal(ErrorCode.NOT_FOUND, "Nothing is given there"),
    };
}

/// <summary>Small rewards at the end of some library articles.</summary>
public static class ArticleGifts
{
    internal static OpenCampaignCargoResponseTO Take(Turn turn, string number)
    {
        var gift = Array.Find(turn.economy.library.articles, article => article.number.ToString(CultureInfo.InvariantCulture) == number)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "This article gives nothing");
        return new() { drops = [turn.GrantOnce(turn.person.articlesTaken, gift.number, true, gift.reward)] };
    }

    /// <summary>The rewards of articles that the player hasn't taken yet.</summary>
    internal static IEnumerable<ProfileResponseTO.PlacementDataTO> Show(Turn turn)
        => from article in turn.economy.library.articles
           where !turn.person.articlesTaken.Contains(article.number)
           select new ProfileResponseTO.PlacementDataTO
           {
               name = $"{Placements.Article}{article.number}", countRemaining = 1, cargoes = Cargoes.Of(turn, article.reward),
           };
}

/// <summary>Points of the season for looking at a type of match for the first time.</summary>
public static class FirstLooks
{
    internal static OpenCampaignCargoResponseTO Take(Turn turn, string number)
    {
        var mode = Array.Find(turn.economy.modes.all, mode => mode.clientId.ToString(CultureInfo.InvariantCulture) == number)
            ?? throw new Refusal(ErrorCode.NOT_FOUND, "There is no such kind of battle");
        return new() { drops = [turn.GrantOnce(turn.person.modesSeen, mode.clientId, IsOpen(turn, mode), turn.economy.modes.firstLook)] };
    }

    /// <summary>The rewards for types of matches that are open to the player, and that they haven't looked at yet.</summary>
    internal static IEnumerable<ProfileResponseTO.PlacementDataTO> Show(Turn turn)
        => from mode in turn.economy.modes.all
           where IsOpen(turn, mode) && !turn.person.modesSeen.Contains(mode.clientId)
           select new ProfileResponseTO.PlacementDataTO
           {
               name = $"{Placements.Mode}{mode.clientId}", countRemaining = 1, cargoes = Cargoes.Of(turn, turn.economy.modes.firstLook),
           };

    private static bool IsOpen(Turn turn, Economy.Modes.Mode mode)
        => turn.person.HasOpened(turn.economy, FeatureId.Season) && turn.person.CanChoose(turn.economy, mode.type);
}
