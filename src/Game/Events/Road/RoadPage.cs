
namespace VL2.Events.Road;

/// <summary>The road of an event, with what its pass adds.</summary>
internal sealed class RoadPage() : EventPage(0, "Event|Road", "icon/treasure")
{
    public override bool Suits(CurrentEvent current) => current.rules.steps is [_, ..];

    public override EventComponent Open() => new EventRoadComponent();

    public override int CountReady(CurrentEvent current) => EventRoad.GetReady(current).Count();
}
