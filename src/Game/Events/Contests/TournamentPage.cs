namespace VL2.Events.Contests;

/// <summary>The page with the tournament of an event.</summary>
internal sealed class TournamentPage() : EventPage(order: -10, "Event|Tournament", "icon/cup")
{
    public override bool HasContent(CurrentEvent current) => current.rules.dailyTournament != null;

    public override EventComponent Open() => new TournamentComponent();
}
