using Server.Economy;
using Server.People;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;
using SeasonTO = VL2.ServerApi.ProfileResponseTO.StatisticTO.SeasonTO;

namespace Server.Endpoints;

/// <summary>Describes players' statistics to clients.</summary>
internal static class StatisticMapper
{
    public static StatisticTO Of(Person person, Ratings ratings)
    {
        var statistic = Of(person.statistic);
        foreach (var season in (SeasonTO[])[statistic.total!, .. statistic.seasons!]) season.leagueIndex = ratings.GetLeague(season.rating);
        statistic.ratingDays = [.. person.ratingDays, person.GetRating()];
        statistic.ratingDayTs = Math.Max(person.joined, Calendar.GetBegin(person.today.number - person.ratingDays.Count));
        return statistic;
    }

    public static StatisticTO Of(Statistic statistic) => new()
    {
        total = Of(statistic.total),
        seasons = [.. statistic.seasons.Select(Of)],
        ratingDays = [],
    };

    public static SeasonTO Of(SeasonStatistic season) => new()
    {
        id = season.id,
        rating = season.rating,
        leagueRating = season.rating,
        total = Of(season, MatchGroup.All),
        ratingFFA = Of(season, MatchGroup.Melees),
        ratingFFAx2 = Of(season, MatchGroup.Duels),
        domination = Of(season, MatchGroup.Domination),
        kingOfTheHill = Of(season, MatchGroup.KingOfTheHill),
    };

    public static void FillLeague(GameServer server, Person person, UserInfoBaseTO user)
    {
        var ratings = server.economy.ratings;
        user.leagueRating = person.GetRating();
        user.leagueIndex = person.GetLeague(ratings);
        user.leaguePlace = server.seasonLeaderboards.GetPlace(person.id);
        user.bestLeagueRating = person.statistic.total.rating;
        user.bestLeagueIndex = ratings.GetLeague(user.bestLeagueRating);
    }

    private static SeasonTO.VariantTO Of(SeasonStatistic season, MatchGroup group)
        => season.groups.TryGetValue(group, out var matchTotals)
            ? new()
            {
                gameCount = matchTotals.games,
                victoryCount = matchTotals.wins,
                victorySeries = matchTotals.longestRow,
                defeatSeries = matchTotals.longestLostRow,
                hoursInBattle = (int)(matchTotals.seconds / 3600),
                playersVictorySeries = matchTotals.row,
            }
            : default;
}
