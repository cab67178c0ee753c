using Server.Economy;
using Server.People;
using VL2.Gameplay;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>A fair with a wheel that begins on the first day of the test and lasts three days.</summary>
public sealed class WheelTests
{
    private const int Number = 900;

    private readonly PlayerSimulation simulation;
    private readonly Wheel wheel;
    private long matches;

    public WheelTests()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        feature.matches = 0;
        wheel = Array.Find(economy.events, rules => rules.name == "Fair")!.wheel!;
        (wheel.quests, wheel.open, wheel.moreQuests) = ([1, 2, 3, 4], 3, []);
        economy.events = [new Event { number = Number, name = "Test", weeks = [9], days = 3, wheel = wheel }];
        simulation = new PlayerSimulation(economy: economy);
    }

    private ChallengesResponseTO.ChallengeItemTO? fair => simulation.FindEvent(Number);

    private QuestItemTO[] quests => fair!.quests!;

    [Fact]
    public void WheelQuestsOpenInTurnAndGiveTokensOnce()
    {
        Assert.Equal(wheel.open, quests.Length);
        Assert.Distinct(quests.Select(quest => quest.clientId)); // each has a goal of its own
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Events.TakeQuest, Claim(quests[0])));
        var taken = 0;
        while (quests.FirstOrDefault(quest => !quest.rewarded) is { } quest)
        {
            PlayMuch();
            simulation.player.Call(Calls.Events.TakeQuest, Claim(quest));
            Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Events.TakeQuest, Claim(quest)));
            Assert.Equal(++taken * wheel.tokens, simulation[Currency.LiveActivityToken]);
        }
        Assert.Equal(wheel.quests.Length, taken);
    }

    /// <summary>There is no hurry: unclaimed quests of one day stay together with those of the next.</summary>
    [Theory]
    [InlineData(LiveActivityQuestType.FINAL, 4, 0)]
    [InlineData(LiveActivityQuestType.RESETTABLE, 4, 4)]
    [InlineData(LiveActivityQuestType.REPEATABLE, 9, 9)]
    public void WheelQuestsResetAccordingToTheirType(LiveActivityQuestType type, int onFirstDay, int onNextDay)
    {
        wheel.questType = type;
        Assert.Equal(onFirstDay, TakeSome());
        simulation.PassDays(1);
        Assert.Equal(onNextDay, TakeSome());

        int TakeSome()
        {
            var taken = 0;
            while (taken < 9 && quests.FirstOrDefault(quest => !quest.rewarded) is { } quest)
            {
                PlayMuch();
                simulation.player.Call(Calls.Events.TakeQuest, Claim(quest));
                taken++;
            }
            return taken;
        }
    }

    /// <summary>Players who were there before the second group was added continue where they were.</summary>
    [Fact]
    public void QuestGroupsOfOneWheelResetIndependently()
    {
        var before = quests;
        wheel.moreQuests = [new() { quests = [5, 6], open = 1, tokens = 7 }];
        PlayMuch();
        Assert.Equal(before.Select(quest => quest.id), quests.SkipLast(1).Select(quest => quest.id));
        Assert.Equal(4 * wheel.tokens + 2 * 7, TakeAll());
        simulation.PassDays(1);
        Assert.Equal(4 * wheel.tokens, TakeAll());
        Assert.Equal([LiveActivityQuestType.RESETTABLE, LiveActivityQuestType.FINAL], fair!.questGroups!);

        int TakeAll()
        {
            var tokens = simulation[Currency.LiveActivityToken];
            while (quests.FirstOrDefault(quest => !quest.rewarded) is { } quest)
            {
                PlayMuch();
                simulation.player.Call(Calls.Events.TakeQuest, Claim(quest));
            }
            return simulation[Currency.LiveActivityToken] - tokens;
        }
    }

    [Fact]
    public void TokensPayForSpinsAndTheResponseListsTheRewards()
    {
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, Refuse(1));
        SetTokens(wheel.spins[1].tokens);
        var won = Spin(10);
        Assert.Equal(10, won.cargoes!.Length);
        Assert.Equal(won.cargoes.Select(prize => prize.rewardGroupId), won.drops!.Select(drop => drop.rewardGroupId));
        Assert.Equal(0, simulation[Currency.LiveActivityToken]);
        SetTokens(100);
        foreach (var times in (int[])[-1, 0, 2, int.MaxValue]) Assert.Equal(ErrorCode.NOT_FOUND, Refuse(times));
        Assert.Equal(100, simulation[Currency.LiveActivityToken]);
    }

    /// <summary>Only spins with a price in gems can be bought with gems, and only while the event runs.</summary>
    [Fact]
    public void SingleSpinsCanBePaidWithGemsDuringTheEvent()
    {
        var price = wheel.spins[0].gems;
        Assert.Equal(price, fair!.wheel!.price![0].alternativeCostTO!.currency.count);
        Assert.Null(fair.wheel.price[1].alternativeCostTO);
        wheel.fields = [new() { percent = 100, reward = [new Gold { count = 1 }] }];
        simulation.Change(person => person.balance[Currency.Gems] = 2 * price - 1);
        Assert.Single(simulation.player.Call(Calls.Events.Spin, PayGems(1)).drops!);
        Assert.Equal(price - 1, simulation[Currency.Gems]);
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, simulation.player.Fail(Calls.Events.Spin, PayGems(1)));

        simulation.Change(person => person.balance[Currency.Gems] = 1000);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Events.Spin, PayGems(10)));
        PlayMuch(); // so that the wheel stays open for the earned tokens
        simulation.PassDays(3);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Events.Spin, PayGems(1)));
        Assert.Equal(1000, simulation[Currency.Gems]);

        static SpinRouletteRequestTO PayGems(int times)
            => new() { liveActivityId = Number, spinAmount = times, spinTypeOrdinal = (int)SpinPriceType.ALTERNATIVE };
    }

    [Fact]
    public void OneSpinADayIsFreeDuringTheEvent()
    {
        for (var day = 0; day < 3; day++)
        {
            Assert.Single(simulation.player.Call(Calls.Events.SpinForFree, new VideoRouletteRequestTO { liveActivityId = Number }).drops!);
            Assert.Equal(ErrorCode.NOT_AVAILABLE,
                simulation.player.Fail(Calls.Events.SpinForFree, new VideoRouletteRequestTO { liveActivityId = Number }));
            simulation.PassDays(1);
        }
        Assert.Equal(ErrorCode.NOT_AVAILABLE,
            simulation.player.Fail(Calls.Events.SpinForFree, new VideoRouletteRequestTO { liveActivityId = Number }));
    }

    /// <summary>Ids in requests have more digits than those of events.</summary>
    [Fact]
    public void TooLargeEventIdIsNotTruncated()
    {
        var wish = new VideoRouletteRequestTO { liveActivityId = Number + (1L << 32) };
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Events.SpinForFree, wish));
    }

    /// <summary>What was earned before the end can be claimed and spent for two more days. The rest is converted into gold, once.</summary>
    [Fact]
    public void TokensAreClaimableAfterTheEndAndThenBecomeGold()
    {
        PlayMuch();
        simulation.PassDays(3);
        var ready = quests;
        Assert.Equal(wheel.open, ready.Length);
        simulation.player.Call(Calls.Events.TakeQuest, Claim(ready[0]));
        PlayMuch();
        Assert.Equal(wheel.open - 1, quests.Length);
        Spin(1);

        SetTokens(7);
        var gold = simulation[Currency.Gold];
        simulation.PassDays(2);
        Assert.Equal(gold + (7 + (wheel.open - 1) * wheel.tokens) * simulation.economy.worth.GetGold(new ActivityTokens { count = 1 }),
            simulation[Currency.Gold]);
        Assert.Equal(0, simulation[Currency.LiveActivityToken]);
        Assert.Null(fair);
    }

    /// <summary>The next wheel begins while the first one can still be used. It can belong to the same event.</summary>
    [Theory]
    [InlineData(new[] { 9, 10 }, new int[0])]
    [InlineData(new[] { 9 }, new[] { 10 })]
    public void TokensStayAsLongAsAnotherWheelTakesThem(int[] weeks, int[] weeksOfOther)
    {
        simulation.economy.events = [new() { number = Number, name = "Test", weeks = weeks, days = 7, wheel = wheel },
            new() { number = Number + 1, name = "Other", weeks = weeksOfOther, days = 7, wheel = wheel }];
        PlayMuch();
        var ready = quests;
        simulation.PassDays(7);
        simulation.player.Call(Calls.Events.TakeQuest, Claim(ready[0]));
        var gold = simulation[Currency.Gold];
        simulation.PassDays(2);
        Assert.Equal((gold, wheel.open * wheel.tokens), (simulation[Currency.Gold], simulation[Currency.LiveActivityToken]));
        simulation.PassDays(7);
        Assert.Equal(0, simulation[Currency.LiveActivityToken]);
        Assert.True(simulation[Currency.Gold] > gold);
    }

    /// <summary>A player who returns after the end of the next wheel has never used that one.</summary>
    [Fact]
    public void TokensBecomeGoldAtTheEndOfAWheelThatNobodyHasTurned()
    {
        simulation.economy.events = [new() { number = Number, name = "Test", weeks = [9, 10], days = 7, wheel = wheel }];
        PlayMuch();
        SetTokens(7);
        simulation.PassDays(15);
        Assert.Equal(wheel.open * wheel.tokens + 7, simulation[Currency.LiveActivityToken]);
        var gold = simulation[Currency.Gold];
        simulation.PassDays(1);
        Assert.Equal(0, simulation[Currency.LiveActivityToken]);
        Assert.True(simulation[Currency.Gold] > gold);
    }

    /// <summary>
    /// The first request on a new day contains only the price of its own button. The tokens that are converted into gold at that moment aren't part
    /// of it.
    /// </summary>
    [Fact]
    public async Task ConvertingTokensDoesntAffectAnotherPurchase()
    {
        PlayMuch();
        SetTokens(7);
        simulation.PassDays(5);
        var call = new CallHeader(Calls.Shop.SpinRoulette.path, simulation.player.token) { price = "[]" };
        Assert.Contains("\"error\":null", await simulation.player.server.calls.Answer(call, """{"data":{}}"""));
        Assert.Equal(0, simulation[Currency.LiveActivityToken]);
    }

    [Fact]
    public void MatchesAfterTheEventDoNotCountForWheelQuests()
    {
        simulation.PassDays(3);
        PlayMuch();
        Assert.Empty(quests);
        simulation.PassDays(2); // a player without tokens gets nothing for them
        Assert.Null(fair);
    }

    [Fact]
    public void WheelChancesMatchTheirPercentages()
    {
        const int Spins = 100_000;
        var chance = new Random(1);
        var counts = Enumerable.Range(0, Spins).CountBy(_ => wheel.Draw(chance)).ToDictionary();
        foreach (var field in wheel.fields) Assert.InRange(counts[field] * 100f / Spins, field.percent - 0.5f, field.percent + 0.5f);
    }

    /// <summary>Settles a match that completes any quest.</summary>
    private void PlayMuch() => simulation.Settle(new()
    {
        matchId = ++matches,
        startBattleTime = simulation.now - 240_000,
        endBattleTime = simulation.now,
        players = [new()
        {
            userInfo = new() { userId = simulation.player.id }, heroClientId = 1, win = true,
            values = [.. Enumerable.Repeat(100_000f, PlayerStatistic.KeysCount)],
        }],
    });

    private void SetTokens(int count) => simulation.Change(person => person.balance[Currency.LiveActivityToken] = count);

    private RouletteDropItemResponseListTO Spin(int times)
        => simulation.player.Call(Calls.Events.Spin, new SpinRouletteRequestTO { liveActivityId = Number, spinAmount = times });

    private ErrorCode Refuse(int times)
        => simulation.player.Fail(Calls.Events.Spin, new SpinRouletteRequestTO { liveActivityId = Number, spinAmount = times });

    private static LiveActivityQuestClaimRewardTO Claim(QuestItemTO quest) => new() { liveActivityId = Number, questId = quest.id };
}
