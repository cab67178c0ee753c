using System.Globalization;
using Server.People;
using VL2.ServerApi;

namespace Server.Endpoints;

/// <summary>The statistics of players in a season.</summary>
public static class StatisticCalls
{
    public static async Task<SeasonStatisticResponse> Get(Turn turn, SeasonStatisticReqTO request)
    {
        var person = (await turn.FindOther(request.profileId)).person;
        return new SeasonStatisticResponse
        {
            profile = Get(person.statistic, request.seasonId),
            heroes = person.heroes.ToDictionary(
                hero => hero.clientId.ToString(CultureInfo.InvariantCulture), hero => Get(hero.statistic, request.seasonId)),
        };
    }

    public static ProfileResponseTO.StatisticTO GetHero(Turn turn, SeasonHeroStatisticReqTO request)
    {
        var statistic = turn.GetHero(request.heroId).statistic;
        var seasons = statistic.seasons.FindAll(season => season.id == request.seasonId);
        return StatisticRecords.Of(new Statistic { total = statistic.total, seasons = seasons });
    }

    private static ProfileResponseTO.StatisticTO.SeasonTO Get(Statistic statistic, int season)
        => StatisticRecords.Of(statistic.seasons.Find(one => one.id == season) ?? new SeasonStatistic { id = season });
}
