using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Hits crowds of others wherever they go, but not where own units are among them.</summary>
public sealed class AISkillFreeze(AIBase ai, SkillItem skill) : AISkillArea(ai, skill)
{
    protected override int Weigh(UnitGroup group) => IsFriend(group.owner) ? -1 : 1;
}
