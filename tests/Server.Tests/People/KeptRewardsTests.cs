using Server.People;
using VL2.Gameplay;
using VL2.ServerApi;
using SkinHero = VL2.ServerApi.Gifts.SkinHero;

namespace Server.Tests.People;

/// <summary>Tests the rewards that are kept for new players until a feature opens to them.</summary>
public sealed class KeptRewardsTests
{
    private readonly PlayerSimulation simulation = new();

    public KeptRewardsTests()
    {
        simulation.economy.events = [];
        simulation.economy.quests.own.percent = 0;
        foreach (var feature in simulation.economy.start.features) feature.matches = 100;
    }

    /// <summary>A player who was there on two days gets as much as somebody who has found everything open and taken it.</summary>
    [Theory]
    [InlineData(FeatureId.Quests, 2 * 30, 2 * 3, 2 * 2, 0)] // each day's three gifts, one of them twice
    [InlineData(FeatureId.Shop, 0, 2 * 2, 0, 2 * 7)] // what returns after some hours, and the wheel
    public void MissedFreeRewardsAreGivenOnceWhenTheFeatureOpens(FeatureId feature, int gold, int copies, int gems, int runes)
    {
        simulation.economy.roulette.fields = [new() { percent = 100, reward = [new Runes { count = 7 }] }];
        simulation.economy.shop.daily = [];
        simulation.Play();
        simulation.PassDays(1);
        simulation.Play();
        simulation.PassDays(9); // nobody gets anything for days on which they weren't there
        Assert.Null(Find(feature));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(feature));
        Assert.Empty(simulation.profile.drops!);

        simulation.Open(feature);
        var reward = Find(feature)!.cargoes!;
        Assert.Equal((gold, copies, gems, runes), (Count(reward, Currency.Gold), reward.Sum(thing => thing.card?.count ?? 0),
            Count(reward, Currency.Gems), Count(reward, Currency.Runes)));
        var before = simulation[Currency.Gold];
        Take(feature);
        Assert.Equal(before + gold, simulation[Currency.Gold]);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(feature));
        Assert.Null(Find(feature));
    }

    /// <summary>Each day's quests are replaced as if their rewards had been taken.</summary>
    [Fact]
    public void FinishedQuestsMakeRoomForNewOnes()
    {
        simulation.economy.gifts.daily.chests = [new() { new Gems { count = 1 } }];
        for (var day = 0; day < 3; day++)
        {
            simulation.Change(person => person.counts = [.. Enumerable.Repeat(10_000f * (day + 1), PlayerStatistic.KeysCount)]);
            simulation.PassDays(1);
            Assert.All(simulation.player.Call(Calls.Quests.Get, new QuestsRequestTO()).quests!.Where(quest => quest.slot == QuestSlot.DAILY),
                quest => Assert.Equal((false, 0), (quest.rewarded, quest.progress)));
        }
        simulation.Open(FeatureId.Quests);
        Assert.Equal(3 * (20 + 30 + 40), Count(Find(FeatureId.Quests)!.cargoes!, Currency.Gold));
        simulation.Open(FeatureId.Events);
        Assert.Equal(3 * (20 + 20) + 20, Count(Find(FeatureId.Events)!.cargoes!, Currency.Gold)); // on each day's road, and for a weekly quest
    }

    [Fact]
    public void LevelsBringTheirHeroAtOnceAndTheRestLater()
    {
        var gold = simulation[Currency.Gold];
        simulation.Win(4);
        var profile = simulation.profile;
        Assert.Equal([3], Assert.Single(profile.drops!).slots!.Select(cargo => cargo.hero?.heroId).OfType<int>());
        Assert.Empty(profile.levelUps!);
        simulation.Open(FeatureId.PlayerLevel);
        Assert.Equal(100, Count(Find(FeatureId.PlayerLevel)!.cargoes!, Currency.Gold));
        Assert.True(simulation[Currency.Gold] < gold + 100);
    }

    /// <summary>The game shows levels and runes to friends from the beginning, and says what each level brings.</summary>
    [Fact]
    public void LevelUpGivesAllRewardsAtOnceOnASharedServer()
    {
        simulation.player.server.isShared = true;
        simulation.Win(4);
        var profile = simulation.profile;
        Assert.Equal((100, 2, 10), Assert.Single(profile.levelUps!) is var level ? (level.gold, level.gems, level.runes) : default);
        Assert.Equal(1L << (int)FeatureId.PlayerLevel | 1L << (int)FeatureId.Knowledge, profile.features);
        simulation.economy.start.Find(FeatureId.Knowledge)!.earlier = null; // the owner has chosen when it opens
        Assert.Equal(1L << (int)FeatureId.PlayerLevel, simulation.profile.features);
    }

    /// <summary>The gifts of each day lie beside the quests, which open before there is a market for the gem among them.</summary>
    [Fact]
    public void GemsInDailyGiftsAreKeptUntilTheShopOpens()
    {
        simulation.economy.roulette.fields = [new() { percent = 100, reward = [new Runes { count = 7 }] }];
        simulation.economy.shop.daily = [];
        simulation.Open(FeatureId.Quests);
        for (var day = 0; day < 2; day++)
        {
            for (var taken = 0; taken < 2; taken++)
            {
                var gifts = simulation.player.Call(Calls.Quests.Get, new QuestsRequestTO()).daily!;
                Assert.Equal((taken, 2), (gifts.index, gifts.items!.Length));
                simulation.player.Call(Calls.Quests.TakeDaily, new DailyTakeTO());
            }
            simulation.PassDays(1);
        }
        simulation.Open(FeatureId.Shop);
        Assert.Equal(2, Count(Find(FeatureId.Shop)!.cargoes!, Currency.Gems));
    }

    /// <summary>If an owner has changed when a feature opens, that counts for all players.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(FeatureUnlocks.Schedule)]
    public void FeatureWithOneOpeningForAllKeepsRewardsOfEveryPlayer(int schedule)
    {
        simulation.economy.start.Find(FeatureId.Quests)!.earlier = null;
        simulation.Play();
        simulation.Change(person => person.featureSchedule = schedule);
        simulation.PassDays(1);
        simulation.Play();
        simulation.PassDays(1);
        simulation.Open(FeatureId.Quests);
        Assert.NotNull(Find(FeatureId.Quests));
    }

    /// <summary>They go on taking their rewards where these wait, and hear of the season's end.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(FeatureUnlocks.Schedule, false)]
    public void NothingIsKeptForPlayersOfEarlierVersions(int schedule, bool hears)
    {
        simulation.Change(person => (person.featureSchedule, person.keptRewards) = (schedule, []));
        simulation.Win(4);
        simulation.PassDays(28);
        Assert.Equal(hears, simulation.profile.seasonCompletion != null);
        simulation.Change(person => Assert.Equal(hears, person.keptRewards.Count == 0));
    }

    /// <summary>Otherwise levels and seasons would never bring anything there.</summary>
    [Fact]
    public void NoRewardsAreKeptForADisabledFeature()
    {
        simulation.Win(4);
        simulation.Change(person => Assert.Equal([FeatureId.PlayerLevel], person.keptRewards.Keys));
        foreach (var feature in simulation.economy.start.features) (feature.matches, feature.earlier) = (1_000_000_000, null);
        // for the level that was reached before; its 10 runes have become gold, since nobody learns anything with them
        Assert.Equal(100 + 10 * 4, simulation.profile.drops!.Sum(drop => Count(drop.slots!, Currency.Gold)));

        simulation.Win(20);
        Assert.NotEmpty(simulation.profile.levelUps!);
        simulation.PassDays(28);
        var profile = simulation.profile;
        Assert.Null(profile.seasonCompletion);
        Assert.True(profile.drops!.Sum(drop => Count(drop.slots!, Currency.Gold)) > 0);
        simulation.Change(person => Assert.Empty(person.keptRewards));
    }

    [Fact]
    public void DisabledForgeReturnsItsChestAndArtifact()
    {
        simulation.Open(FeatureId.Forge);
        simulation.Change(person => (person.forge.chestReadyAt, person.forge.order) = (1, new()));
        simulation.economy.start.Find(FeatureId.Forge)!.matches = 1_000_000_000;
        simulation.Change(person => Assert.Equal((0, 1, 1), (person.forge.chestReadyAt, person.chests.Count, person.gear.Count)));
    }

    /// <summary>The page of the tree, where players take these rewards, is hidden.</summary>
    [Fact]
    public void DisabledKnowledgeGivesRewardsOfCompletedTiersOnce()
    {
        simulation.Change(person => Array.Fill(person.tree.levels, 1));
        simulation.economy.start.Find(FeatureId.Knowledge)!.matches = 1_000_000_000;
        Assert.Contains(simulation.profile.drops!, drop => drop.chestId != 0);
        Assert.Empty(simulation.profile.drops!);
        simulation.Open(FeatureId.Knowledge);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Skills.TakeTierReward, new TierAwardRequestTO { tierId = 1 }));
    }

    /// <summary>Otherwise players whose server has no quests would never get their gold, and only few points for the pass.</summary>
    [Fact]
    public void DisabledQuestsGiveTheirRewardsAtOnce()
    {
        simulation.economy.start.Find(FeatureId.Quests)!.matches = 1_000_000_000;
        simulation.Change(person => person.counts = [.. Enumerable.Repeat(10_000f, PlayerStatistic.KeysCount)]);
        simulation.PassDays(1);
        Assert.Equal(20 + 30 + 40, simulation.profile.drops!.Sum(drop => Count(drop.slots!, Currency.Gold)));
        simulation.Change(person => Assert.DoesNotContain(person.quests.daily, quest => quest.taken));
    }

    /// <summary>Their page shows the quests of the week and the season, too, and new ones open only after the rewards of others.</summary>
    [Fact]
    public void WeeklyAndSeasonQuestsContinueWhileQuestsAreDisabled()
    {
        simulation.Open(FeatureId.Events, FeatureId.Season);
        simulation.economy.start.Find(FeatureId.Quests)!.matches = 1_000_000_000;
        var weeks = new HashSet<int>();
        for (var day = 1; day <= 20; day++)
        {
            simulation.Change(person => person.counts = [.. Enumerable.Repeat(10_000f * day, PlayerStatistic.KeysCount)]);
            simulation.PassDays(1);
            simulation.Change(person => weeks.Add(person.quests.weeklyTasks.begun));
        }
        simulation.Change(person => Assert.True(person.season.quests.Count(quest => quest.taken) > simulation.economy.quests.season.open));
        Assert.InRange(weeks.Count, 3, 4); // the first of these is 0, before any weekly quests
    }

    [Fact]
    public void RewardsForDisabledFeaturesBecomeGold()
    {
        foreach (var feature in simulation.economy.start.features) (feature.matches, feature.earlier) = (1_000_000_000, null);
        Belonging[] useless = [new Runes(), new Glyphs(), new Shards(), new Artifacts(), new Artifact { id = 10112 }];
        simulation.Do(context => Assert.All(useless, item => Assert.True(Count(context.Grant([item]).slots!, Currency.Gold) > 0)));
    }

    /// <summary>
    /// The game shows weekly quests and the road of the day beside the daily quests, after these matches even if there are no feasts yet.
    /// </summary>
    [Theory]
    [InlineData(39, true, FeatureId.Events)]
    [InlineData(40, true, null)]
    [InlineData(40, false, FeatureId.Quests)]
    public void RewardsOfTheWeekAreKeptOnlyUntilTheGameShowsThem(int matches, bool hasQuests, FeatureId? keeper)
    {
        if (hasQuests) simulation.Open(FeatureId.Quests);
        simulation.PassDays(1);
        simulation.Change(person =>
        {
            person.statistic.total.groups[MatchGroup.All] = new() { games = matches };
            person.quests.dailyTasks.tokens = simulation.economy.quests.daily.tokensPerStep;
            person.quests.weeklyTasks.tasks.Add(new() { matches = 1, start = -1_000_000 });
        });
        simulation.PassDays(1);
        var isKept = keeper != null;
        simulation.Change(person => Assert.Equal((isKept, isKept, isKept), (keeper is { } feature && person.keptRewards.ContainsKey(feature),
            person.quests.weeklyTasks.tasks[0].taken, person.quests.dailyTasks.roadTaken.Count > 0)));
    }

    /// <summary>A client that takes a gift too early doesn't get it again.</summary>
    [Fact]
    public void ClaimedGiftsAreNotKeptAgain()
    {
        simulation.player.Call(Calls.Quests.TakeDaily, new DailyTakeTO()); // 30 gold
        simulation.PassDays(1);
        Assert.Null(Find(FeatureId.Quests));
        simulation.Open(FeatureId.Quests);
        Assert.Equal((0, 2), (Count(Find(FeatureId.Quests)!.cargoes!, Currency.Gold), Count(Find(FeatureId.Quests)!.cargoes!, Currency.Gems)));
    }

    /// <summary>A client that takes what returns after some hours doesn't get it a second time on the next day.</summary>
    [Fact]
    public void RecurringProductIsKeptOnlyOnDaysWithoutAClaim()
    {
        simulation.economy.shop.daily = [];
        simulation.economy.roulette.fields = [new() { percent = 100, reward = [new Runes { count = 7 }] }];
        simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = 900, count = 1 });
        simulation.PassDays(1);
        Assert.Null(Find(FeatureId.Shop));
        simulation.Open(FeatureId.Shop);
        Assert.DoesNotContain(Find(FeatureId.Shop)!.cargoes!, thing => thing.card != null);
    }

    /// <summary>The owner of a server can change the rewards at any time.</summary>
    [Fact]
    public void ChangedGiftsDoNotBreakKeptRewards()
    {
        simulation.player.Call(Calls.Quests.TakeDaily, new DailyTakeTO());
        simulation.player.Call(Calls.Quests.TakeDaily, new DailyTakeTO());
        simulation.economy.gifts.daily.chests = [new() { new Copies { card = 23 } }, new() { new Card { id = 23 } }];
        simulation.PassDays(2);
        Assert.Null(Find(FeatureId.Quests));
        simulation.Open(FeatureId.Quests);
        Assert.NotNull(Find(FeatureId.Quests));
    }

    /// <summary>Owners write very high numbers for "unlimited", and can give the same thing each day.</summary>
    [Fact]
    public void VeryLargeKeptRewardsAreNotLost()
    {
        const int Many = 1_000_000_000;
        simulation.economy.gifts.daily.chests = [new() { new Gold { count = Many }, new Card { id = 23 }, new Copies { count = 5, cards = Many } }];
        simulation.economy.chests.newcomers.victories = -1; // copies are divided at random
        for (var day = 0; day < 3; day++)
        {
            simulation.PassDays(1);
            Assert.Null(Find(FeatureId.Quests));
        }
        simulation.Open(FeatureId.Quests);
        Take(FeatureId.Quests);
        Assert.Equal(int.MaxValue, simulation[Currency.Gold]);
        simulation.Change(person => Assert.Equal(3 + 4 * 5, person.cards.Sum(card => card.copies))); // the first of four cards is a new one
    }

    [Fact]
    public void TheTrophyOfTheFirstSeasonShowsItsResult()
    {
        simulation.Win(3);
        simulation.PassDays(28);
        Assert.NotNull(simulation.profile);
        simulation.Change(person => Assert.NotNull(Assert.Single(person.trophies).season));
    }

    /// <summary>The game would show trophies of something that nobody there has ever heard of.</summary>
    [Fact]
    public void DisabledSeasonBringsItsTrophiesOnlyOnceItOpens()
    {
        simulation.economy.start.Find(FeatureId.Season)!.matches = 1_000_000_000;
        simulation.Win(3);
        simulation.PassDays(28);
        simulation.Change(person => Assert.Empty(person.trophies));
        simulation.Open(FeatureId.Season);
        simulation.Win(1);
        simulation.PassDays(28);
        simulation.Change(person => Assert.Single(person.trophies));
    }

    /// <summary>Somebody can have the pass before the season is open to them, and the season can end before that, too.</summary>
    [Fact]
    public void SkinOfAnEarlierSeasonIsKeptUntilSeasonsOpen()
    {
        simulation.Change(person => (person.season.hasPass, person.season.passPoints) = (true, 1_000_000));
        SkinHero? look = null;
        simulation.Do(context => look = SeasonSkin.Choose(context).Show().skinHero);
        simulation.PassDays(28);
        Assert.Null(Find(FeatureId.Season));
        simulation.Open(FeatureId.Season);
        Assert.Equivalent(look, Find(FeatureId.Season)!.cargoes!.Single(thing => thing.skinHero != null).skinHero);
    }

    private static int Count(CargoTO[] reward, Currency currency)
        => reward.Where(thing => thing.currency.clientId == (int)currency).Sum(thing => thing.currency.count);

    private ProfileResponseTO.PlacementDataTO? Find(FeatureId feature)
        => Array.Find(simulation.profile.availablePlacement!, place => place.name == Name(feature));

    private void Take(FeatureId feature)
        => simulation.player.Call(Calls.Rewards.TakePlacement, new ChallengesTO.RewardPlacementRequestTO { placementName = Name(feature) });

    private ErrorCode Refuse(FeatureId feature)
        => simulation.player.Fail(Calls.Rewards.TakePlacement, new ChallengesTO.RewardPlacementRequestTO { placementName = Name(feature) });

    private static string Name(FeatureId feature) => $"{GiftOccasions.Feature}{(int)feature}";
}
