using KX.Content;

namespace VL2.Database;

/// <summary>Rules that change a battle for those who bring them.</summary>
public sealed class CustomRulesInfo : DatabaseServerItemInfo<CustomRulesInfo>
{
    /// <summary>The rules count in battles that a server leads, against people or computer players.</summary>
    public bool useInMultiplayer = true;

    /// <summary>The rules count in battles that no server leads.</summary>
    public bool useInCampaign = true;
    public CustomRule[] rules = [];

    /// <summary>What the rules change, in one line; none for what needs no words.</summary>
    public LocalizationKey keyGameplayTooltip;
    public LocalizationKey keyFinishScreenTooltip;
    public LocalizationKey keyCampaignDescription;
}

/// <summary>Sets of rules that belong together, by which people win one after the other.</summary>
public sealed class CustomRulesGroupInfo : DatabaseServerItemInfo<CustomRulesGroupInfo>;
