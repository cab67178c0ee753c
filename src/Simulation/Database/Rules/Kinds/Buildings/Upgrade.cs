/*
 * Scales the cost and time of building changes, with separate factors for conversions to another
 * type and for upgrades within the same type.
 */
using VL2.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>What higher levels and other kinds of buildings cost, in units and in time.</summary>
public sealed class Upgrade : CustomRule
{
    public float costConvertFactor = 1;
    public float costUpgradeFactor = 1;
    public float timeCovertFactor = 1;
    public float timeUpgradeFactor = 1;

    public override float GetUpgradeTimeCoefficient(float result, BuildingInfo from, BuildingInfo to)
        => result * (IsConversion(from, to) ? timeCovertFactor : timeUpgradeFactor);

    /// <summary>
    /// Rounds to the nearest whole number, halves to even: cost 5 at factor 0.5 gives 2, not 3.
    /// </summary>
    public override int GetBuildingCost(int cost, Player owner, BuildingInfo from, BuildingInfo to)
        => (int)MathF.Round(cost * (IsConversion(from, to) ? costConvertFactor : costUpgradeFactor));

    private static bool IsConversion(BuildingInfo from, BuildingInfo to) => from.parameters!.type != to.parameters!.type;
}
