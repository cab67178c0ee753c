using VL2.Database.Map;
using VL2.Database.Skills;
using VL2.Gameplay.Modules;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>Chooses the units that stand on certain kinds of ground, anywhere on the map.</summary>
public sealed class SkillZoneFilter : SkillFilterBase
{
    public ZoneType zoneType;

    /// <summary>The owners of the units, relative to the player who casts the skill.</summary>
    public PlayersModule.PlayersFilter ownerFilter;
    public ZoneMatchType matchType;

    public override bool Find(List<IModifiable> result, in SkillCast cast)
    {
        result.Clear();
        foreach (var unit in new ReachableUnits(cast, ownerFilter))
            if (IsOnGround(unit.values.zone)) result.Add(unit);
        return true;
    }

    private bool IsOnGround(ZoneType zone) => matchType == ZoneMatchType.All ? (zone & zoneType) == zoneType : (zone & zoneType) != 0;

    public enum ZoneMatchType
    {
        /// <summary>The ground has to be of at least one of the kinds.</summary>
        Any,
        All,
    }
}
