namespace VL2.Gameplay.Modules.Units;

/// <summary>Units leave their building row by row, as soon as there is room behind the last row.</summary>
public sealed partial class UnitGroup
{
    /// <summary>A later order joins this group, as far as there are units for it.</summary>
    internal void AddNeedCount(int count)
    {
        ref var values = ref this.values;
        var waiting = int.Min(values.needCount + count - values.spawnedCount, (int)fromPoint.garrison.value);
        values.needCount = values.spawnedCount + waiting;
    }

    internal void Close()
    {
        if (closed) return;
        SetFlag(GroupFlags.Closed, true);
        fromPoint.OnGroupClosed(this);
        battle.environment.OnGroupClosed(this);
    }

    private void SendRows(float distance)
    {
        ref var values = ref this.values;
        if (HasLostSource() || values.spawnedCount >= values.needCount) Close();
        else if (values.lastRowDistance >= GetRowsOffset()) SpawnRow();
        values.lastRowDistance += distance * values.groupSpeedCoefficient;
    }

    /// <summary>The building has changed hands, and those who are still in it with it.</summary>
    internal bool HasLostSource()
    {
        ref var values = ref this.values;
        var holder = fromPoint.owner;
        return (owner != holder && !HasFlag(GroupFlags.IgnoreOwner))
            || (values.fromPointInitialOwner >= 0 && values.fromPointInitialOwner != holder.index);
    }

    private float GetRowsOffset()
    {
        var owner = this.owner;
        return owner.customRules.GetUnitsDense(values.rowsOffset * owner.values.passiveSkills.unitDense, this);
    }

    /// <summary>A row that isn't full is the last one.</summary>
    private void SpawnRow()
    {
        ref var values = ref this.values;
        var from = fromPoint;
        var fullRow = int.Min(route.spline.subSplines.Length, values.splinesCount);
        var wanted = int.Min(values.needCount - values.spawnedCount, fullRow);
        var count = HasFlag(GroupFlags.IsMinion) ? wanted : from.garrison.Allocate(wanted, decreaseUnits: !isFake);
        for (var lane = 0; lane < count; lane++)
        {
            var unit = module.SpawnUnit(this, lane);
            values.count++;
            values.spawnedCount++;
            foreach (var effect in from.modificators) effect.OnUnitCreated(unit);
        }
        values.lastRowDistance = 0;
        if (count < fullRow || values.spawnedCount >= values.needCount) Close();
    }
}
