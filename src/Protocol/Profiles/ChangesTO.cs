namespace VL2.ServerApi;

/// <summary>What has changed of a player since the version that their game knows. Whatever is null is still as it was.</summary>
public sealed class ChangesTO : ModelTO
{
    /// <summary>The sections of the profile that have changed.</summary>
    public ProfileResponseTO? profile;

    // These are also the answers of calls of their own.
    public FairDataTO? fair;
    public RouletteResponseTO? roulette;
    public MinesTO? mines;
    public QuestsResponseTO? quests;
    public MetaQuestsTO? tasks;

    /// <summary>All events that can be seen now.</summary>
    public ChallengesResponseTO.ChallengeItemTO[]? events;
}
