using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>The rule for skills that hit the units in an area. They aren't cast while the number of units in the best area still grows.</summary>
public abstract class AISkillArea(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>The weight of the best area found so far.</summary>
    private int heatmapValue;

    /// <summary>Whether the player waits until the largest weight decreases, not only until it stops growing.</summary>
    protected virtual bool isPatient => false;

    /// <returns>1 for units that should be hit, -1 for units to spare, and 0 for those that don't matter.</returns>
    protected abstract int Weigh(UnitGroup group);

    /// <returns>A factor for the weight of a single unit of the group.</returns>
    protected virtual int Weigh(Unit unit) => 1;

    protected override bool TryToUseSkill()
    {
        var heatmap = ai.module.heatmap;
        heatmap.Clear();
        foreach (var group in battle.units.groups)
            if (Sees(group) && Weigh(group) is not 0 and var weight) heatmap.AddGroup(group, unit => weight * Weigh(unit), player);
        var crowd = heatmap.FindBestPositionAndWeightForAreaSkill(out var position);
        if (crowd > heatmapValue || (isPatient && crowd > 0 && crowd == heatmapValue))
        {
            heatmapValue = crowd;
            return false;
        }
        ResetTest();
        return crowd > 0 && hitCount.CountHits(position, crowd) >= minUnits && UseSkill(position);
    }

    protected override void ResetTest() => heatmapValue = 0;
}

/// <summary>Removes effects that help enemies or harm the player's team. Buildings come before moving units.</summary>
public sealed class AISkillBreakAllMagic(AIBase ai, SkillItem skill) : AISkillArea(ai, skill)
{
    private readonly bool isForBuildings = FindElement(skill)?.filter is SkillPointsFilterBase;

    protected override bool TryToUseSkill()
    {
        if (FindBestTarget(Measure, minUnits) is not { } building) return !isForBuildings && base.TryToUseSkill();
        ResetTest();
        return UseSkill(building.position);
    }

    protected override int Weigh(UnitGroup group)
    {
        if (!hitCount.CanHit(group.owner) || group.owner.info.isNeutral) return 0;
        return IsFriend(group.owner) ? -1 : 1;
    }

    /// <summary>
    /// 1 if the unit has more positive effects than negative ones, -1 for the opposite, otherwise 0. Being frozen counts as negative, but not for a
    /// hidden unit, which lies in ambush.
    /// </summary>
    protected override int Weigh(Unit unit)
    {
        ref var values = ref unit.values;
        if (values.invisibleTimer > 0) return int.Sign(values.positiveSkillsCount + 1);
        return int.Sign(values.positiveSkillsCount - (values.freezeTimer > 0 ? 1 : 0));
    }

    private float? Measure(AI6MapState.PointState state)
    {
        if (state.point.owner.info.isNeutral) return null;
        var harmful = IsFriend(state.point.owner) ? AISkillAssistant.AffectType.Negative : AISkillAssistant.AffectType.Positive;
        var harm = 0;
        foreach (var effect in state.point.modificators)
            if (effect.skillElement.skillItem.skillData.affectType is not AISkillAssistant.AffectType.None and var kind)
                harm += kind == harmful ? 1 : -1;
        return harm > 0 ? harm * state.availableUnits : null;
    }
}

/// <summary>Speeds up the player's units where they would arrive too late.</summary>
public sealed class AISkillIncreaseUnitsSpeed(AIBase ai, SkillItem skill) : AISkillArea(ai, skill)
{
    /// <summary>On shorter routes more speed is useless.</summary>
    private const float ShortestWay = 200;

    private PointInfo? targetPoint;

    protected override bool isPatient => true;

    protected override bool TryToUseSkill()
    {
        if (FindBest(Measure) is not { } target) return false;
        if (target != targetPoint) ResetTest();
        targetPoint = target;
        return base.TryToUseSkill();
    }

    protected override int Weigh(UnitGroup group)
        => group.owner == player && group.toPoint == targetPoint && group.route.spline.length >= ShortestWay ? 1 : 0;

    protected override void ResetTest()
    {
        base.ResetTest();
        targetPoint = null;
    }

    private float? Measure(AI6MapState.PointState state)
    {
        if (state.point.owner == player) return IsHeldWithHelp(state) ? state.fullDefense : null;
        return !IsFriend(state.point.owner) && IsTakenBeforeHelp(state) ? -state.fullDefense : null;
    }

    private static bool IsHeldWithHelp(AI6MapState.PointState state) => state.attackValueOnTheWay >= state.defenseValue && state.fullDefense >= 0
        && state.minTimeToIncomeDefense > state.minTimeToIncomeAttack; // reinforcements that arrive in time don't need more speed

    private static bool IsTakenBeforeHelp(AI6MapState.PointState state)
        => state.attackValueOnTheWay >= state.fullDefense && state.minTimeToIncomeAttack >= state.minTimeToIncomeDefense;
}
