using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Events.Road;

/// <summary>Finds what players lack among the rewards that wait on the roads of events.</summary>
internal sealed class EventRoadFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
        => CurrentEvent.GetAll().SelectMany(current
            => FindAmong(current.road.GetReady(), missing, "Finder|EventRoad", button => new EventRoad(current.number).TakeAll(button)));
}
