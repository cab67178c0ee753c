using Server.People;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>How many steps of the roads of events each kind of people has reached when they ended, or how many of the rewards they have taken that open each other.</summary>
internal sealed class EventsTable(Town town)
{
    private readonly List<string> lines = [];

    /// <summary>On the evening of a day.</summary>
    public void Note(int day)
    {
        foreach (var days in EventDays.GetAll(town.players[0].economy, day).Where(days => CountSteps(days) > 0 && days.GetPhase(day) == ChallengePhase.Active))
            if (days.GetNextDay(day) == day + 1)
                lines.Add($"{days.rules.name,-12} {CountSteps(days),5} {string.Join(' ', town.players.GroupBy(player => player.kind).Select(players => Describe(days, players)))}");
    }

    public void Print()
        => Console.WriteLine($"\nSteps reached on the roads of events: half of the people have no more\n{"",-12} {"Steps",5} "
            + $"{string.Join(' ', PlayerKind.all.Select(kind => $"{kind.name,6}"))}\n{string.Join('\n', lines)}");

    private static string Describe(EventDays days, IEnumerable<Player> players)
        => $"{players.Select(player => CountReached(days, player.person.ReadProgress(days))).Median(),6}";

    private static int CountSteps(EventDays days) => days.rules.road?.steps.Length ?? days.rules.graph?.GetPlaces().Count ?? 0;

    private static int CountReached(EventDays days, EventProgress progress)
        => days.rules.road?.steps.Count(step => step.points <= progress.passPoints) ?? progress.nodes.Count;
}
