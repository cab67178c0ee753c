using VL2.ServerApi;

namespace VL2.Events.SmallWheel;

/// <summary>The page for a wheel from which the player first excludes some prizes.</summary>
internal sealed class SmallWheelPage() : EventPage(31, "Event|Wheel", "icon/wheel")
{
    public override bool HasContent(CurrentEvent current) => current.phase != ChallengePhase.Soon && current.rules.smallWheel != null;

    public override EventComponent Open() => new SmallWheelComponent();

    /// <summary>
    /// 1 if the player can spin the wheel or still has to exclude prizes, otherwise 0. After the event, excluding prizes counts only if the player
    /// can still pay for a spin.
    /// </summary>
    public override int CountReady(CurrentEvent current)
    {
        var wheel = new EventSmallWheel(current);
        return wheel.canSpin || (!wheel.isConfirmed && (current.phase == ChallengePhase.Active || wheel.canPay)) ? 1 : 0;
    }
}
