using VL2.Gameplay.Modules.Units;

namespace VL2.Database.EnergySkills.Filters;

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
