using Server.Battles.Matchmaking;
using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace Server.Tests.People;

public sealed class MatchRewardsTests
{
    private const long Computer = -1;

    private readonly Life life = new();

    [Fact]
    public void AWinBringsAllThatTheTablesPromise()
    {
        var (before, gold) = (life.profile, life[Currency.Gold]);
        var spoils = life.Play();
        var after = life.profile;
        var hero = after.heroes![0];
        Assert.Equal((gold + 20, 50, 2, 12, 10, 15),
            (life[Currency.Gold], after.exp - before.exp, hero.souls, hero.eloRating, hero.trophyRoad!.points,
            after.challenges!.items![0].points));
        Assert.Equal((1, 1, 1),
            (after.stat!.total!.total.gameCount, after.stat.total.total.victoryCount, hero.stat!.total!.total.playersVictorySeries));
        Assert.Equal(11, after.cargoes![0].chest!.id);
        Assert.Equal((12, 11, 50), (spoils.ratingProgress.totalCups, spoils.slotChest!.id, spoils.experience));
    }

    /// <summary>The first victories with each hero give more, which makes it worth playing several heroes. Campaigns have separate rewards.</summary>
    [Fact]
    public void AHerosFirstVictoriesOfADayBringMore()
    {
        life.Win(3);
        life.Play(type: BattleType.Campaign);
        var gold = life[Currency.Gold];
        life.Play();
        Assert.Equal((gold + 15, 3, 15), (life[Currency.Gold], life.profile.heroes![0].daily!.idx, life.profile.heroes[0].daily!.steps!.Sum()));
        life.PassDays(1);
        Assert.Equal(0, life.profile.heroes![0].daily!.idx);
        gold = life[Currency.Gold];
        life.Play();
        Assert.Equal((gold + 20, 1), (life[Currency.Gold], life.profile.heroes[0].daily!.idx));
    }

    [Fact]
    public void EachHeroHasADayOnWhichTheseBringGems()
    {
        var days = new List<HeroAwardType>();
        for (var day = 0; day < 7; day++)
        {
            var promised = life.profile.heroes![0].daily!;
            var won = Enumerable.Range(0, 4).SelectMany(_ => life.Play().bonus![0].slots!)
                .Where(thing => thing.currency.clientId == (int)Currency.Gems).Sum(thing => thing.currency.count);
            Assert.Equal(promised.type == (int)HeroAwardType.Gems ? promised.steps!.Sum() : 0, won);
            days.Add((HeroAwardType)promised.type);
            life.PassDays(1);
        }
        Assert.Single(days, HeroAwardType.Gems);
    }

    /// <summary>The second place among eight players is a good result.</summary>
    [Theory]
    [InlineData(BattleType.BattleRoyal, 2, 15)]
    [InlineData(BattleType.BattleRoyal, 8, 0)]
    [InlineData(BattleType.FFA1x1x1x1, 2, 0)]
    public void AgainstManyAlsoTheNextPlacesBringGold(BattleType type, int place, int more)
    {
        var gold = life[Currency.Gold];
        life.Settle(new()
        {
            matchId = 1, matcher = (int)type, startBattleTime = life.now - 300_000, endBattleTime = life.now,
            players = [new() { userInfo = new() { userId = life.player.id }, heroClientId = 1, position = place, status = (int)DefeatStatus.Lose }],
        });
        Assert.Equal(gold + life.economy.matches.defeat.gold + more, life[Currency.Gold]);
    }

    /// <summary>The game counts up from the values before the match, so these must not include the match itself.</summary>
    [Fact]
    public void EachMatchTellsWhereItHasBegun()
    {
        life.Change(person => person.heroes[0].eloRating = 100);
        life.Play();
        life.Play(won: false);
        var before = life.Play().before!;
        var (first, last) = (life.economy.matches.win, life.economy.matches.defeat);
        Assert.Equal((first.experience + last.experience, first.passPoints + last.passPoints, first.roadPoints + last.roadPoints),
            (before.experience, before.passPoints, before.heroPoints));
        Assert.Equal((108, 112), (before.rating, before.bestRating));
    }

    [Fact]
    public void ThePassOfARankLeadsTheHeroFurther()
    {
        var (missed, before) = (life.Play().heroProgress.tokensMissedWithoutPass, life.economy.matches.win.roadPoints);
        life.Change(person => person.heroes[0].passes = [1]);
        var (gained, win) = (life.Play().heroProgress, life.economy.matches.win);
        Assert.Equal((win.rankPassPoints, 0), (missed, gained.tokensMissedWithoutPass));
        Assert.Equal((win.roadPoints, win.rankPassPoints), (gained.tokensBase, gained.tokensHeroPass));
        Assert.Equal(before + win.roadPoints + win.rankPassPoints, life.Play().before!.heroPoints);
    }

    /// <summary>The game opens the new chest right after the match, and only knows the first of many.</summary>
    [Fact]
    public void TheChestThatWasJustWonIsTheFirstHoweverManyWait()
    {
        life.Change(person => person.chests = [.. Enumerable.Repeat(ChestKind.Coffer, 30)]);
        var won = life.Play().slotChest!;
        Assert.Equal(won.id, life.profile.cargoes![0].chest!.id);
        Assert.Equal(won.clientId, life.player.Call(Calls.Rewards.OpenCargo, new IdTO()).drop!.chestId);
    }

    /// <summary>Players can see before a match how a victory and a defeat would change their rating.</summary>
    [Theory]
    [InlineData(0, 12, 0)]
    [InlineData(50, 12, -4)]
    [InlineData(299, 12, -8)]
    [InlineData(300, 12, -12)]
    public void ThePossibleRatingChangesAreKnownBeforeAMatch(int rating, int forVictory, int forDefeat)
    {
        foreach (var (won, change) in new[] { (true, forVictory), (false, forDefeat) })
        {
            life.Change(person => person.heroes[0].eloRating = rating);
            var hero = life.profile.heroes![0];
            Assert.Equal(change, won ? hero.ratingForVictory : hero.ratingForDefeat);
            life.Play(won);
            Assert.Equal(rating + change, life.profile.heroes![0].eloRating);
        }
    }

    [Fact]
    public void AHerosFirstRatedMatchesAreCountedUntilTheySayEnough()
    {
        life.Play();
        life.Play(won: false);
        life.Play(type: BattleType.Campaign);
        var first = Assert.Single(life.profile.qualificationItems!, item => item.heroId == 1);
        Assert.Equal((2, 5), (first.count, first.max));
        life.Win(3);
        Assert.DoesNotContain(life.profile.qualificationItems!, item => item.heroId == 1);
    }

    /// <summary>The server's owner can decide that defeats cost nothing.</summary>
    [Fact]
    public void PlayersSeeIfDefeatsCostNoRating()
    {
        var economy = EconomyReader.Load();
        economy.ratings.defeat = [];
        var life = new Life(economy: economy);
        Assert.Equal(0, life.profile.heroes![0].ratingForDefeat);
        Assert.Equal(int.MaxValue, life.player.Call(Calls.Leagues.GetRoad, new()).pointsFireproof);
    }

    [Fact]
    public void ADefeatBringsACopyOfACardFromTheDeckAndTakesNothingFromTheWeak()
    {
        life.Play(won: false);
        var profile = life.profile;
        Assert.Equal((1, 0), (profile.skills!.Sum(card => card.cards), profile.heroes![0].eloRating));
        Assert.Contains(profile.skills!.First(card => card.cards > 0).clientId, new[] { 1, 9, 11, 13 });
        Assert.Empty(profile.cargoes!);
    }

    [Theory]
    [InlineData(BattleType.Custom, 600, DefeatStatus.Lose, 0)]
    [InlineData(BattleType.Unranked, 59, DefeatStatus.Surrender, 0)]
    [InlineData(BattleType.Unranked, 60, DefeatStatus.Surrender, 10)]
    [InlineData(BattleType.Campaign, 5, DefeatStatus.Lose, 10)]
    public void AMatchCountsWhenItIsFoughtOutOrOldEnough(BattleType type, int seconds, DefeatStatus reason, int gold)
    {
        var before = life[Currency.Gold];
        life.Play(won: false, type, seconds, reason);
        Assert.Equal(before + gold, life[Currency.Gold]);
    }

    /// <summary>Otherwise giving up one battle after the other would give more than playing.</summary>
    [Fact]
    public void BattlesThatAreGivenUpEarlyBringSomethingOnlyAFewTimesADay()
    {
        var before = life[Currency.Gold];
        Assert.Equal(60, life.profile.spoilsAfterSeconds);
        for (var i = 0; i < 5; i++) life.Play(won: false, seconds: 100, reason: DefeatStatus.Surrender);
        Assert.Equal((before + 30, 180), (life[Currency.Gold], life.profile.spoilsAfterSeconds));
        life.Play(won: false, seconds: 200, reason: DefeatStatus.Surrender);
        Assert.Equal(before + 40, life[Currency.Gold]);
    }

    /// <summary>Otherwise players could leave every strong opponent, or two of them could take turns at winning.</summary>
    [Fact]
    public void LeavingEarlyCostsRatingAndCompensatesTheOpponentOnceADay()
    {
        var friend = new Life(life);
        life.Change(person => person.heroes[0].eloRating = 100);
        var (gold, friendsGold) = (life[Currency.Gold], friend[Currency.Gold]);
        var match = Leave(number: 5);
        Assert.Equal((-4, 0), (life.Settle(match).ratingProgress.totalCups, friend.Settle(match).ratingProgress.totalCups));
        Assert.Equal((96, gold, 0), (life.profile.heroes![0].eloRating, life[Currency.Gold], friend.profile.cargoes!.Length));
        Assert.Equal(friendsGold + 10, friend[Currency.Gold]);
        friend.Settle(Leave(number: 6));
        Assert.Equal(friendsGold + 10, friend[Currency.Gold]);
        life.PassDays(1); // for both players
        friendsGold = friend[Currency.Gold];
        friend.Settle(Leave(number: 7));
        Assert.Equal(friendsGold + 10, friend[Currency.Gold]);

        HistoryListTO.HistoryItem Leave(int number) => new()
        {
            matchId = number,
            endBattleTime = 20_000,
            players =
            [
                new() { userInfo = new() { userId = life.player.id }, heroClientId = 1, isRated = true, status = (int)DefeatStatus.Surrender },
                new() { userInfo = new() { userId = friend.player.id }, heroClientId = 1, isRated = true, win = true },
            ],
        };
    }

    /// <summary>Otherwise an unattended game could lose a match every minute, or two of them could take turns at winning.</summary>
    [Theory]
    [InlineData(0, false, false, 0, -4)]
    [InlineData(1, false, false, 10, -4)]
    [InlineData(0, true, true, 0, 0)]
    [InlineData(1, true, true, 20, 12)]
    [InlineData(0, true, false, 20, 12)]
    [InlineData(0, true, true, 0, 0, Computer)]
    [InlineData(1, true, true, 20, 12, Computer)]
    [InlineData(0, true, false, 20, 12, Computer)]
    public void APlayerWithoutAnyAttackGetsNoReward(int attacks, bool won, bool hasOtherLeft, int gold, int rating, long other = 5)
    {
        life.Change(person => person.heroes[0].eloRating = 100);
        var before = life[Currency.Gold];
        var counts = new float[PlayerStatistic.KeysCount];
        counts[(int)PlayerStatistic.Key.AttackCount] = attacks;
        var drop = life.Settle(new()
        {
            matchId = 5,
            endBattleTime = 120_000,
            players =
            [
                new()
                {
                    userInfo = new() { userId = life.player.id }, heroClientId = 1, isRated = true, values = counts,
                    win = won, status = (int)(won ? DefeatStatus.None : DefeatStatus.Lose),
                },
                new() { userInfo = new() { userId = other }, status = (int)(hasOtherLeft ? DefeatStatus.Disconnect : DefeatStatus.Lose) },
            ],
        });
        Assert.Equal((gold, rating), (life[Currency.Gold] - before, drop.ratingProgress.totalCups));
    }

    [Fact]
    public void HeroesJoinWithExperienceAndTheNewsIsToldOnce()
    {
        life.Open(FeatureId.PlayerLevel);
        life.Win(4);
        var profile = life.profile;
        Assert.Equal([1, 2, 3], profile.heroes!.Select(hero => hero.clientId));
        Assert.Equal([3], Assert.Single(profile.drops!).slots!.Select(cargo => cargo.hero?.heroId).OfType<int>());
        Assert.Equal((100, 2, 10), Assert.Single(profile.levelUps!) is var level ? (level.gold, level.gems, level.runes) : default);
        Assert.Empty(life.profile.levelUps!);
        Assert.Empty(life.profile.drops!);
    }

    /// <summary>Ids of news that weren't delivered yet may be used for later news.</summary>
    [Fact]
    public void UndeliveredNewsCantBeMarkedAsSeen()
    {
        life.Open(FeatureId.PlayerLevel);
        life.Win(4);
        life.player.Do(Calls.Rewards.ConfirmNews, new SeenNewsTO { ids = [0, 1, 2, 3] });
        Assert.Equal((1, 1), life.profile is var profile ? (profile.levelUps!.Length, profile.drops!.Length) : default);
    }

    [Fact]
    public void WhateverANewLevelBringsIsTold()
    {
        life.Open(FeatureId.PlayerLevel);
        life.economy.levels.rewards[1].Add(new Border { id = 9 });
        life.Win(4);
        var profile = life.profile;
        Assert.Equal(100, Assert.Single(profile.levelUps!).gold);
        Assert.Equal(9, Assert.Single(profile.drops![0].slots!).border!.id);
    }

    [Fact]
    public void EachDayAnotherKindOfMatchBringsMore()
    {
        var days = new HashSet<int>();
        for (var day = 0; day < 5; day++)
        {
            var marked = Assert.Single(life.profile.regimes!.group2!, mode => mode.dailyMode);
            var richest = life.economy.modes.all.MaxBy(mode =>
                life.Play(type: mode.type).bonus![0].slots!.Sum(cargo => cargo.currency.count))!; // a new rank of the hero gives an additional reward
            Assert.Equal((marked.clientId, 16 * 60 * 60), (richest.clientId, marked.seconds));
            days.Add(marked.clientId);
            life.PassDays(1);
        }
        Assert.Equal([2, 3, 4, 5, 6], days.Order());
    }

    /// <summary>The player was promised more gold when they chose the match.</summary>
    [Fact]
    public void TheDayOnWhichAMatchBeganDecidesWhetherItBringsMore()
    {
        var marked = life.profile.regimes!.group2!.Single(mode => mode.dailyMode);
        var type = life.economy.modes.all.Single(mode => mode.clientId == marked.clientId).type;
        life.now += (marked.seconds + 60) * 1000L;
        var gold = life[Currency.Gold];
        life.Play(type: type, seconds: 240);
        Assert.Equal(gold + 30, life[Currency.Gold]);
        life.Play(type: type, seconds: 30);
        Assert.Equal(gold + 50, life[Currency.Gold]);
    }

    [Fact]
    public void AMatchThatIsToldTwiceCountsOnce()
    {
        var gold = life[Currency.Gold];
        var match = new HistoryListTO.HistoryItem
        {
            matchId = 7, players = [new() { userInfo = new() { userId = life.player.id }, heroClientId = 1 }],
        };
        for (var i = 0; i < 2; i++) life.Settle(match);
        Assert.Equal(gold + 10, life[Currency.Gold]);
    }

    /// <summary>Players can continue on any server, which has to know whom and which map they have just met.</summary>
    [Fact]
    public void TheLastOpponentsAndMapsAreKnownToAllServers()
    {
        life.Settle(new()
        {
            matchId = 7, mapId = 2,
            players =
            [
                new() { userInfo = new() { userId = life.player.id }, heroClientId = 1 },
                new() { userInfo = new() { userId = Computer, name = "Elmo" }, heroClientId = 3 },
            ],
        });
        var seen = life.player.server.matches.ReadSeeker(life.player.id, new() { exact = RulesHash.Current })!.justSeen;
        Assert.Equal((2, "Elmo", 3), (seen.map, seen.names.Single(), seen.heroes.Single()));
    }

    [Fact]
    public void SoulsNeverLevelUpAHeroByThemselves()
    {
        life.Change(person => person.heroes[0].souls = 9);
        life.Play();
        Assert.Equal((1, 11), (life.profile.heroes![0].level, life.profile.heroes![0].souls));
    }

    [Fact]
    public void WhatNobodyNeedsBecomesGold()
    {
        life.Change(person => person.heroes.ForEach(hero => hero.level = life.economy.heroes.topLevel));
        var gold = life[Currency.Gold];
        life.Play();
        Assert.Equal(gold + 20 + life.economy.worth.GetGold(new Souls { count = 2 }), life[Currency.Gold]);
    }
}
