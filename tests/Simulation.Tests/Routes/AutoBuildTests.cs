/*
 * Builds small maps from building positions and obstacle zones, lets AutoBuildAllPaths lay the
 * routes, and checks the lanes that units would walk. Most tests load the map with OnLoad after
 * building and then turn a route into a Spline through LanesOf, because the lanes and not the bare
 * route points must keep clear of obstacles. The symmetric maps come from Build, which repeats one
 * side; the others are laid out by hand so that one particular detour, gap or dead end decides the
 * result.
 */
using KX;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Routes;

namespace Simulation.Tests.Routes;

public class AutoBuildTests
{
    private const int PointsPerSide = 3;

    private static readonly BattleParametersInfo parameters = new();
    private static readonly Vector2 center = new(1000, 700);

    // relative to the centre of the map
    private static readonly Vector2[] side = [new(0, -700), new(-150, -330), new(350, -400)];
    /// <summary>
    /// Lies across the straight line from the side's first building to the centre, so routes from
    /// there have to bend.
    /// </summary>
    private static readonly Vector2[] cliff = [new(-120, -560), new(140, -560), new(140, -480), new(-120, -480)];

    /// <summary>
    /// Rotates by 120 degrees about the origin, whose cosine is -0.5 and whose sine is the root of
    /// 0.75: (1, 0) becomes about (-0.5, 0.866).
    /// </summary>
    private static Vector2 TurnThird(Vector2 place)
    {
        var sin = MathF.Sqrt(0.75f);
        return new(-0.5f * place.x - sin * place.y, sin * place.x - 0.5f * place.y);
    }

    /// <summary>
    /// Each pair holds the number of sides and the step from one side to the next. Taking the step
    /// that many times must lead back to the first side, or the map is not symmetric.
    /// </summary>
    public static TheoryData<int, Func<Vector2, Vector2>> Symmetries => new()
    {
        { 2, place => new(place.x, -place.y) },
        { 2, place => -place },
        { 3, TurnThird },
        { 4, place => new(-place.y, place.x) },
    };

    /// <summary>
    /// Adds the buildings side by side in the same order, so building i has its counterpart at i +
    /// PointsPerSide on the next side. The test for symmetry relies on this numbering.
    /// </summary>
    private static MapData Build(int sides, Func<Vector2, Vector2> toNextSide)
    {
        var map = new MapData();
        Vector2[] places = side, corners = cliff;
        for (var i = 0; i < sides; i++)
        {
            foreach (var place in places) map.points.list.Add(new() { position = center + place });
            // The centre is added only here; places and corners stay relative to it, since the
            // steps turn and mirror about the origin.
            map.zones.list.Add(new() { zoneType = ZoneType.Obstacle, points = [.. corners.Select(corner => center + corner)] });
            (places, corners) = ([.. places.Select(toNextSide)], [.. corners.Select(toNextSide)]);
        }
        Assert.True(map.AutoBuildAllPaths(parameters));
        map.OnLoad(parameters);
        return map;
    }

    private static Spline LanesOf(MapRoutesModule.SplineRouteInfo route)
        => new Spline(route, parameters.common.unitsInRow, LaneSettings.Of(parameters));

    [Theory, MemberData(nameof(Symmetries))]
    public void SymmetricMapsGetSymmetricUnobstructedRoutes(int sides, Func<Vector2, Vector2> toNextSide)
    {
        var map = Build(sides, toNextSide);
        var count = map.points.list.Count;
        // One route for each pair, whatever the direction: 6 buildings give 6 * 5 / 2 = 15.
        Assert.Equal(count * (count - 1) / 2, map.routes.list.Count);
        foreach (var route in map.routes.list)
        {
            // The remainder leads from the last side back to the first. With 6 buildings the route
            // from 1 to 4 maps to 4 and 1, which is the same route found from its other end.
            var image = map.routes.FindRoute(
                (route.pointFromId + PointsPerSide) % count, (route.pointToId + PointsPerSide) % count, out _)!;
            Assert.Equal(LanesOf(route).length, LanesOf(image).length, 0.01f);
            AssertFree(map, route);
        }
    }

    [Fact]
    public void RoutesLeadFromBuildingToBuildingWhereAMapIsOnlyNearlySymmetric()
    {
        var map = new MapData();
        // An exact third of a turn would give about (433.01, -250) and (-433.01, -250). The small
        // differences show whether routes end at the real buildings or at idealised places.
        foreach (var place in (Vector2[])[new(0, 500), new(433, -251), new(-433, -249)]) map.points.list.Add(new() { position = place });
        map.AutoBuildAllPaths(parameters);
        Assert.All(map.routes.list, route => Assert.Equal(
            (map.points.list[route.pointFromId].position, map.points.list[route.pointToId].position),
            (route.points[0].position, route.points[^1].position)));
    }

    private static void AssertFree(MapData map, MapRoutesModule.SplineRouteInfo route)
    {
        // The route's own two buildings are left out, because its lanes have to come close to
        // them.
        var others = map.points.list.Where((_, i) => i != route.pointFromId && i != route.pointToId).ToList();
        foreach (var place in LanesOf(route).subSplines.SelectMany(lane => lane.nodes))
        {
            Assert.DoesNotContain(map.zones.list, zone => zone.IsPointInside(place));
            Assert.DoesNotContain(others, point => VL2.Geometry.IsInEllipse(place, point.position, 80, 40));
        }
    }

    [Fact]
    public void RoutesBecomeNarrowerInFords()
    {
        var map = new MapData();
        foreach (var place in (Vector2[])[new(0, 0), new(0, 800)]) map.points.list.Add(new() { position = place });
        // The obstacles leave a gap from x = 40 to 160, filled by the slow ford. The straight line
        // at x = 0 is blocked, so the route must swing aside to use it.
        map.zones.list.Add(new() { zoneType = ZoneType.Obstacle, points = MapRoutesTests.Box(-900, 300, 40, 500) });
        map.zones.list.Add(new() { zoneType = ZoneType.Obstacle, points = MapRoutesTests.Box(160, 300, 900, 500) });
        map.zones.list.Add(new() { zoneType = ZoneType.Slowdown, points = MapRoutesTests.Box(40, 300, 160, 500) });
        map.AutoBuildAllPaths(parameters);
        map.OnLoad(parameters);
        var lanes = LanesOf(map.routes.list.Single());
        Assert.All(lanes.subSplines, lane => Assert.All(lane.nodes.Where(node => node.y is > 300 and < 500),
            node => Assert.InRange(node.x, 40, 160)));
        var all = lanes.subSplines.SelectMany(lane => lane.nodes).ToArray();
        // Without this check, lanes squeezed to the ford's 120 along their whole length would pass
        // too.
        Assert.True(all.Max(node => node.x) - all.Min(node => node.x) > 160 - 40, "The lanes are as narrow outside the ford as in it");
        lanes.subSplines[0].GetZoneAttributes(0.5f, out var zone, out _);
        Assert.Equal(ZoneType.Slowdown, zone);
    }

    [Fact]
    public void RouteAroundBuildingStaysOnMap()
    {
        var map = new MapData();
        foreach (var place in (Vector2[])[new(0, 0), new(400, 0), new(800, 0), new(400, -800)]) map.points.list.Add(new() { position = place });
        // Closes the side below the middle building, up to its own height, so the way from
        // building 0 to 2 can only pass above it.
        map.zones.list.Add(new() { zoneType = ZoneType.Obstacle, points = MapRoutesTests.Box(300, -900, 500, 0) });
        map.AutoBuildAllPaths(parameters);
        map.OnLoad(parameters);
        var way = LanesOf(map.routes.FindRoute(0, 2, out _)!).subSplines.SelectMany(lane => lane.nodes).ToArray();
        // The lower bound proves that the lanes clear the building at y = 0, the upper one that
        // the detour stays short.
        Assert.InRange(way.Max(node => node.y), 90, 190);
    }

    /// <summary>Units walk from any building to any other, so a building in the only gap between obstacles must not block the map.</summary>
    [Fact]
    public void RoutePassesBuildingInBottleneck()
    {
        var map = new MapData();
        foreach (var place in (Vector2[])[new(0, -500), new(0, 0), new(0, 500)]) map.points.list.Add(new() { position = place });
        map.zones.list.Add(new() { zoneType = ZoneType.Obstacle, points = MapRoutesTests.Box(-900, -100, -130, 100) });
        map.zones.list.Add(new() { zoneType = ZoneType.Obstacle, points = MapRoutesTests.Box(130, -100, 900, 100) });
        map.AutoBuildAllPaths(parameters);
        map.OnLoad(parameters);
        Assert.Equal(3, map.routes.list.Count);
        foreach (var place in LanesOf(map.routes.FindRoute(0, 2, out _)!).subSplines.SelectMany(lane => lane.nodes))
        {
            Assert.DoesNotContain(map.zones.list, zone => zone.IsPointInside(place));
            // The gap leaves 130 on either side of the building, so less distance is asked for
            // here than the 80 by 40 ellipse in AssertFree.
            Assert.True(place.magnitude > 50, $"The way leads through the building at {place}");
        }
    }

    [Fact]
    public void NobodyWalksToAnIsland()
    {
        var map = new MapData();
        foreach (var place in (Vector2[])[new(0, 0), new(500, 0), new(1200, 0)]) map.points.list.Add(new() { position = place });
        map.zones.list.Add(new() { zoneType = ZoneType.Obstacle, points = MapRoutesTests.Box(800, -900, 900, 900) });
        map.AutoBuildAllPaths(parameters);
        // The wall at x = 800 to 900 cuts off building 2. Single throws if any route to it was
        // made as well.
        Assert.Equal((0, 1), map.routes.list.Select(route => (route.pointFromId, route.pointToId)).Single());
    }
}
