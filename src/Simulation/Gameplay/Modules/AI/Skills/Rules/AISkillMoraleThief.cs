using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Modificators;

namespace VL2.Gameplay.Modules.AI.Skills.Rules;

/// <summary>Takes the morale of an enemy who has enough of it, when much is at stake between them.</summary>
public sealed class AISkillMoraleThief(AIBase ai, SkillItem skill) : AISkillMoment(ai, skill)
{
    private readonly float stars = FindEffect<PointsMoraleThief>(skill)?.starStealAmount ?? 0;

    /// <summary>An enemy is worth the while who has half of what the skill can take.</summary>
    protected override bool Helps(Player enemy) => enemy.morale.GetMoraleStarsCount() >= stars / 2;
}
