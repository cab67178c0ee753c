using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Thinks of new quests when old ones are done. No two that are open at the same time ask for the same.</summary>
internal sealed class QuestGiver(Turn turn)
{
    private readonly Quests rules = turn.economy.quests;
    private readonly Person person = turn.person;
    private readonly QuestLog log = turn.person.quests;

    private IEnumerable<Quest> all => [.. log.daily, .. log.weeklyTasks.tasks, .. person.season.quests, .. person.events.SelectMany(progress => progress.quests)];

    /// <summary>The day once had a second list, which asked for the same things. What was begun there goes on in the first.</summary>
    public void JoinLists()
    {
        log.daily.AddRange(log.dailyTasks.tasks.Where(task => !task.taken));
        log.dailyTasks.tasks.Clear();
    }

    /// <summary>Each day.</summary>
    public void Renew(bool isNewWeek)
    {
        var lengths = GetLengths();
        for (var place = log.daily.Count - 1; place >= 0; place--)
        {
            if (!log.daily[place].taken) continue;
            if (place >= lengths.Length) log.daily.RemoveAt(place);
            else log.daily[place] = Invent(lengths[place]);
        }
        if (log.dailyTasks.roadTaken.Count == rules.daily.road.Length) log.dailyTasks = new();
        if (isNewWeek && IsOver(log.weeklyTasks)) log.weeklyTasks = new();
        Open();
    }

    /// <summary>Whatever the player may do from now on.</summary>
    public void Open()
    {
        foreach (var matches in GetLengths().Skip(log.daily.Count)) log.daily.Add(Invent(matches));
        OpenWeek();
        OpenSeason();
        OpenEvents();
    }

    /// <summary>Of the day's quests, in matches. Premium brings further short ones.</summary>
    private int[] GetLengths()
        => [.. rules.daily.matches, .. Enumerable.Repeat(rules.daily.matches[0], person.premium.IsRunning(turn.now) ? turn.economy.shop.premium.dailyQuests : 0)];

    /// <summary>Another one of the same length.</summary>
    public Quest Replace(List<Quest> quests, Quest old) => quests[quests.IndexOf(old)] = Invent(old.matches);

    /// <summary>The week asks for something as soon as somebody has done enough of what days ask for.</summary>
    private void OpenWeek()
    {
        if (log.weeklyTasks.tasks.Count > 0 || log.dailyTasksDone < rules.dailyBeforeWeekly) return;
        foreach (var matches in rules.weekly.matches) log.weeklyTasks.tasks.Add(Invent(matches));
    }

    private void OpenSeason()
        => Open(person.season.quests, rules.season.open + (person.season.hasPass ? rules.season.openWithPass : 0), [.. Enumerable.Repeat(rules.season.matches, rules.season.count)]);

    /// <summary>As long as an event goes on.</summary>
    public void OpenEvents()
    {
        foreach (var days in turn.GetEvents())
            if (days.rules.wheel is { } wheel && days.GetPhase(person.today.number) == ChallengePhase.Active)
                Open(person.GetProgress(days).quests, wheel.open, wheel.quests);
    }

    /// <summary>Lets as many quests be open as there may be. A new one comes into the place of one that was taken.</summary>
    /// <param name="lengths">Of all that will ever be asked, in matches.</param>
    private void Open(List<Quest> quests, int most, int[] lengths)
    {
        while (quests.Count < lengths.Length && quests.Count(quest => !quest.taken) < most)
        {
            var place = quests.FindIndex(0, Math.Min(most, quests.Count), quest => quest.taken);
            quests.Add(Invent(lengths[quests.Count]));
            if (place >= 0) (quests[place], quests[^1]) = (quests[^1], quests[place]);
        }
    }

    private bool IsOver(TaskSet week) => week.tasks.TrueForAll(task => task.taken) && week.roadTaken.Count == rules.weekly.road.Length;

    /// <summary>Something that nobody else asks for, or as few as possible. Victories belong to the chain of the season.</summary>
    private Quest Invent(int matches)
    {
        int[] free = [.. Enumerable.Range(0, rules.goals.Length).Where(goal => !rules.goals[goal].isOfChain)];
        var asked = all.Where(quest => !quest.taken).CountBy(quest => quest.goal).ToDictionary();
        var goals = free.GroupBy(goal => asked.GetValueOrDefault(goal)).MinBy(same => same.Key)!.ToArray();
        var goal = goals[turn.chance.Next(goals.Length)];
        return new Quest { id = ++log.lastId, goal = goal, matches = matches, start = person.Count(rules.goals[goal].counts) };
    }
}
