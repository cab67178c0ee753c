using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills;

/// <summary>Changes what buildings become for a while.</summary>
public sealed class SkillPointCastType : SkillPartModificator<PointsCastBuilding>
{
    public bool castToType;
    public bool forceCastLevel;
    public PointInfo.Type castType;

    protected override void Change(PointsCastBuilding part)
        => (part.castToType, part.forceCastLevel, part.castType) = (castToType, forceCastLevel, castType);
}

/// <summary>Lets charged towers shoot at buildings.</summary>
public sealed class SkillTowerFireToBuildings : SkillPartModificator<PointsChargeTower>
{
    public bool aimBuildings;

    // Units killed in a building by each shot: the minimum, the maximum, the chance of a higher number from 0 to 1, and the factor for that.
    public float killUnitsPerShotMin;
    public float killUnitsPerShotMax;

    public float chanceMultiplyDamage;
    public float damageMultiplyVal = 1;
    public PointsChargeTower.TargetBuildingFilter[] targetPriorityList = [];

    protected override void Change(PointsChargeTower part)
    {
        part.attackBuildings = aimBuildings;
        (part.killUnitsInBuildingPerShotMin, part.killUnitsInBuildingPerShotMax) = (killUnitsPerShotMin, killUnitsPerShotMax);
        (part.chanceMultiplyBuildingDamage, part.multiplyBuildingDamageVal) = (chanceMultiplyDamage, damageMultiplyVal);
        part.targetedBuildingsPriority = targetPriorityList;
    }
}
