/*
 * Checks the zones of a map in two ways: how much of a grid cell a zone covers, and how
 * overlapping zones combine into one slowdown factor. Both tests get their module from Create,
 * which fills the list before ScanCoverages works through it. A zone added later would not be part
 * of that scan.
 */
using KX;
using VL2.Database.Map;

namespace Simulation.Tests.Routes;

public class MapZonesTests
{
    private static MapZonesModule Create(params (ZoneType type, float slowdown, Vector2[] corners)[] zones)
    {
        var module = new MapZonesModule();
        foreach (var (type, slowdown, corners) in zones)
            module.list.Add(new() { zoneType = type, slowdownValue = slowdown, points = corners });
        module.ScanCoverages();
        return module;
    }

    [Fact]
    public void ZoneCoverageMatchesPartOfCellInside()
    {
        // an arrow head, whose notch is outside
        Vector2[] corners = [new(0, 0), new(203, 100), new(0, 200), new(80, 100)];
        var zone = Create((ZoneType.Slowdown, 1, corners));
        var polygon = zone.list[0].polygon;
        for (var x = 5; x < 200; x += 10)
            for (var y = 5; y < 200; y += 10)
            {
                // The zone is 203 wide and 200 high, so 20 by 20 cells measure 10.15 by 10; the
                // factor 1.015 puts x at the cell's middle.
                var cell = new Vector2(x * 1.015f, y);
                // Tests 16 by 16 points spread over the cell, with steps of 10.15 / 16 and 10 /
                // 16. The tolerance of 0.03 allows for about 7 of the 256.
                var inside = Enumerable.Range(0, 256)
                    .Count(i => polygon.TestPoint(cell + new Vector2((i % 16 - 8) * 0.634375f, (i / 16 - 8) * 0.625f)));
                Assert.Equal(inside / 256f, zone.zoneCoverages[0].GetCoverage(cell), 0.03f);
            }
    }

    [Theory]
    [InlineData(50, 50, MapSeason.Summer, 0.5f, ZoneType.Slowdown)]
    [InlineData(150, 50, MapSeason.Summer, 0.4f, ZoneType.Slowdown | ZoneType.Water)]
    [InlineData(150, 50, MapSeason.Winter, 0.5f, ZoneType.Slowdown)]
    [InlineData(250, 50, MapSeason.Winter, 1, ZoneType.None)]
    [InlineData(250, 50, MapSeason.Summer, 0.8f, ZoneType.Slowdown | ZoneType.Water)]
    [InlineData(350, 50, MapSeason.Summer, 1, ZoneType.None)]
    public void ZonesSlowUnitsDownTogether(float x, float y, MapSeason season, float factor, ZoneType type)
    {
        // Factors multiply where zones overlap: 0.5 * 0.8 = 0.4 at x = 150. In winter the water
        // zone drops out and leaves 0.5. The obstacle's factor of 0 must not count, as x = 350
        // shows with 1, and the blind strip ends at y = 9, below the tested points.
        var zones = Create(
            (ZoneType.Slowdown, 0.5f, MapRoutesTests.Box(0, 0, 200, 100)),
            (ZoneType.Slowdown | ZoneType.Water, 0.8f, MapRoutesTests.Box(100, 0, 300, 100)),
            (ZoneType.Obstacle | ZoneType.Slowdown, 0, MapRoutesTests.Box(0, 0, 400, 100)),
            (ZoneType.BlindZone, 0, MapRoutesTests.Box(0, 0, 400, 9)));
        Assert.Equal(factor, zones.GetSlowdownCoefficient(new(x, y), season, out var found), 0.001f);
        Assert.Equal(type, found);
    }
}
