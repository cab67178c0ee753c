using KX;
using VL2.Database.Map;
using VL2.Database.Map.PathBuilding;

namespace VL2.Database;

/// <summary>Calculates the routes of a map.</summary>
public sealed partial class MapData
{
    /// <summary>
    /// Calculates all routes except for those drawn by hand. Where there are walls, two points can get several routes, so that units can go around
    /// the walls.
    /// </summary>
    public bool AutoBuildAllPaths(BattleParametersInfo parameters)
    {
        if (points.list.Count < 2) return false;
        routes.Forget();
        foreach (var drawn in routes.list)
            (drawn.points[0].position, drawn.points[^1].position) = (points.list[drawn.pointFromId].position, points.list[drawn.pointToId].position);
        var builder = new UnitPathBuilder(this, parameters);
        // the routes don't depend on each other, so all cores can work on them
        var laid = FindDifferentPairs(builder.symmetries).AsParallel().AsOrdered().Select(pair => BuildRoutes(pair.from, pair.to, builder)).ToList();
        laid.ForEach(AddMissing);
        AddMissingRoutes(builder);
        AddMissingRoutes(builder, squeezes: true);
        routes.list = [.. routes.list.OrderBy(route => int.Min(route.pointFromId, route.pointToId))
            .ThenBy(route => int.Max(route.pointFromId, route.pointToId))];
        return true;
    }

    /// <param name="squeezes">Whether routes may lead close past buildings, for points that can't be connected otherwise.</param>
    private void AddMissingRoutes(UnitPathBuilder builder, bool squeezes = false)
    {
        for (var from = 0; from < points.list.Count; from++)
            for (var to = from + 1; to < points.list.Count; to++)
                if (NeedsRoute(from, to) && routes.FindRoute(from, to, out _) == null) AddMissing(BuildRoutes(from, to, builder, squeezes));
    }

    /// <summary>
    /// Whether two points need a route. Units don't march from one place outside of the map to another. On maps of several screens, they march only
    /// between buildings that are on the same screen at some time.
    /// </summary>
    public bool NeedsRoute(int from, int to)
        => points.list[from].CompareScreenGroups(points.list[to]) && int.Min(from, to) < environment.outmapUnits.countOnMap
            && (!environment.battleRoyal.isUsed || environment.battleRoyal.HoldsBoth(points.list[from].position, points.list[to].position));

    /// <summary>Whether two routes are closed by the same walls.</summary>
    public bool AreClosedAlike(MapRoutesModule.SplineRouteInfo one, MapRoutesModule.SplineRouteInfo other)
        => destructibleObjects.list.TrueForAll(wall => wall.Closes(one) == wall.Closes(other));

    /// <summary>The pairs of points that still need a route. Of symmetrical pairs only one is returned.</summary>
    private List<(int from, int to)> FindDifferentPairs(List<MapSymmetry> symmetries)
    {
        var (pairs, known) = (new List<(int, int)>(), new bool[points.list.Count, points.list.Count]);
        for (var from = 0; from < points.list.Count; from++)
            for (var to = from + 1; to < points.list.Count; to++)
            {
                if (known[from, to] || !NeedsRoute(from, to) || routes.FindRoute(from, to, out _) != null) continue;
                pairs.Add((from, to));
                Learn(from, to);
            }
        return pairs;

        void Learn(int from, int to)
        {
            if (from < 0 || to < 0 || known[from, to]) return;
            known[from, to] = known[to, from] = true;
            foreach (var symmetry in symmetries) Learn(symmetry.GetImage(from), symmetry.GetImage(to));
        }
    }

    private void AddMissing(List<MapRoutesModule.SplineRouteInfo> laid)
    {
        foreach (var route in laid)
            if (!ContainsRoute(route, routes.list)) routes.list.Add(route);
    }

    private bool ContainsRoute(MapRoutesModule.SplineRouteInfo route, List<MapRoutesModule.SplineRouteInfo> list)
        => list.Exists(other => other.Joins(route.pointFromId, route.pointToId) && AreClosedAlike(other, route));

    /// <summary>Finds the best route between two points, and further routes around the walls that stand in its way.</summary>
    private List<MapRoutesModule.SplineRouteInfo> BuildRoutes(int from, int to, UnitPathBuilder builder, bool squeezes = false)
    {
        var laid = new List<MapRoutesModule.SplineRouteInfo>();
        List<DestructibleObjectInfo[]> closings = [[]]; // the sets of walls to go around, to which the loop adds more
        for (var i = 0; i < closings.Count; i++)
        {
            var nodes = builder.ScanNodes(from, to, closings[i], squeezes);
            if (nodes.Count == 0) continue;
            var route = AddWithImages(laid, from, to, nodes, builder.symmetries);
            foreach (var wall in destructibleObjects.list)
            {
                DestructibleObjectInfo[] closed = [.. destructibleObjects.list.Where(other => other == wall || closings[i].Contains(other))];
                if (wall.Closes(route) && !closings.Exists(closed.SequenceEqual)) closings.Add(closed);
            }
        }
        return laid;
    }

    private MapRoutesModule.SplineRouteInfo AddWithImages(
        List<MapRoutesModule.SplineRouteInfo> laid, int from, int to, List<Vector2> nodes, List<MapSymmetry> symmetries)
    {
        // positions are rounded, so the symmetrical copy of a route may end slightly beside its buildings
        (nodes[0], nodes[^1]) = (points.list[from].position, points.list[to].position);
        var route = MapRoutesModule.CreateSplineRouteInfo(from, to, nodes, []);
        if (ContainsRoute(route, laid)) return route;
        laid.Add(route);
        foreach (var symmetry in symmetries)
        {
            if (symmetry.GetImage(from) < 0 || symmetry.GetImage(to) < 0) continue;
            var image = nodes.ConvertAll(symmetry.Apply);
            var (imageFrom, imageTo) = (symmetry.GetImage(from), symmetry.GetImage(to));
            if (symmetry.isMirrored)
            {
                // the copy runs in reverse, so that its first lane, which determines its length, mirrors the first lane of the original
                image.Reverse();
                (imageFrom, imageTo) = (imageTo, imageFrom);
            }
            AddWithImages(laid, imageFrom, imageTo, image, symmetries);
        }
        return route;
    }
}
