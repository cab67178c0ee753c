namespace VL2.Database.CustomRules;

// Rules that ignore a part of the player's hero.

/// <summary>
/// Ignores the artifacts that the hero wears. This works only as a rule of the map for all players, or as a rule that the player has with every hero.
/// </summary>
public sealed class Artifacts : CustomRule
{
    public bool withArtifacts;
}

/// <summary>
/// Ignores the hero's own rules and skill tree. This works only as a rule of the map for all players, or as a rule that the player has with every
/// hero.
/// </summary>
public sealed class PlayerIgnoreHeroPassive : CustomRule;
