using VL2.Database.EnergySkills;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Leads those who attack an own building to the strongest one of an enemy.</summary>
public sealed class AISkillSpiritedAway(AIBase ai, SkillItem skill) : AISkillSend(ai, skill)
{
    protected override bool TryToUseSkill()
        => FindBestTarget(state => AISkillBuilding.Besieged(this, state), leastUnits) is { } besieged
            && FindBest(state => besieged.garrison.HasWayTo(state.point) ? AISkillBuilding.Stronghold(this, state) : null) is { } other
            && UseSkill(besieged, other);
}
