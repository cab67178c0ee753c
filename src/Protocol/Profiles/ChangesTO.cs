namespace VL2.ServerApi;

/// <summary>All changes of a player since the version that their game knows. What is null hasn't changed.</summary>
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

    /// <summary>All events that can be seen now.</summary>
    public ChallengesResponseTO.ChallengeItemTO[]? events;
}
