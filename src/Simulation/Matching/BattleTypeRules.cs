using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;

namespace VL2.Managers.Multiplayer;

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
