using VL2.Database;

namespace VL2.Profiles;

/// <summary>A card or a talent that somebody has brought into a match.</summary>
/// <param name="slot">In which it lay. Boosters have others.</param>
/// <param name="isBooster">For this match alone.</param>
public readonly record struct EquippedCard(SkillDescriptionInfo card, int level, int slot = -1, bool isBooster = false);
