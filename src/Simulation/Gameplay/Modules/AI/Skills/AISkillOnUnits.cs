using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Lets a computer player cast an area skill where it hits the most suitable units.</summary>
/// <param name="weigh">One of the methods below.</param>
public sealed class AISkillOnUnits(AIBase ai, SkillItem skill, Func<AISkillOnUnits, UnitGroup, int> weigh) : AISkillArea(ai, skill)
{
    /// <summary>The share of their route that attackers must still have ahead of them to count as far away.</summary>
    private const float LongPart = 0.6f;

    /// <summary>Units that are leaving the map don't matter.</summary>
    protected override int Weigh(UnitGroup group) => !group.toPoint.isOutmap && hitCount.CanHit(group.owner) ? weigh(this, group) : 0;

    /// <summary>All units of other teams. Units of the player's own team should be spared.</summary>
    public static int Others(AISkillOnUnits rule, UnitGroup group) => rule.IsFriend(group.owner) ? -1 : 1;

    /// <summary>Units that attack the player's buildings.</summary>
    public static int Attackers(AISkillOnUnits rule, UnitGroup group) => group.toPoint.owner == rule.player && !rule.IsFriend(group.owner) ? 1 : 0;

    /// <summary>The player's units that are on their way to attack a building.</summary>
    public static int OwnAttackers(AISkillOnUnits rule, UnitGroup group)
        => group.owner == rule.player && !group.isFake && !rule.IsFriend(group.toPoint.owner) ? 1 : 0;

    /// <summary>The player's attackers, if their group is within the range of a hostile tower.</summary>
    public static int OwnUnderFire(AISkillOnUnits rule, UnitGroup group) => rule.IsUnderFire(group) ? OwnAttackers(rule, group) : 0;

    /// <summary>The player's attackers that still have most of the way to an enemy building ahead of them.</summary>
    public static int OwnAttackersAfar(AISkillOnUnits rule, UnitGroup group)
        => rule.IsEnemy(group.toPoint.owner) && group.progress.minDistanceToTarget > group.route.spline.length * LongPart
            ? OwnAttackers(rule, group) : 0;

    /// <summary>The player's attackers that are bound to fail and can return to their building.</summary>
    public static int OwnDoomedAttackers(AISkillOnUnits rule, UnitGroup group)
        => !group.fromPoint.isOutmap && rule.ai.mapState.GetPointState(group.toPoint).fullDefense > 0 ? OwnAttackers(rule, group) : 0;

    /// <summary>The player's units on their way to a friendly building that isn't under attack.</summary>
    public static int OwnReinforcements(AISkillOnUnits rule, UnitGroup group)
        => group.owner == rule.player && !group.isFake && rule.IsFriend(group.toPoint.owner)
            && rule.ai.mapState.GetPointState(group.toPoint).attackerUnitsOnTheWay == 0 ? 1 : 0;

    /// <summary>
    /// Enemy units for which time matters: attackers that would capture a building of the player if no help came, and reinforcements for a building
    /// that the player attacks.
    /// </summary>
    public static int Hurried(AISkillOnUnits rule, UnitGroup group)
    {
        if (rule.IsFriend(group.owner)) return 0;
        var goal = rule.ai.mapState.GetPointState(group.toPoint);
        if (group.toPoint.owner == rule.player) return goal.attackValueOnTheWay >= goal.defenseValue ? 1 : 0;
        return goal.playerUnitsOnTheWay[rule.player.index] > 0 && rule.battle.players.InAlliance(group.owner, group.toPoint.owner) ? 1 : 0;
    }

    private bool IsUnderFire(UnitGroup group)
    {
        foreach (var point in battle.gameplay.points)
        {
            if (point.type != PointInfo.Type.Tower || IsFriend(point.owner)) continue;
            var range = point.towerModule.range;
            foreach (var unit in group.units)
                if (range.Contains(unit.position)) return true;
        }
        return false;
    }
}
