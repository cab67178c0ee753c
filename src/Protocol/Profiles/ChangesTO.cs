namespace VL2.ServerApi;

/// <summary>All changes to a player's data since the version that the client knows. Fields that are null haven't changed.</summary>
public sealed class ChangesTO : ModelTO
{
    /// <summary>The sections of the profile that have changed.</summary>
    public ProfileResponseTO? profile;

    // These are also the responses of separate calls.
    public FairDataTO? fair;
    public RouletteResponseTO? roulette;
    public MinesTO? mines;
    public QuestsResponseTO? quests;
    public MetaQuestsTO? tasks;

    /// <summary>All events that the player can see now.</summary>
    public ChallengesResponseTO.ChallengeItemTO[]? events;
}
