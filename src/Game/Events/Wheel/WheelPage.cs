namespace VL2.Events.Wheel;

/// <summary>The page with the wheel of an event.</summary>
internal sealed class WheelPage() : EventPage(20, "Event|Wheel", "icon/wheel")
{
    public override bool HasContent(CurrentEvent current) => current.rules.wheel != null;

    public override EventComponent Open() => new WheelComponent();

    public override int CountReady(CurrentEvent current) => new EventWheel(current).CountTurns();
}
