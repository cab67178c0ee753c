using KX;

namespace VL2.Database.Map.PathBuilding;

/// <summary>What stands in the way of units: buildings, water, cliffs.</summary>
internal sealed class MapObstacles(List<MapPointsModule.PointInfo> buildings, List<MapZonesModule.ZoneInfo> zones)
{
    /// <summary>Round, though it looks flat on the screen: so the sides of a map that is turned on itself stay equal.</summary>
    private const float BuildingRadius = 90;

    private readonly Vector2[] buildings = [.. buildings.Select(building => building.position)];

    private readonly (Polygon area, Vector2[] border)[] blocked =
        [.. zones.Where(zone => (zone.zoneType & ZoneType.Obstacle) != 0 && zone.points.Length > 0)
            .Select(zone => (zone.polygon, (Vector2[])[.. zone.points, zone.points[0]]))];

    /// <summary>
    /// The distance to the nearest obstacle, negative inside one. Buildings from which the way comes and to which it leads aren't
    /// in the way.
    /// </summary>
    public float GetClearance(Vector2 place, int from, int to)
    {
        var nearest = float.PositiveInfinity;
        for (var i = 0; i < buildings.Length; i++)
            if (i != from && i != to) nearest = MathF.Min(nearest, (place - buildings[i]).sqrMagnitude);
        var clearance = MathF.Sqrt(nearest) - BuildingRadius;
        foreach (var (area, border) in blocked)
        {
            var distance = Polyline.GetDistance(border, place);
            clearance = MathF.Min(clearance, area.TestPoint(place) ? -distance : distance);
        }
        return clearance;
    }
}
