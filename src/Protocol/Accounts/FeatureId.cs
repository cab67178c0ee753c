namespace VL2.ServerApi;

/// <summary>The ids of features that open as the player progresses.</summary>
public enum FeatureId
{
    Quests = 1,
    Events = 2,
    Season = 3,
    Shop = 4,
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
