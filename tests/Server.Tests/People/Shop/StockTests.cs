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

    /// <summary>Players pay for different products, so none of the old ones may return.</summary>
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

    /// <summary>If a player needs only what is already on sale, new products must not be sold.</summary>
    [Fact]
    public void OthersAreSoldOnlyAsLongAsOthersCanCome()
    {
        life.Do(turn =>
        {
            turn.person.balance[Currency.Gems] = 10;
            turn.Stock();
            foreach (var card in turn.person.cards.Where(card => !turn.person.today.cards.Contains(card.clientId)))
                card.copies = card.CountNeeded(life.economy);
            foreach (var hero in turn.person.heroes) hero.souls = hero.CountNeeded(life.economy);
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
    public void CardsThatHaveEnoughForTheirNextLevelComeLast() => life.Do(turn =>
    {
        var (cards, today) = (turn.person.cards, turn.person.today);
        foreach (var card in cards.Skip(1)) card.copies = card.GetLevels(life.economy).First().copies;
        turn.Stock();
        Assert.Equal([cards[0].clientId], today.cards);
        cards[0].copies = cards[0].CountNeeded(life.economy);
        turn.Stock();
        Assert.Equal(life.economy.shop.cards.copies, today.cards.Length);
    });
}
