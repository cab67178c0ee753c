using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Tools.Players;

/// <summary>The median progress of each kind of player at the end of events.</summary>
internal sealed class EventsTable(SimulatedPlayers simulatedPlayers)
{
    private readonly List<string> lines = [];

    /// <summary>Records how far the players have got in the events that end today.</summary>
    public void Note()
    {
        var day = simulatedPlayers.players.Max(player => player.person.today.number);
        foreach (var occurrence in EventOccurrence.GetAll(simulatedPlayers.players[0].economy, day))
        {
            if (CountSteps(occurrence.rules) == 0 || occurrence.GetPhase(day) != ChallengePhase.Active || occurrence.GetNextDay(day) != day + 1)
                continue;
            var reached = simulatedPlayers.players.GroupBy(player => player.kind).Select(players => Describe(occurrence, players));
            lines.Add($"{occurrence.rules.name,-12} {CountSteps(occurrence.rules),5} {string.Join(' ', reached)}");
        }
    }

    public void Print()
        => Console.WriteLine($"\nSteps reached in events (median)\n{"",-12} {"Steps",5} "
            + $"{string.Join(' ', PlayerKind.all.Select(kind => $"{kind.name,6}"))}\n{string.Join('\n', lines)}");

    private static string Describe(EventOccurrence occurrence, IEnumerable<Player> players)
        => $"{players.Select(player => CountReached(occurrence, player.person)).Median(),6}";

    private static int CountSteps(Event rules) => rules switch
    {
        { road: { } road } => road.steps.Length,
        { graph: { } graph } => graph.GetPlaces().Count,
        { reels: { } slotMachine } => slotMachine.pieces * slotMachine.prizes.Length,
        { smallWheel: { } wheel } => wheel.fields.Length - wheel.exclusions,
        { ruleGroup: { } group } => group.challenges.Sum(challenge => challenge.steps.Length),
        _ => 0,
    };

    private static int CountReached(EventOccurrence occurrence, Person person)
    {
        var progress = person.ReadProgress(occurrence);
        return occurrence.rules switch
        {
            { road: { } road } => road.steps.Count(step => step.points <= progress.passPoints),
            { graph: not null } => progress.nodes.Count,
            { reels: not null } => person.prizePieces.GetValueOrDefault(occurrence.rules.number),
            { smallWheel: not null } => progress.won.Count,
            _ => progress.rulesWon.Count,
        };
    }
}
