namespace VL2.Database.CustomRules;

// What the player's hero has to do without.

/// <summary>The artifacts that the hero wears don't count. Has to come from the map, or with the player.</summary>
public sealed class Artifacts : CustomRule
{
    public bool withArtifacts;
}

/// <summary>The hero's own rules and tree don't count. Has to come from the map, or with the player.</summary>
public sealed class PlayerIgnoreHeroPassive : CustomRule;
