namespace Server.Economy;

/// <summary>The event brings cards that people take along into its battle, each once. What they are stands in <see cref="Boosters"/>.</summary>
public sealed class EventBoosters
{
    /// <summary>For each time so many points of the event there is one.</summary>
    [NeverNone] public required int points;

    /// <summary>So many come along into a battle, beside the cards of the hero.</summary>
    public required int slots;
}
