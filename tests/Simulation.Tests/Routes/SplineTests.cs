using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;

namespace Simulation.Tests.Routes;

public class SplineTests
{
    private static readonly LaneSettings settings = new();

    private static Spline Create(Vector2[] points, int lanes = 4, LaneSettings? rules = null, float[]? offsets = null)
        => new(lanes, rules ?? settings, 0, points,
            [.. points.Select(_ => new Spline.Offset { offsets = offsets ?? new float[Spline.Offset.LanesCount] })]);

    private static void AssertNear(Vector2 expected, Vector2 actual, float tolerance = 0.01f)
        => Assert.True(Vector2.Distance(expected, actual) <= tolerance, $"{actual} is not {expected}");

    [Fact]
    public void LanesPassSideBySideAndMeetInTheBuildings()
    {
        var spline = Create([new(0, 0), new(500, 0), new(1000, 0)], offsets: [0, 10, 0, 0, 0, 0, 0, 0]);
        Assert.Equal([15, -25, 45, -45], spline.subSplines.Select(lane => lane.points[1].y));
        Assert.All(spline.subSplines, lane => Assert.Equal((0f, 0f), (lane.points[0].y, lane.points[^1].y)));
    }

    [Fact]
    public void ALaneIsTheSameFromBothSides()
    {
        Vector2[] points = [new(0, 0), new(130, 40), new(480, 230), new(900, 100), new(1000, 0)];
        var there = Create(points).subSplines;
        var back = Create([.. points.Reverse()]).subSplines;
        // turned round, left is right
        foreach (var lane in Enumerable.Range(0, there.Length))
            Assert.All(there[lane].nodes.Zip(back[lane ^ 1].nodes.Reverse()), pair => AssertNear(pair.First, pair.Second));
        Assert.Equal(100, Vector2.Distance(points[0], there[2].nodes[0]), 0.01f);
        Assert.Equal(100, Vector2.Distance(points[^1], there[2].nodes[^1]), 0.01f);
    }

    [Theory]
    [InlineData(0, true, 100, 0, 2)]
    [InlineData(10, true, 110, 0.5f, 2)]
    [InlineData(400, true, 500, 1, 2)]
    [InlineData(800, true, 900, 0, 2)]
    [InlineData(0, false, 900, 0, 6)]
    [InlineData(790, false, 110, 0.5f, 6)]
    public void DistancesLeadToPlacesThereAndBack(float distance, bool direction, float x, float alpha, int orientation)
    {
        var spline = Create([new(0, 0), new(1000, 0)]);
        Assert.Equal(800, spline.length, 0.01f);
        var progress = spline.GetProgress(0, distance, direction);
        foreach (var fast in (bool[])[true, false])
        {
            var place = spline.InterpolateByDistance(
                distance, progress, 3, direction, out var fade, out var facing, out _, out _, fast);
            AssertNear(new(x, 0), place);
            Assert.Equal(alpha, fade, 0.001f);
            Assert.Equal(orientation, facing);
        }
    }

    [Fact]
    public void UnitsFeelAZoneWhereTheMapHasIt()
    {
        ZoneType[] zones = [ZoneType.None, ZoneType.Slowdown, ZoneType.Slowdown | ZoneType.Water, ZoneType.None];
        var spline = new Spline(2, settings, 0, [new(0, 0), new(400, 0), new(600, 0), new(1000, 0)], null, zones, [1, 0.5f, 0.5f, 1]);
        Assert.Equal(900, spline.aiLength);
        foreach (var (x, expected) in new[] { (390, ZoneType.None), (410, ZoneType.Slowdown), (590, ZoneType.Slowdown), (610, ZoneType.None) })
        {
            spline.InterpolateByDistance(x - 100, 0, 0, true, out var zone, out _, false);
            Assert.Equal(expected, zone);
        }
    }

    [Fact]
    public void AnEllipseCatchesTheLanesThatCrossIt()
    {
        var spline = Create([new(0, 0), new(500, 0), new(1000, 0)], rules: new(columnsPadding: 100));
        foreach (var direction in (bool[])[true, false])
        {
            var data = new Module.RouteIntersectionData();
            spline.IntersectWithEllipse(new(500, 100), 160, 60, direction, data);
            Assert.Equal([0, 2], data.splineIds);
            Assert.Equal(direction, data.fromDistances[0] < data.toDistances[0]);
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(75, 20)]
    [InlineData(2000, 30)]
    public void CoverageGrowsWithTheRange(float range, float expected)
    {
        var spline = Create([new(0, 0), new(1000, 0)]);
        spline.towerCoverages.Value[7] = [0, 10, .. Enumerable.Repeat(30f, 19)];
        Assert.Equal(expected, spline.GetTowerCoverageDistance(7, range));
        Assert.Equal(0, spline.GetTowerCoverageDistance(8, range));
    }
}
