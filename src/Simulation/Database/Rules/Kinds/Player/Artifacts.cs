namespace VL2.Database.CustomRules;

/// <summary>The artifacts that the hero wears don't count. Has to come from the map, or with the player.</summary>
public sealed class Artifacts : CustomRule
{
    public bool withArtifacts;
}
