using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests which cards and souls the shop offers to a player.</summary>
public sealed class StockTests
{
    private readonly Life life = new();

    public StockTests() => life.Change(person =>
    {
        person.heroes = [.. life.economy.heroes.all.Select(hero => new OwnedHero { clientId = hero.clientId })];
        person.cards = [.. life.economy.cards.all.Select(card => new OwnedCard { clientId = card.clientId })];
        person.chosenHero = 3;
    });

    [Fact]
    public void HalfOfItIsForTheHeroWhoFightsNow()
    {
        for (var day = 0; day < 20; day++) life.Do(context =>
        {
            context.person.today = new Today { number = context.person.today.number };
            context.RestockMarket();
            var deck = context.person.heroes[2].GetCards(context.server.records);
            Assert.Equal(life.economy.shop.cards.copies, context.person.today.cards.Length);
            Assert.True(context.person.today.cards.Intersect(deck).Count() >= 2);
            Assert.Contains(3, context.person.today.heroes);
        });
    }

    /// <summary>Players pay for different products, so none of the old ones may return.</summary>
    [Fact]
    public void OthersAreOthersAsLongAsThereAreAny() => life.Do(context =>
    {
        var today = context.person.today;
        context.RestockMarket();
        var (cards, heroes) = (today.cards, today.heroes);
        context.RestockMarket();
        Assert.Empty(today.cards.Intersect(cards));
        Assert.Empty(today.heroes.Intersect(heroes));
        context.person.cards.RemoveAll(card => !today.cards.Contains(card.clientId));
        context.RestockMarket();
        Assert.Equal(life.economy.shop.cards.copies, today.cards.Length);
    });

    /// <summary>If a player needs only what is already on sale, new products must not be sold.</summary>
    [Fact]
    public void OthersAreSoldOnlyAsLongAsOthersCanCome()
    {
        life.Do(context =>
        {
            context.person.balance[Currency.Gems] = 10;
            context.RestockMarket();
            foreach (var card in context.person.cards.Where(card => !context.person.today.cards.Contains(card.clientId)))
                card.copies = card.CountNeeded(life.economy);
            foreach (var hero in context.person.heroes) hero.souls = hero.CountNeeded(life.economy);
        });
        Assert.Null(life.player.Call(Calls.Shop.GetToday).rollPrice);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, life.player.Fail(Calls.Shop.ChangeToday));
        Assert.Equal(10, life[Currency.Gems]);
        life.Change(person => person.cards.Find(card => !person.today.cards.Contains(card.clientId))!.copies = 0);
        life.player.Call(Calls.Shop.ChangeToday);
        Assert.Equal(5, life[Currency.Gems]);
    }

    /// <summary>Players with enough copies of a card wait for gold, not for more copies.</summary>
    [Fact]
    public void CardsThatHaveEnoughForTheirNextLevelComeLast() => life.Do(context =>
    {
        var (cards, today) = (context.person.cards, context.person.today);
        foreach (var card in cards.Skip(1)) card.copies = card.GetLevels(life.economy).First().copies;
        context.RestockMarket();
        Assert.Equal([cards[0].clientId], today.cards);
        cards[0].copies = cards[0].CountNeeded(life.economy);
        context.RestockMarket();
        Assert.Equal(life.economy.shop.cards.copies, today.cards.Length);
    });
}
