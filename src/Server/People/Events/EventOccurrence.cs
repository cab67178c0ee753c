using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>One run of an event: its rules and its first day.</summary>
/// <param name="firstDay">
/// The number of the day by <see cref="Calendar"/>. Clients use it to distinguish this run of the event from earlier ones.
/// </param>
internal sealed record EventOccurrence(Event rules, int firstDay)
{
    /// <summary>How many days before its beginning an event can be seen, and how many days after its end the last rewards can be taken.</summary>
    public const int DaysBefore = 7, DaysAfter = 2;

    public const int WeeksOfYear = 52;

    private int end => firstDay + rules.days;

    /// <summary>The events with fixed dates that can be seen on a day, the running ones first.</summary>
    public static IEnumerable<EventOccurrence> GetAll(EconomyData economy, int day)
    {
        var next = (day - 1) / 7 + 1; // the next week, counted from 0
        return from rules in economy.events
               from week in rules.weeks
               let begin = next - (next - (week - 1) + WeeksOfYear) % WeeksOfYear // the latest beginning up to next week, which can be weeks ago
               where begin >= 0
               let occurrence = new EventOccurrence(rules, begin * 7 + rules.weekday)
               where occurrence.GetPhase(day) is ChallengePhase.Soon or ChallengePhase.Active or ChallengePhase.Finished
               orderby occurrence.GetPhase(day) != ChallengePhase.Active, occurrence.firstDay
               select occurrence;
    }

    /// <summary>The events that began with one of the player's first matches and aren't closed yet.</summary>
    public static IEnumerable<EventOccurrence> GetNewcomerEvents(EconomyData economy, Person person, int day)
        => from rules in economy.events
           where rules.forNewcomers
           let firstDay = FindFirstDay(rules, person)
           where firstDay > 0
           let occurrence = new EventOccurrence(rules, firstDay)
           where occurrence.GetPhase(day) is ChallengePhase.Active or ChallengePhase.Finished
           select occurrence;

    /// <summary>
    /// Stores the current day as the beginning of those events for newcomers that begin with the player's next match. Players who joined when all of
    /// these events began with the first match have seen them already.
    /// </summary>
    public static void BeginNewcomerEvents(EconomyData economy, Person person, int day)
    {
        var matches = person.CountMatches();
        if (matches == 0) person.firstMatch = day;
        else if (!person.HasEarlierSchedule())
            foreach (var rules in economy.events.Where(rules => rules.forNewcomers && rules.fromMatches == matches))
                person.newcomerEvents.TryAdd(rules.number, day);
    }

    /// <returns>0 if the event hasn't begun for the player.</returns>
    private static int FindFirstDay(Event rules, Person person)
        => rules.fromMatches == 0 || person.HasEarlierSchedule() ? person.firstMatch : person.newcomerEvents.GetValueOrDefault(rules.number);

    public ChallengePhase GetPhase(int day)
        => day < firstDay - DaysBefore ? ChallengePhase.None
            : day < firstDay ? ChallengePhase.Soon
            : day < end ? ChallengePhase.Active
            : day < end + DaysAfter ? ChallengePhase.Finished
            : ChallengePhase.Closed;

    /// <summary>The week of the event to which a day belongs, from 0. The days after the end of the event belong to its last week.</summary>
    public int GetWeek(int day) => (int.Min(day, end - 1) - firstDay) / 7;

    /// <summary>The first day of the event's week after this one; null if this is the last week.</summary>
    public int? GetWeekAfter(int week) => firstDay + (week + 1) * 7 is var next && next < end ? next : null;

    /// <summary>The day on which the event's next phase begins. For a closed event, this is the day on which it was closed.</summary>
    public int GetNextDay(int day) => GetPhase(day) switch
    {
        ChallengePhase.Soon => firstDay,
        ChallengePhase.Active => end,
        _ => end + DaysAfter,
    };
}
