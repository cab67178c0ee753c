using VL2.Database.Map;

namespace VL2.Database;

/// <summary>What others ask of the map itself while no battle is played on it. It is built once for that and not kept.</summary>
public sealed partial class MapHeader
{
    private (MapCampaignModule campaign, PointsHeader points)? summary;

    public AIComplexitySupport campaignAvailableComplexity => GetSummary().campaign.availableComplexity;

    public HeroInfo[]? campaignAllHeroes => GetSummary().campaign.allHeroes;

    public HeroInfo[]? campaignAvailableHeroes => GetSummary().campaign.availableHeroes;

    /// <summary>For previews.</summary>
    public PointsHeader points => pointsData;

    /// <summary>A battle takes the first owners from here.</summary>
    public PointsHeader pointsData => GetSummary().points;

    private (MapCampaignModule campaign, PointsHeader points) GetSummary()
    {
        if (summary is { } known) return known;
        var map = mapData?.Invoke() ?? new MapData();
        summary = (map.campaign, new PointsHeader(map.points));
        return summary.Value;
    }
}
