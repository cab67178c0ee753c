using KX;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>The routes between buildings.</summary>
public sealed partial class Module(Battle battle) : ModuleBase(battle)
{
    private readonly TowerCoverageScan towers = new(
        battle.map.points.list.Select(point => point.position), battle.parameters.world.aspectRatio);

    /// <summary>The routes in the order of the map; null where units can never move between the two buildings.</summary>
    private Route?[] mapRoutes = [];

    // The routes by the pair of points that they connect; see PairOf.
    private Route[]?[] groundRoutes = [];
    private Route?[] flyingRoutes = [];

    private int pointsCount => battle.map.points.list.Count;

    public override void OnLoadBegin()
    {
        groundRoutes = new Route[]?[pointsCount * pointsCount];
        flyingRoutes = new Route?[pointsCount * pointsCount];
        mapRoutes = [.. battle.map.routes.list.Select(CreateRoute)];
        routes = [.. mapRoutes.OfType<Route>()];
        foreach (var pair in routes.GroupBy(route => PairOf(route.fromPoint, route.toPoint)))
            groundRoutes[pair.Key] = [.. pair.OrderBy(route => route.spline.length)];
    }

    /// <summary>The routes of the map.</summary>
    public Route[] routes { get; private set; } = [];

    /// <summary>The route with this index, or null. The indexes of flying routes follow those of the map's own routes.</summary>
    public Route? GetByIndex(int index)
        => index < 0 ? null : index < mapRoutes.Length ? mapRoutes[index] : GetFlyingRoute(index - mapRoutes.Length);

    /// <summary>The shortest ground route between two buildings, even if it is blocked.</summary>
    /// <param name="direction">Whether units would move from the start of the route to its end.</param>
    public Route? Find(PointInfo from, PointInfo to, out bool direction)
    {
        var route = groundRoutes[PairOf(from, to)]?[0];
        direction = route == null || route.fromPoint == from;
        return route;
    }

    /// <summary>The shortest unblocked ground route between two buildings, or null.</summary>
    public Route? FindUnlocked(PointInfo from, PointInfo to, out bool direction)
    {
        direction = true;
        if (groundRoutes[PairOf(from, to)] is not { } ways) return null;
        foreach (var route in ways)
        {
            if (route.isLocked) continue;
            direction = route.fromPoint == from;
            return route;
        }
        return null;
    }

    /// <summary>The shortest unblocked ground route between two buildings, or the shortest one if all are blocked.</summary>
    public Route? FindExpected(PointInfo from, PointInfo to) => FindUnlocked(from, to, out _) ?? Find(from, to, out _);

    /// <summary>The longest route to a building. From each other building, only the shortest unblocked route is considered.</summary>
    public Route? FindLongest(PointInfo to, out bool direction)
    {
        Route? longest = null;
        direction = false;
        foreach (var from in battle.gameplay.points)
        {
            if (from == to || FindUnlocked(from, to, out var itsDirection) is not { } route
                || route.spline.length <= longest?.spline.length) continue;
            (longest, direction) = (route, itsDirection);
        }
        return longest;
    }

    /// <summary>Of the unblocked routes from a building, the one that passes closest to a position.</summary>
    public Route? FindPassing(PointInfo from, Vector2 place, out bool direction)
    {
        Route? nearest = null;
        var least = float.PositiveInfinity;
        direction = false;
        foreach (var route in routes)
        {
            if ((route.fromPoint != from && route.toPoint != from) || route.isLocked) continue;
            var distance = MeasurePassing(route.spline, place);
            if (distance >= least) continue;
            (nearest, least) = (route, distance);
            direction = route.fromPoint == from;
        }
        return nearest;
    }

    public Route? FindFlyingRoute(PointInfo from, PointInfo to, out bool direction)
    {
        direction = from.index <= to.index;
        return from == to ? null : GetFlyingRoute(PairOf(from, to));
    }

    /// <summary>
    /// Measures how much of each route towers would cover. This is slow, so it is done while a match with computer players is loaded.
    /// </summary>
    internal void MeasureTowerCoverage()
    {
        foreach (var route in routes)
        {
            route.spline.GetTowerCoverageDistance(0, 0);
            battle.host.watchdog.OnStep();
        }
    }

    /// <summary>The approximate square of the shortest distance between a route and a position.</summary>
    private static float MeasurePassing(Spline spline, Vector2 place)
    {
        const float Step = 40;
        var least = float.PositiveInfinity;
        for (var way = 0f; way <= spline.length; way += Step)
        {
            var distance = (spline.GetPosition(0, way, true) - place).sqrMagnitude;
            if (distance < least) least = distance;
        }
        return least;
    }

    /// <summary>A key for a pair of buildings, regardless of their order.</summary>
    private int PairOf(PointInfo a, PointInfo b) => int.Min(a.index, b.index) * pointsCount + int.Max(a.index, b.index);

    private Route? CreateRoute(MapRoutesModule.SplineRouteInfo info, int index)
    {
        var points = battle.map.points.list;
        if (battle.gameplay.GetPointInfo(info.pointFromId) is not { } from || battle.gameplay.GetPointInfo(info.pointToId) is not { } to
            || !points[from.index].CompareScreenGroups(points[to.index])) return null;
        var lanes = battle.setup.createLanes(info, battle.parameters.common.unitsInRow, LaneSettings.Of(battle.parameters), towers);
        battle.host.watchdog.OnStep();
        return new(index, from, to, lanes, false);
    }

    /// <summary>
    /// The flying route between a pair of buildings, created when it is first needed. Its index depends only on the pair, so it is the same on every
    /// machine.
    /// </summary>
    private Route GetFlyingRoute(int pair) => flyingRoutes[pair] ??= CreateFlyingRoute(pair);

    private Route CreateFlyingRoute(int pair)
    {
        var (from, to) = int.DivRem(pair, pointsCount);
        var points = battle.map.points.list;
        var info = MapRoutesModule.CreateRouteInfo(points[from].position, points[to].position, true);
        return new(mapRoutes.Length + pair, battle.gameplay.GetPointInfo(from)!, battle.gameplay.GetPointInfo(to)!,
            new Spline(info, battle.parameters.common.unitsInRow, LaneSettings.Of(battle.parameters, isFlying: true)), true);
    }
}
