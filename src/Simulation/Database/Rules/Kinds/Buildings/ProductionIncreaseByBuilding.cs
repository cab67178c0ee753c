using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Buildings make units the faster, the more of the player's could still become better.</summary>
public sealed class ProductionIncreaseByBuilding : CustomRule
{
    /// <summary>Of those that are counted.</summary>
    public PointInfo.Type villageType = PointInfo.Type.All;

    /// <summary>No more of them count; 0 for all.</summary>
    public int villageLimit;

    /// <summary>So much of the usual speed comes with each.</summary>
    public float factor = 1;

    public override float GetProductionFactor(float value, PointInfo point) => value + factor * Count(point) * value;

    private int Count(PointInfo maker)
    {
        var count = 0;
        foreach (var point in maker.battle.gameplay.points)
        {
            if (villageLimit > 0 && count == villageLimit) break;
            if (point.owner == maker.owner && (villageType & point.type) != 0 && point.upgradeRules.CanUpgradeToNextLevelFree()) count++;
        }
        return count;
    }
}
