using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>The player has done something exactly so often.</summary>
public sealed class PlayerStatExactValue : ICustomCondition
{
    public PlayerStatistic.Key key;
    public int exactValue;

    public bool IsValid(Player owner) => (int)owner.stats.Get(key) == exactValue;
}
