using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

// Conditions that depend only on the player.

/// <summary>Checks how many of the player's buildings of some types are working.</summary>
public sealed class PointsCountCheck : ICustomCondition
{
    public Comparison condition;
    public PointInfo.Type pointTypes;
    public int value;

    public bool IsValid(Player owner)
        => pointTypes != 0 && owner.battle.players.isFull && condition.Holds(owner.buildings.CountWorking(pointTypes), value);
}

/// <summary>Checks how many active forges the player has, including those that special rules add.</summary>
public sealed class SmithyCountCheck : ICustomCondition
{
    public Comparison condition;
    public int value;

    public bool IsValid(Player owner) => condition.Holds(owner.values.smithies.smithyCount, value);
}

/// <summary>Checks whether a statistic of the player equals <see cref="exactValue"/>.</summary>
public sealed class PlayerStatExactValue : ICustomCondition
{
    public PlayerStatistic.Key key;
    public int exactValue;

    public bool IsValid(Player owner) => (int)owner.stats.Get(key) == exactValue;
}

/// <summary>Checks whether a statistic of the player is a multiple of <see cref="everyValue"/>.</summary>
public sealed class PlayerStatEveryValue : ICustomCondition
{
    public PlayerStatistic.Key key;
    public int everyValue = 1;

    /// <summary>Whether the condition doesn't hold for a count of 0.</summary>
    public bool skipZeroCount;

    public bool IsValid(Player owner)
    {
        var count = (int)owner.stats.Get(key);
        return !(skipZeroCount && count < 1) && SafeDivision.Remainder(count, everyValue) == 0;
    }
}
