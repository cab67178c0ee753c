using Server.Economy;
using Server.People;
using Server.Store;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;

namespace Server.Tests.People;

/// <summary>Tests the weekly leagues in which heroes compete with others of their kind.</summary>
[Trait("Store", "any")]
public sealed class HeroLeagueTests
{
    private const long Hour = 60 * 60 * 1000;

    private readonly PlayerSimulation simulation = new();

    private HeroLeagues rules => simulation.economy.heroLeagues;

    private HeroLeagueTO league => See(simulation);

    private HeroLeagueTO.ParticipantUserInfoTO? me => league.GetParticipant(simulation.player.id);

    /// <summary>Lets a player win until their next match is the first one that counts for hero leagues.</summary>
    private static void Open(PlayerSimulation simulation) => simulation.Win(simulation.economy.start.Find(FeatureId.HeroLeagues)!.matches - 1);

    private static HeroLeagueTO See(PlayerSimulation simulation)
        => simulation.player.Call(Calls.Leagues.GetHeroLeague, new BattleDropRequestTO { heroId = 1 });

    [Fact]
    public void WinStreakGivesExtraTokensWhichAreKeptInAHigherLeague()
    {
        simulation.Change(person => person.heroes[0].eloRating = 50);
        Open(simulation);
        Assert.Null(me);
        simulation.Play(won: false);
        var drops = Enumerable.Range(0, 5).Select(_ => simulation.Play()).ToArray();
        Assert.Equal([(30, 0), (30, 5), (30, 10), (30, 15), (30, 20)],
            drops.Select(drop => (drop.heroLeagueTokensDetails!.tokensBase, drop.heroLeagueTokensDetails.tokensWinStreak)));
        Assert.Equal(drops[3].heroLeague!.leagueId + 1, league.leagueId);
        Assert.Equal((drops[3].heroLeague!.leagueId, 155, 4),
            (drops[4].before!.heroLeague!.leagueId, drops[4].before!.heroLeague!.tokens, drops[4].before!.heroLeague!.winStreak));
        Assert.Equal((205, 5, 5), (me!.tokens, league.wins, league.currentWinStreak));
        Assert.Equal((false, true), (drops[3].heroLeague!.GetParticipant(simulation.player.id)!.promoted, me.promoted));
        Assert.Equal(rules.places, league.participants!.Length);
    }

    [Theory]
    [InlineData(BattleType.Custom, 240)]
    [InlineData(BattleType.Campaign, 240)]
    [InlineData(BattleType.Rating, 1)] // and the opponent has left
    public void CustomCampaignAndAbortedMatchesDoNotCount(BattleType type, int seconds)
    {
        Open(simulation);
        simulation.Win(2);
        simulation.Play(won: false);
        var before = me!.tokens;
        var drop = simulation.Settle(new()
        {
            matchId = 1000,
            matcher = (int)type,
            startBattleTime = simulation.now - seconds * 1000,
            endBattleTime = simulation.now,
            players =
            [
                new() { userInfo = new() { userId = simulation.player.id }, heroClientId = 1, win = true },
                new() { userInfo = new() { userId = 5 }, heroClientId = 2, status = (int)VL2.Gameplay.Battle.Results.DefeatStatus.Surrender },
            ],
        });
        Assert.Equal(before, me!.tokens);
        Assert.Equal(0, drop.heroLeague?.saveStreakCounter ?? 0); // only the defeat before it can be cancelled
    }

    /// <summary>A victory over seven opponents is worth more than one in a duel. Partners make it easier again.</summary>
    [Theory]
    [InlineData(8, Mode.FFA, true, 30)]
    [InlineData(8, Mode.FFA, false, 0)]
    [InlineData(4, Mode.COOP, true, 0)]
    public void AVictoryOverManyBringsMoreTokens(int players, Mode mode, bool won, int expected)
    {
        Open(simulation);
        var drop = simulation.Settle(new()
        {
            matchId = 1000,
            matcher = (int)BattleType.BattleRoyal,
            mode = (int)mode,
            startBattleTime = simulation.now - 240_000,
            endBattleTime = simulation.now,
            players = [.. Enumerable.Range(0, players).Select(place => new HistoryListTO.HistoryItem.Player
            {
                userInfo = new() { userId = place == 0 ? simulation.player.id : -place }, heroClientId = 1 + place, win = (place == 0) == won,
                status = (int)(place == 0 == won ? DefeatStatus.None : DefeatStatus.Lose),
            })],
        });
        Assert.Equal(expected, drop.heroLeagueTokensDetails!.tokensWinMode);
        Assert.Equal(expected + (won ? rules.winTokens : rules.defeatTokens), me!.tokens);
    }

    [Fact]
    public void PlayersShareAHeroLeagueTableUntilItIsFull()
    {
        rules.places = 2;
        rules.prizes = [new() { place = 2, reward = [new Gold { count = 10 }] }];
        PlayerSimulation[] people = [simulation, new(simulation), new(simulation)];
        foreach (var person in people)
        {
            Open(person);
            person.Play(won: false);
        }
        Assert.Equal(people[..2].Select(person => person.player.id).Order(), league.participants!.Select(other => other.userId).Order());
        Assert.Equal([people[2].player.id, -1], See(people[2]).participants!.Select(other => other.userId).Order().Reverse());

        people[1].player.Do(Calls.Profile.Delete);
        Assert.DoesNotContain(people[1].player.id, league.participants!.Select(other => other.userId));
    }

    [Fact]
    public void WeeklyPrizeIsGivenOnceEvenAfterALongAbsence()
    {
        Open(simulation);
        simulation.Win(3);
        simulation.now += 6 * 24 * Hour;
        var last = me!;
        simulation.PassDays(20);
        var (gold, end) = (simulation[Currency.Gold], league.previousLeagueInfo!);
        Assert.Null(me);
        Assert.Equal(last.tokens, end.tokens);
        Assert.InRange(end.position, last.position, rules.places);
        var drop = Assert.Single(simulation.player.Call(Calls.Leagues.TakeForSeasonEnd, new SeasonHeroRewardTO()).drops!);
        Assert.Equal(end.cargoes!.Sum(cargo => cargo.currency.clientId == (int)Currency.Gold ? cargo.currency.count : 0),
            PlayerSimulation.Count(drop, Currency.Gold));
        Assert.Empty(simulation.player.Call(Calls.Leagues.TakeForSeasonEnd, new SeasonHeroRewardTO()).drops!);
        Assert.Equal(gold + PlayerSimulation.Count(drop, Currency.Gold), simulation[Currency.Gold]);

        simulation.PassDays(7); // without a match there is no place
        Assert.Null(league.previousLeagueInfo);
    }

    [Theory]
    [InlineData(7, false)]
    [InlineData(28, true)]
    public void ResultSaysWhetherANewSeasonLoweredTheLeague(int days, bool isOfLastSeason)
    {
        Open(simulation);
        simulation.Change(person => person.heroes[0].eloRating = 300);
        simulation.Play();
        simulation.PassDays(days);
        var end = league.previousLeagueInfo!;
        Assert.Equal((isOfLastSeason, isOfLastSeason), (end.isOfLastSeason, league.leagueId < end.leagueId));
    }

    [Fact]
    public void WinStreakCanBeSavedOnceAfterADefeat()
    {
        Open(simulation);
        simulation.Play(won: false);
        simulation.Win(3);
        var first = simulation.Play(won: false);
        simulation.Change(person => person.balance[Currency.Gems] = 10);
        Assert.Equal((0, 3), (first.heroLeague!.currentWinStreak, first.heroLeague.saveStreakCounter));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Leagues.BuyWinStreak, Keep(match: 1)));
        simulation.player.Do(Calls.Leagues.BuyWinStreak, Keep(LastMatch()));
        Assert.Equal((3, 10 - first.heroLeague.saveWinStreakCost), (league.currentWinStreak, simulation[Currency.Gems]));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Leagues.BuyWinStreak, Keep(LastMatch())));

        simulation.Play();
        Assert.Equal(0, simulation.Play(won: false).heroLeague!.saveStreakCounter);
        simulation.Win(2);
        simulation.Play(won: false);
        simulation.player.Do(Calls.Rewards.TakeFreeUse, new AdVideoTO { srcId = (int)FreeUse.Row, idx = LastMatch(), viewSource = "1" });
        Assert.Equal(2, league.currentWinStreak);

        long LastMatch()
        {
            long last = 0;
            simulation.Change(person => last = person.matches[0]);
            return last;
        }

        HeroLeagueWinStreakRequestTO Keep(long match) => new() { heroId = 1, gameId = match };
    }

    /// <summary>Computer rivals have the week of a player who sleeps at night, and plays a few matches on most days.</summary>
    [Fact]
    public void RivalsAreTheSameForEverybodyAndCanBeBeaten()
    {
        var begin = Calendar.GetBegin(Calendar.GetFirstDay(9, rules.days));
        var tables = Enumerable.Range(0, 100).Select(number => new ContestGroup(9, 1, 0, number)).ToArray();
        var halves = tables.Select(table => Stand(table, 3 * 24 + 12)).ToArray();
        Assert.Equal(halves[5], Stand(tables[5], 3 * 24 + 12));
        Assert.Equal(Stand(tables[5], 21), Stand(tables[5], 27));
        Assert.All(tables.Select(table => Stand(table, 7 * 24)).Zip(halves),
            week => Assert.True(week.First.Sum(seat => seat.tokens) > week.Second.Sum(seat => seat.tokens)));

        // four matches a day, half of them won, give about 600 tokens
        var best = tables.Select(table => Stand(table, 7 * 24)[0].tokens).Order().ElementAt(tables.Length / 2);
        Assert.InRange(best, 450, 600);

        ContestSeat[] Stand(ContestGroup table, int hours)
            => Standings.Get(simulation.player.server, HeroLeague.GetFormat(simulation.economy, week: 9), table, begin + hours * Hour);
    }
}
