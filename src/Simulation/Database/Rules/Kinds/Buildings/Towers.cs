using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.CustomRules;

// How fast towers shoot, and at whom.

/// <summary>Towers shoot faster or slower, depending on how many units are inside.</summary>
public sealed class TowerFirePerSecond : CustomRule
{
    /// <summary>Whether <see cref="unitsCountRange"/> is given in shares of the tower's capacity, from 0 to 1.</summary>
    public bool asPercent;

    /// <summary>How many units have to be inside for the rule to apply: more than the first number, and at most the second.</summary>
    public Vector2 unitsCountRange;
    public SkillDataModificatorBase.Operation operation;
    public float operationValue;

    public override float GetTowerFirePerSecond(float firePerSecond, PointInfo point)
        => GarrisonRange.Contains(unitsCountRange, point, asPercent)
            ? SkillDataModificatorBase.Operate(firePerSecond, operationValue, operation)
            : firePerSecond;
}

/// <summary>Towers never shoot at their owner's units, even with <see cref="TowerHitsFriends"/>.</summary>
public sealed class TowerFriendlyFire : CustomRule
{
    public override bool CanFriendlyFire(Player unitGroupOwner, Player towerOwner) => unitGroupOwner == towerOwner;
}

/// <summary>Towers also shoot at units of their own side.</summary>
public sealed class TowerHitsFriends : CustomRule
{
    public override bool HitsFriends() => true;
}
