using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Asks for the rewards of what has ended. Those of a season were credited by themselves, so nothing is left to take.</summary>
public static class SeasonEndCalls
{
    public static TrophyRoadClaimRewardTO TakeForRace() => new() { drops = [] };

    /// <summary>
    /// So the game says that the player has seen how a season has ended. From an event it takes what the first of its contests brings that waits
    /// there.
    /// </summary>
    /// <param name="request">Names the season in place of an event.</param>
    public static TakeChallengeStepCargoResponseTO TakeRest(Turn turn, TakeChallengeAllCargoTO request)
    {
        if (turn.person.seasonEnd?.season == request.challengeId) turn.person.seasonEnd = null;
        return new() { drops = turn.TakePrize(request.challengeId) is { } prize ? [prize] : [] };
    }
}
