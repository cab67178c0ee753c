namespace VL2.Events.Trials;

/// <summary>The page with the trials of an event.</summary>
internal sealed class TrialsPage() : EventPage(-5, "Event|Trials", "icon/helmet")
{
    public override bool HasContent(CurrentEvent current) => current.rules.heroChallenges != null;

    public override EventComponent Open() => new TrialsComponent();
}
