using VL2.Managers;

namespace VL2.Database.CustomRules;

/// <summary>Computer players think as they do at another difficulty. It belongs to the help for a map of the campaign.</summary>
public sealed class AICampaignComplexity : CustomRule
{
    public AIComplexity complexity;
}
