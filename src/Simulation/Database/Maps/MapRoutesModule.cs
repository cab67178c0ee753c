using KX;
using KX.Content.Data;
using VL2.Database.Values;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Database.Map;

/// <summary>
/// The ways between the points, which units can travel in both directions: one for each pair, and where walls stand several, of which some lead
/// around those.
/// </summary>
public sealed partial class MapRoutesModule : MapModuleBase
{
    /// <summary>The usual one of each pair comes before those that lead around closed walls.</summary>
    public List<SplineRouteInfo> list = [];

    public IEnumerable<SplineRouteInfo> usual
        => list.DistinctBy(route => (int.Min(route.pointFromId, route.pointToId), int.Max(route.pointFromId, route.pointToId)));

    /// <summary>
    /// The usual route between two points, or none: nobody travels by way of a third. It is <paramref name="reversed"/> when it was
    /// drawn from the second to the first.
    /// </summary>
    public SplineRouteInfo? FindRoute(int fromIdx, int toIdx, out bool reversed)
    {
        var route = list.Find(route => route.Joins(fromIdx, toIdx));
        reversed = route != null && route.pointFromId != fromIdx;
        return route;
    }

    public sealed class SplineRouteInfo
    {
        [PointIndex] public int pointFromId;
        [PointIndex] public int pointToId;
        public List<SplinePointInfo> points = [];

        /// <summary>Somebody has drawn it. It stays as it is when all others are found anew.</summary>
        public bool isDone;

        /// <summary>How broadly armies walk there: 1 as usual, and 0.5 half as broadly.</summary>
        public float width = 1;

        /// <summary>The ways of the lanes, where they can't simply run side by side along the <see cref="points"/>.</summary>
        public List<RawSplineLine> rawSplineLines = [];

        public bool Joins(int a, int b) => (pointFromId == a && pointToId == b) || (pointFromId == b && pointToId == a);

        public void SetWayPoints(IEnumerable<Vector2> nodes)
            => points = [.. nodes.Select(node => new SplinePointInfo { position = node })];

        [ShortForm(nameof(position))]
        public sealed class SplinePointInfo
        {
            public Vector2 position;
            public Spline.Offset offset = new();

            /// <summary>How broadly armies walk here, against the rest of the route.</summary>
            [Limits(0.1, 5)] public float width = 1;

            // What the zones around the point do to units. Derived from them when a battle loads the map.
            public ZoneType zoneFlags { get; internal set; }
            public float slowdownCoefficient { get; internal set; }

            /// <summary>One like it at another place.</summary>
            public SplinePointInfo At(Vector2 place) => new() { position = place, offset = offset, width = width };
        }

        /// <summary>The way of one lane.</summary>
        public sealed class RawSplineLine
        {
            public List<Vector2> rawNodes = [];
        }
    }
}
