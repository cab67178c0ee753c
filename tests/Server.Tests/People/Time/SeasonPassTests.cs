using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests the products that are sold together with the season's pass.</summary>
public sealed class SeasonPassTests
{
    private const int WithLevels = 401, Level = 402, WithPremium = 403, Next = 450;

    private readonly Life life = new();

    public SeasonPassTests() => life.Change(person => person.balance = new() { [Currency.Gems] = 500 });

    private ProductTO? next => life.profile.season!.nextPass;

    /// <summary>The free premium days are included, because they can't be claimed later.</summary>
    [Fact]
    public void ThePassAndPremiumCostLessTogether()
    {
        var set = life.GetProducts(MarketSection.Passes).Single(product => product.id == WithPremium);
        Assert.True(set.price![0].currency.count < set.oldPrice![0].currency.count);
        life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = WithPremium });
        Assert.Equal((true, (7 + 3) * 86_400), (life.profile.season!.hasPass, life.profile.premium!.secs));
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = WithPremium }));
    }

    /// <summary>A player who buys ten steps must get ten.</summary>
    [Theory]
    [InlineData(10, true, true)]
    [InlineData(9, false, true)]
    [InlineData(0, false, false)]
    public void StepsAreSoldAsLongAsTheyAreThere(int left, bool sellsTen, bool sellsOne)
    {
        var pass = life.economy.seasonPass;
        life.Change(person => person.season.passPoints = (pass.levels.Length - left) * pass.levelPoints);
        foreach (var (id, isThere) in new[] { (WithLevels, sellsTen), (Level, sellsOne) })
        {
            Assert.Equal(isThere, !life.GetProducts(MarketSection.Passes).Single(product => product.id == id).isSold);
            if (!isThere) Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = id }));
        }
    }

    /// <summary>
    /// The next pass is active from the first day of its season, even for players who have missed a season, and doesn't count for the one after it.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void InTheLastWeekTheNextPassCanBeHad(int missed)
    {
        var days = life.economy.seasonPass.seasonDays;
        life.PassDays(days - 8);
        Assert.Null(next);
        Assert.Equal(ErrorCode.NOT_FOUND, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = Next }));
        life.PassDays(1);
        life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = Next });
        Assert.Equal((true, false), (next!.isSold, life.profile.season!.hasPass));
        var look = JSON.Serialize(life.profile.season!.nextLook);
        Assert.Equal(ErrorCode.ALREADY_HAVE, life.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = Next }));
        life.PassDays(7 + missed * days);
        Assert.True(life.profile.season!.hasPass);
        if (missed == 0) Assert.Equal(look, JSON.Serialize(FindLast()));
        life.PassDays(days);
        Assert.False(life.profile.season!.hasPass);

        CargoTO FindLast() => life.FindEvent(ChallengesTO.BattlePass)!.steps![^1].cargoPass!;
    }

    [Fact]
    public void TheNextPassCanBringTheFirstStepsOfItsSeason()
    {
        life.PassDays(life.economy.seasonPass.seasonDays - 1);
        var pass = life.profile.season!.nextPassWithLevels!;
        life.player.Call(Calls.Shop.Buy, new BuyFairTO { id = pass.id });
        Assert.True(next!.isSold);
        life.PassDays(1);
        var season = Array.Find(life.profile.challenges!.items!, item => item.id == ChallengesTO.BattlePass)!;
        Assert.Equal((pass.levels, true), (season.level, life.profile.season!.hasPass));
    }

    [Fact]
    public void AStepCanHoldSeveralThingsOrNothing()
    {
        var economy = EconomyReader.Load();
        var pass = economy.seasonPass;
        (pass.levels[0].free, pass.levels[1].free, pass.bonus) = ([new Gold { count = 10 }, new Gems { count = 2 }], [], []);
        var life = new Life(economy: economy);
        life.Change(person => person.season.passPoints = 2 * pass.levelPoints);
        var steps = life.FindEvent(ChallengesTO.BattlePass)!.steps!;
        Assert.Equal((10, 2, null), (steps[0].cargoFree!.currency.count, Assert.Single(steps[0].moreFree!).currency.count, steps[1].cargoFree));
        life.player.Call(Calls.Events.TakeAllSteps, new TakeChallengeAllCargoTO { challengeId = ChallengesTO.BattlePass });
        Assert.False(Array.Find(life.profile.challenges!.items!, item => item.id == ChallengesTO.BattlePass)!.haveReward);
    }

    [Fact]
    public void BehindTheLastStepTheNextPassCostsLess()
    {
        life.PassDays(life.economy.seasonPass.seasonDays - 1);
        var usual = next!.price![0].currency.count;
        life.Change(person => person.season.passPoints = life.economy.seasonPass.levels.Length * life.economy.seasonPass.levelPoints);
        Assert.True(next!.price![0].currency.count < usual);
        Assert.Equal(usual, next.oldPrice![0].currency.count);
    }
}
