/*
 * Turns a battle type into the request that OnlinePlay.Search takes, with the current leader as
 * its hero.
 */
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Heroes;
using VL2.Managers.Multiplayer;

namespace VL2.Matches;

/// <summary>What people ask of the match server.</summary>
public static class MatchWish
{
    /// <summary>
    /// Joins three win modes as flags in one value, which the 1x1 to 1x1x1x1 types share.
    /// </summary>
    private const ModType Duel = ModType.Conquest | ModType.Domination | ModType.KingOfTheHill;

    /// <summary>For a match of this type with the player's hero, each time anew: whoever gets it may change it.</summary>
    public static Matching.Parameters PrepareMatching(BattleType type = BattleType.Rating, bool dailyMode = false)
    {
        // A type without its own arm, such as Rating, silently gets FFA, any win mode and a count
        // of 0; FFA1x1x1 gets FFA, Duel and 3.
        var (mode, winMode, playersCount) = type switch
        {
            BattleType.Unranked2x2 => (Mode.COOP, ModType.Any, 0),
            BattleType.FFA1x1 => (Mode.FFA, Duel, 2),
            BattleType.FFA1x1x1 => (Mode.FFA, Duel, 3),
            BattleType.FFA1x1x1x1 => (Mode.FFA, Duel, 4),
            BattleType.Domination => (Mode.FFA, ModType.Domination, 0),
            BattleType.KingOfTheHill => (Mode.FFA, ModType.KingOfTheHill, 0),
            BattleType.BattleRoyal => (Mode.FFA, ModType.Conquest, 8),
            _ => (Mode.FFA, ModType.Any, 0),
        };
        // The matcher must stay the plain enum number, because OnlinePlay.Search casts it back to
        // BattleType to look up the required features.
        return new()
        {
            real = true,
            matcher = (int)type,
            mode = mode,
            winMode = winMode,
            playersCount = playersCount,
            dailyMode = dailyMode,
            heroClientId = HeroesManager.instance.leader.clientId,
            exact = RulesMark.Current,
        };
    }
}
