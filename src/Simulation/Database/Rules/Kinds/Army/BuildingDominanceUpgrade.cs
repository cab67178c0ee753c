namespace VL2.Database.CustomRules;

/// <summary>The player's forges work as if there were one more.</summary>
public sealed class BuildingDominanceUpgrade : CustomRule
{
    /// <summary>There have to be more.</summary>
    public int minAmount;

    /// <summary>There have to be fewer. At 0 the rule does nothing.</summary>
    public int maxAmount = 4;

    public override int GetSmithyCount(int value) => value > minAmount && value < maxAmount ? value + 1 : value;
}
