using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Opens new quests when old ones are done, or when their time has come.</summary>
internal sealed class QuestGiver(Turn turn)
{
    private readonly Quests rules = turn.economy.quests;
    private readonly Person person = turn.person;
    private readonly QuestLog log = turn.person.quests;
    private readonly QuestInventor inventor = new(turn);

    /// <summary>How many quests of the season come earlier with the pass.</summary>
    private int ahead => person.season.hasPass ? rules.season.openWithPass : 0;

    /// <summary>The day once had a second list, which asked for the same things. What was begun there goes on in the first.</summary>
    public void JoinLists()
    {
        log.daily.AddRange(log.dailyTasks.tasks.Where(task => !task.taken));
        log.dailyTasks.tasks.Clear();
    }

    /// <summary>Quests whose goal the server's owner has taken out of the tables ask for something else.</summary>
    public void ReplaceUnknown()
    {
        foreach (var quests in (List<Quest>[])[log.daily, log.weeklyTasks.tasks, person.season.quests, .. person.events.Select(some => some.quests)])
        {
            foreach (var old in quests.FindAll(quest => !quest.isOwn && quest.goal >= rules.goals.Length))
            {
                var other = quests[quests.IndexOf(old)] = inventor.Invent(old.matches);
                (other.taken, other.group) = (old.taken, old.group);
                person.hasChanged = true;
            }
        }
    }

    /// <summary>Gives new quests when a day has begun.</summary>
    public void Renew()
    {
        var lengths = GetLengths();
        for (var place = log.daily.Count - 1; place >= 0; place--)
        {
            if (!log.daily[place].taken) continue;
            if (place >= lengths.Length) log.daily.RemoveAt(place);
            else log.daily[place] = inventor.InventOfDay(lengths[place]);
        }
        if (!person.HasOpened(turn.economy, FeatureId.Events)) BringRoad();
        if (IsTaken(log.dailyTasks, rules.daily.road.Length)) log.dailyTasks = new();
        if (IsOver(log.weeklyTasks) && Calendar.GetNextWeek(log.weeklyTasks.begun) <= person.today.number) log.weeklyTasks = new();
        Open();
    }

    /// <summary>Opens whatever the player may do from now on.</summary>
    public void Open()
    {
        foreach (var matches in GetLengths().Skip(log.daily.Count)) log.daily.Add(inventor.InventOfDay(matches));
        OpenWeek();
        OpenSeason();
        OpenEvents();
    }

    /// <summary>Opens the quests of events, as long as these go on.</summary>
    public void OpenEvents()
    {
        foreach (var days in turn.GetEvents())
        {
            if (days.rules.wheel is not { } wheel || days.GetPhase(person.today.number) != ChallengePhase.Active) continue;
            var quests = person.GetProgress(days).quests;
            foreach (var (index, group) in wheel.groups.Index())
            {
                var own = quests.FindAll(quest => wheel.FindGroup(quest) == group);
                quests.RemoveAll(own.Contains);
                Open(own, group.open, group.GetLengths(person.today.number - days.firstDay, own.Count(quest => quest.taken)));
                own.ForEach(quest => quest.group = index);
                quests.AddRange(own);
            }
        }
    }

    /// <summary>Puts another quest of the same length in the place of an old one.</summary>
    public Quest Replace(List<Quest> quests, Quest old)
        => quests[quests.IndexOf(old)] = quests == log.daily ? inventor.InventOfDay(old.matches) : inventor.Invent(old.matches);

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

    /// <summary>
    /// Brings newcomers what they have reached on the road of the day, which they don't see before the feasts. Full as it is, no other could follow.
    /// </summary>
    private void BringRoad()
    {
        var loot = new Loot(turn);
        foreach (var (step, reward) in rules.daily.road.Index())
            if (log.dailyTasks.tokens >= (step + 1) * rules.daily.tokensPerStep && log.dailyTasks.roadTaken.Add(step)) loot.Add(reward);
        person.news.drops.AddRange(loot.ToDrops());
    }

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

    /// <summary>Lets as many quests be open as there may be. A new one comes into the place of one that was taken.</summary>
    /// <param name="lengths">How long all quests are that can have come until now, in matches.</param>
    private void Open(List<Quest> quests, int most, int[] lengths)
    {
        while (quests.Count < lengths.Length && quests.Count(quest => !quest.taken) < most)
        {
            var place = quests.FindIndex(0, Math.Min(most, quests.Count), quest => quest.taken);
            quests.Add(inventor.Invent(lengths[quests.Count]));
            if (place >= 0) (quests[place], quests[^1]) = (quests[^1], quests[place]);
        }
    }

    /// <summary>How long the day's quests are, in matches. Premium brings further short ones.</summary>
    private int[] GetLengths()
    {
        var more = person.premium.IsRunning(turn.now) ? turn.economy.shop.premium.dailyQuests : 0;
        return [.. rules.daily.matches, .. Enumerable.Repeat(rules.daily.matches[0], more)];
    }

    private bool IsOver(TaskSet week) => week.tasks.Count >= rules.weekly.matches.Length && week.tasks.TrueForAll(task => task.taken)
        && IsTaken(week, Math.Min(rules.weekly.road.Length, week.tokens / rules.weekly.tokensPerStep));

    /// <summary>Whether so many steps of a road are taken. The owner may have made it longer or shorter meanwhile.</summary>
    private static bool IsTaken(TaskSet set, int steps) => Enumerable.Range(0, steps).All(set.roadTaken.Contains);
}
