namespace VL2.Database.CustomRules;

// What forges do for the whole army.

/// <summary>Forges make better weapons and shields.</summary>
public sealed class Smithy : CustomRule
{
    public float damageFactor = 1;
    public float shieldFactor = 1;

    public override float GetSmithyShieldFactor(float value) => value * shieldFactor;

    public override float GetSmithyDamageFactor(float value) => value * damageFactor;
}

/// <summary>The player's forges work as if there were one more.</summary>
public sealed class BuildingDominanceUpgrade : CustomRule
{
    /// <summary>The rule applies only with more forges than this.</summary>
    public int minAmount;

    /// <summary>The rule applies only with fewer forges than this. At 0 it never does.</summary>
    public int maxAmount = 4;

    public override int GetSmithyCount(int value) => value > minAmount && value < maxAmount ? value + 1 : value;
}
