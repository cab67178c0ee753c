/*
 * Looks for an own building that falls without help and for a peaceful one that can supply enough
 * units in time. Only targets with such a helper are weighed, by the number of attackers on the
 * way.
 */
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.AI.Impl.AI6;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Brings units from a quiet building to one that is about to fall without them.</summary>
public sealed class AISkillTeleport(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    private readonly PointsTeleport? teleport = FindEffect<PointsTeleport>(skill);

    protected override bool TryToUseSkill()
    {
        var target = FindBest(state => IsFalling(state) && FindHelp(state) != null ? state.attackerUnitsOnTheWay : null, leastUnits);
        // The search returned only the target, so its helper is looked up again; the filter above
        // has already found one.
        return target != null && UseSkill(FindHelp(ai.mapState.GetPointState(target))!, target);
    }

    /// <summary>
    /// Without a teleport effect this is false, which keeps FindHelp from being reached with a null
    /// teleport.
    /// </summary>
    private bool IsFalling(AI6MapState.PointState state) => state.point.owner == player && state.attackerUnitsOnTheWay > 0 && state.fullDefense <= 0
        && teleport?.targetFilter?.TestPoint(state.point, new(player, skill.skillData, state.point.position)) == true;

    /// <summary>The strongest building in peace whose units are enough, and come before the attackers.</summary>
    private PointInfo? FindHelp(AI6MapState.PointState falling)
    {
        // Turns missing defence into units: -30 at a coefficient of 1.5 needs 20, so at 50 percent
        // the helper must have more than 40.
        var needed = -falling.fullDefense / falling.point.defence.GetFullDefenseCoefficient();
        return FindBest(state => AISkillBuilding.Reserves(this, state) is { } units && units * teleport!.unitsTeleportPercent / 100 > needed
            && battle.routes.FindUnlocked(state.point, falling.point, out _) is { } route
            && teleport.grabUnitsDuration + teleport.GetTravelTime(route) < falling.minTimeToIncomeAttack ? units : null);
    }
}
