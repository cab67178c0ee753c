using Server.Battles.Matchmaking;
using Server.Economy;
using Server.People;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.Gameplay.Battle.Results;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.ChallengesResponseTO.ChallengeItemTO.HeroChallengesTO;

namespace Server.Tests.People;

/// <summary>
/// An event that begins on the first day of the test and lasts three days. Each hero has three battles there, whose points pay for rewards.
/// </summary>
public sealed class TrialProgressTests
{
    private const int Number = 900, Hero = 1;

    private readonly PlayerSimulation simulation;

    public TrialProgressTests()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        feature.matches = 0;
        economy.events =
        [
            new Event
            {
                number = Number, name = "Test", weeks = [9], days = 3, pass = [], battle = new() { rules = ["drums"], isEqual = true },
                trials = new() { points = [10, 15, 25], again = [0, 5, 8], victory = 12 },
                graph = new()
                {
                    levels =
                    [
                        new() { nodes = [Reward(10, 1)] },
                        new() { nodes = [Reward(15, 20), Reward(15, 300)] },
                        new() { nodes = [Reward(5, 4000), Reward(5, 50_000, pass: true)] },
                    ],
                },
            },
        ];
        simulation = new PlayerSimulation(economy: economy);
    }

    private ChallengeItemTO rules => simulation.FindEvent(Number)!;

    private HeroChallengeTO trial => Array.Find(rules.heroChallenges!.items!, hero => hero.heroId == Hero)!;

    private int points => Array.Find(simulation.profile.challenges!.items!, item => item.id == Number)!.points;

    private int gems
    {
        get => simulation[Currency.Gems];
        set => simulation.Change(person => person.balance[Currency.Gems] = value);
    }

    [Fact]
    public void EachFurtherTrialVictoryGivesMorePointsButOnlyOnce()
    {
        Assert.Equal([10, 25, 25], [Fight(), Fight(), Fight(won: false)]);
        Assert.Equal((3, 2, 2, 0, 0), (trial.games, trial.wins, trial.taken, trial.resetPriceGems, trial.victoryPriceGems));
        BeginAnew();
        Assert.Equal((0, 0, 2), (trial.games, trial.wins, trial.taken));
        Assert.Equal([25, 25, 50], [Fight(), Fight(), Fight()]);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(Calls.Events.RestartTrials, new ResetHeroChallengeTO { challengeId = Number, heroId = Hero }));
    }

    [Fact]
    public void HeroWithoutTrialBattlesLeftCannotFight()
    {
        Assert.Equal(0, points);
        Assert.True(CanFight(Hero));
        Fight(won: false);
        simulation.Play(won: false, BattleType.Challenge, reason: DefeatStatus.Surrender, conditions: Number); // leaving also counts as a defeat
        simulation.Play(); // another type of match
        Assert.Equal(2, trial.games);
        Fight(won: false);
        Assert.False(CanFight(Hero));
        Assert.True(CanFight(2));
        Assert.Equal((0, 3), (Fight(), trial.games)); // started before the last defeat, but reported later
        BeginAnew();
        Assert.True(CanFight(Hero));
    }

    /// <summary>A player with seven heroes, of whom three start each day. A hero who joins meanwhile is the last one.</summary>
    [Fact]
    public void HeroTrialsOpenDayByDay()
    {
        simulation.economy.events[0].trials!.heroesPerDay = 3;
        simulation.Change(person => person.heroes = [.. Enumerable.Range(1, 7).Select(hero => new OwnedHero { clientId = hero })]);
        Assert.Equal([1, 2, 3], FindOpen());
        Assert.All(rules.heroChallenges!.items!, hero => Assert.Equal(hero.secs == 0, CanFight(hero.heroId)));
        var wait = rules.heroChallenges!.items!.Select(hero => hero.secs).Distinct().ToArray();
        Assert.Equal([0, wait[1], wait[1] + 24 * 60 * 60], wait);
        simulation.PassDays(1);
        simulation.Change(person => person.heroes.Add(new() { clientId = 8 }));
        Assert.Equal([1, 2, 3, 4, 5, 6], FindOpen());
        Assert.False(CanFight(8));
        simulation.PassDays(1);
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8], FindOpen());
        Assert.True(CanFight(8));
    }

    [Fact]
    public void OnlyTheFirstTrialRestartIsFree()
    {
        Lose(2);
        var before = gems;
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(Calls.Events.BuyVictory, new BuyVictoryHeroChallengeTO { challengeId = Number, heroId = Hero }));
        Assert.Equal(5, BeginAnew());
        Assert.Equal(before, gems);

        Lose(2);
        Assert.Equal((5, 12), (trial.resetPriceGems, trial.victoryPriceGems));
        simulation.Change(person => person.events[0].passPoints += 50); // enough for all rewards
        Assert.Equal(0, trial.victoryPriceGems);
        simulation.Change(person => person.events[0].passPoints -= 50);
        gems = 4;
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY,
            Refuse(Calls.Events.RestartTrials, new ResetHeroChallengeTO { challengeId = Number, heroId = Hero }));
        gems = 17;
        Assert.Equal(25 - 10,
            simulation.player.Call(Calls.Events.BuyVictory, new BuyVictoryHeroChallengeTO { challengeId = Number, heroId = Hero }).points);
        Assert.Equal((25, 2, 5), (points, trial.wins, gems));
        Assert.Equal(8, BeginAnew());
        Assert.Equal(0, gems);

        // victories that have already given points aren't sold again
        Fight(won: false);
        Assert.Equal(0, trial.victoryPriceGems);
    }

    [Fact]
    public void ABattleCountsIfItBeganBeforeTheEnd()
    {
        Fight();
        simulation.PassDays(3);
        simulation.now -= 12 * 60 * 60 * 1000 - 60_000; // a minute after midnight
        Assert.Equal(25, Fight());
        simulation.now += 12 * 60 * 60 * 1000;
        Assert.Equal(25, Fight(won: false));
        Assert.Equal((2, false), (trial.games, CanFight(Hero)));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(Calls.Events.RestartTrials, new ResetHeroChallengeTO { challengeId = Number, heroId = Hero }));
    }

    [Fact]
    public void GraphRewardsUnlockEachOtherAndAreClaimedOnce()
    {
        var before = gems;
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, Refuse(0));
        Lose(2, wins: 2);
        Assert.Equal([ErrorCode.NOT_AVAILABLE, ErrorCode.NOT_FOUND, ErrorCode.NOT_FOUND], [Refuse(1), Refuse(5), Refuse(-1)]);
        Take(0);
        Assert.Equal((15, before + 1), (points, gems));
        Assert.Equal(ErrorCode.ALREADY_HAVE, Refuse(0));
        Take(2);
        Assert.Equal((0, before + 301), (points, gems));
        // Reward 1 has become too expensive, and the rewards after it are still locked.
        Assert.Equal([ErrorCode.NOT_ENOUGH_MONEY, ErrorCode.NOT_AVAILABLE, ErrorCode.NOT_AVAILABLE], [Refuse(1), Refuse(3), Refuse(4)]);

        simulation.Change(person => (person.events[0].passPoints, person.events[0].nodes) = (20, [0, 1, 2]));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(4));
        simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = rules.pass!.id });
        before = gems;
        Take(4);
        Assert.Equal((15, before + 50_000), (points, gems));
    }

    [Fact]
    public void UnspentPointsBuyRewardsAutomaticallyAfterTheEvent()
    {
        Lose(1, wins: 2);
        var before = gems;
        simulation.PassDays(5);
        var end = simulation.profile.drops!.Single(drop => drop.eventEnd != null).eventEnd!;
        Assert.Equal((2, 5, before + 21), (end.reached, end.steps, gems));
        simulation.PassDays(1);
        Assert.Equal(before + 21, gems);
    }

    [Fact]
    public void EventIsHiddenUntilEnoughMatchesArePlayed()
    {
        simulation.economy.events[0].fromMatches = 2;
        simulation.Play();
        Assert.DoesNotContain(simulation.profile.challenges!.items!, item => item.id == Number);
        simulation.Play();
        Assert.Contains(simulation.profile.challenges!.items!, item => item.id == Number);
    }

    [Fact]
    public void SomeEventsAreOnlyForThoseWhoHaveCertainHeroes()
    {
        const int Hero = 5;
        simulation.economy.events[0].fromHeroes = [Hero];
        Assert.DoesNotContain(simulation.profile.challenges!.items!, item => item.id == Number);
        simulation.Change(person => person.heroes.Add(new() { clientId = Hero }));
        Assert.Contains(simulation.profile.challenges!.items!, item => item.id == Number);
    }

    private static RewardGraph.Node Reward(int points, int gems, bool pass = false)
        => new() { points = points, reward = [new Gems { count = gems }], pass = pass };

    /// <returns>The points of the event afterwards.</returns>
    private int Fight(bool won = true)
    {
        simulation.Play(won, BattleType.Challenge, conditions: Number);
        return points;
    }

    private void Lose(int times, int wins = 1)
    {
        for (var i = 0; i < wins; i++) Fight();
        for (var i = 0; i < times; i++) Fight(won: false);
    }

    /// <returns>The price for the next time.</returns>
    private int BeginAnew()
        => simulation.player.Call(Calls.Events.RestartTrials, new ResetHeroChallengeTO { challengeId = Number, heroId = Hero }).resetPriceGems;

    private bool CanFight(int hero) => simulation.player.server.matches.ReadSeeker(simulation.player.id,
        new() { matcher = (int)BattleType.Challenge, conditions = Number, heroClientId = hero, exact = RulesHash.Current }) != null;

    private IEnumerable<int> FindOpen() => rules.heroChallenges!.items!.Where(hero => hero.secs == 0).Select(hero => hero.heroId);

    private void Take(int node)
        => simulation.player.Call(Calls.Events.TakeGraphReward, new TakeChallengeGraphCargoTO { challengeId = Number, nodeId = node });

    private ErrorCode Refuse(int node) => Refuse(Calls.Events.TakeGraphReward, new TakeChallengeGraphCargoTO { challengeId = Number, nodeId = node });

    private ErrorCode Refuse(Call call, ModelTO request) => simulation.player.Fail(call, request);
}
