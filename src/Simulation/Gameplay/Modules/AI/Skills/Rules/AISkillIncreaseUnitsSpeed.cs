/*
 * Chooses one building where the player's marching units would arrive too late, and weighs only
 * their groups heading there. Each attempt picks the target anew and remembers it for Weigh, which
 * the base class's test relies on.
 */
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Hurries the player's units on to where they would come too late.</summary>
public sealed class AISkillIncreaseUnitsSpeed(AIBase ai, SkillItem skill) : AISkillArea(ai, skill)
{
    /// <summary>The shortest way on which anybody gains by speed.</summary>
    private const float ShortestWay = 200;

    private PointInfo? targetPoint;

    protected override bool isPatient => true;

    protected override bool TryToUseSkill()
    {
        if (FindBest(Measure) is not { } target) return false;
        // A test begun for another building is dropped. ResetTest also clears targetPoint, so the
        // new target must be stored afterwards.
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

    /// <summary>
    /// Own buildings score by their full defence, hostile ones by its negative, so weaker ones come
    /// first: an enemy's 30 gives -30 and loses to an own building's 5. Allies' buildings give
    /// null.
    /// </summary>
    private float? Measure(AI6MapState.PointState state)
        => state.point.owner == player ? (IsHeldWithHelp(state) ? state.fullDefense : null)
        : !IsFriend(state.point.owner) && IsTakenBeforeHelp(state) ? -state.fullDefense : null;

    private static bool IsHeldWithHelp(AI6MapState.PointState state) => state.attackValueOnTheWay >= state.defenseValue && state.fullDefense >= 0
        && state.minTimeToIncomeDefense > state.minTimeToIncomeAttack; // who comes in time needn't hurry

    private static bool IsTakenBeforeHelp(AI6MapState.PointState state)
        => state.attackValueOnTheWay >= state.fullDefense && state.minTimeToIncomeAttack >= state.minTimeToIncomeDefense;
}
