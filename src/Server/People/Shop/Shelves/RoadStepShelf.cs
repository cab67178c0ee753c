using Server.Economy;

namespace Server.People;

/// <summary>Steps on the roads of events. Only players with the pass of the event can buy them.</summary>
internal abstract class RoadStepShelf(int start) : Shelf(start)
{
    public sealed override IEnumerable<Product> GetProducts(CallContext context)
        => from occurrence in context.GetOpenEvents()
           where occurrence.rules is { stepsAhead: not null, road: not null }
           from offer in GetPacks(occurrence.rules.number, occurrence.rules.stepsAhead!)
           select Make(context, occurrence, offer.id, offer.pack);

    /// <summary>The packs of the event with this number.</summary>
    protected abstract IEnumerable<(int id, RoadStepPack pack)> GetPacks(int number, RoadStepOffer offer);

    private static Product Make(CallContext context, EventOccurrence occurrence, int id, RoadStepPack pack)
    {
        var (rules, progress) = (occurrence.rules, context.person.ReadProgress(occurrence));
        var (single, road) = (rules.stepsAhead!, new RewardRoad(context, rules.road!, progress));
        return Product.Of(id, pack.price, [new EventPoints { id = rules.number, count = road.CountPoints(pack.steps) }]) with
        {
            eventNumber = rules.number,
            levels = pack.steps,
            oldPrice = UsualPrice.OfPack(single.price.CountOf<Gems>() * pack.steps / single.steps, pack.price),
            isUnavailable = !progress.hasPass || road.CountReached() + pack.steps > rules.road!.steps.Length,
        };
    }
}
