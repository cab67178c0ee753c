namespace VL2.Events.Contests;

/// <summary>The race that lasts for the whole event.</summary>
internal sealed class RacePage() : EventPage(order: 10, "Event|Race", "icon/wind-flag")
{
    /// <summary>Whether the event has a race but no tournament. The overall ranking of a tournament is shown on the tournament's page.</summary>
    public override bool HasContent(CurrentEvent current) => current is { progress.challengeRace: not null, rules.dailyTournament: null };

    public override EventComponent Open() => new RaceComponent();
}
