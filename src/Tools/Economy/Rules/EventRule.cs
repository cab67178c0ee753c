using KX.Engine;
using Server.Economy;
using Server.People;
using Stage.Texts;
using VL2.Database;
using VL2.Database.Managers;
using VL2.ServerApi;

namespace Tools.Economy.Rules;

/// <summary>Each day of a year has an event, and each week one that the week before didn't have.</summary>
internal sealed class EventRule : EconomyRule
{
    /// <summary>In the second year also those run that began at the end of the first.</summary>
    private const int Year = EventDays.WeeksOfYear * 7;

    protected override void Check()
    {
        DatabaseManager.LoadIfNeeded();
        Localization.Load(ContentFolder.Of("texts"));
        foreach (var rules in economy.events) CheckParts(rules);
        var before = GetRunning(Year);
        for (var day = Year + 1; day <= 2 * Year; day++)
        {
            foreach (var twice in EventDays.GetAll(economy, day).GroupBy(days => days.rules).Where(group => group.Count() > 1))
                Expect(false, twice.Key, "It comes again before its last rewards are taken");
            var running = GetRunning(day);
            Expect(running.Length > 0 || before.Length == 0, before.FirstOrDefault() ?? economy.events[0],
                $"After it nothing runs on day {day - Year} of the year");
            before = running;
        }
        for (var day = Year + 1; day <= 2 * Year; day += 7) CheckWeek(day);
    }

    private void CheckParts(Event rules)
    {
        foreach (var text in (string[])["", "Idea", "End"])
            Expect(Localization.Has($"Event|{rules.name}{text}"), rules, $"The text Event|{rules.name}{text} is missing", nameof(Event.name));
        Expect(File.Exists(ContentFolder.Of($"pictures/{rules.picture}.svg")), rules, $"There is no picture {rules.picture}", nameof(Event.picture));
        Expect(rules.weeks.Length > 0 != rules.forNewcomers && Array.TrueForAll(rules.weeks, week => week is > 0 and <= EventDays.WeeksOfYear), rules,
            "Nobody will ever see it", nameof(Event.weeks));
        Expect(rules.campaign == 0 || DatabaseManager.GetFiltered<CampaignMapInfo>(land => land.groupId == rules.campaign).Length == 1, rules,
            "There is no such land", nameof(Event.campaign));
        if (rules.matches is not { } points) return;
        Expect(points.counts.Length == 0 || economy.quests.FindGoal(points.counts) >= 0, points, "No quest has the words for what it counts",
            nameof(MatchPoints.counts));
        Expect(points.kind == null || Array.Exists(economy.modes.all, mode => mode.type == points.kind), points,
            "Nobody can choose this kind of match", nameof(MatchPoints.kind));
    }

    private void CheckWeek(int monday)
    {
        var (now, before) = (GetRunning(monday, 7), GetRunning(monday - 7, 7));
        Expect(now.Length == 0 || now.Except(before).Any(), now.FirstOrDefault() ?? economy.events[0],
            $"Week {1 + (monday - Year) / 7} has nothing that the week before didn't have");
    }

    private Event[] GetRunning(int day, int days = 1) =>
    [
        .. Enumerable.Range(day, days).SelectMany(day => EventDays.GetAll(economy, day).Where(some => some.GetPhase(day) == ChallengePhase.Active))
            .Select(some => some.rules).Distinct(),
    ];
}
