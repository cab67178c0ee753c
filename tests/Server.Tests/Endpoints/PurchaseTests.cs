using Server.Economy;
using Server.Tests.People;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

[Trait("Store", "any")]
public sealed class PurchaseTests
{
    private readonly PlayerSimulation simulation = new();

    /// <summary>Purchases that cost some gold or gems, and have no other conditions once the hero and the card are ready.</summary>
    public static TheoryData<Call, ModelTO, Currency, int> purchases => new()
    {
        { Calls.Heroes.LevelUp, new IdTO { id = 1 }, Currency.Gold, 60 },
        { Calls.Skills.LevelUp, new CraftSkillTO { skillId = 1, level = 2 }, Currency.Gold, 25 },
        { Calls.Heroes.Buy, new BuyHeroTO { heroId = 8 }, Currency.Gems, 80 },
        { Calls.Shop.BuyGold, new BuyFairTO { id = -1, count = 100 }, Currency.Gems, 5 },
        { Calls.Shop.BuyGold, new BuyFairTO { id = -1, count = 101 }, Currency.Gems, 6 },
        { Calls.Shop.BuyGold, new BuyFairTO { id = -1, count = 8_000 }, Currency.Gems, 400 },
        { Calls.Shop.BuyGold, new BuyFairTO { id = -1, count = 9_999 }, Currency.Gems, 450 }, // the same price as for 10,000
        { Calls.Shop.BuyGold, new BuyFairTO { id = -1, count = 12_000 }, Currency.Gems, 540 },
        { Calls.Shop.BuyGold, new BuyFairTO { id = -1, count = 200_000 }, Currency.Gems, 8_000 },
        { Calls.Shop.RestockMarket, new ModelTO(), Currency.Gems, 5 },
        { Calls.Shop.Buy, new BuyFairTO { id = 100 }, Currency.Gems, 10 },
        { Calls.Shop.Buy, new BuyFairTO { id = 213 }, Currency.Gems, 25 },
        { Calls.Shop.Buy, new BuyFairTO { id = 301 }, Currency.Gold, 250 },
        { Calls.Shop.Buy, new BuyFairTO { id = 704 }, Currency.Gems, 20 },
        { Calls.Shop.Buy, new BuyFairTO { id = 1001, count = 3 }, Currency.Gold, 150 },
        { Calls.Shop.Buy, new BuyFairTO { id = 2001, count = 2 }, Currency.Gold, 120 },
    };

    [Theory]
    [MemberData(nameof(purchases))]
    public void PurchaseSucceedsOnlyWithTheFullPrice(Call call, ModelTO request, Currency currency, int price)
    {
        Prepare(price - 1);
        var before = Describe();
        Assert.Equal(ErrorCode.NOT_ENOUGH_MONEY, simulation.player.Fail(call, request));
        Assert.Equal(before, Describe());

        Prepare(price);
        simulation.player.Do(call, request);
        Assert.NotEqual(before, Describe());
        Assert.All(simulation.profile.currencies!, part => Assert.True(part.count >= 0));

        void Prepare(int amount) => simulation.Change(person =>
        {
            person.balance = new() { [currency] = amount };
            (person.heroes[0].souls, person.cards[0].copies, person.today.cards) = (10, 4, [1]);
        });
    }

    [Fact]
    public void EventHeroIsNeitherGivenNorSold()
    {
        const int Icewright = 2;
        var economy = EconomyReader.Load();
        Array.Find(economy.heroes.all, hero => hero.clientId == Icewright)!.onlyInEvents = true;
        var simulation = new PlayerSimulation(economy: economy);
        simulation.Change(person => person.balance[Currency.Gems] = 1000);
        Assert.DoesNotContain(simulation.profile.heroes!, hero => hero.clientId == Icewright && hero.level > 0);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Heroes.Buy, new BuyHeroTO { heroId = Icewright }));
    }

    [Fact]
    public void AChestBringsAllThatItPromises()
    {
        simulation.Change(person => person.balance = new() { [Currency.Gems] = 25 });
        simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = 213 });
        Assert.InRange(simulation[Currency.Gold], 100, 200);
        Assert.Equal((2, 5, 10), (simulation[Currency.Gems], simulation[Currency.Runes], simulation[Currency.SpareParts]));
        Assert.Equal(5, simulation.profile.heroes!.Sum(hero => hero.souls));
    }

    [Fact]
    public void CardCopiesGetMoreExpensiveUntilTheNextDay()
    {
        simulation.Change(person => person.balance[Currency.Gold] = 1000);
        Assert.Equal([25, 50, 25], [Buy(), Buy(), BuyTomorrow()]);

        int BuyTomorrow()
        {
            simulation.PassDays(1);
            return Buy();
        }

        int Buy()
        {
            simulation.Change(person => person.today.cards = [1]);
            var gold = simulation[Currency.Gold];
            simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = 1001 });
            return gold - simulation[Currency.Gold];
        }
    }

    [Fact]
    public void DailyProductCanBeBoughtUntilItsLimit()
    {
        var index = Array.FindIndex(simulation.economy.shop.daily, slot => slot.most > 1);
        var (slot, request) = (simulation.economy.shop.daily[index], new BuyFairTO { id = 300 + index });
        simulation.Change(person => person.balance[Currency.Gold] = 10_000);
        for (var left = slot.most; left > 0; left--)
        {
            Assert.Equal((left, false), Find());
            simulation.player.Call(Calls.Shop.Buy, request);
        }
        Assert.True(Find().isSold);
        Assert.Equal(ErrorCode.ALREADY_HAVE, simulation.player.Fail(Calls.Shop.Buy, request));

        (int? left, bool isSold) Find()
        {
            var product = simulation.GetProducts(MarketSection.Today).Single(product => product.id == request.id);
            return (product.left, product.isSold);
        }
    }

    /// <summary>The game doesn't offer this, but a modified game could request it.</summary>
    [Fact]
    public void GoldWithoutAPriceIsNotForSale()
    {
        simulation.economy.shop.gemsPerGold = 0;
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Shop.BuyGold, new BuyFairTO { id = -1, count = 1000 }));
    }

    [Fact]
    public void RepeatedPurchaseRequestBuysOnce()
    {
        var first = simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = 212 }, "press 1");
        var again = simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = 212 }, "press 1");
        Assert.Equal(JSON.Serialize(first), JSON.Serialize(again));
        Assert.Equal(10, simulation[Currency.Gems]);
    }

    private string Describe() => JSON.Serialize(simulation.profile);
}
