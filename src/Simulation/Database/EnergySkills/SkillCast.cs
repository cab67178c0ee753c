using KX;
using VL2.Gameplay;

namespace VL2.Database.EnergySkills;

/// <summary>Who casts a skill, and where. This is also known before the cast, while the player aims.</summary>
/// <param name="skill">Null for something that a skill has left on the map.</param>
/// <param name="time">Seconds for which the skill has been active.</param>
/// <param name="prevTime">The time one tick ago.</param>
/// <param name="isAimed">Whether the player is still aiming. They can't tell the paper armies of enemies from real ones.</param>
/// <param name="part">The part of the skill that is active; null if the skill isn't cast yet, or only spreads.</param>
public readonly record struct SkillCast(
    Player owner, SkillData? skill, Vector2 position, float time = 0, float prevTime = 0, bool isAimed = false, SkillElement? part = null)
{
    public Battle battle => owner.battle;
}
