/*
 * Checks how routes are stored for pairs of buildings and how much of a route a tower covers.
 * CreateMap sets up a route for each pair of the four places. The coverage test compares the
 * distances that Spline reports with Cover, which counts samples along each lane. Box supplies
 * rectangular zones and is shared with the other route tests.
 */
using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;

namespace Simulation.Tests.Routes;

public class MapRoutesTests
{
    private static readonly Vector2[] places = [new(0, 0), new(900, 300), new(300, -500), new(1500, 1200)];

    private static MapData CreateMap()
    {
        var map = new MapData();
        foreach (var place in places) map.points.list.Add(new() { position = place });
        map.routes.Setup(map.points.list);
        return map;
    }

    [Fact]
    public void ARouteServesBothDirections()
    {
        var routes = CreateMap().routes;
        Assert.Equal(6, routes.list.Count);
        var route = routes.FindRoute(1, 2, out var reversed);
        Assert.False(reversed);
        Assert.Same(route, routes.FindRoute(2, 1, out reversed));
        Assert.True(reversed);

        var other = new MapRoutesModule.SplineRouteInfo { pointFromId = 2, pointToId = 1 };
        // The new route runs from 2 to 1, yet it replaces the one from 1 to 2, so the pair counts
        // and not its direction.
        routes.SetRawSplines(other);
        Assert.Equal(6, routes.list.Count);
        Assert.Same(other, routes.FindRoute(1, 2, out _));
        routes.Remove(2);
        // Remove does not renumber: if building 3 became 2 here, the old route between 1 and 3
        // would be found.
        Assert.Null(routes.FindRoute(1, 2, out _));
        Assert.Equal(3, routes.list.Count);
    }

    [Fact]
    public void TowerCoverageDistanceMatchesRangeAndZones()
    {
        var map = CreateMap();
        map.zones.list.Add(new() { zoneType = ZoneType.BlindZone, points = Box(-50, -50, 150, 150) });
        map.zones.list.Add(new() { zoneType = ZoneType.Slowdown, slowdownValue = 0.5f, points = Box(700, 200, 1000, 400) });
        var parameters = new BattleParametersInfo();
        map.OnLoad(parameters);
        // The 0.5 is the height of the range ellipse relative to its width, and must agree with
        // range / 2 in Cover.
        var towers = new TowerCoverageScan(places, 0.5f);
        foreach (var route in map.routes.list)
        {
            var spline = new Spline(route, parameters.common.unitsInRow, LaneSettings.Of(parameters), towers);
            for (var tower = 0; tower < places.Length; tower++)
                for (var range = 0; range <= 1000; range += 50)
                    Assert.Equal(Cover(spline, places[tower], range), spline.GetTowerCoverageDistance(tower, range), 0.01f);
            var (near, far) = (spline.GetTowerCoverageDistance(0, 950), spline.GetTowerCoverageDistance(0, 1000));
            // Between two steps of 50 the distance is interpolated, so 975 lies halfway between
            // 950 and 1000; beyond 1000 it stays at the last value.
            Assert.Equal((near + far) / 2, spline.GetTowerCoverageDistance(0, 975), 0.01f);
            Assert.Equal(far, spline.GetTowerCoverageDistance(0, 2000));
        }
    }

    /// <summary>Calculates how much of a route is covered by a tower, by checking many positions on it.</summary>
    private static float Cover(Spline spline, Vector2 tower, float range)
    {
        var count = (int)MathF.Ceiling(spline.length / 10);
        // Samples sit in the middle of equal parts and the best lane counts. A length of 95 gives
        // 10 samples of 9.5 each, at progress 0.05, 0.15 and so on; a slowdown of 0.5 makes one
        // worth 4.75.
        return Enumerable.Range(0, spline.subSplines.Length).Max(lane => Enumerable.Range(0, count).Sum(sample =>
        {
            var (way, progress) = (spline.subSplines[lane], (sample + 0.5f) / count);
            way.GetZoneAttributes(progress, out var zone, out var slowdown);
            var isCovered = !zone.HasFlag(ZoneType.BlindZone)
                && VL2.Geometry.IsInEllipse(way.GetPosition(way.length * progress, out _), tower, range, range / 2);
            return isCovered ? spline.length / count * slowdown : 0;
        }));
    }

    internal static Vector2[] Box(float left, float bottom, float right, float top)
        => [new(left, bottom), new(right, bottom), new(right, top), new(left, top)];
}
