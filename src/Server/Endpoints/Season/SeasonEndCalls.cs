using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Asks for the rewards of a season that has ended. They were credited by themselves, so nothing is left to take.</summary>
public static class SeasonEndCalls
{
    public static TrophyRoadClaimRewardTO TakeForRace() => new() { drops = [] };

    /// <summary>So the game says that the player has seen how a season has ended.</summary>
    /// <param name="request">Names the season in place of an event.</param>
    public static TakeChallengeStepCargoResponseTO TakeRest(Turn turn, TakeChallengeAllCargoTO request)
    {
        if (turn.person.seasonEnd?.season == request.challengeId) turn.person.seasonEnd = null;
        return new() { drops = [] };
    }
}
