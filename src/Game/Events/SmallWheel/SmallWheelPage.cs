using VL2.ServerApi;

namespace VL2.Events.SmallWheel;

/// <summary>A wheel from which the player first leaves out what they can do without.</summary>
internal sealed class SmallWheelPage() : EventPage(31, "Event|Wheel", "icon/wheel")
{
    public override bool Suits(CurrentEvent current) => current.phase != ChallengePhase.Soon && EventSmallWheel.Find(current.number) != null;

    public override EventComponent Open() => new SmallWheelComponent();

    public override int CountReady(CurrentEvent current)
        => EventSmallWheel.Find(current.number) is { isConfirmed: false } or { canSpin: true } ? 1 : 0;
}
