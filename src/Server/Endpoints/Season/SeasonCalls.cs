using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Calls for both roads of the season: the road of the pass, and the one for the rating.</summary>
public static class SeasonCalls
{
    /// <summary>Takes all rewards that wait on both roads. Before that, the player gets today's free points, which can open another step.</summary>
    public static DropItemResponseListTO TakeAll(CallContext context)
    {
        var grant = new RewardGrant(context);
        if (FreeUseCalls.TryUse(context, FreeUse.PassPoints) is { } points) grant.Add(points);
        TrophyRoad.TakeAll(context, grant);
        RewardRoad.OfSeason(context).TakeAll(grant);
        return new() { drops = grant.ToDrops() };
    }

    internal static SeasonProgressTO Show(CallContext context)
    {
        var season = context.person.season;
        var next = new NextPassShelf().GetProducts(context).Select(pass => ProductMapper.Of(context, pass)).ToArray();
        return new()
        {
            bestRating = season.bestRating,
            roadTaken = [.. season.roadTaken],
            hasPass = season.hasPass,
            freeTaken = [.. season.freeTaken],
            passTaken = [.. season.passTaken],
            nextPass = Array.Find(next, pass => pass.levels == 0),
            nextPassWithLevels = Array.Find(next, pass => pass.levels > 0),
            nextLook = next.Length > 0 ? SeasonSkin.ShowNext(context) : null,
        };
    }
}

/// <summary>
/// Calls at the end of a season or a contest. The rewards of a season are credited automatically, so only prizes of contests are left to take.
/// </summary>
public static class SeasonEndCalls
{
    public static TrophyRoadClaimRewardTO TakeForRace() => new() { drops = [] };

    /// <summary>Called when the player has seen the result of a season, or of a contest in an event. For a contest, this gives the prize.</summary>
    /// <param name="request">Contains the number of the event, or that of the season.</param>
    public static TakeChallengeStepCargoResponseTO TakeRest(CallContext context, TakeChallengeAllCargoTO request)
    {
        if (context.person.seasonEnd?.season == request.challengeId) context.person.seasonEnd = null;
        return new() { drops = context.TakePrize(request.challengeId) is { } prize ? [prize] : [] };
    }
}
