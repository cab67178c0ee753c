using KX;
using VL2.Gameplay;

namespace VL2.Database.EnergySkills;

/// <summary>Who casts a skill, and where. This is also known before the cast, while the player aims.</summary>
/// <param name="skill">The skill; null for something that a skill has left on the map.</param>
/// <param name="time">Seconds for which the skill has been active.</param>
/// <param name="prevTime">The time one tick ago.</param>
/// <param name="isAimed">
/// Whether the player is still aiming. Enemy illusions then count as real units, since the player can't tell them apart.
/// </param>
/// <param name="part">The part of the skill that is active; null while the player aims, or when an effect spreads to other targets by itself.</param>
public readonly record struct SkillCast(
    Player owner, SkillData? skill, Vector2 position, float time = 0, float prevTime = 0, bool isAimed = false, SkillElement? part = null)
{
    public Battle battle => owner.battle;
}
