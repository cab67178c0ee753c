using VL2.Events;

namespace VL2.Matches;

/// <summary>The battle of an event. The page of a tournament leads there itself.</summary>
internal sealed class EventBattlePage() : EventPage(10, "Event|Battle", "icon/sword")
{
    public override bool Suits(CurrentEvent current) => current.rules.dailyTournament == null && EventBattle.Find(current.number) != null;

    public override EventComponent Open() => new EventBattleComponent();
}
