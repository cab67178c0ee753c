using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Opens new quests when old ones are finished, or when their time has come.</summary>
internal sealed class QuestGiver(CallContext context)
{
    private readonly Quests rules = context.economy.quests;
    private readonly Person person = context.person;
    private readonly QuestLog log = context.person.quests;
    private readonly QuestGenerator generator = new(context);

    /// <summary>How many quests of the season open earlier with the pass.</summary>
    private int ahead => person.season.hasPass ? rules.season.openWithPass : 0;

    /// <summary>
    /// The closed feature without which the game doesn't show the player weekly quests, and the roads of the daily and weekly ones; null if it shows
    /// them, so that the player takes these rewards themselves.
    /// </summary>
    private FeatureId? missingForWeek
    {
        get
        {
            var knowsAll = person.CountMatches() >= ProfileResponseTO.LockedFeatureTO.MatchesToKnowAll;
            if (!knowsAll && !person.HasOpened(context.economy, FeatureId.Events)) return FeatureId.Events;
            return person.HasOpened(context.economy, FeatureId.Quests) ? null : FeatureId.Quests;
        }
    }

    /// <summary>
    /// Earlier versions kept some daily quests in <see cref="QuestLog.dailyTasks"/>. This moves those whose rewards weren't taken to
    /// <see cref="QuestLog.daily"/>.
    /// </summary>
    public void JoinLists()
    {
        log.daily.AddRange(log.dailyTasks.tasks.Where(task => !task.taken));
        log.dailyTasks.tasks.Clear();
    }

    /// <summary>Replaces quests whose goal the server's owner has removed.</summary>
    public void ReplaceUnknown()
    {
        foreach (var quests in (List<Quest>[])[log.daily, log.weeklyTasks.tasks, person.season.quests, .. person.events.Select(some => some.quests)])
        {
            foreach (var old in quests.FindAll(quest => !quest.isOwn && quest.goal >= rules.goals.Length))
            {
                var other = quests[quests.IndexOf(old)] = generator.Generate(old.matches);
                (other.taken, other.group) = (old.taken, old.group);
                person.hasChanged = true;
            }
        }
    }

    /// <summary>Gives new quests when a day has begun.</summary>
    public void Renew()
    {
        KeepRewards(log.daily, FeatureId.Quests, rules.daily.GetReward);
        if (missingForWeek is { } closed) KeepRewards(log.weeklyTasks.tasks, closed, rules.weekly.GetReward);
        var missingForSeason = person.HasOpened(context.economy, FeatureId.Season) ? FeatureId.Quests : FeatureId.Season;
        KeepRewards(person.season.quests, missingForSeason, rules.season.GetReward);
        var lengths = GetLengths();
        for (var place = log.daily.Count - 1; place >= 0; place--)
        {
            if (!log.daily[place].taken) continue;
            if (place >= lengths.Length) log.daily.RemoveAt(place);
            else log.daily[place] = generator.GenerateDaily(lengths[place]);
        }
        if (missingForWeek is { } feature) BringRoads(feature);
        if (IsTaken(log.dailyTasks, rules.daily.road.Length)) log.dailyTasks = new();
        if (IsOver(log.weeklyTasks) && Calendar.GetNextWeek(log.weeklyTasks.begun) <= person.today.number) log.weeklyTasks = new();
        Open();
    }

    /// <summary>Opens all quests that are due.</summary>
    public void Open()
    {
        foreach (var matches in GetLengths().Skip(log.daily.Count)) log.daily.Add(generator.GenerateDaily(matches));
        OpenWeek();
        OpenSeason();
        OpenEvents();
    }

    /// <summary>Opens the quests of running events.</summary>
    public void OpenEvents()
    {
        foreach (var occurrence in context.GetEvents())
        {
            if (occurrence.rules.wheel is not { } wheel || occurrence.GetPhase(person.today.number) != ChallengePhase.Active) continue;
            var quests = person.GetProgress(occurrence).quests;
            foreach (var (index, group) in wheel.groups.Index())
            {
                var own = quests.FindAll(quest => wheel.FindGroup(quest) == group);
                quests.RemoveAll(own.Contains);
                Open(own, group.open, group.GetLengths(person.today.number - occurrence.firstDay, own.Count(quest => quest.taken)));
                own.ForEach(quest => quest.group = index);
                quests.AddRange(own);
            }
        }
    }

    /// <summary>Replaces a quest by another one of the same length.</summary>
    public Quest Replace(List<Quest> quests, Quest old)
        => quests[quests.IndexOf(old)] = quests == log.daily ? generator.GenerateDaily(old.matches) : generator.Generate(old.matches);

    /// <summary>The day on which the next weekly quest opens, if the player can only wait for it; otherwise 0.</summary>
    public int FindNextOfWeek()
    {
        var week = log.weeklyTasks;
        if (week.tasks.Count == 0 || week.tasks.Exists(quest => !quest.taken)) return 0;
        if (week.tasks.Count < rules.weekly.matches.Length) return week.begun + week.tasks.Count;
        return IsOver(week) ? Math.Max(person.today.number + 1, Calendar.GetNextWeek(week.begun)) : 0;
    }

    /// <summary>The day on which the next season quest opens, if the player can only wait for it; otherwise 0.</summary>
    public int FindNextOfSeason()
    {
        var (season, days) = (person.season, context.economy.seasonPass.seasonDays);
        if (season.quests.Exists(quest => !quest.taken)) return 0;
        return season.quests.Count >= rules.season.count ? Calendar.GetFirstDay(season.id + 1, days)
            : Calendar.GetFirstDay(season.id, days) + (season.quests.Count - ahead) * rules.season.everyDays;
    }

    /// <summary>
    /// Keeps the rewards of finished quests for players who can't take them yet. Otherwise no new quests would open for them. If they never can,
    /// <see cref="KeptRewards.ReturnRewards"/> gives them what is kept.
    /// </summary>
    /// <param name="feature">The feature at which players take these rewards.</param>
    private void KeepRewards(List<Quest> quests, FeatureId feature, Func<Quest, Reward> getReward)
    {
        if (!context.Keeps(feature) && !context.NeverOpens(feature)) return;
        var grant = new RewardGrant(context, feature);
        foreach (var quest in quests.Where(quest => !quest.taken && quest.IsDone(rules, person)))
        {
            quest.taken = true;
            grant.Add(getReward(quest));
            if (quests == log.daily) log.dailyTasksDone++;
        }
    }

    /// <summary>
    /// Gives players the rewards that they have reached on the roads of the daily and weekly quests. They can't take them themselves, since the game
    /// doesn't show them these roads.
    /// </summary>
    /// <param name="feature">The feature at which players take these rewards.</param>
    private void BringRoads(FeatureId feature)
    {
        var grant = RewardGrant.For(context, feature);
        foreach (var (set, tasks) in new (TaskSet, Quests.Tasks)[] { (log.dailyTasks, rules.daily), (log.weeklyTasks, rules.weekly) })
            foreach (var (step, reward) in tasks.road.Index())
                if (set.tokens >= (step + 1) * tasks.tokensPerStep && set.roadTaken.Add(step)) grant.Add(reward);
        person.news.drops.AddRange(grant.ToDrops());
    }

    /// <summary>Opens the weekly quests that are due: one for each day, once the player has finished enough daily quests.</summary>
    private void OpenWeek()
    {
        var week = log.weeklyTasks;
        if (log.dailyTasksDone < rules.dailyBeforeWeekly) return;
        if (week.begun == 0) week.begun = person.today.number;
        Open(week.tasks, rules.weekly.open, [.. rules.weekly.matches.Take(1 + person.today.number - week.begun)]);
    }

    private void OpenSeason()
    {
        var day = person.today.number - Calendar.GetFirstDay(person.season.id, context.economy.seasonPass.seasonDays);
        Open(person.season.quests, rules.season.open + ahead, [.. rules.season.lengths.Take(1 + day / rules.season.everyDays + ahead)]);
    }

    /// <summary>
    /// Opens the quests that are due, up to the maximum number of open ones. A new quest takes the place of one whose reward was taken.
    /// </summary>
    /// <param name="lengths">The lengths, in matches, of all quests whose time has come.</param>
    private void Open(List<Quest> quests, int max, int[] lengths)
    {
        while (quests.Count < lengths.Length && quests.Count(quest => !quest.taken) < max)
        {
            var place = quests.FindIndex(0, Math.Min(max, quests.Count), quest => quest.taken);
            quests.Add(generator.Generate(lengths[quests.Count], quests));
            if (place >= 0) (quests[place], quests[^1]) = (quests[^1], quests[place]);
        }
    }

    /// <summary>The lengths of the daily quests, in matches. Premium adds more short ones.</summary>
    private int[] GetLengths()
    {
        var more = person.premium.IsRunning(context.now) ? context.economy.shop.premium.dailyQuests : 0;
        return [.. rules.daily.matches, .. Enumerable.Repeat(rules.daily.matches[0], more)];
    }

    private bool IsOver(TaskSet week) => week.tasks.Count >= rules.weekly.matches.Length && week.tasks.TrueForAll(task => task.taken)
        && IsTaken(week, Math.Min(rules.weekly.road.Length, week.tokens / rules.weekly.tokensPerStep));

    /// <summary>Whether the rewards of the first <paramref name="steps"/> steps of a road were all taken.</summary>
    private static bool IsTaken(TaskSet set, int steps) => Enumerable.Range(0, steps).All(set.roadTaken.Contains);
}
