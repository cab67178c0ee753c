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

    private readonly PlayerSimulation simulation = new();

    [Fact]
    public void VictoryGivesAllConfiguredRewards()
    {
        var (before, gold) = (simulation.profile, simulation[Currency.Gold]);
        var spoils = simulation.Play();
        var after = simulation.profile;
        var hero = after.heroes![0];
        Assert.Equal((gold + 20, 50, 2, 12, 10, 15),
            (simulation[Currency.Gold], after.exp - before.exp, hero.souls, hero.eloRating, hero.trophyRoad!.points,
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
        simulation.Win(3);
        simulation.Play(type: BattleType.Campaign);
        var gold = simulation[Currency.Gold];
        simulation.Play();
        Assert.Equal((gold + 15, 3, 15),
            (simulation[Currency.Gold], simulation.profile.heroes![0].daily!.idx, simulation.profile.heroes[0].daily!.steps!.Sum()));
        simulation.PassDays(1);
        Assert.Equal(0, simulation.profile.heroes![0].daily!.idx);
        gold = simulation[Currency.Gold];
        simulation.Play();
        Assert.Equal((gold + 20, 1), (simulation[Currency.Gold], simulation.profile.heroes[0].daily!.idx));
    }

    [Fact]
    public void DailyHeroBonusIsPaidInGemsOncePerWeek()
    {
        var days = new List<HeroAwardType>();
        for (var day = 0; day < 7; day++)
        {
            var promised = simulation.profile.heroes![0].daily!;
            var won = Enumerable.Range(0, 4).SelectMany(_ => simulation.Play().bonus![0].slots!)
                .Where(thing => thing.currency.clientId == (int)Currency.Gems).Sum(thing => thing.currency.count);
            Assert.Equal(promised.type == (int)HeroAwardType.Gems ? promised.steps!.Sum() : 0, won);
            days.Add((HeroAwardType)promised.type);
            simulation.PassDays(1);
        }
        Assert.Single(days, HeroAwardType.Gems);
    }

    /// <summary>The second place among eight players is a good result.</summary>
    [Theory]
    [InlineData(BattleType.BattleRoyal, 2, 15)]
    [InlineData(BattleType.BattleRoyal, 8, 0)]
    [InlineData(BattleType.FFA1x1x1x1, 2, 0)]
    public void HighPlacesInLargeMatchesGiveExtraGold(BattleType type, int place, int more)
    {
        var gold = simulation[Currency.Gold];
        simulation.Settle(new()
        {
            matchId = 1, matcher = (int)type, startBattleTime = simulation.now - 300_000, endBattleTime = simulation.now,
            players = [new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1, position = place,
            status = (int)DefeatStatus.Lose }],
        });
        Assert.Equal(gold + simulation.economy.matches.defeat.gold + more, simulation[Currency.Gold]);
    }

    /// <summary>The game counts up from the values before the match, so these must not include the match itself.</summary>
    [Fact]
    public void MatchRewardsIncludeTheValuesBeforeTheMatch()
    {
        simulation.Change(person => person.heroes[0].eloRating = 100);
        simulation.Play();
        simulation.Play(won: false);
        var before = simulation.Play().before!;
        var (first, last) = (simulation.economy.matches.win, simulation.economy.matches.defeat);
        Assert.Equal((first.experience + last.experience, first.passPoints + last.passPoints, first.roadPoints + last.roadPoints),
            (before.experience, before.passPoints, before.heroPoints));
        Assert.Equal((108, 112), (before.rating, before.bestRating));
    }

    [Fact]
    public void RankPassGivesExtraPointsOnTheHeroRoad()
    {
        var (missed, before) = (simulation.Play().heroProgress.tokensMissedWithoutPass, simulation.economy.matches.win.roadPoints);
        simulation.Change(person => person.heroes[0].passes = [1]);
        var (gained, win) = (simulation.Play().heroProgress, simulation.economy.matches.win);
        Assert.Equal((win.rankPassPoints, 0), (missed, gained.tokensMissedWithoutPass));
        Assert.Equal((win.roadPoints, win.rankPassPoints), (gained.tokensBase, gained.tokensHeroPass));
        Assert.Equal(before + win.roadPoints + win.rankPassPoints, simulation.Play().before!.heroPoints);
    }

    /// <summary>The game opens the new chest right after the match, and only knows the first of many.</summary>
    [Fact]
    public void NewlyWonChestIsFirstInTheList()
    {
        simulation.Change(person => person.chests = [.. Enumerable.Repeat(ChestKind.Coffer, 30)]);
        var won = simulation.Play().slotChest!;
        Assert.Equal(won.id, simulation.profile.cargoes![0].chest!.id);
        Assert.Equal(won.clientId, simulation.player.Call(Calls.Rewards.OpenCargo, new OpenCargoTO()).drop!.chestId);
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
            simulation.Change(person => person.heroes[0].eloRating = rating);
            var hero = simulation.profile.heroes![0];
            Assert.Equal(change, won ? hero.ratingForVictory : hero.ratingForDefeat);
            simulation.Play(won);
            Assert.Equal(rating + change, simulation.profile.heroes![0].eloRating);
        }
    }

    [Fact]
    public void HeroQualificationEndsAfterFiveRatedMatches()
    {
        simulation.Play();
        simulation.Play(won: false);
        simulation.Play(type: BattleType.Campaign);
        var first = Assert.Single(simulation.profile.qualificationItems!, item => item.heroId == 1);
        Assert.Equal((2, 5), (first.count, first.max));
        simulation.Win(3);
        Assert.DoesNotContain(simulation.profile.qualificationItems!, item => item.heroId == 1);
    }

    /// <summary>The server's owner can decide that defeats cost nothing.</summary>
    [Fact]
    public void PlayersSeeIfDefeatsCostNoRating()
    {
        var economy = EconomyReader.Load();
        economy.ratings.defeat = [];
        var simulation = new PlayerSimulation(economy: economy);
        Assert.Equal(0, simulation.profile.heroes![0].ratingForDefeat);
        Assert.Equal(int.MaxValue, simulation.player.Call(Calls.Leagues.GetRoad, new()).pointsFireproof);
    }

    [Fact]
    public void DefeatGivesACardCopyAndCostsBeginnersNoRating()
    {
        simulation.Play(won: false);
        var profile = simulation.profile;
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
        var before = simulation[Currency.Gold];
        simulation.Play(won: false, type, seconds, reason);
        Assert.Equal(before + gold, simulation[Currency.Gold]);
    }

    /// <summary>Otherwise giving up one battle after the other would give more than playing.</summary>
    [Fact]
    public void EarlySurrendersAreRewardedOnlyAFewTimesADay()
    {
        var before = simulation[Currency.Gold];
        Assert.Equal(60, simulation.profile.spoilsAfterSeconds);
        for (var i = 0; i < 5; i++) simulation.Play(won: false, seconds: 100, reason: DefeatStatus.Surrender);
        Assert.Equal((before + 30, 180), (simulation[Currency.Gold], simulation.profile.spoilsAfterSeconds));
        simulation.Play(won: false, seconds: 200, reason: DefeatStatus.Surrender);
        Assert.Equal(before + 40, simulation[Currency.Gold]);
    }

    /// <summary>Otherwise players could leave every strong opponent, or two of them could take turns at winning.</summary>
    [Fact]
    public void LeavingEarlyCostsRatingAndCompensatesTheOpponentOnceADay()
    {
        var friend = new PlayerSimulation(simulation);
        simulation.Change(person => person.heroes[0].eloRating = 100);
        var (gold, friendsGold) = (simulation[Currency.Gold], friend[Currency.Gold]);
        var match = Leave(number: 5);
        Assert.Equal((-4, 0), (simulation.Settle(match).ratingProgress.totalCups, friend.Settle(match).ratingProgress.totalCups));
        Assert.Equal((96, gold, 0), (simulation.profile.heroes![0].eloRating, simulation[Currency.Gold], friend.profile.cargoes!.Length));
        Assert.Equal(friendsGold + 10, friend[Currency.Gold]);
        friend.Settle(Leave(number: 6));
        Assert.Equal(friendsGold + 10, friend[Currency.Gold]);
        simulation.PassDays(1); // for both players
        friendsGold = friend[Currency.Gold];
        friend.Settle(Leave(number: 7));
        Assert.Equal(friendsGold + 10, friend[Currency.Gold]);

        HistoryListTO.HistoryItem Leave(int number) => new()
        {
            matchId = number,
            endBattleTime = 20_000,
            players =
            [
                new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1, isRated = true, status = (int)DefeatStatus.Surrender },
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
        simulation.Change(person => person.heroes[0].eloRating = 100);
        var before = simulation[Currency.Gold];
        var counts = new float[PlayerStatistic.KeysCount];
        counts[(int)PlayerStatistic.Key.AttackCount] = attacks;
        var drop = simulation.Settle(new()
        {
            matchId = 5,
            endBattleTime = 120_000,
            players =
            [
                new()
                {
                    userInfo = new() { userId = simulation.player.id }, heroClientId = 1, isRated = true, values = counts,
                    win = won, status = (int)(won ? DefeatStatus.None : DefeatStatus.Lose),
                },
                new() { userInfo = new() { userId = other }, status = (int)(hasOtherLeft ? DefeatStatus.Disconnect : DefeatStatus.Lose) },
            ],
        });
        Assert.Equal((gold, rating), (simulation[Currency.Gold] - before, drop.ratingProgress.totalCups));
    }

    [Fact]
    public void HeroUnlockedByLevelIsReportedOnce()
    {
        simulation.Open(FeatureId.PlayerLevel);
        simulation.Win(4);
        var profile = simulation.profile;
        Assert.Equal([1, 2, 3], profile.heroes!.Select(hero => hero.clientId));
        Assert.Equal([3], Assert.Single(profile.drops!).slots!.Select(cargo => cargo.hero?.heroId).OfType<int>());
        Assert.Equal((100, 2, 10), Assert.Single(profile.levelUps!) is var level ? (level.gold, level.gems, level.runes) : default);
        Assert.Empty(simulation.profile.levelUps!);
        Assert.Empty(simulation.profile.drops!);
    }

    /// <summary>Ids of news that weren't delivered yet may be used for later news.</summary>
    [Fact]
    public void UndeliveredNewsCantBeMarkedAsSeen()
    {
        simulation.Open(FeatureId.PlayerLevel);
        simulation.Win(4);
        simulation.player.Do(Calls.Rewards.ConfirmNews, new SeenNewsTO { ids = [0, 1, 2, 3] });
        Assert.Equal((1, 1), simulation.profile is var profile ? (profile.levelUps!.Length, profile.drops!.Length) : default);
    }

    [Fact]
    public void AllRewardsOfANewLevelAreReported()
    {
        simulation.Open(FeatureId.PlayerLevel);
        simulation.economy.levels.rewards[1].Add(new Border { id = 9 });
        simulation.Win(4);
        var profile = simulation.profile;
        Assert.Equal(100, Assert.Single(profile.levelUps!).gold);
        Assert.Equal(9, Assert.Single(profile.drops![0].slots!).border!.id);
    }

    [Fact]
    public void EachDayAnotherMatchTypeGivesMoreGold()
    {
        var days = new HashSet<int>();
        for (var day = 0; day < 5; day++)
        {
            var marked = Assert.Single(simulation.profile.regimes!.group2!, mode => mode.dailyMode);
            var richest = simulation.economy.modes.all.MaxBy(mode =>
                // a new rank of the hero gives an additional reward
                simulation.Play(type: mode.type).bonus![0].slots!.Sum(cargo => cargo.currency.count))!;
            Assert.Equal((marked.clientId, 16 * 60 * 60), (richest.clientId, marked.seconds));
            days.Add(marked.clientId);
            simulation.PassDays(1);
        }
        Assert.Equal([2, 3, 4, 5, 6], days.Order());
    }

    /// <summary>The player was promised more gold when they chose the match.</summary>
    [Fact]
    public void DailyMatchTypeBonusDependsOnTheStartOfTheMatch()
    {
        var marked = simulation.profile.regimes!.group2!.Single(mode => mode.dailyMode);
        var type = simulation.economy.modes.all.Single(mode => mode.clientId == marked.clientId).type;
        simulation.now += (marked.seconds + 60) * 1000L;
        var gold = simulation[Currency.Gold];
        simulation.Play(type: type, seconds: 240);
        Assert.Equal(gold + 30, simulation[Currency.Gold]);
        simulation.Play(type: type, seconds: 30);
        Assert.Equal(gold + 50, simulation[Currency.Gold]);
    }

    [Fact]
    public void MatchSettledTwiceIsRewardedOnce()
    {
        var gold = simulation[Currency.Gold];
        var match = new HistoryListTO.HistoryItem
        {
            matchId = 7, players = [new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1 }],
        };
        for (var i = 0; i < 2; i++) simulation.Settle(match);
        Assert.Equal(gold + 10, simulation[Currency.Gold]);
    }

    /// <summary>Players can continue on any server, which has to know whom and which map they have just met.</summary>
    [Fact]
    public void TheLastOpponentsAndMapsAreKnownToAllServers()
    {
        simulation.Settle(new()
        {
            matchId = 7, mapId = 2,
            players =
            [
                new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1 },
                new() { userInfo = new() { userId = Computer, name = "Elmo" }, heroClientId = 3 },
            ],
        });
        var seen = simulation.player.server.matches.ReadSeeker(simulation.player.id, new() { exact = RulesHash.Current })!.justSeen;
        Assert.Equal((2, "Elmo", 3), (seen.map, seen.names.Single(), seen.heroes.Single()));
    }

    [Fact]
    public void SoulsNeverLevelUpAHeroByThemselves()
    {
        simulation.Change(person => person.heroes[0].souls = 9);
        simulation.Play();
        Assert.Equal((1, 11), (simulation.profile.heroes![0].level, simulation.profile.heroes![0].souls));
    }

    [Fact]
    public void UselessSoulsBecomeGold()
    {
        simulation.Change(person => person.heroes.ForEach(hero => hero.level = simulation.economy.heroes.topLevel));
        var gold = simulation[Currency.Gold];
        simulation.Play();
        Assert.Equal(gold + 20 + simulation.economy.worth.GetGold(new Souls { count = 2 }), simulation[Currency.Gold]);
    }
}
