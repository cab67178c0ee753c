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

    /// <summary>One line about what the rules change; empty if that needs no explanation.</summary>
    public LocalizationKey keyGameplayTooltip;
    public LocalizationKey keyFinishScreenTooltip;
    public LocalizationKey keyCampaignDescription;
}

/// <summary>A group of rule sets for an event. Players have to win with each set in turn.</summary>
public sealed class CustomRulesGroupInfo : DatabaseServerItemInfo<CustomRulesGroupInfo>;
