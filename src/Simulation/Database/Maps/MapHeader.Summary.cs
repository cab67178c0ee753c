using VL2.Database.Map;

namespace VL2.Database;

/// <summary>What others ask of the map itself while no battle is played on it. It is built once for that and not kept.</summary>
public sealed partial class MapHeader
{
    private MapCampaignModule? campaign;

    public AIComplexitySupport campaignAvailableComplexity => GetCampaign().availableComplexity;

    public HeroInfo[]? campaignAllHeroes => GetCampaign().allHeroes;

    public HeroInfo[]? campaignAvailableHeroes => GetCampaign().availableHeroes;

    private MapCampaignModule GetCampaign() => campaign ??= mapData?.Invoke()?.campaign ?? new();
}
