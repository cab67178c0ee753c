using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

// Conditions that look at the player alone.

/// <summary>Looks at how many buildings of some kinds the player has.</summary>
public sealed class PointsCountCheck : ICustomCondition
{
    public Comparison condition;
    public PointInfo.Type pointTypes;
    public int value;

    public bool IsValid(Player owner)
        => pointTypes != 0 && owner.battle.players.isFull && condition.Holds(owner.buildings.CountWorking(pointTypes), value);
}

/// <summary>Looks at how many forges work for the player.</summary>
public sealed class SmithyCountCheck : ICustomCondition
{
    public Comparison condition;
    public int value;

    public bool IsValid(Player owner) => condition.Holds(owner.values.smithies.smithyCount, value);
}

/// <summary>The player has done something exactly so often.</summary>
public sealed class PlayerStatExactValue : ICustomCondition
{
    public PlayerStatistic.Key key;
    public int exactValue;

    public bool IsValid(Player owner) => (int)owner.stats.Get(key) == exactValue;
}

/// <summary>The player has done something 3, 6, 9 times and so on, for a value of 3. It holds until they do it again.</summary>
public sealed class PlayerStatEveryValue : ICustomCondition
{
    public PlayerStatistic.Key key;
    public int everyValue = 1;

    /// <summary>The condition doesn't hold before the player has done it at all.</summary>
    public bool skipZeroCount;

    public bool IsValid(Player owner)
    {
        var count = (int)owner.stats.Get(key);
        return !(skipZeroCount && count < 1) && Numbers.Remainder(count, everyValue) == 0;
    }
}
