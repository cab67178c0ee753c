/*
 * Checks the geometry of the lanes that Spline derives from a route: their spacing, their
 * symmetry, positions along them, zones on them and where they cross an ellipse. Create makes a
 * four-lane spline from bare points, mostly on a straight line along x, so that expected values
 * can be worked out by hand. Even lanes lie on one side of the route and odd lanes on the other.
 */
using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;

namespace Simulation.Tests.Routes;

public class SplineTests
{
    private static Spline Create(Vector2[] points, LaneSettings? settings = null, float[]? offsets = null)
    {
        var route = MapRoutesModule.CreateSplineRouteInfo(0, 1, points, []);
        // Every point gets the same offsets array; without one the points keep what
        // CreateSplineRouteInfo gave them.
        foreach (var point in route.points) point.offset.offsets = offsets ?? point.offset.offsets;
        return new(route, 4, settings ?? new());
    }

    private static void AssertNear(Vector2 expected, Vector2 actual, float tolerance = 0.01f)
        => Assert.True(Vector2.Distance(expected, actual) <= tolerance, $"{actual} is not {expected}");

    [Fact]
    public void LanesPassSideBySideAndMeetInTheBuildings()
    {
        var spline = Create([new(0, 0), new(500, 0), new(1000, 0)], new(pathPointOffset: 0), [0, 10, 0, 0, 0, 0, 0, 0]);
        // The lanes are 30 apart, at 15 and 45 on either side. The offset of 10 for lane 1 pushes
        // it outwards, from -15 to -25.
        Assert.Equal([15, -25, 45, -45], spline.subSplines.Select(lane => lane.nodes.Single(node => node.x == 500).y));
        Assert.All(spline.subSplines, lane => Assert.Equal((0f, 0f), (lane.nodes[0].y, lane.nodes[^1].y)));
    }

    [Fact]
    public void ALaneIsTheSameFromBothSides()
    {
        Vector2[] points = [new(0, 0), new(130, 40), new(480, 230), new(900, 100), new(1000, 0)];
        var there = Create(points).subSplines;
        var back = Create([.. points.Reverse()]).subSplines;
        // in the opposite direction left and right are swapped
        foreach (var lane in Enumerable.Range(0, there.Length))
            Assert.All(there[lane].nodes.Zip(back[lane ^ 1].nodes.Reverse()), pair => AssertNear(pair.First, pair.Second));
        // By default lanes begin and end 100 away from the building, unlike in the test above,
        // which sets pathPointOffset to 0.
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
    public void PositionFollowsFromDistanceInBothDirections(float distance, bool direction, float x, float alpha, int orientation)
    {
        var spline = Create([new(0, 0), new(1000, 0)]);
        Assert.Equal(800, spline.length, 0.01f);
        // GetProgress turns the distance walked into progress from the route's start: 790 walked
        // backwards on 800 leaves 10, which is x = 110.
        var way = spline.length * spline.GetProgress(distance, direction);
        // The step is only a hint where to begin the search, so a wrong one, even far beyond the
        // last node, must give the same place.
        foreach (var somewhere in (ushort[])[0, 3, ushort.MaxValue])
        {
            var step = somewhere;
            var place = spline.subSplines[3].GetPosition(way, direction, ref step, out var fade, out var facing);
            AssertNear(new(x, 0), place);
            Assert.Equal(alpha, fade, 0.001f);
            Assert.Equal(orientation, facing);
            Assert.Equal(place, spline.subSplines[3].GetPosition(way, out _));
        }
    }

    [Fact]
    public void SplineZonesMatchZonesOfMap()
    {
        var map = new MapData();
        map.zones.list.Add(new() { zoneType = ZoneType.Slowdown, slowdownValue = 0.5f, points = MapRoutesTests.Box(350, -50, 650, 50) });
        map.zones.list.Add(new() { zoneType = ZoneType.Water, points = MapRoutesTests.Box(550, -50, 650, 50) });
        map.routes.list.Add(MapRoutesModule.CreateSplineRouteInfo(0, 1, [new(0, 0), new(400, 0), new(600, 0), new(1000, 0)], []));
        map.routes.ScanZones(map.zones);
        var spline = new Spline(map.routes.list[0], 2, new());
        Assert.Equal(900, spline.aiLength);
        // Zones apply to whole pieces between route points: the slow zone reaches from 350 to 650,
        // but only the piece from 400 to 600 is slow. Lanes run from x = 100 to 900, hence (x -
        // 100) / 800. Water is not reported at 590, although its zone begins at 550.
        foreach (var (x, expected) in new[] { (390, ZoneType.None), (410, ZoneType.Slowdown), (590, ZoneType.Slowdown), (610, ZoneType.None) })
        {
            spline.subSplines[0].GetZoneAttributes((x - 100) / 800f, out var zone, out _);
            Assert.Equal(expected, zone);
        }
    }

    [Fact]
    public void IntersectWithEllipseFindsCrossingLanes()
    {
        var spline = Create([new(0, 0), new(500, 0), new(1000, 0)], new(columnsPadding: 100));
        foreach (var direction in (bool[])[true, false])
        {
            List<Spline.LaneSection> crossings = [];
            // With a padding of 100 the lanes lie at 50, -50, 150 and -150. The ellipse spans y =
            // 40 to 160, so it meets just lanes 0 and 2.
            spline.IntersectWithEllipse(new(500, 100), 160, 60, direction, crossings);
            Assert.Equal([0, 2], crossings.Select(laneSection => laneSection.lane));
            // Distances count from where the walk starts, so walking the other way swaps which end
            // of the section is nearer.
            Assert.Equal(direction, crossings[0].fromDistance < crossings[0].toDistance);
        }
    }
}
