using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Both roads of the season together.</summary>
public static class SeasonCalls
{
    /// <summary>Takes all that waits on both roads. The free points of the day come first, since they can lead to a step.</summary>
    public static DropItemResponseListTO TakeAll(Turn turn)
    {
        var loot = new Loot(turn);
        if (FreeUseCalls.UseWhatIsLeft(turn, FreeUse.PassPoints) is { } points) loot.Add(points);
        TrophyRoad.TakeAll(turn, loot);
        StepRoad.OfSeason(turn).TakeAll(loot);
        return new() { drops = loot.ToDrops() };
    }

    internal static SeasonProgressTO Show(Turn turn)
    {
        var season = turn.person.season;
        var next = new NextPassShelf().GetProducts(turn).Select(pass => ProductRecords.Of(turn, pass)).ToArray();
        return new()
        {
            bestRating = season.bestRating,
            roadTaken = [.. season.roadTaken],
            hasPass = season.hasPass,
            freeTaken = [.. season.freeTaken],
            passTaken = [.. season.passTaken],
            nextPass = Array.Find(next, pass => pass.levels == 0),
            nextPassWithLevels = Array.Find(next, pass => pass.levels > 0),
            nextLook = next.Length > 0 ? SeasonSkin.ShowNext(turn) : null,
        };
    }
}

/// <summary>Asks for the rewards of what has ended. Those of a season were credited by themselves, so nothing is left to take.</summary>
public static class SeasonEndCalls
{
    public static TrophyRoadClaimRewardTO TakeForRace() => new() { drops = [] };

    /// <summary>
    /// With this call the game says that the player has seen how a season has ended. From an event it takes what the first of its contests brings
    /// that waits there.
    /// </summary>
    /// <param name="request">Names the season in place of an event.</param>
    public static TakeChallengeStepCargoResponseTO TakeRest(Turn turn, TakeChallengeAllCargoTO request)
    {
        if (turn.person.seasonEnd?.season == request.challengeId) turn.person.seasonEnd = null;
        return new() { drops = turn.TakePrize(request.challengeId) is { } prize ? [prize] : [] };
    }
}
