using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Looks at how many forges work for the player.</summary>
public sealed class SmithyCountCheck : ICustomCondition
{
    public Comparison condition;
    public int value;

    public bool IsValid(Player owner) => condition.Holds(owner.values.smithies.smithyCount, value);
}
