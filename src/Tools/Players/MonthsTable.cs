using Server.People;

namespace Tools.Players;

/// <summary>
/// Shows whether the game stays interesting over months: how often players improve something, what they get at the end of a season, and on how many
/// days they have no weekly or season quest left.
/// </summary>
internal sealed class MonthsTable(SimulatedPlayers simulatedPlayers)
{
    /// <summary>The weeks for which the table shows the number of improvements.</summary>
    private static readonly int[] weeks = [3, 10, 18];

    private readonly Dictionary<(Player player, int week), int> steps = [];

    /// <summary>
    /// For each player: how many rewards of the current weekly and season quests are taken, and on how many days there was no such quest left to do.
    /// </summary>
    private readonly Dictionary<Player, (int taken, int idleDays)> quests = [];

    /// <summary>Records at the end of a day what the players have done.</summary>
    public void Note(int day)
    {
        foreach (var player in simulatedPlayers.players)
        {
            if (day % 7 == 0) steps[(player, day / 7)] = player.CountSteps();
            var (before, idleDays) = quests.GetValueOrDefault(player);
            Quest[] all = [.. player.person.quests.weeklyTasks.tasks, .. player.person.season.quests];
            var taken = all.Count(quest => quest.taken);
            quests[player] = (taken, taken == all.Length && taken == before ? idleDays + 1 : idleDays);
        }
    }

    public void Print()
    {
        int[] reached = [.. weeks.Where(week => steps.Keys.Any(noted => noted.week == week))];
        Console.WriteLine($"\n{"",-7} {string.Join(' ', reached.Select(week => $"Upgrades in week {week,2}"))} "
            + "Days without a quest | At the end of each season: levels that the reward pays for the best hero, place, rating");
        foreach (var players in simulatedPlayers.players.GroupBy(player => player.kind))
            Console.WriteLine($"{players.Key.name,-7} {string.Join(' ', reached.Select(week => $"{CountSteps(players, week),19}"))} "
                + $"{players.Select(player => quests[player].idleDays).Median(),20} | {DescribeSeasons(players)}");
    }

    private int CountSteps(IEnumerable<Player> players, int week)
        => players.Select(player => steps.GetValueOrDefault((player, week)) - steps.GetValueOrDefault((player, week - 1))).Median();

    private static string DescribeSeasons(IEnumerable<Player> players)
    {
        var seasons = players.SelectMany(player => player.seasonEnds).GroupBy(end => end.season);
        return string.Join("; ", seasons.Select(ends
            => $"{ends.Select(end => end.levels).Median():0.0}, {ends.Select(end => end.place).Median()}, "
                + $"{ends.Select(end => end.rating).Median()}"));
    }
}
