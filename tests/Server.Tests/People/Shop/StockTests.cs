using Server.People;

namespace Server.Tests.People;

/// <summary>Which cards and souls the shop has for somebody.</summary>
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
        for (var day = 0; day < 20; day++) life.Do(turn =>
        {
            turn.person.today = new Today { number = turn.person.today.number };
            turn.Stock();
            var deck = turn.person.heroes[2].GetCards(turn.server.records);
            Assert.Equal(life.economy.shop.cards.copies, turn.person.today.cards.Length);
            Assert.True(turn.person.today.cards.Intersect(deck).Count() >= 2);
            Assert.Contains(3, turn.person.today.heroes);
        });
    }

    /// <summary>People pay for them.</summary>
    [Fact]
    public void OthersAreOthersAsLongAsThereAreAny() => life.Do(turn =>
    {
        var today = turn.person.today;
        turn.Stock();
        var (cards, heroes) = (today.cards, today.heroes);
        turn.Stock();
        Assert.Empty(today.cards.Intersect(cards));
        Assert.Empty(today.heroes.Intersect(heroes));
        turn.person.cards.RemoveAll(card => !today.cards.Contains(card.clientId));
        turn.Stock();
        Assert.Equal(life.economy.shop.cards.copies, today.cards.Length);
    });
}
