using VL2.Database.Skills;
using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>Chooses units on their way: all within a range, or those over whom a growing ring passes.</summary>
public sealed class SkillUnitsFilter : SkillRangeFilterBase
{
    /// <summary>Above 0 only units on the ring count.</summary>
    public float ringWidth = -1;

    /// <summary>Below 1 for all.</summary>
    public int maxCount = -1;

    /// <summary>So fast the range grows; below 0 it doesn't.</summary>
    public float rangeVelocity = -1;

    public override float startVelocity { get => rangeVelocity; set => rangeVelocity = value; }

    public override bool Find(List<IModifiable> result, in SkillCast cast, float timeShift = 0)
    {
        result.Clear();
        foreach (var group in cast.battle.units.groups)
        {
            if (!IsPossible(group, cast)) continue;
            foreach (var unit in group.units)
            {
                if (!IsPossible(unit) || !TestObject(cast, unit, timeShift)) continue;
                result.Add(unit);
                if (result.Count == maxCount) return true;
            }
        }
        return true;
    }

    public override void FindPossible(List<IModifiable> result, in SkillCast cast)
    {
        result.Clear();
        foreach (var group in cast.battle.units.groups)
        {
            if (!IsPossible(group, cast)) continue;
            foreach (var unit in group.units)
                if (IsPossible(unit)) result.Add(unit);
        }
    }

    /// <summary>Whether a unit is within the range at this moment.</summary>
    private bool TestObject(in SkillCast cast, Unit unit, float timeShift = 0)
    {
        if (checkInRect) return IsInRect(unit.position, cast.position);
        if (inRange < 0) return true;
        var range = GetRange(cast.time + timeShift);
        return ringWidth > 0 ? IsOnRing(cast, unit, range, GetRange(cast.prevTime + timeShift)) : IsInEllipse(cast.battle, unit.position, cast.position, range);
    }

    private bool IsPossible(UnitGroup group, in SkillCast cast) => !group.isFake && IsOwnedRight(group.owner, cast);

    private static bool IsPossible(Unit unit) => !unit.values.isDead && !unit.isOutOfReach;

    private float GetRange(float time) => rangeVelocity < 0 ? inRange : inRange + time * rangeVelocity;

    /// <summary>The unit stands on the ring, or the ring has swept over it since the last tick.</summary>
    private bool IsOnRing(in SkillCast cast, Unit unit, float range, float previousRange)
    {
        var (battle, center, half) = (cast.battle, cast.position, ringWidth / 2);
        var isInside = IsInEllipse(battle, unit.position, center, range - half);
        if (!isInside) return IsInEllipse(battle, unit.position, center, range + half);
        return !IsInEllipse(battle, unit.values.prevPosition, center, previousRange + half);
    }
}

/// <summary>Chooses the units that stand on ground of one kind, anywhere on the map.</summary>
public sealed class SkillZoneFilter : SkillFilterBase
{
    public Map.ZoneType zoneType;
    public Gameplay.Modules.PlayersModule.PlayersFilter ownerFilter;
    public ZoneMatchType matchType;

    public override bool Find(List<IModifiable> result, in SkillCast cast, float timeShift = 0)
    {
        result.Clear();
        foreach (var group in cast.battle.units.groups)
        {
            if (group.isFake || !cast.battle.players.CompareMyRelations(group.owner, cast.owner, ownerFilter)) continue;
            foreach (var unit in group.units)
                if (IsOnGround(unit.values.zone)) result.Add(unit);
        }
        return true;
    }

    private bool IsOnGround(Map.ZoneType zone) => matchType == ZoneMatchType.All ? (zone & zoneType) == zoneType : (zone & zoneType) != 0;

    public enum ZoneMatchType
    {
        /// <summary>One of the kinds is enough.</summary>
        Any,
        All,
    }
}
