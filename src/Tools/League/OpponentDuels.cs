using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;

namespace Tools.League;

/// <summary>Matches between two kinds of computer players, which are chosen by name.</summary>
internal sealed class OpponentDuels(LeagueOptions options)
{
    public const string Folder = "opponents/";

    private readonly MapHeader[] maps = [.. options.maps.Where(map => options.teams > 0 ? map.HasMode(Mode.COOP) : map.players!.Length == 2)];

    public static AIComplexityInfo Find(string name) => DatabaseManager.GetFilteredFirst<AIComplexityInfo>(info => info.name == Folder + name)
        ?? throw new UsageException($"There is no opponent \"{name}\"");

    /// <returns>Whether the first opponent wins more than half of the matches.</returns>
    public bool Play()
    {
        if (options.only is not [var first, var second])
            throw new UsageException("\"--only\" must name two opponents, such as apprentice,ai6-normal");
        if (maps.Length == 0) throw new UsageException($"None of these maps is for {(options.teams > 0 ? "teams" : "two players")}");
        var (one, other) = (Find(first), Find(second));
        var results = options.RunAll([.. Enumerable.Range(0, int.Max(options.duels, options.teams)).Select(match => Seat(match, one, other))],
            match => match.Play());
        foreach (var map in results.GroupBy(result => result.match.map.name)) Print(map.Key["maps/".Length..], [.. map], one);
        return Print("All", results, one) > 0.5;
    }

    /// <summary>Seats both opponents, with swapped places in every other match.</summary>
    private LeagueMatch Seat(int match, AIComplexityInfo one, AIComplexityInfo other)
    {
        var map = maps[match / 2 % maps.Length];
        var (first, second) = match % 2 == 0 ? (one, other) : (other, one);
        var players = map.players!.Select((seat, index) => IsFirst(seat, index) ? first : second);
        return options.Make(map, match, other.complexity, [.. players]) with { mode = options.teams > 0 ? Mode.COOP : Mode.FFA };

        bool IsFirst(PlayerData seat, int index) => options.teams > 0 ? seat.team == Team.Team1 : index == 0;
    }

    private static double Print(string name, LeagueMatchResult[] results, AIComplexityInfo first)
    {
        var won = results.Average(result => result.GetWinShare(place => result.match.players[place] == first));
        Console.WriteLine($"{name,-16}{won,6:P0}{results.Count(result => result.isUndecided),4} undecided{results.Average(
            result => result.minutes),6:0.0} minutes");
        return won;
    }
}
