using VL2.Database.Skills;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>Chooses units on their way: all within a range, or those over whom a growing ring passes.</summary>
public sealed class SkillUnitsFilter : SkillRangeFilterBase
{
    /// <summary>The width of the ring on which units count; up to 0 all within the range do.</summary>
    public float ringWidth = -1;

    /// <summary>The most units that it chooses; below 1 all.</summary>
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

    /// <summary>Finds the units one after the other, without a list, for what doesn't send them elsewhere.</summary>
    internal FoundUnits FindUnits(in SkillCast cast) => new(this, cast);

    public override void FindPossible(List<IModifiable> result, in SkillCast cast)
    {
        result.Clear();
        foreach (var unit in new ReachableUnits(cast, ownerFilter)) result.Add(unit);
    }

    /// <summary>Whether a unit is where the filter looks, whoever it belongs to.</summary>
    public bool IsInRange(in SkillCast cast, Unit unit)
    {
        if (checkInRect) return IsInRect(unit.position, cast.position);
        if (inRange < 0) return true;
        var range = GetRange(cast.time);
        return ringWidth > 0 ? IsOnRing(cast, unit, range, GetRange(cast.prevTime)) : IsInEllipse(cast.battle, unit.position, cast.position, range);
    }

    /// <summary>The distance, to the side or up and down, beyond which nobody can be in range.</summary>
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

/// <summary>The units that a filter chooses, one after the other: whoever needs only the first doesn't look for the rest.</summary>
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
