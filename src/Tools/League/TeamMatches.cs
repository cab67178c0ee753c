using VL2.Database;
using VL2.Database.Map;

namespace Tools.League;

/// <summary>Matches between equals, two against two, on all maps with teams.</summary>
internal sealed class TeamMatches(LeagueOptions options)
{
    private const double MinOfTeam = 0.4;

    /// <returns>Whether both teams have fair chances on all maps together.</returns>
    public bool Play()
    {
        Console.WriteLine($"{"Map",-14}{"First team",12}{"Second team",13}{"Undecided",11}{"Minutes",9}");
        var all = options.maps.Where(map => map.HasMode(Mode.COOP)).SelectMany(Play).ToList();
        Print("All", all);
        return GetWinShare(all, Team.Team1) is >= MinOfTeam and <= 1 - MinOfTeam;
    }

    private List<LeagueMatchResult> Play(MapHeader map)
    {
        var matches = Enumerable.Range(0, options.teams).Select(match => options.MakeEqual(map, match) with { mode = Mode.COOP }).ToList();
        List<LeagueMatchResult> results = [.. options.RunAll(matches, match => match.Play())];
        Print(Options.GetName(map), results);
        return results;
    }

    private static void Print(string name, List<LeagueMatchResult> results) => Console.WriteLine(
        $"{name,-14}{GetWinShare(results, Team.Team1),12:P0}{GetWinShare(results, Team.Team2),13:P0}"
        + $"{results.Count(result => result.isUndecided),11}{results.Average(result => result.minutes),9:0.0}");

    /// <summary>The share of the decided matches that a team has won.</summary>
    private static double GetWinShare(List<LeagueMatchResult> results, Team team)
        => results.Where(result => !result.isUndecided)
            .Average(result => result.GetWinShare(place => result.match.map.players![place].team == team));
}
