using VL2.ServerApi;

namespace Server.People;

/// <summary>How the contests of events end. Only matches lead on there: nobody buys a place.</summary>
internal static class Competing
{
    /// <summary>
    /// Places are given as soon as nobody can get points any more, also to people who are away. Each day of a tournament comes before all of them
    /// together.
    /// </summary>
    public static void EndContests(this Turn turn)
    {
        foreach (var progress in turn.person.events)
            foreach (var place in progress.places.Where(place => !place.isOver).OrderBy(place => place.day == 0))
                if (turn.economy.FindEvent(progress.number) is { } rules)
                    End(turn, new(new(rules, progress.firstDay), place.day), place);
    }

    /// <summary>What the first of an event's contests brings that wait for somebody.</summary>
    public static DropItemResponseTO? TakePrize(this Turn turn, int number)
    {
        if (turn.person.contestEnds.Find(end => end.number == number) is not { } end) return null;
        turn.person.contestEnds.Remove(end);
        return turn.FindContest(end) is { rules: { } rules } ? turn.Grant(rules.GetPrize(end.place)) : null;
    }

    /// <returns>None if there is no such event any more.</returns>
    public static EventContest? FindContest(this Turn turn, ContestEnd end)
        => turn.economy.FindEvent(end.number) is { } rules ? new(new(rules, end.firstDay), end.seat.day) : null;

    private static void End(Turn turn, EventContest contest, ContestPlace place)
    {
        if (contest.rules == null || !contest.IsOver(turn.now)) return;
        place.isOver = turn.person.hasChanged = true;
        if (place.points == 0) return; // leaving a battle at once would bring what the last place does
        turn.person.contestEnds.Add(new()
        {
            number = contest.days.rules.number, firstDay = contest.days.firstDay, seat = place,
            place = contest.GetStandings(turn, place).FindPlace(turn.person.id),
        });
    }
}
