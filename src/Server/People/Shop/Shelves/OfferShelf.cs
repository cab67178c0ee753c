using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The next step of each offer, with all that can be chosen there.</summary>
internal sealed class OfferShelf() : Shelf(Start, ShopPlace.Offers)
{
    private const int Start = 100_000;

    /// <summary>There is room for ten steps with ten choices each.</summary>
    public static int GetId(OpenOffer offer, int step, int choice = 0) => Start + offer.id * 100 + step * 10 + choice;

    public static OpenOffer? FindOffer(Turn turn, int id) => turn.person.offers.open.Find(offer => offer.id == (id - Start) / 100);

    public override IEnumerable<Product> GetProducts(Turn turn)
        => turn.GetOffers().SelectMany(entry => GetProducts(turn, entry.offer, entry.line, entry.offer.bought));

    /// <summary>With the steps before and after the next one.</summary>
    public override IEnumerable<Product> GetShown(Turn turn)
        => GetSteps(turn).SelectMany(entry => GetChoices(turn, entry.offer, entry.line, entry.step));

    public static IEnumerable<(OpenOffer offer, Offers.Offer line, int step)> GetSteps(Turn turn)
        => from entry in turn.GetOffers()
           from step in Enumerable.Range(0, entry.line.steps.Length)
           select (entry.offer, entry.line, step);

    /// <summary>What somebody has no use for isn't one, unless there is nothing else.</summary>
    public static Product[] GetChoices(Turn turn, OpenOffer offer, Offers.Offer line, int step)
    {
        var all = GetProducts(turn, offer, line, step).ToArray();
        var useful = Array.FindAll(all, product => product.IsForSale(turn));
        return useful.Length > 0 ? useful : all;
    }

    private static IEnumerable<Product> GetProducts(Turn turn, OpenOffer offer, Offers.Offer line, int step)
    {
        var rules = line.steps[step];
        var choices = rules.rewards.Select(reward => (reward, rules.price));
        if (rules.together is { } forAll) choices = choices.Append(([.. rules.rewards.SelectMany(reward => reward)], forAll));
        return from choice in choices.Index()
               let reward = choice.Item.reward
               where reward.needs == null
               select new Product(GetId(offer, step, choice.Index), choice.Item.price, Deliver(reward))
               {
                   offer = GetId(offer, step),
                   hero = offer.hero,
                   reward = reward,
                   oldPrice = UsualPrice.Of(turn.economy, reward, choice.Item.price),
                   isGone = step < offer.bought,
               };

        Action<Loot> Deliver(Reward reward) => loot =>
        {
            offer.bought++;
            loot.Add(reward, turn.person.FindHero(offer.hero));
        };
    }
}
