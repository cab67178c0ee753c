using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Tools.Economy.Rules;

/// <summary>There is an event on each day of the year, and in each week one that didn't run in the week before.</summary>
internal sealed class EventCalendarValidator : EconomyValidator
{
    /// <summary>
    /// The number of days in a year. The second year is checked, because it also has the events that started at the end of the first one.
    /// </summary>
    private const int Year = EventOccurrence.WeeksOfYear * 7;

    protected override void Check()
    {
        foreach (var rules in economy.events)
            Expect(rules.number < EventValidator.FirstOfOwners, rules,
                $"Numbers from {EventValidator.FirstOfOwners} on are reserved for events of server owners",
                nameof(Event.number));
        var before = GetRunning(Year);
        for (var day = Year + 1; day <= 2 * Year; day++)
        {
            foreach (var twice in EventOccurrence.GetAll(economy, day).GroupBy(occurrence => occurrence.rules).Where(group => group.Count() > 1))
                Expect(false, twice.Key, "The event begins again before players can take the last rewards of its previous run");
            var running = GetRunning(day);
            Expect(running.Length > 0 || before.Length == 0, before.FirstOrDefault() ?? economy.events[0],
                $"No event runs on day {day - Year} of the year, after this one");
            before = running;
        }
        for (var day = Year + 1; day <= 2 * Year; day += 7) CheckWeek(day);
    }

    private void CheckWeek(int monday)
    {
        var (now, before) = (GetRunning(monday, 7), GetRunning(monday - 7, 7));
        Expect(now.Length == 0 || now.Except(before).Any(), now.FirstOrDefault() ?? economy.events[0],
            $"Week {1 + (monday - Year) / 7} of the year has only events of the week before");
    }

    private Event[] GetRunning(int day, int days = 1) =>
    [
        .. Enumerable.Range(day, days)
        .SelectMany(day => EventOccurrence.GetAll(economy, day).Where(some => some.GetPhase(day) == ChallengePhase.Active))
            .Select(some => some.rules).Distinct(),
    ];
}
