using KX;
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Calls the wind from where it blows with most of the player's own attackers, and against most of the enemies'.</summary>
public sealed class AISkillWind(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    protected override bool TryToUseSkill()
    {
        var wish = FindWish();
        PointInfo? to = null;
        var from = wish.sqrMagnitude < leastUnits * leastUnits ? null
            : FindBestTarget(state => state.point.owner == player ? Measure(state.point, wish, out _) : null, leastUnits);
        if (from != null) Measure(from, wish, out to);
        return to != null && UseSkill(from!, to);
    }

    /// <summary>The direction in which the wind should blow, as long as the number of units that would gain by it.</summary>
    private Vector2 FindWish()
    {
        var wish = Vector2.zero;
        foreach (var group in battle.units.groups)
        {
            if (group.isFake || !Sees(group) || IsFriend(group.owner) == IsFriend(group.toPoint.owner)) continue;
            var way = (group.toPoint.position - group.fromPoint.position).normalized * group.countWithoutDead;
            wish += IsFriend(group.owner) ? way : -way;
        }
        return wish;
    }

    /// <param name="to">The other end of the way that leads in this direction best.</param>
    private float Measure(PointInfo from, Vector2 wish, out PointInfo? to)
    {
        (var best, to) = (0f, null);
        foreach (var point in battle.gameplay.points)
            if (point != from && from.garrison.HasWayTo(point) && Vector2.Dot((point.position - from.position).normalized, wish) is var value
                && value > best)
                (best, to) = (value, point);
        return best;
    }
}
