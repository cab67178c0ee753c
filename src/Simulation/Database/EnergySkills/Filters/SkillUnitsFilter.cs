using VL2.Database.Skills;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>Chooses marching units: all within a range, or those that a growing ring passes over.</summary>
public sealed class SkillUnitsFilter : SkillRangeFilterBase
{
    /// <summary>The width of the ring in which units are chosen; 0 or less for the whole area instead of a ring.</summary>
    public float ringWidth = -1;

    /// <summary>The maximum number of units chosen; below 1 for no limit.</summary>
    public int maxCount = -1;

    /// <summary>How much the range grows in a second; below 0 it doesn't.</summary>
    public float rangeVelocity = -1;

    public override float GetRange(float time) => inRange < 0 || rangeVelocity < 0 ? inRange : inRange + time * rangeVelocity;

    public override bool Find(List<IModifiable> result, in SkillCast cast)
    {
        result.Clear();
        foreach (var unit in FindUnits(cast)) result.Add(unit);
        return true;
    }

    /// <summary>
    /// Finds the units one at a time, without a list. Callers that move units to other groups meanwhile need <see cref="Find"/> instead.
    /// </summary>
    internal FoundUnits FindUnits(in SkillCast cast) => new(this, cast);

    public override void FindPossible(List<IModifiable> result, in SkillCast cast)
    {
        result.Clear();
        foreach (var unit in new ReachableUnits(cast, ownerFilter)) result.Add(unit);
    }

    /// <summary>Whether a unit is in the area of the filter, regardless of its owner.</summary>
    public bool IsInRange(in SkillCast cast, Unit unit)
    {
        if (checkInRect) return IsInRect(unit.position, cast.position);
        if (inRange < 0) return true;
        var range = GetRange(cast.time);
        return ringWidth > 0 ? IsOnRing(cast, unit, range, GetRange(cast.prevTime)) : IsInEllipse(cast.battle, unit.position, cast.position, range);
    }

    /// <summary>The horizontal or vertical distance beyond which no unit can be in range.</summary>
    internal float GetReach(in SkillCast cast)
        => checkInRect ? float.Max(inRect.x, inRect.y) / 2
            : inRange < 0 ? float.PositiveInfinity
            : GetRange(cast.time) + float.Max(ringWidth, 0);

    /// <summary>Whether a unit stands on the ring, or the ring has swept over it since the last tick.</summary>
    private bool IsOnRing(in SkillCast cast, Unit unit, float range, float previousRange)
    {
        var (battle, center, half) = (cast.battle, cast.position, ringWidth / 2);
        var isInside = IsInEllipse(battle, unit.position, center, range - half);
        if (!isInside) return IsInEllipse(battle, unit.position, center, range + half);
        return !IsInEllipse(battle, unit.values.prevPosition, center, previousRange + half);
    }
}

/// <summary>The units that a filter chooses, found one at a time: a caller that needs only the first doesn't search for the rest.</summary>
internal struct FoundUnits(SkillUnitsFilter filter, SkillCast cast)
{
    private ReachableUnits units = new(cast, filter.ownerFilter, filter.GetReach(cast));
    private int left = filter.maxCount < 1 ? int.MaxValue : filter.maxCount;

    public readonly Unit Current => units.Current;

    public readonly FoundUnits GetEnumerator() => this;

    public bool MoveNext()
    {
        while (left > 0 && units.MoveNext())
        {
            if (!filter.IsInRange(cast, Current)) continue;
            left--;
            return true;
        }
        return false;
    }
}
