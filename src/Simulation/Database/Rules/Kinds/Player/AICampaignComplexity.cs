using VL2.Managers;

namespace VL2.Database.CustomRules;

/// <summary>Computer players play as at another difficulty. This is part of the help for maps of the campaign.</summary>
public sealed class AICampaignComplexity : CustomRule
{
    public AIComplexity complexity;
}
