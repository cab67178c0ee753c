using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests the labels of products that are always on sale at the market.</summary>
public sealed class BestValueTests
{
    private readonly PlayerSimulation simulation = new();

    /// <summary>The best pack is calculated from the prices, not marked by hand.</summary>
    [Theory]
    [InlineData(MarketSection.Gold)]
    [InlineData(MarketSection.Gems)]
    public void PackWithTheBestRatioIsMarkedAsBestPrice(MarketSection section)
    {
        Assert.Equal(Find(section).MaxBy(Reckon)!.id, Find(section).Single(pack => pack.bestPrice).id);
        var worst = Find(section).MinBy(Reckon)!;
        simulation.economy.shop.packs[worst.id - 100].reward
            = [section == MarketSection.Gold ? new Gold { count = 99_999 } : new Gems { count = 99_999 }];
        Assert.Equal(worst.id, Find(section).Single(pack => pack.bestPrice).id);
    }

    /// <summary>For players with all cards and heroes, chests contain little besides gold, and less of it than their gems would buy.</summary>
    [Fact]
    public void ChestsAreNotMarkedAsBestPriceForMaxedPlayers()
    {
        Assert.Single(Find(MarketSection.Chests), chest => chest.bestPrice);
        simulation.Change(person =>
        {
            foreach (var hero in person.heroes) hero.level = simulation.economy.heroes.topLevel;
            foreach (var card in person.cards) card.level = simulation.economy.cards.topLevel;
        });
        Assert.DoesNotContain(Find(MarketSection.Chests), chest => chest.bestPrice);
        Assert.Single(Find(MarketSection.Gold), pack => pack.bestPrice);
    }

    /// <summary>Two purchases could be chance, and a tie says nothing. Each player's last purchase in a section counts.</summary>
    [Fact]
    public async Task ThePopularProductIsMarkedAfterEnoughPurchases()
    {
        const int Satchel = 212, Trunk = 213;
        await simulation.player.server.leaderboards.Get(season: 1, simulation.player.id); // nothing is marked while they are being loaded
        PlayerSimulation[] people = [simulation, .. Enumerable.Range(0, 5).Select(_ => new PlayerSimulation(simulation))];
        foreach (var (index, person) in people.Index())
        {
            person.Win(1);
            person.Change(one => one.balance[Currency.Gems] = 100);
            if (index is 3 or 4) Buy(person, Trunk);
            Buy(person, Satchel);
            Assert.Equal(index < 2 ? [] : [Satchel], FindPopular());
        }
        foreach (var person in people.Take(3)) Buy(person, Trunk);
        Assert.Empty(FindPopular());
        Buy(people[3], Trunk);
        Assert.Equal([Trunk], FindPopular());

        long[] FindPopular() => [.. Find(MarketSection.Chests).Where(chest => chest.mostPopular).Select(chest => chest.id)];

        static void Buy(PlayerSimulation person, long id) => person.player.Call(Calls.Shop.Buy, new BuyFairTO { id = id });
    }

    /// <summary>Event points are only added while they are useful in that event.</summary>
    [Fact]
    public void MostExpensiveChestGivesPointsOfARunningEvent()
    {
        var economy = simulation.economy;
        foreach (var rules in economy.events) (rules.weeks, rules.forNewcomers) = ([], false);
        var lanterns = economy.events.First(rules => rules.name == "Lanterns");
        Assert.Null(FindBonus());
        (lanterns.weeks, lanterns.fromMatches) = ([9], 0);
        foreach (var feature in economy.start.features) feature.matches = 0;
        Assert.Equal((lanterns.number, 10), (FindBonus()!.challengePoint!.challengeId, FindBonus()!.challengePoint!.count));
        Assert.Contains(Find(MarketSection.Offers), offer => offer.bonus?.challengePoint is { count: 4 }); // the weekly offer

        simulation.Change(person => person.balance[Currency.Gems] = 60);
        simulation.player.Call(Calls.Shop.Buy, new BuyFairTO { id = 214 });
        var points = 0;
        simulation.Change(person => points = person.events.Single(progress => progress.number == lanterns.number).passPoints);
        Assert.Equal(10, points);
        simulation.Change(person => person.events[0].passPoints = lanterns.road!.steps[^1].points);
        Assert.Null(FindBonus());

        CargoTO? FindBonus() => Find(MarketSection.Chests).MaxBy(chest => chest.price![0].currency.count)!.bonus;
    }

    private ProductTO[] Find(MarketSection section) => simulation.GetProducts(section);

    private static float Reckon(ProductTO pack) => (float)pack.content![0].currency.count / pack.price![0].currency.count;
}
