using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests products that return to the market after some time: a card copy after three hours, a soul after six.</summary>
public sealed class ReturningProductTests
{
    private const int Copy = 900, Soul = 901;
    private const long Hour = 3_600_000;

    private readonly PlayerSimulation simulation = new();

    public ReturningProductTests() => simulation.Change(person => person.balance = new() { [Currency.Gems] = 10 });

    [Theory]
    [InlineData(Copy, 3)]
    [InlineData(Soul, 6)]
    public void ProductIsFreeAgainAfterItsWaitingTime(int product, int hours)
    {
        Buy(product);
        Assert.Equal(hours * 3600, Find(product).waitSeconds);
        simulation.now += hours * Hour;
        Assert.Equal((0, 0), (Find(product).waitSeconds, Find(product).price!.Length));
        Buy(product);
        Assert.Equal(10, simulation[Currency.Gems]);
    }

    /// <summary>The early price is one gem for every started three hours. The next waiting time isn't shortened.</summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(3 * Hour - 1, 2)]
    [InlineData(3 * Hour, 1)]
    [InlineData(6 * Hour - 1, 1)]
    public void ProductCanBeBoughtEarlyOnceADay(long waited, int gems)
    {
        Buy(Soul);
        simulation.now += waited;
        Buy(Soul);
        Assert.Equal(10 - gems, simulation[Currency.Gems]);
        Assert.True(Find(Soul) is { waitSeconds: 6 * 3600, isSold: true });
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = Soul }));
        Assert.False(Find(Copy).isSold);
        simulation.now += 24 * Hour;
        Buy(Soul);
        Buy(Soul);
        Assert.Equal(10 - gems - 2, simulation[Currency.Gems]);
    }

    /// <summary>The free help saves three hours, as much as one gem. A product that becomes ready by it is delivered at once.</summary>
    [Fact]
    public void WaitingTimeIsShortenedOnceADayForFree()
    {
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.TakeFreeUse, Hasten(Soul))); // there is nothing to wait for
        Buy(Soul);
        Assert.Empty(simulation.player.Call(Calls.Rewards.TakeFreeUse, Hasten(Soul)).drops!);
        Assert.Equal(3 * 3600, Find(Soul).waitSeconds);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.TakeFreeUse, Hasten(Soul)));
        simulation.now += 24 * Hour;
        Buy(Copy);
        Assert.Single(simulation.player.Call(Calls.Rewards.TakeFreeUse, Hasten(Copy)).drops![0].slots!);
        Assert.True(Find(Copy) is { waitSeconds: 3 * 3600, isSold: false });
        Assert.Equal(10, simulation[Currency.Gems]);

        static AdVideoTO Hasten(int product) => new() { srcId = (int)FreeUse.Wait, idx = product };
    }

    /// <summary>If no card needs a copy, it is only worth a little gold.</summary>
    [Fact]
    public void ProductWithoutUseIsNotSoldForGems()
    {
        simulation.Change(person => person.cards.Clear());
        Buy(Copy);
        Assert.True(Find(Copy).isSold);
    }

    private ProductTO Find(int product) => simulation.GetProducts(MarketSection.Today).Single(goods => goods.id == product);

    private void Buy(int product) => Assert.Single(simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = product }).chests![0].slots!);
}
