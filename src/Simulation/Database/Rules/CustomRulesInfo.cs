using KX.Content;

namespace VL2.Database;

/// <summary>Rules that change a battle for the players who have them.</summary>
public sealed class CustomRulesInfo : DatabaseServerItemInfo<CustomRulesInfo>
{
    /// <summary>Whether the rules apply in battles on a server, against people or computer players.</summary>
    public bool useInMultiplayer = true;

    /// <summary>Whether the rules apply in battles without a server.</summary>
    public bool useInCampaign = true;
    public CustomRule[] rules = [];

    /// <summary>One line about what the rules change; empty if it needs no explanation.</summary>
    public LocalizationKey keyGameplayTooltip;
    public LocalizationKey keyFinishScreenTooltip;
    public LocalizationKey keyCampaignDescription;
}

/// <summary>Sets of rules that belong together, with each of which players have to win in turn.</summary>
public sealed class CustomRulesGroupInfo : DatabaseServerItemInfo<CustomRulesGroupInfo>;
