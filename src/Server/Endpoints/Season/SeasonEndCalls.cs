using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>Asks for the rewards of a season that has ended. They were credited by themselves, so nothing is left to take.</summary>
public static class SeasonEndCalls
{
    public static DropItemResponseListTO TakeForHero() => new() { drops = [] };

    public static TrophyRoadClaimRewardTO TakeForRace() => new() { drops = [] };
}
