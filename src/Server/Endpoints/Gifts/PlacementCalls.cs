using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Gives what waits at certain places of the game.</summary>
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
