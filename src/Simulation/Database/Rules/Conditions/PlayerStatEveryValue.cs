using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Each time that the player has done something so often, until they do it again.</summary>
public sealed class PlayerStatEveryValue : ICustomCondition
{
    public PlayerStatistic.Key key;
    public int everyValue = 1;

    /// <summary>Not before they have done it at all.</summary>
    public bool skipZeroCount;

    public bool IsValid(Player owner)
    {
        var count = (int)owner.stats.Get(key);
        return !(skipZeroCount && count < 1) && Numbers.Remainder(count, everyValue) == 0;
    }
}
