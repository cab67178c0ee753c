using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>How players take part in events.</summary>
internal static class Participation
{
    /// <summary>All events that the player can see today.</summary>
    public static IEnumerable<EventDays> GetEvents(this Turn turn) => turn.person.GetEvents(turn.economy, turn.person.today.number);

    /// <summary>All events that a player can see on a day. Newcomers see only the events that begin with their first match.</summary>
    public static IEnumerable<EventDays> GetEvents(this Person person, EconomyData economy, int day)
        => EventDays.GetOwn(economy, person.firstMatch, day).Concat(person.HasOpened(economy, FeatureId.Events) ? EventDays.GetAll(economy, day) : [])
            .Where(days => days.rules.fromMatches <= person.CountMatches()
                && Array.TrueForAll(days.rules.fromHeroes, hero => person.FindHero(hero) != null));

    /// <summary>The events that were in this phase when the match began. An event can end during a match.</summary>
    public static EventDays[] GetEvents(this Turn turn, HistoryItem match, ChallengePhase phase)
        => [.. turn.GetEvents().Where(days => days.GetPhase(turn.GetDay(match)) == phase)];

    /// <summary>The event whose battle this match was; null for other matches, or if the event wasn't running when the match began.</summary>
    public static EventDays? FindEvent(this Turn turn, HistoryItem match)
        => Array.Find(turn.GetEvents(match, ChallengePhase.Active), days => days.rules.number == match.conditions);

    /// <summary>
    /// The running events, and those whose last rewards can still be taken. If an event began again during that time, only its new run is returned.
    /// </summary>
    public static IEnumerable<EventDays> GetOpenEvents(this Turn turn)
        => turn.GetEvents().Where(days => days.GetPhase(turn.person.today.number) != ChallengePhase.Soon).DistinctBy(days => days.rules.number);

    /// <summary>The open event with that number.</summary>
    public static EventDays? FindEvent(this Turn turn, long number) => turn.GetOpenEvents().FirstOrDefault(days => days.rules.number == number);

    /// <summary>
    /// Returns the player's progress in an event, and creates it if there is none. Without it, the player gets nothing when the event ends.
    /// </summary>
    public static EventProgress GetProgress(this Person person, EventDays days)
    {
        var progress = person.FindProgress(days);
        if (progress == null) person.events.Add(progress = new() { number = days.rules.number, firstDay = days.firstDay });
        return progress;
    }

    /// <summary>The player's progress in an event, for reading only. If there is none yet, the result is empty and isn't stored.</summary>
    public static EventProgress ReadProgress(this Person person, EventDays days) => person.FindProgress(days) ?? new();

    /// <summary>All event parts of this type, from the events that the player can see today.</summary>
    public static IEnumerable<T> FindParts<T>(this Turn turn) where T : EventPart
        => turn.GetEvents().SelectMany(days => EventPart.Of(turn, days)).OfType<T>();

    /// <returns>Null if no open event has this number, or if the event doesn't have this part.</returns>
    public static T? FindPart<T>(this Turn turn, long number) where T : EventPart
        => turn.FindEvent(number) is { } days ? EventPart.Of(turn, days).OfType<T>().FirstOrDefault() : null;

    /// <summary>Returns a part of an open event. Throws if there is no such event, or if it doesn't have this part.</summary>
    public static T GetPart<T>(this Turn turn, long number) where T : EventPart
        => turn.FindPart<T>(number) ?? throw new Refusal(ErrorCode.NOT_FOUND, "No event has that now");

    /// <summary>Counts a match for all events that were running when it began.</summary>
    /// <param name="isWon"><inheritdoc cref="EventMatch" path="/param[@name='isWon']"/></param>
    public static void AddMatch(this Turn turn, HistoryItem match, HistoryItem.Player own, bool isWon, Loot loot)
    {
        foreach (var days in turn.GetEvents(match, ChallengePhase.Finished))
            foreach (var part in EventPart.Of(turn, days)) part.CountLate();
        if (turn.person.CountMatches() == 0) turn.person.firstMatch = turn.GetDay(match);
        foreach (var days in turn.GetEvents(match, ChallengePhase.Active))
        {
            var (parts, counted) = (EventPart.Of(turn, days), new EventMatch(days, match, own, isWon, loot));
            var points = parts.Sum(part => part.Count(counted));
            foreach (var part in parts) part.Gather(counted, points);
            loot.Add(new EventPoints { id = days.rules.number, count = points });
        }
    }

    /// <summary>Takes tokens of an event. Throws if there aren't enough.</summary>
    public static void PayTokens(this Turn turn, int number, int count)
    {
        if (count == 0) return;
        var left = turn.person.eventTokens.GetValueOrDefault(number) - count;
        if (left < 0) throw new Refusal(ErrorCode.NOT_ENOUGH_MONEY, $"This costs {count} tokens of the event");
        turn.person.eventTokens[number] = left;
    }

    /// <summary>Gives the player everything that they haven't taken from closed events, and removes their progress there.</summary>
    public static void EndEvents(this Turn turn)
    {
        var (person, today) = (turn.person, turn.person.today.number);
        foreach (var progress in person.events.ToArray())
        {
            var days = turn.economy.FindEvent(progress.number) is { } rules ? new EventDays(rules, progress.firstDay) : null;
            if (days != null && days.GetPhase(today) != ChallengePhase.Closed) continue;
            if (days != null) turn.End(days);
            person.events.Remove(progress);
        }
    }

    /// <summary>
    /// Ends a run of an event for a player, and turns the event's tokens into gold. If another run is open that began before this one was closed, the
    /// tokens are kept for that run.
    /// </summary>
    private static void End(this Turn turn, EventDays days)
    {
        var (rules, loot) = (days.rules, new Loot(turn));
        var word = new DropItemResponseTO.EventEndTO { name = rules.name, picture = rules.picture };
        foreach (var part in EventPart.Of(turn, days)) part.End(loot, word);
        loot.Add(rules.farewell);
        if (turn.FindEvent(rules.number) is { } next && next.firstDay < days.GetNextDay(turn.person.today.number)) turn.person.GetProgress(next);
        else if (turn.person.eventTokens.Remove(rules.number, out var tokens) && tokens > 0)
        {
            loot.AddGoldFor(new EventTokens { count = tokens });
            word.tokens += tokens;
        }
        if (loot.isEmpty) return;
        var drop = loot.ToRecord();
        drop.eventEnd = word;
        turn.person.news.drops.Add(drop);
    }

    private static EventProgress? FindProgress(this Person person, EventDays days)
        => person.events.Find(progress => progress.number == days.rules.number && progress.firstDay == days.firstDay);
}
