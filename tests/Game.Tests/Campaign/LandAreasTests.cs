using SkiaSharp;
using VL2.Campaign;
using VL2.Database;

namespace Game.Tests.Campaign;

public class LandAreasTests
{
    /// <summary>Nine maps in three uneven rows, the fifth in the middle.</summary>
    private readonly CampaignMapInfo campaign = new()
    {
        maps = [.. Enumerable.Range(0, 9)
            .Select(i => new CampaignMap { position = new(-550 + i % 3 * 550 + i * 7 % 5 * 12, -300 + i / 3 * 300 + i * 5 % 7 * 9) })],
    };

    [Theory]
    [InlineData(0, 1, 2, 3, 5, 6, 7, 8)] // around a map that isn't the player's
    [InlineData(0, 2, 8)] // not adjacent
    [InlineData(0, 1, 2, 3, 4, 5, 6, 7, 8)]
    public void AreaContainsExactlyOwnMaps(params int[] own)
    {
        using var area = LandAreas.Find(campaign, own.Contains);
        for (var i = 0; i < campaign.maps.Length; i++) Assert.Equal(own.Contains(i), Contains(area, i));
    }

    [Fact]
    public void TerritoryGrowsFromNewMapToFullArea()
    {
        using var growth = new TerritoryGrowth(LandAreas.Find(campaign, index => index == 0), LandAreas.Find(campaign, index => index < 2),
            CampaignLand.GetPosition(campaign, 1), 900);
        var sizes = new List<float>();
        foreach (var progress in new[] { 0.05f, 0.4f, 1 })
        {
            using var area = growth.GetArea(progress);
            Assert.True(Contains(area, 0) && Contains(area, 1) && !Contains(area, 2) && !Contains(area, 4));
            sizes.Add(area.Bounds.Width);
        }
        Assert.Equal(sizes.Order(), sizes);
        using var whole = LandAreas.Find(campaign, index => index < 2);
        Assert.Equal(whole.Bounds.Width, sizes[^1], 1f);
    }

    private bool Contains(SKPath area, int index)
    {
        var position = CampaignLand.GetPosition(campaign, index);
        return area.Contains(position.x, position.y);
    }
}
