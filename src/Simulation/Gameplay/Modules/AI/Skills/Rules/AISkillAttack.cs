using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>
/// Lets the largest army that can leave a building attack the strongest building that it takes. Who flies rather goes where the road is long.
/// </summary>
public sealed class AISkillAttack(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    private readonly bool isFlying = FindEffect<PointsFlyingUnits>(skill) != null;

    private readonly int most = FindEffect<PointsCloseRows>(skill)?.count ?? FindEffect<PointsShortWay>(skill)?.count
        ?? (FindEffect<PointsFlyingUnits>(skill)?.maxValue is > 0 and var flyers ? flyers : int.MaxValue);

    protected override bool TryToUseSkill()
    {
        var source = FindBestTarget(state => AISkillBuilding.Reserves(this, state), leastUnits);
        if (source == null) return false;
        var army = int.Min(most, (int)source.garrison.value);
        var target = FindBest(state => !IsFriend(state.point.owner) && source.garrison.HasWayTo(state.point)
            && ai.GetNeedCount(source, state.point) is var need && need <= army ? need * GetDetour(source, state.point) : null, leastUnits);
        return target != null && UseSkill(source, target);
    }

    /// <summary>How many times as long as the straight line the road is; 1 when nobody can leave it.</summary>
    private float GetDetour(PointInfo from, PointInfo to)
        => isFlying && battle.routes.Find(from, to, out _) is { } road ? road.spline.length / (from.position - to.position).magnitude : 1;
}
