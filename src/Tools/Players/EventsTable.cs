using Server.People;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>How many steps of the roads of events each kind of people has reached when they ended.</summary>
internal sealed class EventsTable(Town town)
{
    private readonly List<string> lines = [];

    /// <summary>On the evening of a day.</summary>
    public void Note(int day)
    {
        foreach (var days in EventDays.GetAll(town.players[0].economy, day).Where(days => days.rules.road != null && days.GetPhase(day) == ChallengePhase.Active))
            if (days.GetNextDay(day) == day + 1)
                lines.Add($"{days.rules.name,-12} {days.rules.road!.steps.Length,5} {string.Join(' ', town.players.GroupBy(player => player.kind).Select(players => Describe(days, players)))}");
    }

    public void Print()
        => Console.WriteLine($"\nSteps reached on the roads of events: half of the people have no more\n{"",-12} {"Steps",5} "
            + $"{string.Join(' ', PlayerKind.all.Select(kind => $"{kind.name,6}"))}\n{string.Join('\n', lines)}");

    private static string Describe(EventDays days, IEnumerable<Player> players)
        => $"{players.Select(player => days.rules.road!.steps.Count(step => step.points <= player.person.ReadProgress(days).passPoints)).Median(),6}";
}
