/*
 * Offers an event's road as a page only when the road has steps, and counts a full chest as one
 * more reward beside those ready on the road.
 */
namespace VL2.Events.Road;

/// <summary>The page with the road of an event.</summary>
internal sealed class RoadPage() : EventPage(0, "Event|Road", "icon/treasure")
{
    public override bool holdsRewards => true;

    public override bool HasContent(CurrentEvent current) => current.road.steps.Length > 0;

    public override EventComponent Open() => new EventRoadComponent();

    public override int CountReady(CurrentEvent current) => current.road.GetReady().Count() + (EventChestComponent.IsFull(current) ? 1 : 0);
}
