using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Lets an army that isn't there march from the strongest building on an enemy who has to believe in it.</summary>
public sealed class AISkillIllusionWave(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    private readonly float size = FindEffect<PointsIllusionUnits>(skill)?.unitsPerSoldier ?? 1;

    protected override bool TryToUseSkill()
    {
        if (FindBest(state => state.point.owner == player ? state.attackValue : null) is not { } source) return false;
        var attack = ai.mapState.GetPointState(source).attackValue * size;
        var target = FindBest(state => IsEnemy(state.point.owner) && state.defenseValueOnTheWay <= 0 && state.defenseValue <= attack
            && state.availableUnits < attack ? -state.availableUnits : null);
        return target != null && UseSkill(source, target);
    }
}
