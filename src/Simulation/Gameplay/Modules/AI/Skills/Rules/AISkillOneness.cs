using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Lets an own building that is about to fall have the garrison of the strongest one in peace.</summary>
public sealed class AISkillOneness(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    protected override bool TryToUseSkill()
        => FindBestTarget(state => AISkillBuilding.Falling(this, state), leastUnits) is { } falling
            && FindBest(state => AISkillBuilding.Reserves(this, state), leastUnits) is { } strong
            && UseSkill(falling, strong);
}
