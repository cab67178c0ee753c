using System.Security.Cryptography;
using System.Text;
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The season, and its road of rewards for the rating.</summary>
public static class TrophyRoadCalls
{
    [Endpoint("v/trophyRoad/getData")]
    public static TrophyRoadDataTO GetSeason(GameServer server)
    {
        var (now, days) = (server.clock.Now(), server.economy.seasonPass.seasonDays);
        var season = Calendar.GetSeason(Calendar.GetDay(now), days);
        return new TrophyRoadDataTO
        {
            dataVersion = GetVersion(server.economy),
            activeSeasonId = season,
            activeSeasonTimeLeftSeconds = Calendar.GetSecondsUntil(Calendar.GetFirstDay(season + 1, days), now),
        };
    }

    /// <summary>All seasons have the same road.</summary>
    [Endpoint("v/trophyRoad/getSeasonRewardsTrack")]
    public static TrophyRoadSeasonRewardsTrackTO GetRoad(GameServer server) => new()
    {
        dataVersion = GetVersion(server.economy),
        pointsFireproof = server.economy.ratings.defeat.First(loss => loss.points > 0).from,
        seasonRewards = GetSteps(server.economy),
    };

    [Endpoint("v/trophyRoad/getSeasonRewardsStatus")]
    public static TrophyRoadSeasonRewardsStatusTO GetTaken(Turn turn, TrophyRoadGetSeasonRewardsStatusRequestTO request)
    {
        // whatever wasn't taken in an earlier season was credited at its end
        var isOver = request.seasonId < turn.person.season.id;
        return new TrophyRoadSeasonRewardsStatusTO
        {
            statuses = [.. turn.economy.ratings.road.Index().Select(step => new TrophyRoadSeasonRewardStatusTO
            {
                rewardId = GetId(step.Index),
                claimed = isOver || turn.person.season.roadTaken.Contains(step.Index),
            })],
        };
    }

    [Endpoint("v/trophyRoad/claimReward")]
    public static TrophyRoadClaimRewardTO Claim(Turn turn, TrophyRoadClaimRewardRequestTO request)
    {
        if (request.seasonId != turn.person.season.id)
            throw new Refusal(ErrorCode.ALREADY_HAVE, "This was credited at the end of its season");
        return new TrophyRoadClaimRewardTO { drops = [TrophyRoad.Take(turn, request.rewardId - 1)] };
    }

    private static long GetId(int step) => step + 1;

    private static TrophyRoadSeasonRewardTO[] GetSteps(EconomyData economy)
        => [.. economy.ratings.road.Index().Select(step => new TrophyRoadSeasonRewardTO
        {
            rating = step.Item.rating,
            reward = new() { rewardId = GetId(step.Index), items = Cargoes.Of(economy, step.Item.reward), alternateItems = [] },
        })];

    /// <summary>Another one tells games that have kept the road to ask for it again.</summary>
    private static int GetVersion(EconomyData economy)
        => BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(JSON.Serialize(GetSteps(economy))))) & int.MaxValue;
}
