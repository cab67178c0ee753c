using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>The next step of each special offer, with all of its choices.</summary>
internal sealed class OfferShelf() : Shelf(Start, MarketSection.Offers)
{
    private const int Start = 100_000;

    /// <summary>The number of a choice at a step. There is room for ten steps with ten choices each.</summary>
    public static int GetId(OpenOffer offer, int step, int choice = 0) => Start + offer.id * 100 + step * 10 + choice;

    public static OpenOffer? FindOffer(CallContext context, int id) => context.person.offers.open.Find(offer => offer.id == (id - Start) / 100);

    public override FeatureId? feature => null; // events show their offers themselves

    public override IEnumerable<Product> GetProducts(CallContext context)
        => context.GetOffers().SelectMany(entry => GetProducts(context, entry.offer, entry.line, context.FindNextStep(entry.offer, entry.line)));

    /// <summary>All steps of the offers, since clients also show the steps before and after the next one.</summary>
    public override IEnumerable<Product> GetShown(CallContext context)
        => GetSteps(context).SelectMany(entry => GetChoices(context, entry.offer, entry.line, entry.step));

    public static IEnumerable<(OpenOffer offer, Offers.Offer line, int step)> GetSteps(CallContext context)
        => from entry in context.GetOffers()
           from step in Enumerable.Range(0, entry.line.steps.Length)
           select (entry.offer, entry.line, step);

    /// <summary>The choices at a step. Those that the player can't use are left out, unless too few would be left.</summary>
    public static Product[] GetChoices(CallContext context, OpenOffer offer, Offers.Offer line, int step)
    {
        var all = GetProducts(context, offer, line, step).ToArray();
        var useful = Array.FindAll(all, product => product.IsForSale(context));
        return useful.Length >= line.steps[step].choices ? useful : all;
    }

    /// <summary>The other products that the player gets for the same price, if several can be chosen at this step.</summary>
    /// <param name="wanted">The numbers of the other products that the player wants. If there are too few, the first choices are added.</param>
    public static Product[] FindOthers(CallContext context, Product chosen, long[] wanted)
    {
        if (GetSteps(context).FirstOrDefault(entry => GetId(entry.offer, entry.step) == chosen.offer) is not (var offer, { } line, var step))
            return [];
        var others = GetChoices(context, offer, line, step).Where(product => product.id != chosen.id);
        return [.. others.OrderBy(product => !wanted.Contains(product.id)).Take(line.steps[step].choices - 1)];
    }

    private static IEnumerable<Product> GetProducts(CallContext context, OpenOffer offer, Offers.Offer line, int step)
    {
        var (rules, next) = (line.steps[step], context.FindNextStep(offer, line));
        var choices = rules.rewards.Select(reward => (reward, rules.price));
        if (rules.together is { } forAll) choices = choices.Append(([.. rules.rewards.SelectMany(reward => reward)], forAll));
        return from choice in choices.Index()
               let reward = AddPersonal(context, offer, rules, choice.Item.reward)
               let product = new Product(GetId(offer, step, choice.Index), choice.Item.price, Deliver(reward))
               {
                   offer = GetId(offer, step),
                   hero = offer.hero,
                   reward = reward,
                   oldPrice = rules.roadSteps > 0 ? null : UsualPrice.Of(context.economy, choice.Item.reward, choice.Item.price, offer.hero),
                   levels = rules.roadSteps == 0 ? 0 : context.FindPart<RoadPart>(offer.feast)?.seenRoad.CountNext(rules.roadSteps) ?? 0,
                   isUnavailable = step < next || (rules.roadSteps > 0 && !reward.Any(item => item is EventPoints)),
               }
               select rules.choices == 1 ? product.WithPoints(context, rules.roadPercent) : product;

        Action<RewardGrant> Deliver(Reward reward) => grant =>
        {
            offer.bought = step + 1; // set, not counted up, since several choices of a step can be delivered
            grant.Add(reward, context.person.FindHero(offer.hero));
        };
    }

    /// <summary>Adds the offer's shards and event points, if the player can use them.</summary>
    private static Reward AddPersonal(CallContext context, OpenOffer offer, Offers.Step rules, Reward reward)
    {
        if (rules is { shards: 0, roadSteps: 0 }) return reward;
        Belonging[] personal =
        [
            new Shards { id = (int)offer.rarity, count = rules.shards },
            new EventPoints { id = offer.feast, count = context.FindPart<RoadPart>(offer.feast)?.seenRoad.CountPoints(rules.roadSteps) ?? 0 },
        ];
        return [.. reward, .. personal.Where(item => item.count > 0 && item.HasUse(context, hero: null))];
    }
}
