using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills;

/// <summary>Buildings become another for a while than the skill says.</summary>
public sealed class SkillPointCastType : SkillPartModificator<PointsCastBuilding>
{
    public bool castToType;
    public bool forceCastLevel;
    public PointInfo.Type castType;

    protected override void Change(PointsCastBuilding part)
        => (part.castToType, part.forceCastLevel, part.castType) = (castToType, forceCastLevel, castType);
}

/// <summary>Charged towers learn to shoot at buildings.</summary>
public sealed class SkillTowerFireToBuildings : SkillPartModificator<PointsChargeTower>
{
    public bool aimBuildings;

    // How many die in a building for each shot, at least and at most; how likely it is that more die, from 0 to 1; and how many times as many.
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
