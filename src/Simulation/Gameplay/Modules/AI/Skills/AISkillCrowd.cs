using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>The rule for skills of which there is nothing more to know than whom they should hit.</summary>
/// <param name="weigh">One of the methods below.</param>
public sealed class AISkillCrowd(AIBase ai, SkillItem skill, Func<AISkillCrowd, UnitGroup, int> weigh) : AISkillArea(ai, skill)
{
    /// <summary>The part of their way that attackers must have before them to be far away.</summary>
    private const float LongPart = 0.6f;

    /// <summary>Whoever leaves the land doesn't matter any more.</summary>
    protected override int Weigh(UnitGroup group) => !group.toPoint.isOutmap && reach.CanHit(group.owner) ? weigh(this, group) : 0;

    /// <summary>All units of others, wherever they go, but not where own units would be hit with them.</summary>
    public static int Others(AISkillCrowd rule, UnitGroup group) => rule.IsFriend(group.owner) ? -1 : 1;

    /// <summary>Units that attack the player's buildings.</summary>
    public static int Attackers(AISkillCrowd rule, UnitGroup group)
        => group.toPoint.owner == rule.player && !rule.IsFriend(group.owner) ? 1 : 0;

    /// <summary>Units that the player has sent against others.</summary>
    public static int OwnAttackers(AISkillCrowd rule, UnitGroup group)
        => group.owner == rule.player && !group.isFake && !rule.IsFriend(group.toPoint.owner) ? 1 : 0;

    /// <summary>The player's attackers, if a tower can shoot at them.</summary>
    public static int OwnUnderFire(AISkillCrowd rule, UnitGroup group) => rule.IsUnderFire(group) ? OwnAttackers(rule, group) : 0;

    /// <summary>The player's attackers on their way to an enemy, as long as they have most of it before them. Free buildings wait.</summary>
    public static int OwnAttackersAfar(AISkillCrowd rule, UnitGroup group)
        => rule.IsEnemy(group.toPoint.owner) && group.progress.minDistanceToTarget > group.route.spline.length * LongPart
            ? OwnAttackers(rule, group) : 0;

    /// <summary>The player's attackers, if they would only die there, and have a home to go back to.</summary>
    public static int OwnInVain(AISkillCrowd rule, UnitGroup group)
        => !group.fromPoint.isOutmap && rule.ai.mapState.GetPointState(group.toPoint).fullDefense > 0 ? OwnAttackers(rule, group) : 0;

    /// <summary>Units that only go from one building of the player to another, and for whom nobody there is waiting.</summary>
    public static int OwnTravellers(AISkillCrowd rule, UnitGroup group)
        => group.owner == rule.player && !group.isFake && rule.IsFriend(group.toPoint.owner)
            && rule.ai.mapState.GetPointState(group.toPoint).attackerUnitsOnTheWay == 0 ? 1 : 0;

    /// <summary>
    /// Units of others for whom seconds count: those who are too many for a building of the player, and those who come to help where the player
    /// attacks.
    /// </summary>
    public static int Hurried(AISkillCrowd rule, UnitGroup group)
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
