using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests the products that are sold together with the season's pass.</summary>
public sealed class SeasonPassTests
{
    private const int WithLevels = 401, Level = 402, WithPremium = 403, Next = 450;

    private readonly PlayerSimulation simulation = new();

    public SeasonPassTests() => simulation.Change(person => person.balance = new() { [Currency.Gems] = 500 });

    private ProductTO? next => simulation.profile.season!.nextPass;

    /// <summary>The free premium days are included, because they can't be claimed later.</summary>
    [Fact]
    public void ThePassAndPremiumCostLessTogether()
    {
        var set = simulation.GetProducts(MarketSection.Passes).Single(product => product.id == WithPremium);
        Assert.True(set.price![0].currency.count < set.oldPrice![0].currency.count);
        simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = WithPremium });
        Assert.Equal((true, (7 + 3) * 86_400), (simulation.profile.season!.hasPass, simulation.profile.premium!.secs));
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = WithPremium }));
    }

    /// <summary>A player who buys ten steps must get ten.</summary>
    [Theory]
    [InlineData(10, true, true)]
    [InlineData(9, false, true)]
    [InlineData(0, false, false)]
    public void PassStepsAreSoldOnlyWhileEnoughRemain(int left, bool sellsTen, bool sellsOne)
    {
        var pass = simulation.economy.seasonPass;
        simulation.Change(person => person.season.passPoints = (pass.levels.Length - left) * pass.levelPoints);
        foreach (var (id, isThere) in new[] { (WithLevels, sellsTen), (Level, sellsOne) })
        {
            Assert.Equal(isThere, !simulation.GetProducts(MarketSection.Passes).Single(product => product.id == id).isSold);
            if (!isThere) Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = id }));
        }
    }

    /// <summary>
    /// The next pass is active from the first day of its season, even for players who have missed a season, and doesn't count for the one after it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void NextPassCanBeBoughtInTheLastWeek(int missed)
    {
        var days = simulation.economy.seasonPass.seasonDays;
        simulation.PassDays(days - 8);
        Assert.Null(next);
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = Next }));
        simulation.PassDays(1);
        simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = Next });
        Assert.Equal((true, false), (next!.isSold, simulation.profile.season!.hasPass));
        var look = JSON.Serialize(simulation.profile.season!.nextLook);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = Next }));
        simulation.PassDays(7 + missed * days);
        Assert.True(simulation.profile.season!.hasPass);
        if (missed == 0) Assert.Equal(look, JSON.Serialize(FindLast()));
        simulation.PassDays(days);
        Assert.False(simulation.profile.season!.hasPass);

        CargoTO FindLast() => simulation.FindEvent(ChallengesTO.BattlePass)!.steps![^1].cargoPass!;
    }

    [Fact]
    public void TheNextPassCanBringTheFirstStepsOfItsSeason()
    {
        simulation.PassDays(simulation.economy.seasonPass.seasonDays - 1);
        var pass = simulation.profile.season!.nextPassWithLevels!;
        simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = pass.id });
        Assert.True(next!.isSold);
        simulation.PassDays(1);
        var season = Array.Find(simulation.profile.challenges!.items!, item => item.id == ChallengesTO.BattlePass)!;
        Assert.Equal((pass.levels, true), (season.level, simulation.profile.season!.hasPass));
    }

    [Fact]
    public void PassStepCanHaveSeveralRewardsOrNone()
    {
        var economy = EconomyReader.Load();
        var pass = economy.seasonPass;
        (pass.levels[0].free, pass.levels[1].free, pass.bonus) = ([new Gold { count = 10 }, new Gems { count = 2 }], [], []);
        var simulation = new PlayerSimulation(economy: economy);
        simulation.Change(person => person.season.passPoints = 2 * pass.levelPoints);
        var steps = simulation.FindEvent(ChallengesTO.BattlePass)!.steps!;
        Assert.Equal((10, 2, null), (steps[0].cargoFree!.currency.count, Assert.Single(steps[0].moreFree!).currency.count, steps[1].cargoFree));
        simulation.player.Call(Calls.Events.TakeAllSteps, new TakeChallengeAllCargoTO { challengeId = ChallengesTO.BattlePass });
        Assert.False(Array.Find(simulation.profile.challenges!.items!, item => item.id == ChallengesTO.BattlePass)!.haveReward);
    }

    [Fact]
    public void BehindTheLastStepTheNextPassCostsLess()
    {
        simulation.PassDays(simulation.economy.seasonPass.seasonDays - 1);
        var usual = next!.price![0].currency.count;
        simulation.Change(
            person => person.season.passPoints = simulation.economy.seasonPass.levels.Length * simulation.economy.seasonPass.levelPoints);
        Assert.True(next!.price![0].currency.count < usual);
        Assert.Equal(usual, next.oldPrice![0].currency.count);
    }
}
