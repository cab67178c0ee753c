using KX;
using VL2.Database.Map;
using VL2.Database.Map.PathBuilding;

namespace VL2.Database;

/// <summary>Finds the routes of a map.</summary>
public sealed partial class MapData
{
    /// <summary>
    /// Joins all points between which there is a way. On a map with equal sides, every side gets the same routes. Where walls stand there are
    /// several ways between two points: one for each set of walls through which it leads, so that there is one left whichever of them are closed.
    /// </summary>
    public bool AutoBuildAllPaths(BattleParametersInfo parameters)
    {
        if (points.list.Count < 2) return false;
        routes.Forget();
        foreach (var drawn in routes.list)
            (drawn.points[0].position, drawn.points[^1].position) = (points.list[drawn.pointFromId].position, points.list[drawn.pointToId].position);
        var builder = new UnitPathBuilder(this, parameters);
        for (var from = 0; from < points.list.Count; from++)
            for (var to = from + 1; to < points.list.Count; to++)
                if (NeedsRoute(from, to) && routes.FindRoute(from, to, out _) == null) LayRoutes(from, to, builder);
        routes.list = [.. routes.list.OrderBy(route => int.Min(route.pointFromId, route.pointToId))
            .ThenBy(route => int.Max(route.pointFromId, route.pointToId))];
        return true;
    }

    /// <summary>Nobody walks between places outside the map, nor to buildings that are never seen together.</summary>
    public bool NeedsRoute(int from, int to)
        => points.list[from].CompareScreenGroups(points.list[to]) && int.Min(from, to) < environment.outmapUnits.countOnMap
            && (!environment.battleRoyal.isUsed || environment.battleRoyal.HoldsBoth(points.list[from].position, points.list[to].position));

    /// <summary>Whether the same walls close two routes.</summary>
    public bool AreClosedAlike(MapRoutesModule.SplineRouteInfo one, MapRoutesModule.SplineRouteInfo other)
        => destructibleObjects.list.TrueForAll(wall => wall.Closes(one) == wall.Closes(other));

    /// <summary>First the best way of all. Then each wall on a way that was found is closed as well, to find the one that leads around it.</summary>
    private void LayRoutes(int from, int to, UnitPathBuilder builder)
    {
        List<DestructibleObjectInfo[]> closings = [[]]; // more come while it is gone through
        for (var i = 0; i < closings.Count; i++)
        {
            var nodes = builder.ScanNodes(from, to, closings[i]);
            if (nodes.Count == 0) continue;
            var route = AddWithImages(from, to, nodes, builder.symmetries);
            foreach (var wall in destructibleObjects.list)
            {
                DestructibleObjectInfo[] closed = [.. destructibleObjects.list.Where(other => other == wall || closings[i].Contains(other))];
                if (wall.Closes(route) && !closings.Exists(closed.SequenceEqual)) closings.Add(closed);
            }
        }
    }

    private MapRoutesModule.SplineRouteInfo AddWithImages(int from, int to, List<Vector2> nodes, List<MapSymmetry> symmetries)
    {
        // an image may miss its buildings by a hair, as their places are rounded
        (nodes[0], nodes[^1]) = (points.list[from].position, points.list[to].position);
        var route = MapRoutesModule.CreateSplineRouteInfo(from, to, nodes, []);
        if (routes.list.Exists(other => other.Joins(from, to) && AreClosedAlike(other, route))) return route;
        routes.list.Add(route);
        foreach (var symmetry in symmetries)
        {
            if (symmetry.GetImage(from) < 0 || symmetry.GetImage(to) < 0) continue;
            var image = nodes.ConvertAll(symmetry.Apply);
            var (imageFrom, imageTo) = (symmetry.GetImage(from), symmetry.GetImage(to));
            if (symmetry.isMirrored)
            {
                // turned round, the first lane runs on the same side again, and it is the one that counts for the length
                image.Reverse();
                (imageFrom, imageTo) = (imageTo, imageFrom);
            }
            AddWithImages(imageFrom, imageTo, image, symmetries);
        }
        return route;
    }
}
