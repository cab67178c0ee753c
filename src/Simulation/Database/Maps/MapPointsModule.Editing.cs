using KX;

namespace VL2.Database.Map;

public sealed partial class MapPointsModule
{
    public List<PointInfo> GetList() => list;

    /// <summary>Whether a point stands at the same place.</summary>
    public bool Contains(PointInfo info) => list.Exists(point => point.IsAt(info.position));

    public void Add(PointInfo info)
    {
        info.uniqueId = ++nextId;
        list.Add(info);
    }

    /// <summary>The points of a map, with those of a variant in place of the ones where they stand.</summary>
    public static List<PointInfo> Merge(List<PointInfo> basePoints, List<PointInfo> pointsOverride)
        => [.. basePoints.Select(point => pointsOverride.Find(other => other.IsAt(point.position)) ?? point)];

    public sealed partial class PointInfo
    {
        private const float SamePlaceSquared = 1e-10f;

        internal bool IsAt(Vector2 place) => (position - place).sqrMagnitude < SamePlaceSquared;
    }
}
