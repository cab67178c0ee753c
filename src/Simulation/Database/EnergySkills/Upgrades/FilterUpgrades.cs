using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Database.EnergySkills;

// Upgrades of the filters that choose a skill's targets.

public sealed class SkillRange()
    : SkillDataModificatorSimple<SkillRangeFilterBase>((filter, change) => filter.inRange = change(filter.inRange));

public sealed class SkillRangeVelocity()
    : SkillDataModificatorSimple<SkillUnitsFilter>((filter, change) => filter.rangeVelocity = change(filter.rangeVelocity));

public sealed class SkillUnitsCountInFilter()
    : SkillDataModificatorSimple<SkillUnitsFilter>((filter, change) => filter.maxCount = (int)float.Round(change(filter.maxCount)));

public sealed class SkillPointsFilterAmount()
    : SkillDataModificatorSimple<SkillPointsFilter>((filter, change) => filter.maxAmount = (int)change(filter.maxAmount));

public sealed class SkillPointsTypeFilter()
    : SkillDataModificatorSetting<SkillPointsFilter, PointInfo.Type>((filter, value) => filter.typeFilter = value);

public sealed class SkillPointsFilterLevel : SkillPartModificator<SkillPointsFilter>
{
    public int levelFrom = 2;
    public int levelTo = 4;

    protected override void Change(SkillPointsFilter part) => (part.levelFrom, part.levelTo) = (levelFrom, levelTo);
}

/// <summary>
/// Changes from which players a skill chooses its targets. Filters that choose at random or by the type of ground stay as they are.
/// </summary>
public sealed class SkillOwnerFilter : SkillPartModificator<SkillFilterBase>
{
    public PlayersModule.PlayersFilter filter;

    protected override void Change(SkillFilterBase part)
    {
        if (part is SkillPointsFilter or SkillUnitsFilter) ((SkillRangeFilterBase)part).ownerFilter = filter;
        else if (part is SkillPlayersFilter players) players.playerFilter = filter;
    }
}
