using Server.Economy;
using Server.People;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;
using Key = VL2.Gameplay.PlayerStatistic.Key;

namespace Server.Tests.People;

/// <summary>An event of one week that begins on the second day of the test, a Tuesday, and is open to everybody.</summary>
public sealed class EventTests
{
    private const int Number = 900;

    private readonly PlayerSimulation simulation;
    private long number;

    public EventTests()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        feature.matches = 0;
        economy.events =
        [
            new Event
            {
                number = Number, name = "Test", weeks = [9], weekday = 2, days = 7, pass = [],
                matches = new() { win = 10, defeat = 4 },
                road = new Road { steps = [new() { points = 14, free = [new Gems { count = 3 }], pass = [new Gems { count = 50 }] },
                    new() { points = 20, free = [new Gems { count = 7 }] }] },
            },
        ];
        simulation = new PlayerSimulation(economy: economy);
    }

    private ChallengesTO.ChallengeTO? progress => Array.Find(simulation.profile.challenges!.items!, item => item.id == Number);

    [Fact]
    public void EventIsVisibleFromOneDayBeforeToTwoDaysAfter()
    {
        var phases = new List<int?>();
        for (var day = 0; day < 12; day++)
        {
            phases.Add(progress?.phase);
            simulation.PassDays(1);
        }
        Assert.Equal([1, 2, 2, 2, 2, 2, 2, 2, 3, 3, null, null], phases);
    }

    [Fact]
    public void MatchesGiveRoadPointsWhileTheEventRuns()
    {
        simulation.Win(2); // it hasn't begun
        simulation.PassDays(1);
        Assert.Equal(0, progress!.points);
        simulation.Play();
        simulation.Play(won: false);
        Assert.Equal((14, 1, true), (progress!.points, progress.level, progress.haveReward));
        var gems = simulation[Currency.Gems];

        Take(0);
        Assert.Equal(gems + 3, simulation[Currency.Gems]);
        Assert.Equal(ErrorCode.ALREADY_HAVE, Refuse(0));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(1));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(0, withPass: true));

        simulation.Do(context => context.Buy(4000 + Number));
        gems = simulation[Currency.Gems];
        Take(0, withPass: true);
        Assert.Equal(gems + 50, simulation[Currency.Gems]);
    }

    /// <summary>Where rewards unlock each other, the points for those before the hero count, too.</summary>
    [Theory]
    [InlineData(false, 14)]
    [InlineData(true, 34)]
    public void EventHeroShowsTheMissingPoints(bool isGraph, int points)
    {
        const int Judge = 8;
        var rules = simulation.economy.events[0];
        Reward judge = [new Hero { id = Judge }];
        if (!isGraph) rules.road!.steps[0].free = judge;
        else (rules.road, rules.graph) = (null, new() { levels = [Make(20, [new Gold { count = 1 }]), Make(14, judge)] });
        Assert.Empty(simulation.profile.hero90!.heroes!); // it hasn't begun yet
        simulation.PassDays(1);
        for (; points > 0; points -= 10)
        {
            var won = simulation.profile.hero90!;
            Assert.Equal((Judge, points, progress!.sec), (won.heroes!.Single().heroId, won.heroes![0].value, won.tillSec));
            simulation.Win(1);
        }
        Assert.Equal(0, simulation.profile.hero90!.heroes!.Single().value);
        simulation.Change(person => person.heroes.Add(new() { clientId = Judge }));
        Assert.Empty(simulation.profile.hero90!.heroes!);

        static RewardGraph.Level Make(int points, Reward reward) => new() { nodes = [new() { points = points, reward = reward }] };
    }

    /// <summary>Heroes of an event that lasts longer follow when the others are won, since there is one countdown for all.</summary>
    [Fact]
    public void HeroesOfEventsWithTheSameEndAreShownTogether()
    {
        simulation.economy.events = [Make(901, hero: 6, days: 7), Make(902, hero: 7, days: 8), Make(903, hero: 8, days: 7)];
        simulation.PassDays(1);
        Assert.Equal([6, 8], simulation.profile.hero90!.heroes!.Select(hero => hero.heroId));
        simulation.Change(person => person.heroes.AddRange([new() { clientId = 6 }, new() { clientId = 8 }]));
        Assert.Equal([7], simulation.profile.hero90!.heroes!.Select(hero => hero.heroId));

        static Event Make(int number, int hero, int days) => new()
        {
            number = number, name = "Test", weeks = [9], weekday = 2, days = days,
            road = new() { steps = [new() { points = 14, free = [new Hero { id = hero }] }] },
        };
    }

    /// <summary>If each reward leads to all rewards of the next level, there are millions of ways to the last one.</summary>
    [Fact]
    public void PointsForAHeroIncludeEachEarlierRewardOnce()
    {
        var rules = simulation.economy.events[0];
        var nodes = Enumerable.Range(0, 50).Select(_ => new RewardGraph.Node { points = 2, reward = [new Gold { count = 1 }] }).ToArray();
        nodes[^1].reward = [new Hero { id = 8 }];
        var levels = nodes.Chunk(5).SelectMany(some => (RewardGraph.Level[])[new() { nodes = some[..2] }, new() { nodes = some[2..] }]);
        (rules.road, rules.graph) = (null, new() { levels = [.. levels] });
        simulation.PassDays(1);
        Assert.Equal(2 * 48, simulation.profile.hero90!.heroes!.Single().value); // the two rewards beside the hero aren't needed
        nodes[0].pass = true;
        Assert.Empty(simulation.profile.hero90!.heroes!);
    }

    /// <summary>Matches use the server's clock, but each person has their own.</summary>
    [Fact]
    public void MatchesCountAfterTheServerClockIsSetBack()
    {
        simulation.PassDays(1);
        _ = progress;
        simulation.PassDays(-1);
        simulation.Play();
        Assert.Equal(10, progress!.points);
    }

    [Theory]
    [InlineData(false, GiftType.Avatar)]
    [InlineData(true, GiftType.Chest)]
    public void ClaimedRoadStepShowsTheRewardItGave(bool hadPortrait, GiftType brought)
    {
        const int Portrait = 106;
        simulation.economy.events[0].road!.steps[0].free = [new Avatar { id = Portrait }];
        simulation.economy.events[0].road!.steps[0].again = [new Chest { kind = ChestKind.Trunk }];
        if (hadPortrait) simulation.Change(person => person.avatars.Add(Portrait));
        simulation.PassDays(1);
        simulation.Win(2);
        Take(0);
        Assert.Equal(ErrorCode.ALREADY_HAVE, Refuse(0));
        Assert.Equal([0], progress!.freeTaken!); // the game offers all other steps
        Assert.Equal((int)brought, simulation.FindEvent(Number)!.steps![0].cargoFree!.type);
    }

    [Fact]
    public void UnclaimedRewardsAreCreditedOnceAfterTheEvent()
    {
        simulation.PassDays(1);
        simulation.Win(2);
        simulation.PassDays(7);
        simulation.Play(); // too late to count
        Assert.Equal(20, progress!.points);
        var gems = simulation[Currency.Gems];
        simulation.PassDays(2);
        Assert.Equal(gems + 10, simulation[Currency.Gems]);

        // after a year of 52 weeks the event returns, with new progress
        simulation.PassDays(52 * 7 - 8);
        Assert.Equal((2, 0), (progress!.phase, progress.points));
        Assert.Equal(gems + 10, simulation[Currency.Gems]);
    }

    [Fact]
    public void VictoriesGiveEventTokensAndLeftoversBecomeGold()
    {
        simulation.economy.events[0].matches!.tokens = 2;
        simulation.economy.events[0].goods = [new() { tokens = 3, reward = [new Gems { count = 6 }], most = 2 },
            new() { tokens = 100, reward = [new Gems { count = 1 }] }];
        simulation.PassDays(1);
        simulation.Win(5);
        simulation.Play(won: false);
        Assert.Equal(10, progress!.tokens);

        var gems = simulation[Currency.Gems];
        var goods = simulation.FindEvent(Number)!.goods!;
        Buy();
        simulation.PassDays(7); // the remaining tokens can still be spent
        Buy();
        Assert.Equal((gems + 12, 4), (simulation[Currency.Gems], progress!.tokens));
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = goods[0].id }));
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = goods[1].id }));

        simulation.PassDays(2);
        var end = simulation.player.Call(Calls.Profile.Get, new ProfileRequestTO()).drops!.Single(drop => drop.eventEnd != null);
        Assert.Equal((2, 2, 4), (end.eventEnd!.reached, end.eventEnd.steps, end.eventEnd.tokens));
        Assert.Equal(4 * simulation.economy.worth.GetGold(new EventTokens { count = 1 }),
            end.slots!.Single(cargo => cargo.currency.clientId == (int)Currency.Gold).currency.count);

        void Buy() => simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = goods[0].id });
    }

    [Fact]
    public void WeeklyEventGoodsAreRestockedInTheSecondWeek()
    {
        (simulation.economy.events[0].days, simulation.economy.events[0].goods) = (14,
            [new() { reward = [new Gems { count = 6 }], most = 1, weekly = true }]);
        simulation.PassDays(1);
        foreach (var days in new[] { 7, 7 })
        {
            var goods = simulation.FindEvent(Number)!.goods![0];
            simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = goods.id });
            Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = goods.id }));
            simulation.PassDays(days);
        }
        Assert.True(simulation.FindEvent(Number)!.goods![0].isSold); // after the end nothing is restocked
    }

    /// <summary>Passes of seasons and events count equally.</summary>
    [Fact]
    public void EachFurtherPassGivesTheNextGiftAndRepeatsTheLast()
    {
        simulation.economy.seasonPass.gifts = [[new Gems { count = 1000 }], [new Gems { count = 100 }]];
        simulation.economy.events[0].weeks = [9, 12, 15];
        simulation.PassDays(1);
        var gems = simulation[Currency.Gems];
        foreach (var sum in new[] { 1000, 1100, 1200 })
        {
            simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = 4000 + Number });
            Assert.Equal(gems + sum, simulation[Currency.Gems]);
            simulation.PassDays(21);
        }
        Assert.All(simulation.profile.challenges!.strike!.rewards!, gift => Assert.True(gift.isCollected));
    }

    /// <summary>"King of the hill" also counts when it comes as a surprise. The event's own battles give separate points.</summary>
    [Fact]
    public void EventPointsFollowItsCountersAndMatchType()
    {
        var matches = simulation.economy.events[0].matches!;
        (matches.win, matches.defeat, matches.newWinner, matches.counts, matches.kind) = (0, 0, 5, [Key.PointsCatched, Key.PointsCatchedTower],
            BattleType.KingOfTheHill);
        simulation.PassDays(1);
        var counts = new float[PlayerStatistic.KeysCount];
        (counts[(int)Key.PointsCatched], counts[(int)Key.PointsCatchedTower], counts[(int)Key.AttackCount]) = (3, 1, 20);

        Assert.Equal([0, 9, 13, 17, 26], [Fight(BattleType.Rating, 1), Fight(BattleType.KingOfTheHill, 1), Fight(BattleType.KingOfTheHill, 1),
            Fight(BattleType.KingOfTheHill, 2, won: false), Fight(BattleType.KingOfTheHill, 2)]);
        Assert.Equal([30, 30], new[] { BattleType.Rating, BattleType.Challenge }.Select(type => Fight(type, 1, mode: ModType.KingOfTheHill)));

        int Fight(BattleType type, int hero, bool won = true, ModType mode = ModType.Conquest)
        {
            simulation.Settle(new()
            {
                matchId = ++number, matcher = (int)type, winMode = (int)mode, conditions = type == BattleType.Challenge ? Number : 0,
                startBattleTime = simulation.now - 240_000, endBattleTime = simulation.now,
                players = [new() { userInfo = new() { userId = simulation.player.id }, heroClientId = hero, win = won, values = counts }],
            });
            return progress!.points;
        }
    }

    /// <param name="before">The number of matches before the event begins. The player needs many days for each.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void NewcomerEventStartsAfterAGivenNumberOfMatches(int before)
    {
        simulation.economy.events[0].weeks = [];
        (simulation.economy.events[0].forNewcomers, simulation.economy.events[0].fromMatches) = (true, before);
        simulation.economy.events[0].farewell = [new Gems { count = 33 }];
        for (var match = 0; match < before; match++)
        {
            simulation.PassDays(20);
            simulation.Play();
        }
        simulation.PassDays(20);
        Assert.Null(progress);
        simulation.Play(won: false);
        Assert.Equal((2, 4), (progress!.phase, progress.points));
        simulation.PassDays(6);
        simulation.Play();
        Assert.Equal((2, 14), (progress!.phase, progress.points));
        simulation.PassDays(1);
        Assert.Equal(3, progress!.phase);
        simulation.Change(person => person.events[0].freeTaken = [0, 1]); // no rewards are left there
        simulation.PassDays(400);
        Assert.Equal(33, PlayerSimulation.Count(simulation.profile.drops!.Single(drop => drop.eventEnd != null), Currency.Gems));
        simulation.Play();
        Assert.Null(progress);
    }

    [Fact]
    public void DisabledEventsAlsoDisableTheNewcomerEvent()
    {
        (simulation.economy.events[0].weeks, simulation.economy.events[0].forNewcomers) = ([], true);
        simulation.economy.start.Find(FeatureId.Events)!.matches = 1_000_000_000;
        simulation.Play();
        Assert.Null(progress);
    }

    /// <summary>The game doesn't show the event any more, but nothing is lost.</summary>
    [Fact]
    public void ReachedRewardsComeAtEndOfEventIfOwnerHasClosedEvents()
    {
        simulation.PassDays(1);
        simulation.Win(2);
        var before = simulation[Currency.Gems];
        simulation.economy.start.Find(FeatureId.Events)!.matches = 1_000_000_000;
        simulation.PassDays(20);
        Assert.Equal(3 + 7, simulation[Currency.Gems] - before);
    }

    /// <summary>The event of newcomers has once begun with the first match.</summary>
    [Fact]
    public void PlayersOfEarlierVersionsKeepTheirFirstEvent()
    {
        simulation.economy.events[0].weeks = [];
        (simulation.economy.events[0].forNewcomers, simulation.economy.events[0].fromMatches) = (true, 2);
        simulation.Change(person => person.featureSchedule = 0);
        simulation.Play();
        Assert.Equal(2, progress!.phase);
        simulation.PassDays(20);
        simulation.Win(3);
        Assert.Null(progress);
    }

    [Fact]
    public void PassOwnersCanBuyTheNextRoadStep()
    {
        simulation.economy.events[0].stepsAhead = new() { steps = 1, price = [new Gems { count = 5 }] };
        simulation.PassDays(1);
        simulation.Play(won: false);
        Assert.Null(simulation.FindEvent(Number)!.stepsAhead);
        simulation.Do(context => context.Buy(4000 + Number));
        foreach (var points in new[] { 18, 24 })
        {
            var gems = simulation[Currency.Gems];
            var steps = simulation.FindEvent(Number)!.stepsAhead!.id;
            simulation.Do(context => context.Buy(steps));
            Assert.Equal((points, gems - 5), (progress!.points, simulation[Currency.Gems]));
        }
        Assert.Null(simulation.FindEvent(Number)!.stepsAhead);
    }

    /// <summary>Each pack is available while the road has at least that many steps left.</summary>
    [Fact]
    public void SeveralStepsAtOnceCostLess()
    {
        simulation.economy.events[0].stepsAhead = new()
        {
            steps = 1, price = [new Gems { count = 5 }],
            packs = [new() { steps = 2, price = [new Gems { count = 8 }] }, new() { steps = 9, price = [new Gems { count = 9 }] }],
        };
        simulation.PassDays(1);
        simulation.Play(won: false);
        simulation.Do(context => context.Buy(4000 + Number));
        var (gems, pack) = (simulation[Currency.Gems], Assert.Single(simulation.FindEvent(Number)!.stepPacks!));
        Assert.Equal((2, 10), (pack.levels, pack.oldPrice![0].currency.count));
        simulation.Do(context => context.Buy(pack.id));
        Assert.Equal((24, gems - 8), (progress!.points, simulation[Currency.Gems]));
        Assert.Empty(simulation.FindEvent(Number)!.stepPacks!);
    }

    /// <summary>The offer is for players who are at least halfway along the road, but not yet at its end.</summary>
    [Theory]
    [InlineData(13, false)]
    [InlineData(14, true)]
    [InlineData(20, false)]
    public void TheLastDaysOfferTheRemainingSteps(int points, bool isOffered)
    {
        simulation.PassDays(1);
        var firstDay = progress!.seasonId;
        simulation.Change(person => person.GetProgress(new(simulation.economy.events[0], firstDay)).passPoints = points);
        simulation.PassDays(4);
        Assert.Null(Find());
        simulation.PassDays(1);
        Assert.Equal(isOffered, Find() != null);
        if (!isOffered) return;
        simulation.Change(person => person.balance[Currency.Gems] = 100);
        var steps = Find()!;
        Assert.Equal(1, steps.levels); // the road has no more steps
        simulation.Do(context => context.Buy(steps.id));
        Assert.Equal(20, progress!.points);
        simulation.PassDays(2);
        Assert.Null(Find());

        ProductTO? Find() => simulation.GetProducts(MarketSection.Offers).FirstOrDefault(product
            => Array.Exists(product.content!, thing => thing.type == (int)GiftType.ChallengePoint));
    }

    [Fact]
    public void PassCanBeBoughtTogetherWithSteps()
    {
        var rules = simulation.economy.events[0];
        rules.passWithLevels = new() { levels = 1, price = [new Gems { count = 20 }] };
        rules.stepsAhead = new() { steps = 2, price = [new Gems { count = 50 }] };
        simulation.Change(person => person.balance[Currency.Gems] = 20);
        simulation.PassDays(1);
        simulation.Play(won: false);
        var pass = simulation.FindEvent(Number)!.passWithLevels!;
        Assert.Equal(25, Assert.Single(pass.oldPrice!).currency.count); // the pass itself costs nothing here
        simulation.Do(context => context.Buy(pass.id));
        Assert.Equal((1, 18, true, 0), (progress!.level, progress.points, progress.hasPass, simulation[Currency.Gems]));
        Assert.Throws<RefusedException>(() => simulation.Do(context => context.Buy(pass.id)));
    }

    [Fact]
    public void APassBringsTokensAtOnceAndWithEachVictory()
    {
        var rules = simulation.economy.events[0];
        (rules.tokensWithPass, rules.matches!.tokens, rules.matches.passTokens) = (10, 1, 2);
        simulation.PassDays(1);
        simulation.Win(1);
        var described = simulation.FindEvent(Number)!;
        Assert.Equal((1, 10, 2), (progress!.tokens, described.passBuyTokensNow, described.passBuyTokens));
        simulation.Do(context => context.Buy(described.pass!.id));
        Assert.Equal(11, progress!.tokens);
        simulation.Win(1);
        simulation.Play(won: false);
        Assert.Equal(14, progress!.tokens);
    }

    [Theory]
    [InlineData(10, 2)]
    [InlineData(12, 0)]
    public void TokensStayOnlyIfTheEventReturnsBeforeItDisappears(int next, int tokens)
    {
        simulation.economy.events[0].matches!.tokens = 2;
        simulation.economy.events[0].weeks = [9, next];
        simulation.PassDays(1);
        simulation.Play();
        simulation.PassDays((next - 9) * 7 + 3); // the player returns during the event's next run
        Assert.Equal((2, tokens), (progress!.phase, progress.tokens));
        simulation.PassDays(14); // without a battle
        simulation.Do(context => Assert.Empty(context.person.eventTokens));
    }

    /// <summary>Otherwise a friend could help a player through an event by always leaving their matches at once.</summary>
    [Fact]
    public void AnOpponentWhoLeavesAtOnceGivesNoEventPoints()
    {
        simulation.economy.events[0].matches!.tokens = 2;
        simulation.PassDays(1);
        simulation.Settle(new()
        {
            matchId = 5,
            startBattleTime = simulation.now - 20_000,
            endBattleTime = simulation.now,
            players =
            [
                new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1, win = true },
                new() { userInfo = new() { userId = 5 }, heroClientId = 1, status = (int)DefeatStatus.Surrender },
            ],
        });
        Assert.Equal((4, 0), (progress!.points, progress.tokens));
    }

    private void Take(int step, bool withPass = false) => simulation.player.Call(Calls.Events.TakeStep, Claim(step, withPass));

    private ErrorCode Refuse(int step, bool withPass = false) => simulation.player.Fail(Calls.Events.TakeStep, Claim(step, withPass));

    private static TakeChallengeStepCargoTO Claim(int step, bool withPass) => new() { challengeId = Number, stepIndex = [step], pass = withPass };
}
