using VL2.ServerApi;

namespace VL2.Events.SlotMachine;

/// <summary>The slot machine of an event. Each spin costs event tokens.</summary>
internal sealed class ReelsPage() : EventPage(30, "Event|Reels", "icon/clockwork")
{
    public override bool HasContent(CurrentEvent current) => current.phase != ChallengePhase.Soon && current.rules.reels != null;

    public override EventComponent Open() => new ReelsComponent();

    public override int CountReady(CurrentEvent current) => new EventSlotMachine(current).CountSpins(current.progress.tokens);
}
