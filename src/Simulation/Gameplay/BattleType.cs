namespace VL2.Gameplay;

/// <summary>What a match is played for. Servers know it by this number, as the "matcher".</summary>
public enum BattleType
{
    Rating = 0,

    /// <summary>By rules that friends have agreed on.</summary>
    Custom = 1,
    Arena = 2,
    Unranked = 3,
    Unranked2x2 = 4,
    Challenge = 5,
    FFA1x1 = 6,
    FFA1x1x1 = 7,
    FFA1x1x1x1 = 8,
    Domination = 9,
    KingOfTheHill = 10,
    Campaign = 11,
    CustomRules = 12,
    BattleRoyal = 13,

    /// <summary>A match that no server has led.</summary>
    Unknown = 99,
}
