using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

/// <summary>Towers shoot faster or slower, depending on how many are inside.</summary>
public sealed class TowerFirePerSecond : CustomRule
{
    /// <summary>The range tells shares of the room in the tower, from 0 to 1.</summary>
    public bool asPercent;

    /// <summary>More units than the first number, and at most as many as the second.</summary>
    public Vector2 unitsCountRange;
    public SkillDataModificatorBase.Operation operation;
    public float operationValue;

    public override float GetTowerFirePerSecond(float firePerSecond, PointInfo point)
        => GarrisonRange.Contains(unitsCountRange, point, asPercent)
            ? SkillDataModificatorBase.Operate(firePerSecond, operationValue, operation)
            : firePerSecond;
}
