using VL2.Database;

namespace VL2.Profiles;

/// <summary>A card or a talent that somebody has brought into a match.</summary>
/// <param name="slot">The slot in which the card lay. Boosters have others.</param>
/// <param name="isBooster">Whether the card was brought for this match alone.</param>
public readonly record struct EquippedCard(SkillDescriptionInfo card, int level, int slot = -1, bool isBooster = false);
