using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Managers.Multiplayer;

/// <summary>What kind of match it is, and so what it counts for. <see cref="Matching.Result.matcher"/> names the kind by its number.</summary>
public enum BattleType : byte
{
    /// <summary>A match that also changes the players' rating.</summary>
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

/// <summary>
/// What matches of a type are like. The game asks for them by these lines, and the server trusts nothing else: nobody gets the reward of one
/// type for playing another.
/// </summary>
/// <param name="mode">Whether people fight alone or in teams.</param>
/// <param name="winMode">All ways to win that suit it.</param>
/// <param name="playersCount">0 for any number.</param>
public readonly record struct BattleTypeRules(Mode mode, ModType winMode, int playersCount)
{
    private const ModType Duel = ModType.Conquest | ModType.Domination | ModType.KingOfTheHill;

    public static BattleTypeRules Of(BattleType type) => type switch
    {
        BattleType.Unranked2x2 => new(Mode.COOP, ModType.Any, 0),
        BattleType.FFA1x1 => new(Mode.FFA, Duel, 2),
        BattleType.FFA1x1x1 => new(Mode.FFA, Duel, 3),
        BattleType.FFA1x1x1x1 => new(Mode.FFA, Duel, 4),
        BattleType.Domination => new(Mode.FFA, ModType.Domination, 0),
        BattleType.KingOfTheHill => new(Mode.FFA, ModType.KingOfTheHill, 0),
        BattleType.BattleRoyal => new(Mode.FFA, ModType.Conquest, 8),
        _ => new(Mode.FFA, ModType.Any, 0),
    };
}
