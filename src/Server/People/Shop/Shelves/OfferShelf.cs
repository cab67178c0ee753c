using Server.Economy;

namespace Server.People;

/// <summary>The next step of each offer, with all that can be chosen there.</summary>
internal sealed class OfferShelf() : Shelf(Start)
{
    private const int Start = 100_000;

    /// <summary>There is room for ten steps with ten choices each.</summary>
    public static int GetId(OpenOffer offer, int step, int choice = 0) => Start + offer.id * 100 + step * 10 + choice;

    public static OpenOffer? FindOffer(Turn turn, int id) => turn.person.offers.open.Find(offer => offer.id == (id - Start) / 100);

    public override IEnumerable<Product> GetProducts(Turn turn)
        => turn.GetOffers().SelectMany(entry => GetProducts(turn, entry.offer, entry.line, entry.offer.bought));

    public static IEnumerable<Product> GetProducts(Turn turn, OpenOffer offer, Offers.Offer line, int step)
    {
        var hero = turn.person.FindHero(offer.hero);
        return from choice in line.steps[step].rewards.Index()
               where choice.Item.needs == null
               select new Product(GetId(offer, step, choice.Index), line.number, line.steps[step].price, Deliver(choice.Item))
               {
                   reward = choice.Item,
                   isSold = step < offer.bought || !choice.Item.All(some => some.HasUse(turn, hero)),
               };

        Action<Loot> Deliver(Reward reward) => loot =>
        {
            offer.bought++;
            loot.Add(reward, hero);
        };
    }
}
