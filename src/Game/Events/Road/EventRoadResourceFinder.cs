using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Events.Road;

/// <summary>Finds missing resources among the rewards that can be taken on the roads of events.</summary>
internal sealed class EventRoadResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => CurrentEvent.GetAll().SelectMany(current
            => FindAmong(current.road.GetReady(), missing, "Finder|EventRoad", button => new EventRoad(current.number).TakeAll(button)));
}
