using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// The next steps on the roads of events, for whoever has the pass. Like the pass they are still sold while the last rewards are taken.
/// </summary>
internal sealed class EventStepShelf() : Shelf(5500)
{
    public override IEnumerable<Product> GetProducts(Turn turn)
        => from days in turn.GetEvents()
           where days.rules is { stepsAhead: not null, road: not null } && days.GetPhase(turn.person.today.number) != ChallengePhase.Soon
           select Make(turn, days.rules, turn.person.ReadProgress(days));

    private Product Make(Turn turn, Event rules, EventProgress progress)
    {
        var (ahead, road) = (rules.stepsAhead!, new StepRoad(turn, rules.road!, progress));
        return Product.Of(start + rules.number, ahead.price, [new EventPoints { id = rules.number, count = road.CountPoints(ahead.steps) }]) with
        {
            eventNumber = rules.number,
            levels = ahead.steps,
            isGone = !progress.hasPass || road.CountReached() + ahead.steps > rules.road!.steps.Length,
        };
    }
}
