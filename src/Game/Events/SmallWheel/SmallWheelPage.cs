using VL2.ServerApi;

namespace VL2.Events.SmallWheel;

/// <summary>A wheel from which the player first leaves out what they can do without.</summary>
internal sealed class SmallWheelPage() : EventPage(31, "Event|Wheel", "icon/wheel")
{
    public override bool Suits(CurrentEvent current) => current.phase != ChallengePhase.Soon && current.rules.smallWheel != null;

    public override EventComponent Open() => new SmallWheelComponent();

    /// <summary>
    /// How many things wait at the wheel. When the event is over, a wheel that was never made ready waits only for players who can still spin it.
    /// </summary>
    public override int CountReady(CurrentEvent current)
    {
        var wheel = new EventSmallWheel(current);
        return wheel.canSpin || (!wheel.isConfirmed && (current.phase == ChallengePhase.Active || wheel.canPay)) ? 1 : 0;
    }
}
