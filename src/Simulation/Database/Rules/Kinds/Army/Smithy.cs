/*
 * Multiplies the forges' shield and damage values by two independent factors, where 1 leaves a
 * value as it is.
 */
namespace VL2.Database.CustomRules;

/// <summary>Forges make better weapons and shields.</summary>
public sealed class Smithy : CustomRule
{
    public float damageFactor = 1;
    public float shieldFactor = 1;

    public override float GetSmithyShieldFactor(float value) => value * shieldFactor;

    public override float GetSmithyDamageFactor(float value) => value * damageFactor;
}
