using KX;
using Server.Tests.Battles.Played;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;

namespace Server.Tests.Battles;

public sealed class LaneCacheTests
{
    /// <summary>If only one number of a route is different, its lanes can be different, too.</summary>
    [Fact]
    public void LanesAreReusedOnlyForIdenticalRoutes()
    {
        var match = SeededMatch.Create("maps/two-fords", 1, 1);
        var createLanes = SeededMatch.records.Create(match, match.CreateParameters()).createLanes;
        var first = Create();
        Assert.Same(first, Create());
        Assert.NotSame(first, Create(route => route.points[2].position.x++));
        Assert.NotSame(first, Create(route => route.points[2].offset.offsets[7]++));
        Assert.NotSame(first, Create(route => LayZone(route, new() { zoneType = ZoneType.BlindZone, slowdownValue = 1 })));
        Assert.NotSame(first, Create(route => LayZone(route, new() { slowdownValue = 0.5f })));
        Assert.NotSame(first, Create(route => route.rawSplineLines.Add(new() { rawNodes = [new(0, 0), new(1, 1)] })));
        Assert.NotSame(first, Create(count: 3));
        Assert.NotSame(first, Create(padding: 31));
        Assert.NotSame(first, Create(tower: 1));

        Spline Create(Action<MapRoutesModule.SplineRouteInfo>? change = null, int count = 4, float padding = 30, float tower = 0)
        {
            var route = MapRoutesModule.CreateRouteInfo(new(0, 0), new(900, 300), makePointsBetween: true);
            change?.Invoke(route);
            return createLanes(route, count, new LaneSettings(columnsPadding: padding), new TowerCoverageScan([new Vector2(tower, 0)], 0.5f));
        }
    }

    private static void LayZone(MapRoutesModule.SplineRouteInfo route, MapZonesModule.ZoneInfo zone)
    {
        zone.points = [new(-2000, -2000), new(2000, -2000), new(2000, 2000), new(-2000, 2000)];
        new MapRoutesModule { list = [route] }.ScanZones(new() { list = [zone] });
    }
}
