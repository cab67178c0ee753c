using Server.People;
using Server.Tests.People;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

public sealed class QuestTests
{
    private readonly Life life = new();

    /// <summary>Only some tests are about quests for the player's own heroes and cards.</summary>
    public QuestTests()
    {
        life.economy.quests.own.percent = 0;
        life.Open(FeatureId.Quests);
    }

    [Fact]
    public void AQuestCountsFromItsBeginningAndGivesOnce()
    {
        CountMuch();
        life.PassDays(1);
        Assert.All(GetQuests(QuestSlot.DAILY), quest => Assert.Equal(quest.maxProgress, quest.progress));

        var quest = GetQuests(QuestSlot.DAILY)[0];
        var gold = life[Currency.Gold];
        life.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
        Assert.Equal(gold + 20, life[Currency.Gold]);
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Quests.Take, new IdTO { id = quest.id }));

        life.PassDays(1);
        Assert.Equal(0, GetQuests(QuestSlot.DAILY)[0].progress);
        Assert.Equal(GetQuests(QuestSlot.DAILY)[1].maxProgress, GetQuests(QuestSlot.DAILY)[1].progress);
    }

    [Fact]
    public void TheSeasonAsksForSomethingEveryOtherDayAndTheWeekEachDay()
    {
        life.Change(person => person.quests.dailyTasksDone = 5);
        life.PassDays(1);
        Assert.Equal((1, 1), Count());
        life.PassDays(2);
        Assert.Equal((2, 3), Count());
        Assert.Equal((0, 0), (Get().nextSeasonQuestSecs, GetTasks().secondsLeftForWeekly));

        // unfinished quests stay, and new ones wait until there is space
        life.PassDays(20);
        Assert.Equal((3, 4), Count());
        TakeAll();
        Assert.Equal((6, 7), Count());
        for (var time = 0; time < 3; time++) TakeAll();
        Assert.Equal(12, Count().season);
        Assert.InRange(Get().nextSeasonQuestSecs, 1, 2 * 24 * 3600);
        for (var step = 0; step < 5; step++)
            life.player.Call(Calls.Quests.TakeTaskChest, new MetaQuestClaimChestTO { step = step, type = MetaQuestType.WEEKLY });
        Assert.InRange(GetTasks().secondsLeftForWeekly, 1, 24 * 3600);
        life.PassDays(1);
        Assert.Equal(1, Count().week);

        (int season, int week) Count() => (GetQuests(QuestSlot.SEASON).Length, GetTasks().weeklyQuests!.Length);

        void TakeAll()
        {
            CountMuch();
            foreach (var quest in GetQuests(QuestSlot.SEASON).Where(quest => !quest.rewarded))
                life.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
            foreach (var quest in GetTasks().weeklyQuests!.Where(quest => !quest.rewarded)) Claim(quest);
        }
    }

    /// <summary>A player may have been in the middle of a long quest when quests were shortened.</summary>
    [Fact]
    public void AnOlderQuestOfTheSeasonStillBringsItsChest()
    {
        life.Change(person => person.season.quests = [new() { id = 901, goal = 1, matches = 40 }]);
        CountMuch();
        Assert.NotEqual(0, life.player.Call(Calls.Quests.Take, new IdTO { id = 901 }).drops![0].chestId);
    }

    [Fact]
    public void NewQuestsOfTheDayTakeNothingAway()
    {
        var season = GetQuests(QuestSlot.SEASON).Select(quest => quest.id).ToArray();
        life.player.Call(Calls.Quests.Replace);
        Assert.Equal(season, GetQuests(QuestSlot.SEASON).Select(quest => quest.id));

        CountMuch();
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Quests.Replace));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Quests.Replace, new IdTO { id = season[0] }));
        Assert.Equal(10, life[Currency.Gems]);
        foreach (var quest in GetQuests(QuestSlot.DAILY)) life.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
        life.player.Call(Calls.Quests.Replace);
        Assert.All(GetQuests(QuestSlot.DAILY), quest => Assert.Equal((0, false), (quest.progress, quest.rewarded)));
    }

    [Fact]
    public void TheChainOfWinsEndsWithTheSeason()
    {
        life.Win(5);
        var chain = GetQuests(QuestSlot.COMPLEX);
        Assert.Equal([5, 5, 5, 5, 5], chain.Select(step => step.progress));
        Assert.Equal((GiftType.Chest, GiftType.Currency), ((GiftType)chain[^1].cargo!.type, (GiftType)Assert.Single(chain[^1].more!).type));
        life.player.Call(Calls.Quests.Take, new IdTO { id = chain[0].id });
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Quests.Take, new IdTO { id = chain[1].id }));
        life.PassDays(28);
        Assert.All(GetQuests(QuestSlot.COMPLEX), step => Assert.Equal((0, false), (step.progress, step.rewarded)));
    }

    [Fact]
    public void OneQuestADayIsChangedForFree()
    {
        var quests = GetQuests(QuestSlot.DAILY);
        Assert.NotEqual(quests[0].clientId, Replace(quests[0]).clientId);
        Assert.Equal(20, life[Currency.Gems]);
        Replace(quests[1]);
        Assert.Equal(17, life[Currency.Gems]);
        Assert.Equal(9, ((QuestsResponseTO)life.player.Call(Calls.Quests.Replace)).quests!.Length);
        Assert.Equal(7, life[Currency.Gems]);

        QuestsResponseTO.QuestTO Replace(QuestsResponseTO.QuestTO quest)
            => (QuestsResponseTO.QuestTO)life.player.Call(Calls.Quests.Replace, new IdTO { id = quest.id });
    }

    /// <summary>No two quests ask for the same thing, even if a player has the season's pass and keeps replacing quests.</summary>
    [Fact]
    public void AllThatIsOpenAsksForSomethingElse()
    {
        life.Change(person => person.counts = [.. Enumerable.Repeat(1f, PlayerStatistic.KeysCount)]); // the player has met everything
        life.Change(person => (person.quests.dailyTasksDone, person.season.hasPass, person.balance[Currency.Gems]) = (5, true, 1000));
        for (var day = 0; day < 12; day++)
        {
            life.PassDays(1);
            int[] goals = [.. Get().quests!.Where(quest => quest.slot != QuestSlot.COMPLEX).Select(quest => quest.clientId),
                .. GetTasks().weeklyQuests!.Select(quest => quest.clientId)];
            Assert.Distinct(goals);
            if (day > 7) Assert.Equal(3 + 4 + 4, goals.Length);
            Assert.DoesNotContain(Get().quests!.First(quest => quest.slot == QuestSlot.COMPLEX).clientId, goals);
            life.player.Call(Calls.Quests.Replace, new IdTO { id = GetQuests(day % 2 == 0 ? QuestSlot.DAILY : QuestSlot.SEASON)[day % 3].id });
        }
    }

    /// <summary>A player who has never seen a forge can't capture one.</summary>
    [Fact]
    public void QuestsOnlyNeedWhatThePlayerKnows()
    {
        var rare = life.economy.quests.goals.Index().Where(goal => goal.Item.isRare).Select(goal => goal.Index + 1).ToArray();
        for (var day = 0; day < 10; day++)
        {
            life.PassDays(1);
            life.player.Call(Calls.Quests.Replace, new IdTO { id = GetQuests(QuestSlot.DAILY)[day % 3].id });
            Assert.Empty(GetQuests(QuestSlot.DAILY).Select(quest => quest.clientId).Intersect(rare));
        }
    }

    /// <summary>Only victories with that hero count, and only casts of that card, in whichever slot it is.</summary>
    [Fact]
    public void ADayCanAskForOnesOwnHeroOrCard()
    {
        const int card = 7;
        life.Change(person => (person.quests.daily[0], person.quests.daily[1])
            = (new() { id = 901, matches = 4, hero = 2 }, new() { id = 902, goal = 4, matches = 2, card = card }));
        life.Win(1);
        Assert.Equal([(0, 2), (0, 5)], Look());
        life.Change(person => person.quests.daily[0].hero = 1);
        var casts = new float[PlayerStatistic.KeysCount];
        casts[(int)PlayerStatistic.Key.AttackCount] = 1;
        (casts[(int)PlayerStatistic.Key.SkillSlot1], casts[(int)PlayerStatistic.Key.SkillSlot2]) = (9, 3);
        life.Settle(new()
        {
            matchId = 900, matcher = (int)BattleType.Rating, startBattleTime = life.now - 240_000, endBattleTime = life.now,
            players =
            [
                new()
                {
                    userInfo = new() { userId = life.player.id }, heroClientId = 1, win = true, values = casts,
                    battleSkills = [new(), new() { clientId = card }],
                },
                new() { userInfo = new() { userId = -1 }, heroClientId = 2 },
            ],
        });
        life.Play(won: false);
        Assert.Equal([(1, 2), (3, 5)], Look());

        (int, int)[] Look() => [.. GetQuests(QuestSlot.DAILY).Take(2).Select(quest => (quest.progress, quest.maxProgress))];
    }

    [Fact]
    public void OneOfTheDayIsAboutWhatSomebodyHas()
    {
        life.economy.quests.own.percent = 100;
        life.Win(life.economy.quests.own.afterWins);
        CountMuch();
        foreach (var quest in GetQuests(QuestSlot.DAILY)) life.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
        life.PassDays(1);
        var own = Assert.Single(GetQuests(QuestSlot.DAILY), quest => quest.heroId + quest.skillId > 0);
        Assert.Equal(own.heroId > 0 ? QuestsResponseTO.QuestTO.OfHero : QuestsResponseTO.QuestTO.OfCard, own.clientId);
    }

    [Fact]
    public void AGoalThatTheOwnerHasRemovedIsReplaced()
    {
        life.Change(person => person.quests.daily[0].goal = person.quests.daily[1].goal = life.economy.quests.goals.Length);
        life.Change(person => person.quests.daily[1].taken = true);
        Assert.Equal([false, true], GetQuests(QuestSlot.DAILY).Take(2).Select(quest => quest.rewarded));
    }

    /// <summary>Older documents have a second list of daily quests.</summary>
    [Fact]
    public void QuestsFromOlderDocumentsContinue()
    {
        life.Change(person => person.quests.dailyTasks = new()
        {
            tasks = [new() { id = 901, goal = 1, matches = 4, start = -500 }, new() { id = 902, goal = 2, matches = 7, taken = true }], tokens = 10,
        });
        var old = Assert.Single(GetQuests(QuestSlot.DAILY), quest => quest.id > 900);
        Assert.Equal((48, 48, false), (old.progress, old.maxProgress, old.premium));
        life.player.Call(Calls.Quests.Take, new IdTO { id = old.id });
        Assert.Equal(20, GetTasks().dailyTokens);
        life.PassDays(1);
        Assert.Equal(3, GetQuests(QuestSlot.DAILY).Length);
    }

    [Fact]
    public void QuestsOfTheDayLeadAlongTheirRoadAndFiveOfThemOpenTheWeek()
    {
        Assert.Empty(GetTasks().weeklyQuests!);
        for (var day = 0; day < 2; day++, life.PassDays(1))
        {
            CountMuch();
            foreach (var quest in GetQuests(QuestSlot.DAILY)) life.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
            Assert.Equal((50, day), (GetTasks().dailyTokens, GetTasks().weeklyQuests!.Length));
            for (var step = 0; step < 5; step++)
                life.player.Call(Calls.Quests.TakeTaskChest, new MetaQuestClaimChestTO { step = step, type = MetaQuestType.DAILY });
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
    public void NewcomersGetWhatLiesOnTheRoadOfTheDayWhenTheNextBegins(bool knowFeasts, int tokens)
    {
        if (knowFeasts) life.Open(FeatureId.Events);
        life.Change(person => person.featureSchedule = 0);
        CountMuch();
        foreach (var quest in GetQuests(QuestSlot.DAILY)) life.player.Call(Calls.Quests.Take, new IdTO { id = quest.id });
        life.PassDays(1);
        var brought = life.profile.drops!.SelectMany(drop => drop.slots!).Select(thing => thing.currency).ToArray();
        Assert.Equal(!knowFeasts, brought.Contains(new(Currency.Runes, 5)));
        Assert.Equal(tokens, GetTasks().dailyTokens);
    }

    /// <summary>Server owners can change the length of a road while players are on it.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(9)]
    public void TheNextWeekComesHoweverLongTheRoadIs(int steps)
    {
        life.Change(person =>
        {
            person.quests.dailyTasksDone = 5;
            person.quests.weeklyTasks = new() { begun = person.today.number, tokens = 50, roadTaken = [0, 1, 2, 3, 4] };
            person.quests.weeklyTasks.tasks = [.. life.economy.quests.weekly.matches.Select(length => new Quest { matches = length, taken = true })];
        });
        life.economy.quests.weekly.road = [.. Enumerable.Repeat(life.economy.quests.weekly.road[0], steps)];
        life.PassDays(7);
        Assert.Contains(GetTasks().weeklyQuests!, quest => !quest.rewarded);
    }

    [Fact]
    public void NobodyIsPromisedSunsForARoadThatIsAtItsEnd()
    {
        TakeAll();
        Assert.Equal([10, 10, 30], GetQuests(QuestSlot.DAILY).Select(quest => quest.dailyTokens)); // what they have brought
        life.player.Call(Calls.Quests.Replace);
        Assert.Equal([0, 0, 0], GetQuests(QuestSlot.DAILY).Select(quest => quest.dailyTokens));
        Assert.DoesNotContain(TakeAll(), cargo => cargo.metaQuestDailyTokens != null);
        Assert.Equal(50, GetTasks().dailyTokens);

        CargoTO[] TakeAll()
        {
            CountMuch();
            return [.. from quest in GetQuests(QuestSlot.DAILY)
                       from cargo in life.player.Call(Calls.Quests.Take, new IdTO { id = quest.id }).drops![0].slots!
                       select cargo];
        }
    }

    [Fact]
    public void AnAchievementHasLevelsOfWhichTheLastBringMore()
    {
        CountMuch();
        var gems = life[Currency.Gems];
        foreach (var reward in new[] { 3, 3, 3, 10, 20 })
        {
            var next = GetTasks().achievements![1];
            Assert.Equal((reward, false), (next.rewards!.Single().currency!.count, next.rewarded));
            Claim(next);
            Assert.Equal(gems += reward, life[Currency.Gems]);
        }
        Assert.True(GetTasks().achievements![1].rewarded);
    }

    private QuestsResponseTO Get() => life.player.Call(Calls.Quests.Get, new QuestsRequestTO());

    private QuestsResponseTO.QuestTO[] GetQuests(QuestSlot slot) => Array.FindAll(Get().quests!, quest => quest.slot == slot);

    private MetaQuestsTO GetTasks()
        => life.player.Call(Calls.Quests.GetTasks, new MetaQuestRequestTO { requestMask = (long)MetaQuestsRequestMask.Full });

    private void Claim(MetaQuestsTO.MetaQuestTO quest)
        => life.player.Call(Calls.Quests.TakeTask, new MetaQuestClaimRewardTO { id = (int)quest.id, type = quest.type });

    /// <summary>Sets all counters higher than any quest requires.</summary>
    private void CountMuch() => life.Change(person =>
    {
        if (person.counts.Length == 0) person.counts = new float[PlayerStatistic.KeysCount];
        for (var key = 0; key < person.counts.Length; key++) person.counts[key] += 500_000;
    });
}
