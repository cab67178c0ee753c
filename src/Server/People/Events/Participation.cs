using VL2.ServerApi;

namespace Server.People;

/// <summary>What people do in events.</summary>
internal static class Participation
{
    /// <summary>All events that somebody can see today. Newcomers see none.</summary>
    public static IEnumerable<EventDays> GetEvents(this Turn turn)
        => turn.person.HasOpened(turn.economy, FeatureId.Events) ? EventDays.GetAll(turn.economy, turn.person.today.number) : [];

    /// <summary>The one with that number which runs today, or whose last rewards can still be taken.</summary>
    public static EventDays? FindEvent(this Turn turn, int number)
        => turn.GetEvents().FirstOrDefault(days => days.rules.number == number && days.GetPhase(turn.person.today.number) != ChallengePhase.Soon);

    public static EventProgress GetProgress(this Person person, EventDays days)
    {
        var progress = person.FindProgress(days);
        if (progress == null) person.events.Add(progress = new() { number = days.rules.number, firstDay = days.firstDay });
        return progress;
    }

    /// <summary>For those who only look: it changes nothing in their document.</summary>
    public static EventProgress ReadProgress(this Person person, EventDays days) => person.FindProgress(days) ?? new();

    /// <summary>A match brings points for all events that count matches.</summary>
    public static void AddMatch(this Turn turn, bool won, Loot loot)
    {
        foreach (var days in turn.GetEvents().Where(days => days.GetPhase(turn.person.today.number) == ChallengePhase.Active))
            if (days.rules.matches is { } points)
                loot.Add(new EventPoints { id = days.rules.number, count = won ? points.win : points.defeat });
    }

    /// <summary>What somebody hasn't taken from events that are over is credited.</summary>
    public static void EndEvents(this Turn turn)
    {
        var (person, today) = (turn.person, turn.person.today.number);
        foreach (var progress in person.events.ToArray())
        {
            var rules = Array.Find(turn.economy.events, rules => rules.number == progress.number);
            if (rules != null && new EventDays(rules, progress.firstDay).GetPhase(today) != ChallengePhase.Closed) continue;
            var loot = new Loot(turn);
            if (rules?.road != null) new StepRoad(turn, rules.road, progress).TakeAll(loot);
            if (!loot.isEmpty) person.news.drops.Add(loot.ToRecord());
            person.events.Remove(progress);
        }
    }

    private static EventProgress? FindProgress(this Person person, EventDays days)
        => person.events.Find(progress => progress.number == days.rules.number && progress.firstDay == days.firstDay);
}
