using KX;
using VL2.Database.Map;
using VL2.Database.Map.PathBuilding;

namespace VL2.Database;

/// <summary>Finds the routes of a map.</summary>
public sealed partial class MapData
{
    /// <summary>
    /// Joins all points between which there is a way. On a map with equal sides, every side gets the same routes.
    /// </summary>
    public bool AutoBuildAllPaths(BattleParametersInfo parameters)
    {
        if (points.list.Count < 2) return false;
        routes.list = [];
        var builder = new UnitPathBuilder(points.list, zones.list, parameters, environment.outmapUnits.countOnMap);
        for (var from = 0; from < points.list.Count; from++)
            for (var to = from + 1; to < points.list.Count; to++)
            {
                if (!NeedsRoute(from, to)) continue;
                if (routes.FindRoute(from, to, out _) != null) continue;
                var nodes = builder.ScanNodes(from, to);
                if (nodes.Count > 0) AddWithImages(from, to, nodes, builder.symmetries);
            }
        routes.list = [.. routes.list.OrderBy(route => int.Min(route.pointFromId, route.pointToId))
            .ThenBy(route => int.Max(route.pointFromId, route.pointToId))];
        return true;
    }

    /// <summary>Nobody walks between places outside the map, nor to buildings that are never seen together.</summary>
    public bool NeedsRoute(int from, int to)
        => points.list[from].CompareScreenGroups(points.list[to]) && int.Min(from, to) < environment.outmapUnits.countOnMap
            && (!environment.battleRoyal.isUsed || environment.battleRoyal.HoldsBoth(points.list[from].position, points.list[to].position));

    private void AddWithImages(int from, int to, List<Vector2> nodes, List<MapSymmetry> symmetries)
    {
        if (routes.FindRoute(from, to, out _) != null) return;
        // an image may miss its buildings by a hair, as their places are rounded
        (nodes[0], nodes[^1]) = (points.list[from].position, points.list[to].position);
        routes.list.Add(MapRoutesModule.CreateSplineRouteInfo(from, to, nodes, []));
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
    }
}
