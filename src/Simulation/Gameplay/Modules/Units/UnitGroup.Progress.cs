namespace VL2.Gameplay.Modules.Units;

/// <summary>How far the group has come, as computer players judge it. Only those who can still arrive count.</summary>
public sealed partial class UnitGroup
{
    /// <summary>Until the first of its units arrives, in seconds; infinite while none walks.</summary>
    public float minTimeToTarget
    {
        get
        {
            var time = float.PositiveInfinity;
            foreach (var unit in units)
                if (!unit.values.isDead) time = float.Min(time, unit.timeToPoint);
            return time;
        }
    }

    /// <summary>Until the last of those who walk arrives.</summary>
    public float maxTimeToTarget
    {
        get
        {
            var time = 0f;
            foreach (var unit in units)
                if (!unit.values.isDead && unit.timeToPoint is < float.PositiveInfinity and var own) time = float.Max(time, own);
            return time;
        }
    }

    public float minDistanceToTarget
    {
        get
        {
            var distance = float.PositiveInfinity;
            foreach (var unit in units)
                if (!unit.values.isDead) distance = float.Min(distance, unit.distanceToPoint);
            return distance;
        }
    }

    /// <summary>As long as units are leaving, something between those on their way and all who are to go.</summary>
    public int aiProgressCount => closed ? values.count : (values.count + values.needCount) / 2;

    public float GetAiDamageValue() => owner.GetDamageCoefficient() * aiProgressCount;
}
