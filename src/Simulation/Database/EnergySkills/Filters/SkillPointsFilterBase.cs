using VL2.Gameplay;
using VL2.Gameplay.Modules.AI;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills.Filters;

/// <summary>Chooses buildings.</summary>
public abstract class SkillPointsFilterBase : SkillRangeFilterBase
{
    public PointInfo.Type typeFilter = PointInfo.Type.All;
    public RaceInfo.Race raceFilter = RaceInfo.Race.Race1 | RaceInfo.Race.Race2 | RaceInfo.Race.Race3 | RaceInfo.Race.Race4;

    // The lowest and the highest level of the buildings; below 1 for any.
    public int levelFrom = -1;
    public int levelTo = -1;

    /// <summary>Whether the skill can act on the building at all, however far away it is.</summary>
    public bool TestPoint(PointInfo point, in SkillCast cast, bool checkExclude = true)
        => point.HasAllowFlag(PointInfo.AllowType.UseSkills) && TestPoint(point.buildingInfo, point.owner, cast)
            && !(checkExclude && IsExcluded(point, cast));

    /// <summary>Whether the type, race, level and owner of a building match the filter.</summary>
    public bool TestPoint(BuildingInfo building, Player owner, in SkillCast cast)
    {
        var parameters = building.parameters!;
        return (owner.race.raceType & raceFilter) != 0 && (parameters.type & typeFilter) != 0
            && (levelFrom < 1 || parameters.level >= levelFrom) && (levelTo < 1 || parameters.level <= levelTo)
            && IsOwnedRight(owner, cast);
    }

    /// <summary>
    /// Whether the building has an effect that excludes this skill. A skill with <see cref="SkillData.excludeSkillsTypes"/> is excluded by skills of
    /// these types and of its own type.
    /// </summary>
    private static bool IsExcluded(PointInfo point, in SkillCast cast)
    {
        if (cast.skill is not { } skill || skill.botSkill == AISkillAssistant.SkillType.None) return false;
        if (skill.excludeSkillsTypes is not { Length: > 0 } others) return false;
        foreach (var effect in point.modificators)
        {
            if (effect.infoBase.ignoreModificatorFilterTest || effect.skillElement == cast.part) continue;
            var type = effect.skillElement.skillItem.skillData.botSkill;
            if (type == skill.botSkill || others.Contains(type)) return true;
        }
        return false;
    }
}
