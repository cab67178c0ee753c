using KX;

namespace VL2.Database.Map.PathBuilding;

/// <summary>A reflection or rotation after which the buildings, zones and walls of a map are in the same places as before.</summary>
internal sealed class MapSymmetry
{
    private const float Tolerance = 2;

    private static readonly float sin120 = MathF.Sqrt(0.75f);

    /// <summary>The reflections and rotations that are tried: for each, the directions of the x and y axes afterwards.</summary>
    private static readonly (Vector2 x, Vector2 y)[] turns =
    [
        (new(-1, 0), new(0, 1)), (new(1, 0), new(0, -1)), (new(-1, 0), new(0, -1)),
        (new(-0.5f, sin120), new(-sin120, -0.5f)), (new(0, 1), new(-1, 0)),
    ];

    public readonly Vector2 center;
    private readonly Vector2 x;
    private readonly Vector2 y;

    /// <summary>For each point, the index of the point onto which the symmetry moves it.</summary>
    private readonly int[] pointOf;

    /// <summary>Whether this is a reflection, not a rotation.</summary>
    public bool isMirrored => Vector2.Cross(x, y) < 0;

    public bool isHalfTurn => x.x == -1 && y.y == -1;

    private MapSymmetry((Vector2 x, Vector2 y) turn, List<Vector2> places)
    {
        (x, y) = turn;
        center = places.Aggregate((sum, place) => sum + place) / places.Count;
        pointOf = [.. places.Select(place => places.FindIndex(other => IsImage(place, other)))];
    }

    /// <summary>Finds the symmetries of a map. Points outside of the map don't count.</summary>
    public static List<MapSymmetry> FindAll(MapData map)
    {
        var (zones, walls) = (map.zones.list, map.destructibleObjects.list);
        List<Vector2> places = [.. map.points.list.Take(map.environment.outmapUnits.countOnMap).Select(point => point.position)];
        return [.. turns.Select(turn => new MapSymmetry(turn, places))
            .Where(symmetry => !symmetry.pointOf.Contains(-1))
            .Where(symmetry => zones.TrueForAll(zone => zones.Exists(other => symmetry.IsImage(zone, other))))
            .Where(symmetry => walls.TrueForAll(wall => walls.Exists(other => symmetry.IsImage(wall.position, other.position))))];
    }

    /// <summary>The index of the point onto which the symmetry moves a point; -1 for points outside of the map.</summary>
    public int GetImage(int point) => point < pointOf.Length ? pointOf[point] : -1;

    public Vector2 Apply(Vector2 place) => center + x * (place.x - center.x) + y * (place.y - center.y);

    private bool IsImage(Vector2 place, Vector2 other) => Vector2.Distance(Apply(place), other) < Tolerance;

    private bool IsImage(MapZonesModule.ZoneInfo zone, MapZonesModule.ZoneInfo other)
        => zone.zoneType == other.zoneType && zone.slowdownValue == other.slowdownValue
            && zone.points.Length == other.points.Length
            && Array.TrueForAll(zone.points, corner => Array.Exists(other.points, otherCorner => IsImage(corner, otherCorner)));
}
