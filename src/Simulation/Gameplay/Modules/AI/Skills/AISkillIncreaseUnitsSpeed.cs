/*
 * Casts the speed-up where the player's units on their way to one building are most crowded, but
 * only once that crowd has begun to shrink. Measure rates the buildings, and TryToUseSkill weighs
 * the groups bound for the chosen one in the module's heatmap. Target and crowd are kept between
 * calls, so a cast takes at least two.
 */
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Hurries the player's units on to where they would come too late.</summary>
public sealed class AISkillIncreaseUnitsSpeed(AIBase ai, SkillItem skill) : AISkillAssistantBase(ai, skill)
{
    /// <summary>On shorter ways nobody gains anything.</summary>
    private const float ShortestWay = 200;

    private PointInfo? targetPoint;

    /// <summary>The largest crowd so far on the way to that building.</summary>
    private int heatmapValue;

    protected override bool TryToUseSkill()
    {
        if (FindBest(Measure) is not { } target) return false;
        var heatmap = ai.module.heatmap;
        heatmap.Clear();
        foreach (var group in battle.units.groups)
            if (group.owner == player && group.toPoint == target && group.route.spline.length >= ShortestWay) heatmap.AddGroup(group, 1);
        var crowd = heatmap.FindBestPositionAndWeightForAreaSkill(out var position);
        // With crowds of 10, 14, 14 and 12 for one target, the first three calls only remember and
        // wait, and the fourth casts.
        if (crowd > 0 && (target != targetPoint || crowd >= heatmapValue))
        {
            (targetPoint, heatmapValue) = (target, crowd);
            return false;
        }
        ResetTest();
        return crowd > 0 && UseSkill(position);
    }

    protected override void ResetTest() => (targetPoint, heatmapValue) = (null, 0);

    /// <summary>
    /// If its test passes, an own building with fullDefense 5 rates 5, and a hostile one with -30
    /// rates 30.
    /// </summary>
    private float? Measure(AI6MapState.PointState state)
        => state.point.owner == player ? (IsHeldWithHelp(state) ? state.fullDefense : null)
        : !IsFriend(state.point.owner) && IsTakenBeforeHelp(state) ? -state.fullDefense : null;

    private static bool IsHeldWithHelp(AI6MapState.PointState state) => state.attackValueOnTheWay >= state.defenseValue && state.fullDefense >= 0
        && state.minTimeToIncomeDefense < state.minTimeToIncomeAttack;

    private static bool IsTakenBeforeHelp(AI6MapState.PointState state)
        => state.attackValueOnTheWay >= state.fullDefense && state.minTimeToIncomeAttack >= state.minTimeToIncomeDefense;
}
