using Server.Economy;
using Server.People;

namespace Server.Tests.People;

public sealed class ShelfTests
{
    /// <summary>Also for somebody who has everything. Else people would pay for one thing and get another.</summary>
    [Fact]
    public void EachProductHasANumberOfItsOwn()
    {
        (Shelf shelf, long id)[] products = [];
        var economy = EconomyReader.Load();
        foreach (var feature in economy.start.features) (feature.needs, feature.matches) = (null, 0);
        economy.shop.store.nextPassDays = economy.seasonPass.seasonDays;
        foreach (var rules in economy.events) (rules.weeks, rules.weekday) = ([9], 1);
        var life = new Life(economy: economy);
        life.Win(life.economy.merchant.matches);
        life.PassDays(2); // the merchant comes on Wednesdays
        life.Change(person =>
        {
            person.heroes = [.. life.economy.heroes.all.Select(hero => new OwnedHero { clientId = hero.clientId })];
            person.cards = [.. life.economy.cards.all.Select(card => new OwnedCard { clientId = card.clientId })];
            person.today.heroes = [.. person.heroes.Select(hero => hero.clientId)];
            person.today.cards = [.. person.cards.Select(card => card.clientId)];
            var turn = life.player.server.Begin(person);
            products = [.. Shelf.all.SelectMany(shelf => shelf.GetProducts(turn).Select(product => (shelf, product.id)))];
        });
        Assert.Equal(Shelf.all.Length, products.DistinctBy(entry => entry.shelf).Count());
        Assert.Distinct(products.Select(entry => entry.id));
        Assert.All(products, entry => Assert.Same(entry.shelf, Shelf.Find(entry.id)));
    }
}
