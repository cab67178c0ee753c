using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills;

/// <summary>Changes the type that a skill gives to buildings for a while.</summary>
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

    // Each shot at a building kills a random number of units between the first two values. The third value is the chance, from 0 to 1, that this
    // number is multiplied by the fourth.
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
