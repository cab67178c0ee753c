using VL2.ServerApi;

namespace Server.People;

/// <summary>Ends the contests of events, and gives their prizes.</summary>
internal static class ContestPrizes
{
    /// <summary>
    /// Ends the player's contests in which nobody can get points any more, and stores the final places. The days of a tournament come first, so that
    /// their prizes are given before the prize for the whole event.
    /// </summary>
    public static void EndContests(this CallContext context)
    {
        foreach (var progress in context.person.events)
            foreach (var place in progress.places.Where(place => !place.isOver).OrderBy(place => place.day == 0))
                if (context.economy.FindEvent(progress.number) is { } rules)
                    End(context, new(new(rules, progress.firstDay), place.day), place);
    }

    /// <summary>Gives one untaken prize from the contests of an event; null if there is none.</summary>
    public static DropItemResponseTO? TakePrize(this CallContext context, int number)
    {
        if (context.person.contestEnds.Find(result => result.number == number) is not { } result) return null;
        context.person.contestEnds.Remove(result);
        return context.FindContest(result) is { rules: { } rules } ? context.Grant(rules.GetPrize(result.place)) : null;
    }

    /// <returns>Null if there is no such event any more.</returns>
    public static EventContest? FindContest(this CallContext context, ContestResult result)
        => context.economy.FindEvent(result.number) is { } rules ? new(new(rules, result.firstDay), result.seat.day) : null;

    private static void End(CallContext context, EventContest contest, ContestPlace place)
    {
        if (contest.rules == null || !contest.IsOver(context.now)) return;
        place.isOver = context.person.hasChanged = true;
        if (place.points == 0) return; // otherwise leaving a battle at once would bring the prize of the last place
        context.person.contestEnds.Add(new()
        {
            number = contest.occurrence.rules.number, firstDay = contest.occurrence.firstDay, seat = place,
            place = contest.GetStandings(context, place).FindPlace(context.person.id),
        });
    }
}
