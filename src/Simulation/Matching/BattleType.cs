using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Managers.Multiplayer;

/// <summary>The type of a match. <see cref="Matching.Result.matcher"/> and similar fields contain it as a number.</summary>
public enum BattleType : byte
{
    /// <summary>A match that changes the players' rating.</summary>
    Rating = 0,

    /// <summary>A match arranged in a room, without rewards.</summary>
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

    /// <summary>A match on the player's own machine.</summary>
    Unknown = 99,
}

/// <summary>
/// The rules of a type of match. The server takes them from here, not from the client's request, so that players can't get the reward of one type for
/// playing another.
/// </summary>
/// <param name="mode">Whether people play alone or in teams.</param>
/// <param name="winMode">All rules for winning that are allowed in this type of match.</param>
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
