using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests which cards and souls the shop offers to a player.</summary>
public sealed class StockTests
{
    private readonly PlayerSimulation simulation = new();

    public StockTests() => simulation.Change(person =>
    {
        person.heroes = [.. simulation.economy.heroes.all.Select(hero => new OwnedHero { clientId = hero.clientId })];
        person.cards = [.. simulation.economy.cards.all.Select(card => new OwnedCard { clientId = card.clientId })];
        person.chosenHero = 3;
    });

    [Fact]
    public void HalfOfTheStockIsForTheChosenHero()
    {
        for (var day = 0; day < 20; day++) simulation.Do(context =>
        {
            context.person.today = new DailyData { number = context.person.today.number };
            context.RestockMarket();
            var deck = context.person.heroes[2].GetCards(context.server.records);
            Assert.Equal(simulation.economy.shop.cards.copies, context.person.today.cards.Length);
            Assert.True(context.person.today.cards.Intersect(deck).Count() >= 2);
            Assert.Contains(3, context.person.today.heroes);
        });
    }

    /// <summary>Players pay for different products, so none of the old ones may return.</summary>
    [Fact]
    public void RestockReplacesAllProductsIfPossible() => simulation.Do(context =>
    {
        var today = context.person.today;
        context.RestockMarket();
        var (cards, heroes) = (today.cards, today.heroes);
        context.RestockMarket();
        Assert.Empty(today.cards.Intersect(cards));
        Assert.Empty(today.heroes.Intersect(heroes));
        context.person.cards.RemoveAll(card => !today.cards.Contains(card.clientId));
        context.RestockMarket();
        Assert.Equal(simulation.economy.shop.cards.copies, today.cards.Length);
    });

    /// <summary>If a player needs only what is already on sale, new products must not be sold.</summary>
    [Fact]
    public void RestockIsSoldOnlyIfNewProductsAreAvailable()
    {
        simulation.Do(context =>
        {
            context.person.balance[Currency.Gems] = 10;
            context.RestockMarket();
            foreach (var card in context.person.cards.Where(card => !context.person.today.cards.Contains(card.clientId)))
                card.copies = card.CountNeeded(simulation.economy);
            foreach (var hero in context.person.heroes) hero.souls = hero.CountNeeded(simulation.economy);
        });
        Assert.Null(simulation.player.Call(Calls.Shop.GetMarket).rollPrice);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Shop.RestockMarket));
        Assert.Equal(10, simulation[Currency.Gems]);
        simulation.Change(person => person.cards.Find(card => !person.today.cards.Contains(card.clientId))!.copies = 0);
        simulation.player.Call(Calls.Shop.RestockMarket);
        Assert.Equal(5, simulation[Currency.Gems]);
    }

    /// <summary>Players with enough copies of a card wait for gold, not for more copies.</summary>
    [Fact]
    public void CardsThatHaveEnoughForTheirNextLevelComeLast() => simulation.Do(context =>
    {
        var (cards, today) = (context.person.cards, context.person.today);
        foreach (var card in cards.Skip(1)) card.copies = card.GetLevels(simulation.economy).First().copies;
        context.RestockMarket();
        Assert.Equal([cards[0].clientId], today.cards);
        cards[0].copies = cards[0].CountNeeded(simulation.economy);
        context.RestockMarket();
        Assert.Equal(simulation.economy.shop.cards.copies, today.cards.Length);
    });
}
