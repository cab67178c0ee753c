/*
 * Maps statistics of one season for a player with all heroes, or for a single hero together with
 * its overall total. StatisticMapper makes the objects for the client.
 */
using System.Globalization;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The statistics of players in a season.</summary>
public static class StatisticCalls
{
    public static async Task<SeasonStatisticResponse> Get(CallContext context, SeasonStatisticReqTO request)
    {
        var person = (await context.FindOther(request.profileId)).person;
        return new SeasonStatisticResponse
        {
            profile = Get(person.statistic, request.seasonId),
            heroes = person.heroes.ToDictionary(
                hero => hero.clientId.ToString(CultureInfo.InvariantCulture), hero => Get(hero.statistic, request.seasonId)),
        };
    }

    public static ProfileResponseTO.StatisticTO GetHero(CallContext context, SeasonHeroStatisticReqTO request)
    {
        var statistic = context.GetHero(request.heroId).statistic;
        // Builds a reduced copy below, so the stored statistic keeps its other seasons. An unknown
        // season leaves the list empty.
        var seasons = statistic.seasons.FindAll(season => season.id == request.seasonId);
        return StatisticMapper.Of(new Statistic { total = statistic.total, seasons = seasons });
    }

    /// <summary>
    /// A season without games gets a blank record with its number, so callers always have something
    /// to map.
    /// </summary>
    private static ProfileResponseTO.StatisticTO.SeasonTO Get(Statistic statistic, int season)
        => StatisticMapper.Of(statistic.seasons.Find(one => one.id == season) ?? new SeasonStatistic { id = season });
}
