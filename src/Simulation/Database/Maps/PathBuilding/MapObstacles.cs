using KX;

namespace VL2.Database.Map.PathBuilding;

/// <summary>The permanent obstacles of a map: buildings, and zones such as deep water or woods.</summary>
internal sealed class MapObstacles(List<MapPointsModule.PointInfo> buildings, List<MapZonesModule.ZoneInfo> zones)
{
    /// <summary>
    /// The radius of a building, which counts as a circle. With an ellipse, players could have different routes on a map with rotational symmetry.
    /// </summary>
    private const float BuildingRadius = 90;

    private readonly Vector2[] buildings = [.. buildings.Select(building => building.position)];

    private readonly (Polygon area, Vector2[] border, Rect bounds)[] blocked =
        [.. zones.Where(zone => (zone.zoneType & ZoneType.Obstacle) != 0 && zone.points.Length > 0)
            .Select(zone => (zone.polygon, (Vector2[])[.. zone.points, zone.points[0]], FindBounds(zone.points)))];

    /// <summary>
    /// The distance to the nearest obstacle, negative inside one. The buildings at both ends of the route don't count as obstacles.
    /// </summary>
    public float GetClearance(Vector2 place, int from, int to) => GetClearance(place, GetDistanceToBuilding(place, from, to) - BuildingRadius);

    /// <summary>The distance to the nearest obstacle, for routes that can't avoid buildings. Buildings never reduce it below a minimum.</summary>
    /// <param name="least">The minimum near buildings.</param>
    public float GetRoom(Vector2 place, int from, int to, float least)
    {
        var distance = GetDistanceToBuilding(place, from, to);
        return GetClearance(place, MathF.Max(distance - BuildingRadius, least + distance / 4));
    }

    /// <summary>The distance from a place to the middle of the nearest building. The buildings at both ends of the route don't count.</summary>
    public float GetDistanceToBuilding(Vector2 place, int from, int to)
    {
        var nearest = float.PositiveInfinity;
        for (var i = 0; i < buildings.Length; i++)
            if (i != from && i != to) nearest = MathF.Min(nearest, (place - buildings[i]).sqrMagnitude);
        return MathF.Sqrt(nearest);
    }

    /// <param name="clearance">The clearance to the nearest building.</param>
    private float GetClearance(Vector2 place, float clearance)
    {
        foreach (var (area, border, bounds) in blocked)
        {
            if (IsFarther(bounds, place, MathF.Max(clearance, 0))) continue;
            var distance = Polyline.GetDistance(border, place);
            clearance = MathF.Min(clearance, area.TestPoint(place) ? -distance : distance);
        }
        return clearance;
    }

    /// <summary>The rectangle around a zone, slightly enlarged against rounding errors.</summary>
    private static Rect FindBounds(Vector2[] corners)
    {
        var (low, high) = (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
        return new Rect(low.x, low.y, high.x - low.x, high.y - low.y).Inset(-1);
    }

    /// <summary>Whether a place is so far from a zone that its border needn't be checked.</summary>
    private static bool IsFarther(Rect bounds, Vector2 place, float distance)
        => place.x < bounds.xMin - distance || place.x > bounds.xMax + distance
            || place.y < bounds.yMin - distance || place.y > bounds.yMax + distance;
}
