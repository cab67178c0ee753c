namespace VL2.Events.Contests;

/// <summary>The race that lasts as long as the event.</summary>
internal sealed class RacePage() : EventPage(order: 10, "Event|Race", "icon/wind-flag")
{
    /// <summary>Whether the event has a race of its own. A tournament shows the race of all days beside that of the day.</summary>
    public override bool Suits(CurrentEvent current) => current is { progress.challengeRace: not null, rules.dailyTournament: null };

    public override EventComponent Open() => new RaceComponent();
}
