using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Two events of a week that began today. Two victories fill the chest of the first one, three that of the second.</summary>
public sealed class EventChestTests
{
    private const int Number = 900, Other = 901, Gems = 7, Price = 5;

    private readonly PlayerSimulation simulation;

    public EventChestTests()
    {
        var economy = EconomyReader.Load();
        economy.start.Find(FeatureId.Events)!.matches = 0;
        economy.events = [Make(Number, victories: 2), Make(Other, victories: 3)];
        simulation = new PlayerSimulation(economy: economy);
        simulation.PassDays(1);

        static Event Make(int number, int victories) => new()
        {
            number = number, name = "Test", weeks = [9], weekday = 2, days = 7,
            chest = new()
            {
                victories = victories, hours = 12, price = [new Gems { count = Price }],
                reward = [new Gems { count = Gems }],
            },
        };
    }

    private ChestsTO.WinsTO[] chests => [simulation.profile.hero90!.chest90!, .. simulation.profile.hero90.moreChests!];

    private ChestsTO.WinsTO chest => chests.Single(chest => chest.id == Number);

    [Fact]
    public void VictoriesFillAChestAgainAfterThePause()
    {
        simulation.Win(1);
        simulation.Play(won: false);
        Assert.Equal((1, 2, false), (chest.count, chest.countMax, chest.ready));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse());
        simulation.Win(1);
        Assert.True(chest.ready);

        var gems = simulation[Currency.Gems];
        Open();
        Assert.Equal(gems + Gems, simulation[Currency.Gems]);
        Assert.Equal((0, 12 * 3600, 12 * 3600), (chest.count, chest.sec, chest.secMax));
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse());
        simulation.Win(2);
        Assert.Equal(0, chest.count);

        simulation.now += 12 * Calendar.Hour;
        simulation.Win(2);
        Assert.True(chest.ready);
    }

    [Fact]
    public void EventsAtTheSameTimeHaveChestsOfTheirOwn()
    {
        simulation.Win(2);
        Open();
        Assert.Equal([(Number, 0), (Other, 2)], chests.Select(chest => (chest.id, chest.count)).Order());
    }

    [Fact]
    public void OneChestADayIsForSaleUntilTheNextIsFull()
    {
        var gems = simulation[Currency.Gems];
        var product = simulation.FindEvent(Number)!.chestForSale!;
        simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = product.id });
        Assert.Equal(gems - Price + Gems, simulation[Currency.Gems]);
        Assert.Null(simulation.FindEvent(Number)!.chestForSale);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, new BuyFairTO { id = product.id }));

        simulation.PassDays(1);
        Assert.NotNull(simulation.FindEvent(Number)!.chestForSale);
        simulation.Win(2);
        Assert.Null(simulation.FindEvent(Number)!.chestForSale);
    }

    [Fact]
    public void FullChestIsOpenedAfterTheEvent()
    {
        simulation.Win(2);
        simulation.PassDays(7);
        Assert.Equal([Number], chests.Select(chest => chest.id)); // the other one can't be filled any more
        var gems = simulation[Currency.Gems];
        simulation.PassDays(2);
        Assert.Equal(gems + Gems, simulation[Currency.Gems]);
        Assert.Equal(ErrorCode.NOT_FOUND, Refuse());
        Assert.Null(simulation.profile.hero90!.chest90);
    }

    private void Open() => simulation.player.Call(Calls.Events.OpenChest, new TakeChallengeAllCargoTO { challengeId = Number });

    private ErrorCode Refuse() => simulation.player.Fail(Calls.Events.OpenChest, new TakeChallengeAllCargoTO { challengeId = Number });
}
