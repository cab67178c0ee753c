using VL2.Database.Map;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Triggers;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.AI.Conditions;

/// <summary>A group of units is on its way.</summary>
public sealed class ConditionUnitsMove : ConditionInfoBase
{
    /// <summary>The owner of the group, relative to the human player.</summary>
    public PlayersModule.PlayersFilter groupOwner;

    // The least number of units that have set out, and that were ordered to go; -1 for any number.
    public int groupMinSpawnedCount = -1;
    public int groupNeedCount = -1;

    // Indexes of buildings; -1 for any.
    [PointIndex] public int pointFrom = -1;
    [PointIndex] public int pointTo = -1;

    /// <summary>The least share of the route, from 0 to 1, that the first units of the group have covered; -1 for any share.</summary>
    public float progress = -1;

    internal override bool IsMet(TriggerItem script, ref TriggerItem.ConditionState state)
    {
        foreach (var group in script.battle.units.groups)
            if (IsMeant(group) && script.battle.players.CompareMyRelations(group.owner, script.person, groupOwner)) return true;
        return false;
    }

    private bool IsMeant(UnitGroup group) => group.values.needCount >= groupNeedCount && group.values.spawnedCount >= groupMinSpawnedCount
        && (pointFrom < 0 || group.fromPoint.index == pointFrom) && (pointTo < 0 || group.toPoint.index == pointTo)
        && (progress < 0 || 1 - group.progress.minDistanceToTarget / group.route.spline.length >= progress);
}
