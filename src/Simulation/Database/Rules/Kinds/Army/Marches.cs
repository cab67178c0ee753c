using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.CustomRules;

// How units walk from building to building.

/// <summary>Changes how groups walk from some buildings to others.</summary>
public abstract class MarchRule : CustomRule
{
    /// <summary>The owner of the target building, relative to the owner of the units.</summary>
    public PlayersModule.PlayersFilter targetFilter;
    public PointInfo.Type sourceVillageType = PointInfo.Type.All;

    /// <summary>The types of target buildings.</summary>
    public PointInfo.Type villageType = PointInfo.Type.All;
    public float factor = 1;

    protected bool isForAll => targetFilter == PlayersModule.PlayersFilter.All && (sourceVillageType & villageType) == PointInfo.Type.All;

    protected float Multiply(float value, UnitGroup group) => IsFor(group) ? value * factor : value;

    private bool IsFor(UnitGroup group)
    {
        var target = group.toPoint;
        return (sourceVillageType & group.fromPoint.type) != 0 && (villageType & target.type) != 0
            && group.battle.players.CompareMyRelations(target.owner, group.owner, targetFilter);
    }
}

/// <summary>Units walk faster or slower.</summary>
public sealed class UnitsSpeed : MarchRule
{
    public override float GetUnitsSpeed(float speed, UnitGroup group) => Multiply(speed, group);

    public override float GetSpeedFactorForAllPointTypes(float factor) => isForAll ? factor * this.factor : factor;
}

/// <summary>Changes the distance between the rows in which units leave: closer together below a factor of 1, farther apart above it.</summary>
public sealed class UnitsDense : MarchRule
{
    public override float GetUnitsDense(float value, UnitGroup group) => Multiply(value, group);
}
