namespace VL2.Gameplay.Modules.Units;

/// <summary>How far the group has come, as computer players judge it.</summary>
public sealed partial class UnitGroup
{
    /// <summary>Until the first of those who walk arrives, in seconds; infinite while nobody does.</summary>
    public float minTimeToTarget
    {
        get
        {
            var time = float.PositiveInfinity;
            foreach (var unit in units)
                if (IsWalking(unit)) time = float.Min(time, unit.timeToPoint);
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
                if (IsWalking(unit)) time = float.Max(time, unit.timeToPoint);
            return time;
        }
    }

    /// <summary>Infinite while nobody walks.</summary>
    public float minDistanceToTarget
    {
        get
        {
            var distance = float.PositiveInfinity;
            foreach (var unit in units)
                if (IsWalking(unit)) distance = float.Min(distance, unit.distanceToPoint);
            return distance;
        }
    }

    /// <summary>As long as units are leaving, something between those on their way and all who are to go.</summary>
    public int aiProgressCount => closed ? values.count : (values.count + values.needCount) / 2;

    public float GetAiDamageValue() => owner.GetDamageCoefficient() * aiProgressCount;

    private bool IsWalking(Unit unit) => !unit.values.isDead && values.stunDuration <= 0 && unit.GetSpeed() > 0;
}
