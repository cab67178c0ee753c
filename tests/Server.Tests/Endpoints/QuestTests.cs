using Server.People;
using Server.Tests.People;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

public sealed class QuestTests
{
    private readonly PlayerSimulation simulation = new();

    /// <summary>Only some tests are about quests for the player's own heroes and cards.</summary>
    public QuestTests()
    {
        simulation.economy.quests.own.percent = 0;
        simulation.Open(FeatureId.Quests);
    }

    [Fact]
    public void QuestCountsFromItsStartAndIsRewardedOnce()
    {
        CountMuch();
        simulation.PassDays(1);
        Assert.All(GetQuests(QuestSlot.DAILY), quest => Assert.Equal(quest.maxProgress, quest.progress));

        var quest = GetQuests(QuestSlot.DAILY)[0];
        var gold = simulation[Currency.Gold];
        simulation.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
        Assert.Equal(gold + 20, simulation[Currency.Gold]);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Quests.Take, new IdTO { id = quest.id }));

        simulation.PassDays(1);
        Assert.Equal(0, GetQuests(QuestSlot.DAILY)[0].progress);
        Assert.Equal(GetQuests(QuestSlot.DAILY)[1].maxProgress, GetQuests(QuestSlot.DAILY)[1].progress);
    }

    [Fact]
    public void SeasonQuestsComeEverySecondDayAndWeeklyQuestsDaily()
    {
        simulation.Change(person => person.quests.dailyTasksDone = 5);
        simulation.PassDays(1);
        Assert.Equal((1, 1), Count());
        simulation.PassDays(2);
        Assert.Equal((2, 3), Count());
        Assert.Equal((0, 0), (Get().nextSeasonQuestSecs, GetTasks().secondsLeftForWeekly));

        // unfinished quests stay, and new ones wait until there is space
        simulation.PassDays(20);
        Assert.Equal((3, 4), Count());
        TakeAll();
        Assert.Equal((6, 7), Count());
        for (var time = 0; time < 3; time++) TakeAll();
        Assert.Equal(12, Count().season);
        Assert.InRange(Get().nextSeasonQuestSecs, 1, 2 * 24 * 3600);
        for (var step = 0; step < 5; step++)
            simulation.player.Call(Calls.Quests.TakeTaskChest, new MetaQuestClaimChestTO { step = step, type = MetaQuestType.WEEKLY });
        Assert.InRange(GetTasks().secondsLeftForWeekly, 1, 24 * 3600);
        simulation.PassDays(1);
        Assert.Equal(1, Count().week);

        (int season, int week) Count() => (GetQuests(QuestSlot.SEASON).Length, GetTasks().weeklyQuests!.Length);

        void TakeAll()
        {
            CountMuch();
            foreach (var quest in GetQuests(QuestSlot.SEASON).Where(quest => !quest.rewarded))
                simulation.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
            foreach (var quest in GetTasks().weeklyQuests!.Where(quest => !quest.rewarded)) Claim(quest);
        }
    }

    /// <summary>A player may have been in the middle of a long quest when quests were shortened.</summary>
    [Fact]
    public void AnOlderQuestOfTheSeasonStillBringsItsChest()
    {
        simulation.Change(person => person.season.quests = [new() { id = 901, goal = 1, matches = 40 }]);
        CountMuch();
        Assert.NotEqual(0, simulation.player.Call(Calls.Quests.Take, new IdTO { id = 901 }).drops![0].chestId);
    }

    [Fact]
    public void ReplacingDailyQuestsKeepsSeasonQuestsAndFinishedOnes()
    {
        var season = GetQuests(QuestSlot.SEASON).Select(quest => quest.id).ToArray();
        simulation.player.Call(Calls.Quests.Replace);
        Assert.Equal(season, GetQuests(QuestSlot.SEASON).Select(quest => quest.id));

        CountMuch();
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Quests.Replace));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Quests.Replace, new IdTO { id = season[0] }));
        Assert.Equal(10, simulation[Currency.Gems]);
        foreach (var quest in GetQuests(QuestSlot.DAILY)) simulation.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
        simulation.player.Call(Calls.Quests.Replace);
        Assert.All(GetQuests(QuestSlot.DAILY), quest => Assert.Equal((0, false), (quest.progress, quest.rewarded)));
    }

    [Fact]
    public void WinChainIsClaimedInOrderAndResetsWithTheSeason()
    {
        simulation.Win(5);
        var chain = GetQuests(QuestSlot.COMPLEX);
        Assert.Equal([5, 5, 5, 5, 5], chain.Select(step => step.progress));
        Assert.Equal((GiftType.Chest, GiftType.Currency), ((GiftType)chain[^1].cargo!.type, (GiftType)Assert.Single(chain[^1].more!).type));
        simulation.player.Call(Calls.Quests.Take, new IdTO { id = chain[0].id });
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Quests.Take, new IdTO { id = chain[1].id }));
        simulation.PassDays(28);
        Assert.All(GetQuests(QuestSlot.COMPLEX), step => Assert.Equal((0, false), (step.progress, step.rewarded)));
    }

    [Fact]
    public void OneQuestADayIsChangedForFree()
    {
        var quests = GetQuests(QuestSlot.DAILY);
        Assert.NotEqual(quests[0].clientId, Replace(quests[0]).clientId);
        Assert.Equal(20, simulation[Currency.Gems]);
        Replace(quests[1]);
        Assert.Equal(17, simulation[Currency.Gems]);
        Assert.Equal(9, ((QuestsResponseTO)simulation.player.Call(Calls.Quests.Replace)).quests!.Length);
        Assert.Equal(7, simulation[Currency.Gems]);

        QuestsResponseTO.QuestTO Replace(QuestsResponseTO.QuestTO quest)
            => (QuestsResponseTO.QuestTO)simulation.player.Call(Calls.Quests.Replace, new IdTO { id = quest.id });
    }

    /// <summary>No two quests ask for the same thing, even if a player has the season's pass and keeps replacing quests.</summary>
    [Fact]
    public void OpenQuestsNeverHaveTheSameGoal()
    {
        simulation.Change(person => person.counts = [.. Enumerable.Repeat(1f, PlayerStatistic.KeysCount)]); // the player has met everything
        simulation.Change(person => (person.quests.dailyTasksDone, person.season.hasPass, person.balance[Currency.Gems]) = (5, true, 1000));
        for (var day = 0; day < 12; day++)
        {
            simulation.PassDays(1);
            int[] goals = [.. Get().quests!.Where(quest => quest.slot != QuestSlot.COMPLEX).Select(quest => quest.clientId),
                .. GetTasks().weeklyQuests!.Select(quest => quest.clientId)];
            Assert.Distinct(goals);
            if (day > 7) Assert.Equal(3 + 4 + 4, goals.Length);
            Assert.DoesNotContain(Get().quests!.First(quest => quest.slot == QuestSlot.COMPLEX).clientId, goals);
            simulation.player.Call(Calls.Quests.Replace, new IdTO { id = GetQuests(day % 2 == 0 ? QuestSlot.DAILY : QuestSlot.SEASON)[day % 3].id });
        }
    }

    /// <summary>A player who has never seen a forge can't capture one.</summary>
    [Fact]
    public void QuestsOnlyNeedWhatThePlayerKnows()
    {
        var rare = simulation.economy.quests.goals.Index().Where(goal => goal.Item.isRare).Select(goal => goal.Index + 1).ToArray();
        for (var day = 0; day < 10; day++)
        {
            simulation.PassDays(1);
            simulation.player.Call(Calls.Quests.Replace, new IdTO { id = GetQuests(QuestSlot.DAILY)[day % 3].id });
            Assert.Empty(GetQuests(QuestSlot.DAILY).Select(quest => quest.clientId).Intersect(rare));
        }
    }

    /// <summary>Only victories with that hero count, and only casts of that card, in whichever slot it is.</summary>
    [Fact]
    public void QuestForAHeroOrCardCountsOnlyItsUse()
    {
        const int card = 7;
        simulation.Change(person => (person.quests.daily[0], person.quests.daily[1])
            = (new() { id = 901, matches = 4, hero = 2 }, new() { id = 902, goal = 4, matches = 2, card = card }));
        simulation.Win(1);
        Assert.Equal([(0, 2), (0, 5)], Look());
        simulation.Change(person => person.quests.daily[0].hero = 1);
        var casts = new float[PlayerStatistic.KeysCount];
        casts[(int)PlayerStatistic.Key.AttackCount] = 1;
        (casts[(int)PlayerStatistic.Key.SkillSlot1], casts[(int)PlayerStatistic.Key.SkillSlot2]) = (9, 3);
        simulation.Settle(new()
        {
            matchId = 900, matcher = (int)BattleType.Rating, startBattleTime = simulation.now - 240_000, endBattleTime = simulation.now,
            players =
            [
                new()
                {
                    userInfo = new() { userId = simulation.player.id }, heroClientId = 1, win = true, values = casts,
                    battleSkills = [new(), new() { clientId = card }],
                },
                new() { userInfo = new() { userId = -1 }, heroClientId = 2 },
            ],
        });
        simulation.Play(won: false);
        Assert.Equal([(1, 2), (3, 5)], Look());

        (int, int)[] Look() => [.. GetQuests(QuestSlot.DAILY).Take(2).Select(quest => (quest.progress, quest.maxProgress))];
    }

    [Fact]
    public void OneDailyQuestIsAboutAnOwnedHeroOrCard()
    {
        simulation.economy.quests.own.percent = 100;
        simulation.Win(simulation.economy.quests.own.afterWins);
        CountMuch();
        foreach (var quest in GetQuests(QuestSlot.DAILY)) simulation.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
        simulation.PassDays(1);
        var own = Assert.Single(GetQuests(QuestSlot.DAILY), quest => quest.heroId + quest.skillId > 0);
        Assert.Equal(own.heroId > 0 ? QuestsResponseTO.QuestTO.OfHero : QuestsResponseTO.QuestTO.OfCard, own.clientId);
    }

    [Fact]
    public void UnfinishedQuestWithARemovedGoalIsReplaced()
    {
        simulation.Change(person => person.quests.daily[0].goal = person.quests.daily[1].goal = simulation.economy.quests.goals.Length);
        simulation.Change(person => person.quests.daily[1].taken = true);
        Assert.Equal([false, true], GetQuests(QuestSlot.DAILY).Take(2).Select(quest => quest.rewarded));
    }

    /// <summary>Older documents have a second list of daily quests.</summary>
    [Fact]
    public void QuestsFromOlderDocumentsContinue()
    {
        simulation.Change(person => person.quests.dailyTasks = new()
        {
            tasks = [new() { id = 901, goal = 1, matches = 4, start = -500 }, new() { id = 902, goal = 2, matches = 7, taken = true }], tokens = 10,
        });
        var old = Assert.Single(GetQuests(QuestSlot.DAILY), quest => quest.id > 900);
        Assert.Equal((48, 48, false), (old.progress, old.maxProgress, old.premium));
        simulation.player.Call(Calls.Quests.Take, new IdTO { id = old.id });
        Assert.Equal(20, GetTasks().dailyTokens);
        simulation.PassDays(1);
        Assert.Equal(3, GetQuests(QuestSlot.DAILY).Length);
    }

    [Fact]
    public void DailyQuestsFillTheirRoadAndFiveUnlockWeeklyQuests()
    {
        Assert.Empty(GetTasks().weeklyQuests!);
        for (var day = 0; day < 2; day++, simulation.PassDays(1))
        {
            CountMuch();
            foreach (var quest in GetQuests(QuestSlot.DAILY)) simulation.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
            Assert.Equal((50, day), (GetTasks().dailyTokens, GetTasks().weeklyQuests!.Length));
            for (var step = 0; step < 5; step++)
                simulation.player.Call(Calls.Quests.TakeTaskChest, new MetaQuestClaimChestTO { step = step, type = MetaQuestType.DAILY });
        }
        Assert.Equal((0, 6, 2), (GetTasks().dailyTokens, GetTasks().dailyQuestsCompleted, GetTasks().weeklyQuests!.Length));
    }

    /// <summary>
    /// They don't see the daily road before feasts open, but would have to claim its rewards to get the next ones. This is about players of earlier
    /// versions: for others, the rewards are kept until feasts open.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 50)]
    public void DailyRoadIsPaidAutomaticallyUntilEventsAreUnlocked(bool knowFeasts, int tokens)
    {
        if (knowFeasts) simulation.Open(FeatureId.Events);
        simulation.Change(person => person.featureSchedule = 0);
        CountMuch();
        foreach (var quest in GetQuests(QuestSlot.DAILY)) simulation.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
        simulation.PassDays(1);
        var brought = simulation.profile.drops!.SelectMany(drop => drop.slots!).Select(thing => thing.currency).ToArray();
        Assert.Equal(!knowFeasts, brought.Contains(new(Currency.Runes, 5)));
        Assert.Equal(tokens, GetTasks().dailyTokens);
    }

    /// <summary>Server owners can change the length of a road while players are on it.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(9)]
    public void WeeklyQuestsContinueAfterTheRoadLengthChanges(int steps)
    {
        simulation.Change(person =>
        {
            person.quests.dailyTasksDone = 5;
            person.quests.weeklyTasks = new() { begun = person.today.number, tokens = 50, roadTaken = [0, 1, 2, 3, 4] };
            person.quests.weeklyTasks.tasks
                = [.. simulation.economy.quests.weekly.matches.Select(length => new Quest { matches = length, taken = true })];
        });
        simulation.economy.quests.weekly.road = [.. Enumerable.Repeat(simulation.economy.quests.weekly.road[0], steps)];
        simulation.PassDays(7);
        Assert.Contains(GetTasks().weeklyQuests!, quest => !quest.rewarded);
    }

    [Fact]
    public void FullDailyRoadPromisesNoMoreTokens()
    {
        TakeAll();
        Assert.Equal([10, 10, 30], GetQuests(QuestSlot.DAILY).Select(quest => quest.dailyTokens)); // what they have brought
        simulation.player.Call(Calls.Quests.Replace);
        Assert.Equal([0, 0, 0], GetQuests(QuestSlot.DAILY).Select(quest => quest.dailyTokens));
        Assert.DoesNotContain(TakeAll(), cargo => cargo.metaQuestDailyTokens != null);
        Assert.Equal(50, GetTasks().dailyTokens);

        CargoTO[] TakeAll()
        {
            CountMuch();
            return [.. from quest in GetQuests(QuestSlot.DAILY)
                       from cargo in simulation.player.Call(Calls.Quests.Take, new IdTO { id = quest.id }).drops![0].slots!
                       select cargo];
        }
    }

    [Fact]
    public void HigherAchievementLevelsGiveMoreGems()
    {
        CountMuch();
        var gems = simulation[Currency.Gems];
        foreach (var reward in new[] { 3, 3, 3, 10, 20 })
        {
            var next = GetTasks().achievements![1];
            Assert.Equal((reward, false), (next.rewards!.Single().currency!.count, next.rewarded));
            Claim(next);
            Assert.Equal(gems += reward, simulation[Currency.Gems]);
        }
        Assert.True(GetTasks().achievements![1].rewarded);
    }

    private QuestsResponseTO Get() => simulation.player.Call(Calls.Quests.Get, new QuestsRequestTO());

    private QuestsResponseTO.QuestTO[] GetQuests(QuestSlot slot) => Array.FindAll(Get().quests!, quest => quest.slot == slot);

    private MetaQuestsTO GetTasks()
        => simulation.player.Call(Calls.Quests.GetTasks, new MetaQuestRequestTO { requestMask = (long)MetaQuestsRequestMask.Full });

    private void Claim(MetaQuestsTO.MetaQuestTO quest)
        => simulation.player.Call(Calls.Quests.TakeTask, new MetaQuestClaimRewardTO { id = (int)quest.id, type = quest.type });

    /// <summary>Sets all counters higher than any quest requires.</summary>
    private void CountMuch() => simulation.Change(person =>
    {
        if (person.counts.Length == 0) person.counts = new float[PlayerStatistic.KeysCount];
        for (var key = 0; key < person.counts.Length; key++) person.counts[key] += 500_000;
    });
}
