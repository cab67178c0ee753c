using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Lets the largest army that can leave a building attack the strongest building that it takes.</summary>
public sealed class AISkillAttack(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    protected override bool TryToUseSkill()
    {
        var source = FindBestTarget(state => state.point.owner == player && state.attackerUnitsOnTheWay == 0 ? state.availableUnits : null, leastUnits);
        if (source == null) return false;
        var army = (int)source.garrison.value;
        var target = FindBest(state => !IsFriend(state.point.owner) && source.garrison.HasWayTo(state.point)
            && ai.GetNeedCount(source, state.point) is var need && need <= army ? need : null, leastUnits);
        return target != null && UseSkill(source, target);
    }
}
