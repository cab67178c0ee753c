using Server.Economy;

namespace Server.People;

/// <summary>Steps on the roads of events. Only players with the pass of the event can buy them.</summary>
internal abstract class StepShelf(int start) : Shelf(start)
{
    public sealed override IEnumerable<Product> GetProducts(Turn turn)
        => from days in turn.GetOpenEvents()
           where days.rules is { stepsAhead: not null, road: not null }
           from offer in GetPacks(days.rules.number, days.rules.stepsAhead!)
           select Make(turn, days, offer.id, offer.pack);

    /// <summary>The packs of the event with this number.</summary>
    protected abstract IEnumerable<(int id, StepPack pack)> GetPacks(int number, StepsAhead ahead);

    private static Product Make(Turn turn, EventDays days, int id, StepPack pack)
    {
        var (rules, progress) = (days.rules, turn.person.ReadProgress(days));
        var (single, road) = (rules.stepsAhead!, new StepRoad(turn, rules.road!, progress));
        return Product.Of(id, pack.price, [new EventPoints { id = rules.number, count = road.CountPoints(pack.steps) }]) with
        {
            eventNumber = rules.number,
            levels = pack.steps,
            oldPrice = UsualPrice.OfPack(single.price.CountOf<Gems>() * pack.steps / single.steps, pack.price),
            isGone = !progress.hasPass || road.CountReached() + pack.steps > rules.road!.steps.Length,
        };
    }
}
