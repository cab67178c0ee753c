using KX;
using VL2.ServerApi;
using static VL2.ServerApi.ProfileResponseTO;

namespace VL2.Profiles;

/// <summary>The match statistics of a player, or of one of their heroes, by season.</summary>
public sealed class ProfileStatistic : ISetInfo<StatisticTO?>
{
    private StatisticTO? data;

    /// <summary>The loaded seasons in chronological order.</summary>
    public SeasonStatistic[] seasons { get; private set; } = [];

    /// <summary>The totals of all seasons.</summary>
    public SeasonStatistic total { get; private set; } = new(new(), []);

    /// <summary>The ratings at the end of the last days, followed by the current rating.</summary>
    public int[] ratingByDays { get; private set; } = [];

    /// <summary>The first day of <see cref="ratingByDays"/>, in milliseconds since 1970.</summary>
    public long ratingByDaysStart { get; private set; }

    public bool SetInfo(StatisticTO? info)
    {
        info ??= new();
        if (!DeepComparison.HasChanged(data, info)) return false;
        data = info;
        ratingByDays = data.ratingDays ?? [];
        ratingByDaysStart = data.ratingDayTs;
        seasons = [.. (data.seasons ?? []).Select(season => new SeasonStatistic(season, ratingByDays)).OrderBy(season => season.id)];
        total = new(data.total ?? SumUp(data.seasons ?? []), ratingByDays);
        return true;
    }

    /// <summary>
    /// Adds an earlier season to a hero's statistics. At first they contain only the latest season, and the others are loaded when they are needed.
    /// </summary>
    public void AddSeason(StatisticTO.SeasonTO data)
        => seasons = [.. seasons.Where(season => season.id != data.id).Append(new(data, [])).OrderBy(season => season.id)];

    private static StatisticTO.SeasonTO SumUp(StatisticTO.SeasonTO[] seasons) => new()
    {
        total = new()
        {
            gameCount = seasons.Sum(season => season.total.gameCount),
            victoryCount = seasons.Sum(season => season.total.victoryCount),
        },
    };
}
