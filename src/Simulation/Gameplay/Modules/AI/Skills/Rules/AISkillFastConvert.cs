using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.AI.Impl.AI6;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Lets builders hurry where the next level is dearest, and sends them there.</summary>
public sealed class AISkillFastConvert(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    protected override bool TryToUseSkill()
        => FindBestTarget(state => AISkillBuilding.Upgradable(this, state), leastUnits) is { } building
            && UseSkill(building, () => AI6Shared.InvokeUpgrade(building));
}
