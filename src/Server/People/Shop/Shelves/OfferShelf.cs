using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The next step of each offer, with all that can be chosen there.</summary>
internal sealed class OfferShelf() : Shelf(Start, ShopPlace.Offers)
{
    private const int Start = 100_000;

    /// <summary>The number of what can be chosen at a step. There is room for ten steps with ten choices each.</summary>
    public static int GetId(OpenOffer offer, int step, int choice = 0) => Start + offer.id * 100 + step * 10 + choice;

    public static OpenOffer? FindOffer(Turn turn, int id) => turn.person.offers.open.Find(offer => offer.id == (id - Start) / 100);

    public override IEnumerable<Product> GetProducts(Turn turn)
        => turn.GetOffers().SelectMany(entry => GetProducts(turn, entry.offer, entry.line, entry.offer.bought));

    /// <summary>Offers are shown with the steps before and after the next one.</summary>
    public override IEnumerable<Product> GetShown(Turn turn)
        => GetSteps(turn).SelectMany(entry => GetChoices(turn, entry.offer, entry.line, entry.step));

    public static IEnumerable<(OpenOffer offer, Offers.Offer line, int step)> GetSteps(Turn turn)
        => from entry in turn.GetOffers()
           from step in Enumerable.Range(0, entry.line.steps.Length)
           select (entry.offer, entry.line, step);

    /// <summary>What somebody can choose at a step. What they have no use for isn't there, unless too little else is.</summary>
    public static Product[] GetChoices(Turn turn, OpenOffer offer, Offers.Offer line, int step)
    {
        var all = GetProducts(turn, offer, line, step).ToArray();
        var useful = Array.FindAll(all, product => product.IsForSale(turn));
        return useful.Length >= line.steps[step].choices ? useful : all;
    }

    /// <summary>What comes along for the same price, if people choose several things at this step.</summary>
    /// <param name="wanted">
    /// The numbers of the other things that the person wants. Whoever names too few, as older games do, gets what stands first.
    /// </param>
    public static Product[] FindOthers(Turn turn, Product chosen, long[] wanted)
    {
        if (turn.GetOffers().FirstOrDefault(entry => GetId(entry.offer, entry.offer.bought) == chosen.offer) is not (var offer, { } line)) return [];
        var others = GetChoices(turn, offer, line, offer.bought).Where(product => product.id != chosen.id);
        return [.. others.OrderBy(product => !wanted.Contains(product.id)).Take(line.steps[offer.bought].choices - 1)];
    }

    private static IEnumerable<Product> GetProducts(Turn turn, OpenOffer offer, Offers.Offer line, int step)
    {
        var rules = line.steps[step];
        var choices = rules.rewards.Select(reward => (reward, rules.price));
        if (rules.together is { } forAll) choices = choices.Append(([.. rules.rewards.SelectMany(reward => reward)], forAll));
        return from choice in choices.Index()
               let reward = AddPersonal(turn, offer, rules, choice.Item.reward)
               let product = new Product(GetId(offer, step, choice.Index), choice.Item.price, Deliver(reward))
               {
                   offer = GetId(offer, step),
                   hero = offer.hero,
                   reward = reward,
                   oldPrice = rules.roadSteps > 0 ? null : UsualPrice.Of(turn.economy, choice.Item.reward, choice.Item.price, offer.hero),
                   levels = rules.roadSteps == 0 ? 0 : turn.FindPart<RoadPart>(offer.feast)?.seenRoad.CountNext(rules.roadSteps) ?? 0,
                   isGone = step < offer.bought || (rules.roadSteps > 0 && !reward.Any(some => some is EventPoints)),
               }
               select rules.choices == 1 ? product.WithPoints(turn, rules.roadPercent) : product;

        Action<Loot> Deliver(Reward reward) => loot =>
        {
            offer.bought = turn.FindStep(line, step + 1); // also when several come at once
            loot.Add(reward, turn.person.FindHero(offer.hero));
        };
    }

    /// <summary>Adds what depends on the piece or the event that the offer is about, as long as that is of use.</summary>
    private static Reward AddPersonal(Turn turn, OpenOffer offer, Offers.Step rules, Reward reward)
    {
        if (rules is { shards: 0, roadSteps: 0 }) return reward;
        Belonging[] personal =
        [
            new Shards { id = (int)offer.rarity, count = rules.shards },
            new EventPoints { id = offer.feast, count = turn.FindPart<RoadPart>(offer.feast)?.seenRoad.CountPoints(rules.roadSteps) ?? 0 },
        ];
        return [.. reward, .. personal.Where(some => some.count > 0 && some.HasUse(turn, hero: null))];
    }
}
