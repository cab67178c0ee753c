namespace VL2.ServerApi;

/// <summary>The ids of features that open as the player progresses.</summary>
public enum FeatureId
{
    Quests = 1,
    Events = 2,
    Season = 3,
    Shop = 4,

    /// <summary>The player's own skill tree, which runes pay for.</summary>
    Knowledge = 5,

    /// <summary>The player's own level, and the heroes who are still to come with it.</summary>
    PlayerLevel = 6,
    HeroLeagues = 14,
    Gear = 15,
    Forge = 16,

    // Kinds of matches
    KingOfTheHill = 20,
    Domination = 21,
    FourPlayers = 22,
}

public sealed class FeaturesTO : ModelTO
{
    public int[]? featureIds;
}
