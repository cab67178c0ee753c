using KX;
using VL2.Gameplay;

namespace VL2.Database.EnergySkills;

/// <summary>Who casts a skill where. That much is known before it is cast, too, while the player still aims.</summary>
/// <param name="skill">None for what a skill has left on the map.</param>
/// <param name="time">The seconds for which the skill has been at work.</param>
/// <param name="prevTime">The time a tick ago.</param>
/// <param name="isAimed">The skill isn't cast yet. Whoever aims can't tell the paper armies of enemies from others.</param>
/// <param name="part">The part of the skill that is at work; none for what isn't cast yet, or only spreads.</param>
public readonly record struct SkillCast(
    Player owner, SkillData? skill, Vector2 position, float time = 0, float prevTime = 0, bool isAimed = false, SkillElement? part = null)
{
    public Battle battle => owner.battle;
}
