using VL2.Events;

namespace VL2.Matches;

/// <summary>The battle of an event.</summary>
internal sealed class EventBattlePage() : EventPage(10, "Event|Battle", "icon/sword")
{
    public override bool Suits(CurrentEvent current) => EventBattle.Find(current.number) != null;

    public override EventComponent Open() => new EventBattleComponent();
}
