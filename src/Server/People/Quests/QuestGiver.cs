using Server.Economy;

namespace Server.People;

/// <summary>Thinks of new quests when old ones are done. No two that are open at the same time ask for the same.</summary>
internal sealed class QuestGiver(Turn turn)
{
    private readonly Quests rules = turn.economy.quests;
    private readonly Person person = turn.person;
    private readonly QuestLog log = turn.person.quests;

    private IEnumerable<Quest> all => [.. log.daily, .. log.weeklyTasks.tasks, .. person.season.quests];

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

    /// <summary>Lets as many of the season's quests be open as there may be. A new one comes into the place of one that was taken.</summary>
    private void OpenSeason()
    {
        var quests = person.season.quests;
        var most = rules.season.open + (person.season.hasPass ? rules.season.openWithPass : 0);
        while (quests.Count < rules.season.count && quests.Count(quest => !quest.taken) < most)
        {
            var place = quests.FindIndex(0, Math.Min(most, quests.Count), quest => quest.taken);
            quests.Add(Invent(rules.season.matches));
            if (place >= 0) (quests[place], quests[^1]) = (quests[^1], quests[place]);
        }
    }

    private bool IsOver(TaskSet week) => week.tasks.TrueForAll(task => task.taken) && week.roadTaken.Count == rules.weekly.road.Length;

    /// <summary>Something that nobody else asks for, as long as there is anything. Victories belong to the chain of the season.</summary>
    private Quest Invent(int matches)
    {
        int[] free = [.. Enumerable.Range(0, rules.goals.Length).Where(goal => !rules.goals[goal].isOfChain)];
        int[] goals = [.. free.Except(all.Where(quest => !quest.taken).Select(quest => quest.goal))];
        if (goals.Length == 0) goals = free;
        var goal = goals[turn.chance.Next(goals.Length)];
        return new Quest { id = ++log.lastId, goal = goal, matches = matches, start = person.Count(rules.goals[goal].counts) };
    }
}
