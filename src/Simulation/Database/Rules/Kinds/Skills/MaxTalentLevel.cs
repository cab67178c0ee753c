namespace VL2.Database.CustomRules;

/// <summary>The hero's talent takes only its first forms.</summary>
public sealed class MaxTalentLevel : CustomRule
{
    /// <summary>So many beside the usual one.</summary>
    public int maxLevel;

    public override int GetMaxTalentLevel(int value) => maxLevel;
}
