namespace VL2.ServerApi;

/// <summary>The parts of a player's data that have changed since the version that the client knows. Null fields haven't changed.</summary>
public sealed class ChangesTO : ModelTO
{
    /// <summary>The sections of the profile that have changed.</summary>
    public ProfileResponseTO? profile;

    // Each of these records is also the response to a call of its own.
    public FairDataTO? fair;
    public RouletteResponseTO? roulette;
    public MinesTO? mines;
    public QuestsResponseTO? quests;
    public MetaQuestsTO? tasks;

    /// <summary>All events that the player can see now, except the season's pass.</summary>
    public ChallengesResponseTO.ChallengeItemTO[]? events;
}
