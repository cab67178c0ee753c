using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

// How fast towers shoot, and at whom.

/// <summary>Towers shoot faster or slower, depending on how many are inside.</summary>
public sealed class TowerFirePerSecond : CustomRule
{
    /// <summary>The range tells shares of the room in the tower, from 0 to 1.</summary>
    public bool asPercent;

    /// <summary>The rule counts with more units than the first number, and at most as many as the second.</summary>
    public Vector2 unitsCountRange;
    public SkillDataModificatorBase.Operation operation;
    public float operationValue;

    public override float GetTowerFirePerSecond(float firePerSecond, PointInfo point)
        => GarrisonRange.Contains(unitsCountRange, point, asPercent)
            ? SkillDataModificatorBase.Operate(firePerSecond, operationValue, operation)
            : firePerSecond;
}

/// <summary>Towers leave their owner's units alone, even where somebody without a team is nobody's ally.</summary>
public sealed class TowerFriendlyFire : CustomRule
{
    public override bool CanFriendlyFire(Player unitGroupOwner, Player towerOwner) => unitGroupOwner == towerOwner;
}

/// <summary>Towers shoot at whoever comes along, be it their own people.</summary>
public sealed class TowerHitsFriends : CustomRule
{
    public override bool HitsFriends() => true;
}
