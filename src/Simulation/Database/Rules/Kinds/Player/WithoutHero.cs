namespace VL2.Database.CustomRules;

// Rules that ignore a part of the player's hero.

/// <summary>
/// Ignores the artifacts that the hero wears, unless <c>withArtifacts</c> is true. This only works in the default rules of the map or the shared
/// modifiers of the player.
/// </summary>
public sealed class Artifacts : CustomRule
{
    public bool withArtifacts;
}

/// <summary>
/// Ignores the hero's own rules and skill tree. This only works in the default rules of the map or the shared modifiers of the player.
/// </summary>
public sealed class PlayerIgnoreHeroPassive : CustomRule;
