namespace VL2.Gameplay.Modules.Units;

/// <summary>How far the group has come, as computer players judge it.</summary>
public readonly struct GroupProgress(UnitGroup group)
{
    private ref UnitGroup.Values values => ref group.values;

    /// <summary>The seconds until the first of those who walk arrives; infinite while nobody does.</summary>
    public float minTimeToTarget => Find(unit => unit.pace.timeToPoint, float.Min, float.PositiveInfinity);

    /// <summary>The seconds until the last of those who walk arrives.</summary>
    public float maxTimeToTarget => Find(unit => unit.pace.timeToPoint, float.Max, 0);

    /// <summary>How far the first of those who walk still has to go; infinite while nobody does.</summary>
    public float minDistanceToTarget => Find(unit => unit.pace.distanceToPoint, float.Min, float.PositiveInfinity);

    /// <summary>As long as units are leaving, something between those on their way and all who are to go.</summary>
    public int aiProgressCount => group.closed ? values.count : (values.count + values.needCount) / 2;

    public float GetAiDamageValue() => group.owner.strength.wholeAttack * aiProgressCount;

    private float Find(Func<Unit, float> measure, Func<float, float, float> choose, float nobody)
    {
        if (values.stunDuration > 0) return nobody;
        var found = nobody;
        foreach (var unit in group.units)
            if (!unit.values.isDead && unit.pace.GetSpeed() > 0) found = choose(found, measure(unit));
        return found;
    }
}
