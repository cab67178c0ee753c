using KX;
using VL2.Gameplay;

namespace VL2.Database.EnergySkills;

/// <summary>Who casts a skill, and where. The cast can also be one that a player is only considering, for example while aiming.</summary>
/// <param name="skill">The skill; null for later consequences of a skill, such as the explosion of a mine.</param>
/// <param name="time">Seconds for which the skill's area has grown, if it grows.</param>
/// <param name="prevTime">The time one tick ago.</param>
/// <param name="isAimed">
/// Whether illusions of enemies count as real units. They do while a player aims, since the player can't tell the difference.
/// </param>
/// <param name="part">The active part of the skill that looks for its targets; null in all other cases, for example while a player aims.</param>
public readonly record struct SkillCast(
    Player owner, SkillData? skill, Vector2 position, float time = 0, float prevTime = 0, bool isAimed = false, SkillElement? part = null)
{
    public Battle battle => owner.battle;
}
