using VL2.Managers;

namespace VL2.Database.CustomRules;

/// <summary>Changes the difficulty of computer players in the campaign.</summary>
public sealed class AICampaignComplexity : CustomRule
{
    public AIComplexity complexity;
}
