using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Lets the largest army that can leave a building attack the strongest building that it takes.</summary>
public sealed class AISkillAttack(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    private readonly int most = FindEffect<PointsCloseRows>(skill)?.count ?? FindEffect<PointsShortWay>(skill)?.count ?? int.MaxValue;

    protected override bool TryToUseSkill()
    {
        var source = FindBestTarget(state => AISkillBuilding.Reserves(this, state), leastUnits);
        if (source == null) return false;
        var army = int.Min(most, (int)source.garrison.value);
        var target = FindBest(state => !IsFriend(state.point.owner) && source.garrison.HasWayTo(state.point)
            && ai.GetNeedCount(source, state.point) is var need && need <= army ? need : null, leastUnits);
        return target != null && UseSkill(source, target);
    }
}
