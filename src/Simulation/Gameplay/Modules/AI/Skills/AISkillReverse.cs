/*
 * Gives groups of other teams that march on a building of the player the weight 1, and others 0.
 */
using VL2.Database.EnergySkills;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.AI.Skills;

/// <summary>Hits those who attack the player's buildings.</summary>
public sealed class AISkillReverse(AIBase ai, SkillItem skill) : AISkillArea(ai, skill)
{
    protected override int Weigh(UnitGroup group) => group.toPoint.owner == player && !IsFriend(group.owner) ? 1 : 0;
}
