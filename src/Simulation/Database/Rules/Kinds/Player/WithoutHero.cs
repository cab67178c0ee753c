namespace VL2.Database.CustomRules;

// Things that don't count for the player's hero.

/// <summary>Ignores the artifacts that the hero wears. This rule has to come from the map, or with the player.</summary>
public sealed class Artifacts : CustomRule
{
    public bool withArtifacts;
}

/// <summary>Ignores the hero's own rules and skill tree. This rule has to come from the map, or with the player.</summary>
public sealed class PlayerIgnoreHeroPassive : CustomRule;
