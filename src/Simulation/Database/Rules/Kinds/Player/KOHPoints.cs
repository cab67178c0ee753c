namespace VL2.Database.CustomRules;

/// <summary>The player collects points faster where a match is about holding a hill.</summary>
public sealed class KOHPoints : CustomRule
{
    public float factor = 1;

    public override float GetKOHPointsDelta(float delta) => delta * factor;
}
