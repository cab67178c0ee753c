using Server.Economy;
using VL2.Gameplay;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Thinks of new quests when old ones are done. No two that are open at the same time ask for the same.</summary>
internal sealed class QuestGiver(Turn turn)
{
    private readonly Quests rules = turn.economy.quests;
    private readonly Person person = turn.person;
    private readonly QuestLog log = turn.person.quests;

    private IEnumerable<Quest> all
        => [.. log.daily, .. log.weeklyTasks.tasks, .. person.season.quests, .. person.events.SelectMany(progress => progress.quests)];

    /// <summary>The day once had a second list, which asked for the same things. What was begun there goes on in the first.</summary>
    public void JoinLists()
    {
        log.daily.AddRange(log.dailyTasks.tasks.Where(task => !task.taken));
        log.dailyTasks.tasks.Clear();
    }

    /// <summary>Gives new quests when a day has begun.</summary>
    public void Renew()
    {
        var lengths = GetLengths();
        for (var place = log.daily.Count - 1; place >= 0; place--)
        {
            if (!log.daily[place].taken) continue;
            if (place >= lengths.Length) log.daily.RemoveAt(place);
            else log.daily[place] = InventOfDay(lengths[place]);
        }
        if (log.dailyTasks.roadTaken.Count == rules.daily.road.Length) log.dailyTasks = new();
        if (IsOver(log.weeklyTasks) && Calendar.GetNextWeek(log.weeklyTasks.begun) <= person.today.number) log.weeklyTasks = new();
        Open();
    }

    /// <summary>Opens whatever the player may do from now on.</summary>
    public void Open()
    {
        foreach (var matches in GetLengths().Skip(log.daily.Count)) log.daily.Add(InventOfDay(matches));
        OpenWeek();
        OpenSeason();
        OpenEvents();
    }

    /// <summary>How long the day's quests are, in matches. Premium brings further short ones.</summary>
    private int[] GetLengths()
        => [.. rules.daily.matches,
            .. Enumerable.Repeat(rules.daily.matches[0], person.premium.IsRunning(turn.now) ? turn.economy.shop.premium.dailyQuests : 0)];

    /// <summary>Puts another quest of the same length in the place of an old one.</summary>
    public Quest Replace(List<Quest> quests, Quest old)
        => quests[quests.IndexOf(old)] = quests == log.daily ? InventOfDay(old.matches) : Invent(old.matches);

    /// <summary>
    /// The day on which the next quest of the week comes to somebody who has done all; 0 as long as there is something to do or take.
    /// </summary>
    public int FindNextOfWeek()
    {
        var week = log.weeklyTasks;
        if (week.tasks.Count == 0 || week.tasks.Exists(quest => !quest.taken)) return 0;
        if (week.tasks.Count < rules.weekly.matches.Length) return week.begun + week.tasks.Count;
        return IsOver(week) ? Math.Max(person.today.number + 1, Calendar.GetNextWeek(week.begun)) : 0;
    }

    /// <summary>
    /// The day on which the next quest of the season comes to somebody who has done all; 0 as long as there is something to do or take.
    /// </summary>
    public int FindNextOfSeason()
    {
        var (season, days) = (person.season, turn.economy.seasonPass.seasonDays);
        if (season.quests.Exists(quest => !quest.taken)) return 0;
        return season.quests.Count >= rules.season.count ? Calendar.GetFirstDay(season.id + 1, days)
            : Calendar.GetFirstDay(season.id, days) + (season.quests.Count - ahead) * rules.season.everyDays;
    }

    /// <summary>How many quests of the season come earlier with the pass.</summary>
    private int ahead => person.season.hasPass ? rules.season.openWithPass : 0;

    /// <summary>The week asks for something each day, as soon as somebody has done enough of what days ask for.</summary>
    private void OpenWeek()
    {
        var week = log.weeklyTasks;
        if (log.dailyTasksDone < rules.dailyBeforeWeekly) return;
        if (week.begun == 0) week.begun = person.today.number;
        Open(week.tasks, rules.weekly.open, [.. rules.weekly.matches.Take(1 + person.today.number - week.begun)]);
    }

    private void OpenSeason()
    {
        var day = person.today.number - Calendar.GetFirstDay(person.season.id, turn.economy.seasonPass.seasonDays);
        Open(person.season.quests, rules.season.open + ahead, [.. rules.season.lengths.Take(1 + day / rules.season.everyDays + ahead)]);
    }

    /// <summary>Opens the quests of events, as long as these go on.</summary>
    public void OpenEvents()
    {
        foreach (var days in turn.GetEvents())
            if (days.rules.wheel is { } wheel && days.GetPhase(person.today.number) == ChallengePhase.Active)
                Open(person.GetProgress(days).quests, wheel.open, wheel.quests);
    }

    /// <summary>Lets as many quests be open as there may be. A new one comes into the place of one that was taken.</summary>
    /// <param name="lengths">How long all quests are that can have come until now, in matches.</param>
    private void Open(List<Quest> quests, int most, int[] lengths)
    {
        while (quests.Count < lengths.Length && quests.Count(quest => !quest.taken) < most)
        {
            var place = quests.FindIndex(0, Math.Min(most, quests.Count), quest => quest.taken);
            quests.Add(Invent(lengths[quests.Count]));
            if (place >= 0) (quests[place], quests[^1]) = (quests[^1], quests[place]);
        }
    }

    private bool IsOver(TaskSet week) => week.tasks.Count >= rules.weekly.matches.Length && week.tasks.TrueForAll(task => task.taken)
        && week.roadTaken.Count == rules.weekly.road.Length;

    /// <summary>A new quest of the day. Now and then it is about a hero or a card that the person has, if they know these already.</summary>
    private Quest InventOfDay(int matches)
    {
        var isOwn = !log.daily.Exists(quest => quest is { isOwn: true, taken: false })
            && person.Count([PlayerStatistic.Key.MultiplayerWins]) >= rules.own.afterWins && turn.chance.Next(100) < rules.own.percent;
        if (!isOwn) return Invent(matches);
        var heroes = person.heroes.Count > 1 && (person.cards.Count == 0 || turn.chance.Next(2) == 0);
        if (!heroes && person.cards.Count == 0) return Invent(matches);
        return heroes ? MakeOwn(PlayerStatistic.Key.MultiplayerWins, matches, hero: Choose(person.heroes).clientId)
            : MakeOwn(PlayerStatistic.Key.SkillSlot1, matches, card: Choose(person.cards).clientId);

        T Choose<T>(List<T> all) => all[turn.chance.Next(all.Count)];
    }

    /// <param name="count">What it becomes for a server that knows no such quests.</param>
    private Quest MakeOwn(PlayerStatistic.Key count, int matches, int hero = 0, int card = 0) => new()
    {
        id = ++log.lastId, goal = rules.FindGoal([count]), matches = matches, hero = hero, card = card, start = person.Count([count]),
    };

    /// <summary>
    /// A new quest that asks for something for which no other does, or as few as possible. Victories belong to the chain of the season.
    /// </summary>
    private Quest Invent(int matches)
    {
        int[] free = [.. Enumerable.Range(0, rules.goals.Length).Where(goal => !rules.goals[goal].isOfChain && IsWithinReach(rules.goals[goal]))];
        var asked = all.Where(quest => !quest.taken).CountBy(quest => quest.goal).ToDictionary();
        var goals = free.GroupBy(goal => asked.GetValueOrDefault(goal)).MinBy(same => same.Key)!.ToArray();
        var goal = goals[turn.chance.Next(goals.Length)];
        return new Quest { id = ++log.lastId, goal = goal, matches = matches, start = person.Count(rules.goals[goal].counts) };
    }

    private bool IsWithinReach(Quests.Goal goal) => !goal.isRare || person.Count(goal.counts) > 0;
}
