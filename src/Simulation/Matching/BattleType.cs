namespace VL2.Managers.Multiplayer;

/// <summary>For what a match counts. <see cref="Matching.Result.matcher"/> names it by its number.</summary>
public enum BattleType : byte
{
    /// <summary>It also changes the rating.</summary>
    Rating = 0,

    /// <summary>Friends among themselves: it brings nothing.</summary>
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

    /// <summary>A match on one machine, of which no server knows.</summary>
    Unknown = 99,
}
