using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>What people do in the contests of events. Only matches lead on there: nobody buys a place.</summary>
internal static class Competing
{
    /// <param name="points">What the match brings for the event anyway.</param>
    /// <returns>What the tournament adds.</returns>
    public static int Compete(this Turn turn, EventDays days, HistoryItem match, HistoryItem.Player own, int points)
    {
        var more = days.rules.tournament is { } tournament && match.conditions == days.rules.number ? AddBattle(turn, days, tournament, match, own) : 0;
        var race = new EventContest(days, day: 0);
        if (race.rules != null && points + more > 0 && !race.IsOver(turn.now)) race.Add(turn, points + more);
        return more;
    }

    /// <summary>Places are given as soon as nobody can get points any more, also to who is away.</summary>
    public static void EndContests(this Turn turn)
    {
        foreach (var progress in turn.person.events)
            foreach (var place in progress.places.Where(place => !place.isOver))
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

    /// <returns>By how much it betters the day.</returns>
    private static int AddBattle(Turn turn, EventDays days, Tournament tournament, HistoryItem match, HistoryItem.Player own)
    {
        var contest = new EventContest(days, 1 + Calendar.GetDay(match.startBattleTime) - days.firstDay);
        var scores = contest.FindPlace(turn.person)?.scores ?? [];
        if (scores.Count >= tournament.battles || contest.IsOver(turn.now)) return 0;
        var score = tournament.GetScore(match, own);
        var more = tournament.Sum([.. scores, score]) - tournament.Sum(scores);
        contest.Add(turn, more, score);
        return more;
    }

    private static void End(Turn turn, EventContest contest, ContestPlace place)
    {
        if (contest.rules == null || !contest.IsOver(turn.now)) return;
        place.isOver = turn.person.hasChanged = true;
        turn.person.contestEnds.Add(new()
        {
            number = contest.days.rules.number, firstDay = contest.days.firstDay, seat = place, place = contest.GetStandings(turn, place).FindPlace(turn.person.id),
        });
    }
}
