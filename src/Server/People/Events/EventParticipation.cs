using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>How players take part in events.</summary>
internal static class EventParticipation
{
    /// <summary>All events that the player can see today.</summary>
    public static IEnumerable<EventOccurrence> GetEvents(this CallContext context)
        => context.person.GetEvents(context.economy, context.person.today.number);

    /// <summary>
    /// All events that a player can see on a day. Newcomers see only the events that are meant for them, unless the server never has any events.
    /// </summary>
    public static IEnumerable<EventOccurrence> GetEvents(this Person person, EconomyData economy, int day)
        => (economy.start.Find(FeatureId.Events)?.neverOpens == true ? [] : EventOccurrence.GetNewcomerEvents(economy, person, day))
            .Concat(person.HasOpened(economy, FeatureId.Events)
                ? EventOccurrence.GetAll(economy, day).Where(occurrence => occurrence.rules.fromMatches <= person.CountMatches()) : [])
            .Where(occurrence => Array.TrueForAll(occurrence.rules.fromHeroes, hero => person.FindHero(hero) != null));

    /// <summary>The events that were in this phase when the match began. An event can end during a match.</summary>
    public static EventOccurrence[] GetEvents(this CallContext context, HistoryItem match, ChallengePhase phase)
        => [.. context.GetEvents().Where(occurrence => occurrence.GetPhase(context.GetDay(match)) == phase)];

    /// <summary>The event whose battle this match was; null for other matches, or if the event wasn't running when the match began.</summary>
    public static EventOccurrence? FindEvent(this CallContext context, HistoryItem match)
        => Array.Find(context.GetEvents(match, ChallengePhase.Active), occurrence => occurrence.rules.number == match.conditions);

    /// <summary>
    /// The running events, and those whose last rewards can still be taken. If an event began again during that time, only its new run is returned.
    /// </summary>
    public static IEnumerable<EventOccurrence> GetOpenEvents(this CallContext context)
        => context.GetEvents().Where(occurrence => occurrence.GetPhase(context.person.today.number) != ChallengePhase.Soon)
            .DistinctBy(occurrence => occurrence.rules.number);

    /// <summary>The open event with that number.</summary>
    public static EventOccurrence? FindEvent(this CallContext context, long number)
        => context.GetOpenEvents().FirstOrDefault(occurrence => occurrence.rules.number == number);

    /// <summary>
    /// Returns the player's progress in an event, and creates it if there is none. Without it, the player gets nothing when the event ends.
    /// </summary>
    public static EventProgress GetProgress(this Person person, EventOccurrence occurrence)
    {
        var progress = person.FindProgress(occurrence);
        if (progress == null) person.events.Add(progress = new() { number = occurrence.rules.number, firstDay = occurrence.firstDay });
        return progress;
    }

    /// <summary>The player's progress in an event, for reading only. If there is none yet, the result is empty and isn't stored.</summary>
    public static EventProgress ReadProgress(this Person person, EventOccurrence occurrence) => person.FindProgress(occurrence) ?? new();

    /// <summary>All event parts of this type, from the events that the player can see today.</summary>
    public static IEnumerable<T> FindParts<T>(this CallContext context) where T : EventPart
        => context.GetEvents().SelectMany(occurrence => EventPart.Of(context, occurrence)).OfType<T>();

    /// <returns>Null if no open event has this number, or if the event doesn't have this part.</returns>
    public static T? FindPart<T>(this CallContext context, long number) where T : EventPart
        => context.FindEvent(number) is { } occurrence ? EventPart.Of(context, occurrence).OfType<T>().FirstOrDefault() : null;

    /// <summary>Returns a part of an open event. Throws if there is no such event, or if it doesn't have this part.</summary>
    public static T GetPart<T>(this CallContext context, long number) where T : EventPart
        => context.FindPart<T>(number) ?? throw new RefusedException(ErrorCode.NOT_FOUND, "No current event has this part");

    /// <summary>Counts a match for all events that were running when it began.</summary>
    /// <param name="isWon"><inheritdoc cref="EventMatch" path="/param[@name='isWon']"/></param>
    public static void AddMatch(this CallContext context, HistoryItem match, HistoryItem.Player ownResult, bool isWon, RewardGrant grant)
    {
        foreach (var occurrence in context.GetEvents(match, ChallengePhase.Finished))
            foreach (var part in EventPart.Of(context, occurrence)) part.OnLateMatch();
        EventOccurrence.BeginNewcomerEvents(context.economy, context.person, context.GetDay(match));
        foreach (var occurrence in context.GetEvents(match, ChallengePhase.Active))
        {
            var (parts, counted) = (EventPart.Of(context, occurrence), new EventMatch(occurrence, match, ownResult, isWon, grant));
            var points = parts.Sum(part => part.Count(counted));
            foreach (var part in parts) part.OnMatchPoints(counted, points);
            grant.Add(new EventPoints { id = occurrence.rules.number, count = points });
        }
    }

    /// <summary>Takes tokens of an event. Throws if there aren't enough.</summary>
    public static void PayTokens(this CallContext context, int number, int count)
    {
        if (count == 0) return;
        var left = context.person.eventTokens.GetValueOrDefault(number) - count;
        if (left < 0) throw new RefusedException(ErrorCode.NOT_ENOUGH_MONEY, $"This costs {count} tokens of the event");
        context.person.eventTokens[number] = left;
    }

    /// <summary>Gives the player everything that they haven't taken from closed events, and removes their progress there.</summary>
    public static void EndEvents(this CallContext context)
    {
        var (person, today) = (context.person, context.person.today.number);
        foreach (var progress in person.events.ToArray())
        {
            var occurrence = context.economy.FindEvent(progress.number) is { } rules ? new EventOccurrence(rules, progress.firstDay) : null;
            if (occurrence != null && occurrence.GetPhase(today) != ChallengePhase.Closed) continue;
            if (occurrence != null) context.End(occurrence);
            person.events.Remove(progress);
        }
    }

    /// <summary>
    /// Ends a run of an event for a player, and turns the event's tokens into gold. If another run is open that began before this one was closed, the
    /// tokens are kept for that run.
    /// </summary>
    private static void End(this CallContext context, EventOccurrence occurrence)
    {
        var (rules, grant) = (occurrence.rules, new RewardGrant(context));
        var eventEnd = new DropItemResponseTO.EventEndTO { name = rules.name, picture = rules.picture };
        foreach (var part in EventPart.Of(context, occurrence)) part.End(grant, eventEnd);
        grant.Add(rules.farewell);
        if (context.FindEvent(rules.number) is { } next && next.firstDay < occurrence.GetNextDay(context.person.today.number))
            context.person.GetProgress(next);
        else if (context.person.eventTokens.Remove(rules.number, out var tokens) && tokens > 0)
        {
            grant.AddGoldFor(new EventTokens { count = tokens });
            eventEnd.tokens += tokens;
        }
        if (grant.isEmpty) return;
        var drop = grant.ToRecord();
        drop.eventEnd = eventEnd;
        context.person.news.drops.Add(drop);
    }

    private static EventProgress? FindProgress(this Person person, EventOccurrence occurrence)
        => person.events.Find(progress => progress.number == occurrence.rules.number && progress.firstDay == occurrence.firstDay);
}
