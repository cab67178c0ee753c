using Server.Economy;

namespace Server.People;

/// <summary>The passes of events. They are still sold for some days after the end, since the last rewards can be taken until then.</summary>
internal sealed class EventPassShelf() : Shelf(4000)
{
    /// <summary>Add this to the number of a pass to get the number of the same pass with levels.</summary>
    private const int WithLevels = 500;

    public override IEnumerable<Product> GetProducts(CallContext context)
        => context.GetOpenEvents().SelectMany(occurrence => GetPasses(context, occurrence));

    private IEnumerable<Product> GetPasses(CallContext context, EventOccurrence occurrence)
    {
        var (rules, progress) = (occurrence.rules, context.person.ReadProgress(occurrence));
        if (rules.pass != null)
            yield return new(start + rules.number, rules.pass, grant => Deliver(grant, occurrence))
            {
                eventNumber = rules.number, isUnavailable = progress.hasPass,
            };
        if (rules.passWithLevels is not { levels: var levels } more) yield break;
        yield return new(start + WithLevels + rules.number, more.price, grant =>
        {
            Deliver(grant, occurrence);
            var road = new RewardRoad(context, rules.road!, context.person.ReadProgress(occurrence));
            grant.Add(new EventPoints { id = rules.number, count = road.CountPoints(levels) });
        })
        {
            eventNumber = rules.number,
            levels = levels,
            oldPrice = FindOldPrice(rules, more),
            isUnavailable = progress.hasPass || new RewardRoad(context, rules.road!, progress).CountReached() + levels > rules.road!.steps.Length,
        };
    }

    /// <summary>The price of the pass and its levels if bought separately; null if buying them together isn't cheaper.</summary>
    private static Price? FindOldPrice(Event rules, PassWithLevels more)
    {
        if (rules is not { pass: { } pass, stepsAhead: { } offer }) return null;
        var apart = pass.CountOf<Gems>() + more.levels * offer.price.CountOf<Gems>() / offer.steps;
        return UsualPrice.OfPack(apart, more.price);
    }

    private static void Deliver(RewardGrant grant, EventOccurrence occurrence)
    {
        grant.context.person.GetProgress(occurrence).hasPass = true;
        grant.Add(new EventTokens { id = occurrence.rules.number, count = occurrence.rules.tokensWithPass });
        grant.context.AddPassGift(grant);
    }
}
