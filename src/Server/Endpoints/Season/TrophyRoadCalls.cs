using System.Security.Cryptography;
using System.Text;
using KX.Engine;
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The season, and its road of rewards for the rating.</summary>
public static class TrophyRoadCalls
{
    public static TrophyRoadDataTO GetSeason(GameServer server)
    {
        var (now, days, season) = (server.clock.GetUnixTime(), server.economy.seasonPass.seasonDays, server.season);
        return new TrophyRoadDataTO
        {
            dataVersion = GetVersion(server.economy),
            activeSeasonId = season,
            activeSeasonTimeLeftSeconds = Calendar.GetSecondsUntil(Calendar.GetFirstDay(season + 1, days), now),
        };
    }

    /// <summary>The road, which is the same in all seasons.</summary>
    public static TrophyRoadSeasonRewardsTrackTO GetRoad(GameServer server) => new()
    {
        dataVersion = GetVersion(server.economy),
        pointsFireproof = server.economy.ratings.defeat.Where(loss => loss.points > 0).Select(loss => loss.from).DefaultIfEmpty(int.MaxValue).Min(),
        pointsForVictory = server.economy.ratings.win,
        seasonRewards = GetSteps(server.economy),
    };

    public static TrophyRoadSeasonRewardsStatusTO GetTaken(CallContext context, TrophyRoadGetSeasonRewardsStatusRequestTO request)
    {
        var isOver = IsOver(context, request.seasonId);
        return new TrophyRoadSeasonRewardsStatusTO
        {
            statuses = [.. context.economy.ratings.road.Index().Select(step => new TrophyRoadSeasonRewardStatusTO
            {
                rewardId = GetId(step.Index),
                claimed = isOver || context.person.season.roadTaken.Contains(step.Index),
            })],
        };
    }

    public static TrophyRoadClaimRewardTO Take(CallContext context, TrophyRoadClaimRewardRequestTO request)
    {
        if (IsOver(context, request.seasonId))
            throw new RefusedException(ErrorCode.ALREADY_HAVE, "This was credited at the end of its season");
        return new TrophyRoadClaimRewardTO { drops = [TrophyRoad.Take(context, request.rewardId - 1)] };
    }

    /// <summary>
    /// Whether a season is over. After the server's clock was ahead for a while, a player can be in a later season than the server. Neither of these
    /// two seasons counts as over, since clients send the number of the server's season.
    /// </summary>
    private static bool IsOver(CallContext context, long season) => season != context.person.season.id && season != context.server.season;

    private static long GetId(int step) => step + 1;

    private static TrophyRoadSeasonRewardTO[] GetSteps(EconomyData economy)
        => [.. economy.ratings.road.Index().Select(step => new TrophyRoadSeasonRewardTO
        {
            rating = step.Item.rating,
            leagueIndex = Math.Max(0, Array.IndexOf(economy.ratings.leagues, step.Item.rating)),
            reward = new()
            {
                rewardId = GetId(step.Index), items = Cargoes.Of(step.Item.reward), alternateItems = Cargoes.Of(step.Item.again),
            },
        })];

    /// <summary>The version of the road. If it changes, clients that have stored the road ask for it again.</summary>
    private static int GetVersion(EconomyData economy)
        => BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(JSON.Serialize(GetSteps(economy))))) & int.MaxValue;
}
