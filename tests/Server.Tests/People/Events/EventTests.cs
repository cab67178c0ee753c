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

    private readonly Life life;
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
        life = new Life(economy: economy);
    }

    private ChallengesTO.ChallengeTO? progress => Array.Find(life.profile.challenges!.items!, item => item.id == Number);

    [Fact]
    public void ItIsSeenADayBeforeItBeginsAndTwoDaysAfterItsEnd()
    {
        var phases = new List<int?>();
        for (var day = 0; day < 12; day++)
        {
            phases.Add(progress?.phase);
            life.PassDays(1);
        }
        Assert.Equal([1, 2, 2, 2, 2, 2, 2, 2, 3, 3, null, null], phases);
    }

    [Fact]
    public void MatchesLeadAlongItsRoadWhileItRuns()
    {
        life.Win(2); // it hasn't begun
        life.PassDays(1);
        Assert.Equal(0, progress!.points);
        life.Play();
        life.Play(won: false);
        Assert.Equal((14, 1, true), (progress!.points, progress.level, progress.haveReward));
        var gems = life[Currency.Gems];

        Take(0);
        Assert.Equal(gems + 3, life[Currency.Gems]);
        Assert.Equal(ErrorCode.ALREADY_HAVE, Refuse(0));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(1));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(0, withPass: true));

        life.Do(context => context.Buy(4000 + Number));
        gems = life[Currency.Gems];
        Take(0, withPass: true);
        Assert.Equal(gems + 50, life[Currency.Gems]);
    }

    /// <summary>Where rewards unlock each other, the points for those before the hero count, too.</summary>
    [Theory]
    [InlineData(false, 14)]
    [InlineData(true, 34)]
    public void HeroesInAnEventSayHowManyPointsTheyNeed(bool isGraph, int points)
    {
        const int Judge = 8;
        var rules = life.economy.events[0];
        Reward judge = [new Hero { id = Judge }];
        if (!isGraph) rules.road!.steps[0].free = judge;
        else (rules.road, rules.graph) = (null, new() { levels = [Make(20, [new Gold { count = 1 }]), Make(14, judge)] });
        Assert.Empty(life.profile.hero90!.heroes!); // it hasn't begun yet
        life.PassDays(1);
        for (; points > 0; points -= 10)
        {
            var won = life.profile.hero90!;
            Assert.Equal((Judge, points, progress!.sec), (won.heroes!.Single().heroId, won.heroes![0].value, won.tillSec));
            life.Win(1);
        }
        Assert.Equal(0, life.profile.hero90!.heroes!.Single().value);
        life.Change(person => person.heroes.Add(new() { clientId = Judge }));
        Assert.Empty(life.profile.hero90!.heroes!);

        static RewardGraph.Level Make(int points, Reward reward) => new() { nodes = [new() { points = points, reward = reward }] };
    }

    /// <summary>If each reward leads to all rewards of the next level, there are millions of ways to the last one.</summary>
    [Fact]
    public void EachRewardBeforeAHeroCountsOnce()
    {
        var rules = life.economy.events[0];
        var nodes = Enumerable.Range(0, 50).Select(_ => new RewardGraph.Node { points = 2, reward = [new Gold { count = 1 }] }).ToArray();
        nodes[^1].reward = [new Hero { id = 8 }];
        var levels = nodes.Chunk(5).SelectMany(some => (RewardGraph.Level[])[new() { nodes = some[..2] }, new() { nodes = some[2..] }]);
        (rules.road, rules.graph) = (null, new() { levels = [.. levels] });
        life.PassDays(1);
        Assert.Equal(2 * 48, life.profile.hero90!.heroes!.Single().value); // the two rewards beside the hero aren't needed
        nodes[0].pass = true;
        Assert.Empty(life.profile.hero90!.heroes!);
    }

    /// <summary>Matches use the server's clock, but each person has their own.</summary>
    [Fact]
    public void MatchesCountAlsoForWhoeverMetAClockThatWasAhead()
    {
        life.PassDays(1);
        _ = progress;
        life.PassDays(-1);
        life.Play();
        Assert.Equal(10, progress!.points);
    }

    [Theory]
    [InlineData(false, GiftType.Avatar)]
    [InlineData(true, GiftType.Chest)]
    public void ATakenStepShowsWhatItHasBrought(bool hadPortrait, GiftType brought)
    {
        const int Portrait = 106;
        life.economy.events[0].road!.steps[0].free = [new Avatar { id = Portrait }];
        life.economy.events[0].road!.steps[0].again = [new Chest { kind = ChestKind.Trunk }];
        if (hadPortrait) life.Change(person => person.avatars.Add(Portrait));
        life.PassDays(1);
        life.Win(2);
        Take(0);
        Assert.Equal(ErrorCode.ALREADY_HAVE, Refuse(0));
        Assert.Equal([0], progress!.freeTaken!); // the game offers all other steps
        Assert.Equal((int)brought, life.FindEvent(Number)!.steps![0].cargoFree!.type);
    }

    [Fact]
    public void WhatWasNotTakenIsCreditedOnceWhenItIsOver()
    {
        life.PassDays(1);
        life.Win(2);
        life.PassDays(7);
        life.Play(); // too late to count
        Assert.Equal(20, progress!.points);
        var gems = life[Currency.Gems];
        life.PassDays(2);
        Assert.Equal(gems + 10, life[Currency.Gems]);

        // after a year of 52 weeks the event returns, with new progress
        life.PassDays(52 * 7 - 8);
        Assert.Equal((2, 0), (progress!.phase, progress.points));
        Assert.Equal(gems + 10, life[Currency.Gems]);
    }

    [Fact]
    public void VictoriesBringTokensForItsGoodsAndTheLastOnesBecomeGold()
    {
        life.economy.events[0].matches!.tokens = 2;
        life.economy.events[0].goods = [new() { tokens = 3, reward = [new Gems { count = 6 }], most = 2 },
            new() { tokens = 100, reward = [new Gems { count = 1 }] }];
        life.PassDays(1);
        life.Win(5);
        life.Play(won: false);
        Assert.Equal(10, progress!.tokens);

        var gems = life[Currency.Gems];
        var goods = life.FindEvent(Number)!.goods!;
        Buy();
        life.PassDays(7); // the remaining tokens can still be spent
        Buy();
        Assert.Equal((gems + 12, 4), (life[Currency.Gems], progress!.tokens));
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = goods[0].id }));
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = goods[1].id }));

        life.PassDays(2);
        var end = life.player.Call(Calls.Profile.Get, new ProfileRequestTO()).drops!.Single(drop => drop.eventEnd != null);
        Assert.Equal((2, 2, 4), (end.eventEnd!.reached, end.eventEnd.steps, end.eventEnd.tokens));
        Assert.Equal(4 * life.economy.worth.GetGold(new EventTokens { count = 1 }),
            end.slots!.Single(cargo => cargo.currency.clientId == (int)Currency.Gold).currency.count);

        void Buy() => life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = goods[0].id });
    }

    [Fact]
    public void SomeGoodsComeAgainInTheSecondWeek()
    {
        (life.economy.events[0].days, life.economy.events[0].goods) = (14, [new() { reward = [new Gems { count = 6 }], most = 1, weekly = true }]);
        life.PassDays(1);
        foreach (var days in new[] { 7, 7 })
        {
            var goods = life.FindEvent(Number)!.goods![0];
            life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = goods.id });
            Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = goods.id }));
            life.PassDays(days);
        }
        Assert.True(life.FindEvent(Number)!.goods![0].isSold); // after the end nothing is restocked
    }

    /// <summary>Passes of seasons and events count equally.</summary>
    [Fact]
    public void EachFurtherPassBringsTheNextGiftAndThenTheLastOneAgain()
    {
        life.economy.seasonPass.gifts = [[new Gems { count = 1000 }], [new Gems { count = 100 }]];
        life.economy.events[0].weeks = [9, 12, 15];
        life.PassDays(1);
        var gems = life[Currency.Gems];
        foreach (var sum in new[] { 1000, 1100, 1200 })
        {
            life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = 4000 + Number });
            Assert.Equal(gems + sum, life[Currency.Gems]);
            life.PassDays(21);
        }
        Assert.All(life.profile.challenges!.strike!.rewards!, gift => Assert.True(gift.isCollected));
    }

    /// <summary>"King of the hill" also counts when it comes as a surprise. The event's own battles give separate points.</summary>
    [Fact]
    public void EachEventCountsWhatItNames()
    {
        var matches = life.economy.events[0].matches!;
        (matches.win, matches.defeat, matches.newWinner, matches.counts, matches.kind) = (0, 0, 5, [Key.PointsCatched, Key.PointsCatchedTower],
            BattleType.KingOfTheHill);
        life.PassDays(1);
        var counts = new float[PlayerStatistic.KeysCount];
        (counts[(int)Key.PointsCatched], counts[(int)Key.PointsCatchedTower], counts[(int)Key.AttackCount]) = (3, 1, 20);

        Assert.Equal([0, 9, 13, 17, 26], [Fight(BattleType.Rating, 1), Fight(BattleType.KingOfTheHill, 1), Fight(BattleType.KingOfTheHill, 1),
            Fight(BattleType.KingOfTheHill, 2, won: false), Fight(BattleType.KingOfTheHill, 2)]);
        Assert.Equal([30, 30], new[] { BattleType.Rating, BattleType.Challenge }.Select(type => Fight(type, 1, mode: ModType.KingOfTheHill)));

        int Fight(BattleType type, int hero, bool won = true, ModType mode = ModType.Conquest)
        {
            life.Settle(new()
            {
                matchId = ++number, matcher = (int)type, winMode = (int)mode, conditions = type == BattleType.Challenge ? Number : 0,
                startBattleTime = life.now - 240_000, endBattleTime = life.now,
                players = [new() { userInfo = new() { userId = life.player.id }, heroClientId = hero, win = won, values = counts }],
            });
            return progress!.points;
        }
    }

    /// <param name="before">The number of matches before the event begins. The player needs many days for each.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void NewcomersHaveAnEventOfTheirOwnFromACertainMatchOn(int before)
    {
        life.economy.events[0].weeks = [];
        (life.economy.events[0].forNewcomers, life.economy.events[0].fromMatches) = (true, before);
        life.economy.events[0].farewell = [new Gems { count = 33 }];
        for (var match = 0; match < before; match++)
        {
            life.PassDays(20);
            life.Play();
        }
        life.PassDays(20);
        Assert.Null(progress);
        life.Play(won: false);
        Assert.Equal((2, 4), (progress!.phase, progress.points));
        life.PassDays(6);
        life.Play();
        Assert.Equal((2, 14), (progress!.phase, progress.points));
        life.PassDays(1);
        Assert.Equal(3, progress!.phase);
        life.Change(person => person.events[0].freeTaken = [0, 1]); // no rewards are left there
        life.PassDays(400);
        Assert.Equal(33, Life.Count(life.profile.drops!.Single(drop => drop.eventEnd != null), Currency.Gems));
        life.Play();
        Assert.Null(progress);
    }

    /// <summary>The event of newcomers has once begun with the first match.</summary>
    [Fact]
    public void PlayersOfEarlierVersionsKeepTheirFirstEvent()
    {
        life.economy.events[0].weeks = [];
        (life.economy.events[0].forNewcomers, life.economy.events[0].fromMatches) = (true, 2);
        life.Change(person => person.featureSchedule = 0);
        life.Play();
        Assert.Equal(2, progress!.phase);
        life.PassDays(20);
        life.Win(3);
        Assert.Null(progress);
    }

    [Fact]
    public void WhoeverHasThePassCanBuyTheNextStep()
    {
        life.economy.events[0].stepsAhead = new() { steps = 1, price = [new Gems { count = 5 }] };
        life.PassDays(1);
        life.Play(won: false);
        Assert.Null(life.FindEvent(Number)!.stepsAhead);
        life.Do(context => context.Buy(4000 + Number));
        foreach (var points in new[] { 18, 24 })
        {
            var gems = life[Currency.Gems];
            var steps = life.FindEvent(Number)!.stepsAhead!.id;
            life.Do(context => context.Buy(steps));
            Assert.Equal((points, gems - 5), (progress!.points, life[Currency.Gems]));
        }
        Assert.Null(life.FindEvent(Number)!.stepsAhead);
    }

    /// <summary>Each pack is available while the road has at least that many steps left.</summary>
    [Fact]
    public void SeveralStepsAtOnceCostLess()
    {
        life.economy.events[0].stepsAhead = new()
        {
            steps = 1, price = [new Gems { count = 5 }],
            packs = [new() { steps = 2, price = [new Gems { count = 8 }] }, new() { steps = 9, price = [new Gems { count = 9 }] }],
        };
        life.PassDays(1);
        life.Play(won: false);
        life.Do(context => context.Buy(4000 + Number));
        var (gems, pack) = (life[Currency.Gems], Assert.Single(life.FindEvent(Number)!.stepPacks!));
        Assert.Equal((2, 10), (pack.levels, pack.oldPrice![0].currency.count));
        life.Do(context => context.Buy(pack.id));
        Assert.Equal((24, gems - 8), (progress!.points, life[Currency.Gems]));
        Assert.Empty(life.FindEvent(Number)!.stepPacks!);
    }

    /// <summary>The offer is for players who are at least halfway along the road, but not yet at its end.</summary>
    [Theory]
    [InlineData(13, false)]
    [InlineData(14, true)]
    [InlineData(20, false)]
    public void TheLastDaysOfferTheRemainingSteps(int points, bool isOffered)
    {
        life.PassDays(1);
        var firstDay = progress!.seasonId;
        life.Change(person => person.GetProgress(new(life.economy.events[0], firstDay)).passPoints = points);
        life.PassDays(4);
        Assert.Null(Find());
        life.PassDays(1);
        Assert.Equal(isOffered, Find() != null);
        if (!isOffered) return;
        life.Change(person => person.balance[Currency.Gems] = 100);
        var steps = Find()!;
        Assert.Equal(1, steps.levels); // the road has no more steps
        life.Do(context => context.Buy(steps.id));
        Assert.Equal(20, progress!.points);
        life.PassDays(2);
        Assert.Null(Find());

        ProductTO? Find() => life.GetProducts(MarketSection.Offers).FirstOrDefault(product
            => Array.Exists(product.content!, thing => thing.type == (int)GiftType.ChallengePoint));
    }

    [Fact]
    public void APassCanBringStepsAlong()
    {
        var rules = life.economy.events[0];
        rules.passWithLevels = new() { levels = 1, price = [new Gems { count = 20 }] };
        rules.stepsAhead = new() { steps = 2, price = [new Gems { count = 50 }] };
        life.Change(person => person.balance[Currency.Gems] = 20);
        life.PassDays(1);
        life.Play(won: false);
        var pass = life.FindEvent(Number)!.passWithLevels!;
        Assert.Equal(25, Assert.Single(pass.oldPrice!).currency.count); // the pass itself costs nothing here
        life.Do(context => context.Buy(pass.id));
        Assert.Equal((1, 18, true, 0), (progress!.level, progress.points, progress.hasPass, life[Currency.Gems]));
        Assert.Throws<RefusedException>(() => life.Do(context => context.Buy(pass.id)));
    }

    [Fact]
    public void APassBringsTokensAtOnceAndWithEachVictory()
    {
        var rules = life.economy.events[0];
        (rules.tokensWithPass, rules.matches!.tokens, rules.matches.passTokens) = (10, 1, 2);
        life.PassDays(1);
        life.Win(1);
        var described = life.FindEvent(Number)!;
        Assert.Equal((1, 10, 2), (progress!.tokens, described.passBuyTokensNow, described.passBuyTokens));
        life.Do(context => context.Buy(described.pass!.id));
        Assert.Equal(11, progress!.tokens);
        life.Win(1);
        life.Play(won: false);
        Assert.Equal(14, progress!.tokens);
    }

    [Theory]
    [InlineData(10, 2)]
    [InlineData(12, 0)]
    public void TokensStayOnlyIfItBeginsAnewBeforeItIsGone(int next, int tokens)
    {
        life.economy.events[0].matches!.tokens = 2;
        life.economy.events[0].weeks = [9, next];
        life.PassDays(1);
        life.Play();
        life.PassDays((next - 9) * 7 + 3); // the player returns during the event's next run
        Assert.Equal((2, tokens), (progress!.phase, progress.tokens));
        life.PassDays(14); // without a battle
        life.Do(context => Assert.Empty(context.person.eventTokens));
    }

    /// <summary>Otherwise a friend could help a player through an event by always leaving their matches at once.</summary>
    [Fact]
    public void AnOpponentWhoLeavesAtOnceGivesNoEventPoints()
    {
        life.economy.events[0].matches!.tokens = 2;
        life.PassDays(1);
        life.Settle(new()
        {
            matchId = 5,
            startBattleTime = life.now - 20_000,
            endBattleTime = life.now,
            players =
            [
                new() { userInfo = new() { userId = life.player.id }, heroClientId = 1, win = true },
                new() { userInfo = new() { userId = 5 }, heroClientId = 1, status = (int)DefeatStatus.Surrender },
            ],
        });
        Assert.Equal((4, 0), (progress!.points, progress.tokens));
    }

    private void Take(int step, bool withPass = false) => life.player.Call(Calls.Events.TakeStep, Claim(step, withPass));

    private ErrorCode Refuse(int step, bool withPass = false) => life.player.Fail(Calls.Events.TakeStep, Claim(step, withPass));

    private static TakeChallengeStepCargoTO Claim(int step, bool withPass) => new() { challengeId = Number, stepIndex = [step], pass = withPass };
}
