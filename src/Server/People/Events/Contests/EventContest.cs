using Server.Economy;
using Server.Store;
using VL2.Gameplay.Modules.Network;
using VL2.Gameplay.Scripts;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>A contest of an event: the race that lasts as long as the event, or a day of its tournament.</summary>
/// <param name="day">The day of the tournament, from 1; 0 for the race.</param>
internal sealed record EventContest(EventOccurrence occurrence, int day)
{
    /// <summary>How long matches that began in time can still bring points after the end of a contest, in milliseconds.</summary>
    private const long LastMatches = ReplayData.MaxTicks * Module.ONE_TICK_TIME_MS;

    /// <summary>The distance between the league numbers of one day of a tournament and the next, so that each day has tables of its own.</summary>
    internal const int LeaguesPerDay = 100;

    /// <summary>The rules of the contest; null if the event has no such contest.</summary>
    public Contest? rules => day == 0 ? occurrence.rules.race : occurrence.rules.tournament?.daily;

    public int firstDay => occurrence.firstDay + Math.Max(0, day - 1);
    public int nextDay => firstDay + (day == 0 ? occurrence.rules.days : 1);

    private int week => 1 + (occurrence.firstDay - 1) / 7;

    /// <summary>The contest of the tournament day on which a match began.</summary>
    public static EventContest OfDay(CallContext context, EventOccurrence occurrence, HistoryItem match)
        => new(occurrence, 1 + context.GetDay(match) - occurrence.firstDay);

    /// <summary>Whether nobody can get points any more, so that the places are final.</summary>
    public bool IsOver(long now) => now >= Calendar.GetBegin(nextDay) + LastMatches;

    /// <summary>The player's place; null before their first points.</summary>
    public ContestPlace? FindPlace(Person person) => Find(person) is { points: > 0 } place ? place : null;

    /// <summary>The scores of the player's battles on this day of the tournament.</summary>
    public IReadOnlyList<int> GetScores(Person person) => Find(person)?.scores ?? [];

    /// <summary>All seats at the player's table, the best first. Players without points see the table that they would join.</summary>
    public ContestSeat[] GetStandings(CallContext context, ContestPlace? place)
    {
        var table = place == null ? context.server.contestStore.FindFree(week, occurrence.rules.number, GetLeague(context), rules!.mostPeople)
            : new(week, occurrence.rules.number, place.league, place.table);
        var now = Math.Min(context.now, Calendar.GetBegin(nextDay));
        var own = place == null ? null : Describe(context.person, place);
        return Standings.Get(context.server, rules!.places, table, FindRivals(context.server.economy, table, now), own);
    }

    /// <summary>
    /// Returns a function that gives the seat of the computer player with a certain number at this table. If the event has a tournament, the points
    /// of all its days are added up for the race.
    /// </summary>
    private Func<int, ContestSeat> FindRivals(EconomyData economy, ContestGroup table, long now)
    {
        EventContest[] parts = day > 0 || occurrence.rules.tournament == null ? [this]
            : [.. Enumerable.Range(1, occurrence.rules.days).Select(day => this with { day = day })];
        SimulatedRivals[] all = [.. parts.Select(part => new SimulatedRivals(economy, part.MakeFormat(economy),
            table with { league = part.day * LeaguesPerDay + table.league % LeaguesPerDay }))];
        return number => all.Select(rivals => rivals.CreateSeat(number, now))
            .Aggregate((sum, next) => sum with { tokens = sum.tokens + next.tokens, since = Math.Max(sum.since, next.since) });
    }

    /// <param name="score">The score of a tournament battle; null for the race.</param>
    public void Add(CallContext context, int points, int? score = null)
    {
        var place = Find(context.person);
        if (place == null) context.person.GetProgress(occurrence).places.Add(place = new() { day = day });
        if (score != null) place.scores.Add(score.Value);
        var isNew = place.points == 0;
        if (points > 0)
        {
            place.points += points;
            place.since = context.now;
        }
        if (place.points == 0) return;
        if (isNew) place.league = GetLeague(context);
        var seat = Describe(context.person, place);
        if (isNew) place.table = context.server.contestStore.Join(week, occurrence.rules.number, place.league, rules!.mostPeople, seat).number;
        else context.server.contestStore.Take(new(week, occurrence.rules.number, place.league, place.table), seat);
    }

    private ContestPlace? Find(Person person) => person.ReadProgress(occurrence).places.Find(place => place.day == day);

    /// <summary>The player's league in this contest. It follows from their rating, so that they compete with players of similar strength.</summary>
    private int GetLeague(CallContext context) => day * LeaguesPerDay + context.economy.ratings.GetLeague(context.person.GetBestRating());

    private ContestFormat MakeFormat(EconomyData economy)
    {
        var length = nextDay - firstDay;
        if (occurrence.rules.tournament is { } tournament)
            return new(rules!, firstDay, length, (chance, row) => tournament.GetScore(chance, row > 0))
            {
                battles = tournament.battles, best = tournament.best,
            };
        return new(rules!, firstDay, length, (chance, row) => occurrence.rules.matches?.Guess(chance, row > 0, economy.quests) ?? 0);
    }

    private static ContestSeat Describe(Person person, ContestPlace place) => Standings.Describe(person, place.points, place.since);
}

/// <summary>A player's place in a contest of an event. The league and the table are set when the player gets their first points.</summary>
public sealed class ContestPlace
{
    /// <summary>The day of the tournament, from 1; 0 for the race that lasts as long as the event.</summary>
    public int day;
    public int league;
    public int table;
    public int points;

    /// <summary>When the last points came, in milliseconds since 1970.</summary>
    public long since;

    /// <summary>The score of each battle on the day of the tournament.</summary>
    public List<int> scores = [];

    /// <summary>Whether the end of the contest was already processed for this player.</summary>
    public bool isOver;
}

/// <summary>The result of a contest for a player. The prize waits until they take it.</summary>
public sealed class ContestResult
{
    /// <summary>The number of the event, and its first day.</summary>
    public int number;
    public int firstDay;
    public required ContestPlace seat;

    /// <summary>The place that was reached, from 1.</summary>
    public int place;
}
