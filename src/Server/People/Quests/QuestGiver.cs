using Server.Economy;

namespace Server.People;

/// <summary>Thinks of new quests when old ones are done.</summary>
internal sealed class QuestGiver(Turn turn)
{
    private readonly Quests rules = turn.economy.quests;
    private readonly Person person = turn.person;
    private readonly QuestLog log = turn.person.quests;

    /// <summary>Each day.</summary>
    public void Renew(bool isNewWeek)
    {
        for (var place = 0; place < rules.daily.matches.Length; place++)
        {
            if (place >= log.daily.Count) log.daily.Add(Invent(rules.daily.matches[place], log.daily));
            else if (log.daily[place].taken) log.daily[place] = Invent(rules.daily.matches[place], log.daily);
        }
        if (IsOver(log.dailyTasks, rules.dailyTasks)) log.dailyTasks = CreateTasks(rules.dailyTasks);
        if (isNewWeek && IsOver(log.weeklyTasks, rules.weeklyTasks)) log.weeklyTasks = new();
        OpenWeek();
        OpenSeason();
    }

    /// <summary>The week asks for something as soon as somebody has done enough of what days ask for.</summary>
    public void OpenWeek()
    {
        if (log.weeklyTasks.tasks.Count == 0 && log.dailyTasksDone >= rules.dailyTasksBeforeWeekly) log.weeklyTasks = CreateTasks(rules.weeklyTasks);
    }

    /// <summary>Lets as many of the season's quests be open as there may be. A new one comes into the place of one that was taken.</summary>
    public void OpenSeason()
    {
        var quests = person.season.quests;
        var most = rules.season.open + (person.season.hasPass ? rules.season.openWithPass : 0);
        while (quests.Count < rules.season.count && quests.Count(quest => !quest.taken) < most)
        {
            var place = quests.FindIndex(0, Math.Min(most, quests.Count), quest => quest.taken);
            quests.Add(Invent(rules.season.matches, quests));
            if (place >= 0) (quests[place], quests[^1]) = (quests[^1], quests[place]);
        }
    }

    /// <summary>Another one of the same length.</summary>
    public Quest Replace(List<Quest> quests, Quest old) => quests[quests.IndexOf(old)] = Invent(old.matches, quests);

    private static bool IsOver(TaskSet set, Quests.Tasks tasks)
        => set.tasks.Count == 0 || set.tasks.TrueForAll(task => task.taken) && set.roadTaken.Count == tasks.road.Length;

    private TaskSet CreateTasks(Quests.Tasks tasks)
    {
        var set = new TaskSet();
        foreach (var matches in tasks.matches) set.tasks.Add(Invent(matches, set.tasks));
        return set;
    }

    /// <summary>Something else than the others ask for, as long as there is anything else.</summary>
    private Quest Invent(int matches, List<Quest> others)
    {
        int[] goals = [.. Enumerable.Range(0, rules.goals.Length).Except(others.Where(quest => !quest.taken).Select(quest => quest.goal))];
        var goal = goals.Length > 0 ? goals[turn.chance.Next(goals.Length)] : turn.chance.Next(rules.goals.Length);
        return new Quest { id = ++log.lastId, goal = goal, matches = matches, start = person.Count(rules.goals[goal].counts) };
    }
}
