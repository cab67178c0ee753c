namespace VL2.Gameplay.Modules.Units;

/// <summary>Sends units out of their building in rows. Each row leaves as soon as the previous one is far enough away.</summary>
public readonly struct DepartingRows(UnitGroup group)
{
    private ref UnitGroup.Values values => ref group.values;

    /// <summary>Adds the units of a later order to this group, limited to the available units.</summary>
    internal void AddNeedCount(int count)
    {
        ref var values = ref this.values;
        var waiting = int.Min(values.needCount + count - values.spawnedCount, group.fromPoint.garrison.CountAvailable());
        values.needCount = values.spawnedCount + waiting;
    }

    internal void Close()
    {
        if (group.closed) return;
        group.SetFlag(UnitGroup.GroupFlags.Closed, true);
        group.fromPoint.OnGroupClosed(group);
        group.battle.environment.OnGroupClosed(group);
    }

    internal void Send(float distance)
    {
        ref var values = ref this.values;
        if (HasLostSource() || values.spawnedCount >= values.needCount) Close();
        else if (values.lastRowDistance >= GetRowsOffset()) SpawnRow();
        values.lastRowDistance += distance * values.groupSpeedCoefficient;
    }

    /// <summary>Whether the units still inside can't leave, because the building has another owner now.</summary>
    internal bool HasLostSource()
    {
        ref var values = ref this.values;
        var holder = group.fromPoint.owner;
        return (group.owner != holder && !group.HasFlag(UnitGroup.GroupFlags.IgnoreOwner))
            || (values.fromPointInitialOwner >= 0 && values.fromPointInitialOwner != holder.index);
    }

    private float GetRowsOffset()
    {
        var owner = group.owner;
        return owner.customRules.army.GetUnitsDense(values.rowsOffset * owner.values.passiveSkills.unitDense, group);
    }

    /// <summary>Sends the next row. If it isn't full, it is the last one.</summary>
    private void SpawnRow()
    {
        ref var values = ref this.values;
        var from = group.fromPoint;
        var fullRow = int.Min(group.route.spline.subSplines.Length, values.splinesCount);
        var wanted = int.Min(values.needCount - values.spawnedCount, fullRow);
        var count = group.HasFlag(UnitGroup.GroupFlags.IsMinion) ? wanted : from.garrison.Allocate(wanted, decreaseUnits: !group.isFake);
        for (var lane = 0; lane < count; lane++)
        {
            var unit = group.battle.units.SpawnUnit(group, lane);
            values.count++;
            values.spawnedCount++;
            foreach (var effect in from.modificators) effect.OnUnitCreated(unit);
        }
        values.lastRowDistance = 0;
        if (count < fullRow || values.spawnedCount >= values.needCount) Close();
    }
}
