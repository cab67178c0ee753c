using KX;

namespace VL2;

/// <summary>
/// Keeps a cursor within an outline around a group of points. The harder the player pushes the cursor, the further the outline stretches. This force
/// is a vector with a length of 1 at full force.
/// </summary>
public sealed class PointsZone
{
    /// <summary>The maximum distance of points in a row from the line through both ends of the row.</summary>
    private const float RowWidth = 1;

    /// <summary>A circle within the zone. A cursor inside it doesn't need an exact check.</summary>
    public Vector2 minCirclePosition { get; set; }
    public float minCircleRadius { get; set; }

    /// <summary>How far the outline reaches beyond the points.</summary>
    public float pointRadius { get; set; }

    /// <summary>For two corners: the sum of the cursor's distances to them above which it is pulled towards the centre.</summary>
    public float ellipseRadiusSum { get; set; }

    /// <summary>The corners of the outline; empty for fewer than two points.</summary>
    public List<Vector2> zone { get; } = [];

    /// <summary>The curved edges of the outline.</summary>
    public List<ZoneSegment> segments { get; } = [];

    public PointsZone(IReadOnlyList<Vector2>? points, float pointRadius) => Init(points, pointRadius);

    /// <summary>Returns the point, pulled towards the centre if it is outside the zone.</summary>
    public Vector2 FilterPoint(Vector2 point, Vector2 force) => zone.Count switch
    {
        < 2 => FilterByOnePoint(point, force),
        2 => FilterByTwoPoints(point, force),
        _ => FilterByPolygon(point, force),
    };

    /// <summary>Stretches a radius by a force. At full force it grows by half, divided by <paramref name="c"/>.</summary>
    public static float StretchRadius(float radius, Vector2 force, float c) => radius + force.sqrMagnitude * radius / c * 0.5f;

    private Vector2 FilterByOnePoint(Vector2 point, Vector2 force)
    {
        var radius = StretchRadius(pointRadius, force, 1);
        var offset = point - minCirclePosition;
        return offset.sqrMagnitude <= radius * radius ? point : minCirclePosition + offset.normalized * radius;
    }

    private Vector2 FilterByTwoPoints(Vector2 point, Vector2 force)
    {
        var distances = Vector2.Distance(zone[0], point) + Vector2.Distance(zone[1], point);
        var allowed = StretchRadius(ellipseRadiusSum, force, 2);
        if (distances <= allowed) return point;
        var middle = (zone[0] + zone[1]) / 2;
        return middle + (point - middle) * (allowed / distances);
    }

    private Vector2 FilterByPolygon(Vector2 point, Vector2 force)
    {
        if ((point - minCirclePosition).sqrMagnitude <= minCircleRadius * minCircleRadius) return point;
        foreach (var segment in segments)
            if (segment.FilterPoint(ref point, force)) break;
        return point;
    }

    /// <summary>Creates the outline around the points. Without any points, the zone is only the origin.</summary>
    public void Init(IReadOnlyList<Vector2>? points, float pointRadius)
    {
        if (points is not { Count: > 0 }) return;
        this.pointRadius = pointRadius;
        if (points.Count == 1)
        {
            minCirclePosition = points[0];
            minCircleRadius = pointRadius;
            return;
        }
        if (FindRow(points) is { } ends) points = ends; // points in a row form no polygon, so only the two ends count
        if (points.Count == 2) ellipseRadiusSum = Vector2.Distance(points[0], points[1]) + 2 * pointRadius;
        MakeZone(CreatePoligonChain(points));
    }

    /// <summary>The two ends if all points are in a row, otherwise null.</summary>
    private static Vector2[]? FindRow(IReadOnlyList<Vector2> points)
    {
        var start = points.MinBy(point => (point.x, point.y));
        var end = points.MaxBy(point => (point.x, point.y));
        var length = Vector2.Distance(start, end);
        return points.All(point => MathF.Abs(Vector2.Cross(point - start, end - start)) <= length * RowWidth) ? [start, end] : null;
    }

    /// <summary>The corners of the convex hull of the points.</summary>
    public static List<Vector2> CreatePoligonChain(IReadOnlyList<Vector2> points)
    {
        if (points.Count < 4) return [.. points];
        var start = points[0];
        foreach (var point in points)
            if (point.x > start.x) start = point;
        var chain = new List<Vector2> { start };
        while (FindNextCorner(points, chain) is { } next && next != start) chain.Add(next);
        return chain;
    }

    /// <summary>
    /// The next corner of the hull: no point is to the left of the line that leads there from the current corner. Corners already in the chain are
    /// skipped, since points in a row could cause an endless loop. Only the first corner can be found again, which completes the hull.
    /// </summary>
    private static Vector2? FindNextCorner(IReadOnlyList<Vector2> points, List<Vector2> chain)
    {
        var current = chain[^1];
        foreach (var candidate in points)
            if (candidate != current && chain.IndexOf(candidate) <= 0 && HasAllToTheRight(new(current, candidate), points))
                return candidate;
        return null;
    }

    private static bool HasAllToTheRight(Line2D line, IReadOnlyList<Vector2> points)
    {
        foreach (var point in points)
            if (!line.IsPointOnTheLine(point) && !line.IsPointInRightSide(point)) return false;
        return true;
    }

    /// <summary>Moves the corners outwards and connects them.</summary>
    public void MakeZone(List<Vector2> points)
    {
        var center = Average(points);
        zone.Clear();
        foreach (var point in points) zone.Add(point + (point - center).normalized * pointRadius);

        minCirclePosition = Average(zone);
        segments.Clear();
        var nearestEdge = float.PositiveInfinity;
        for (var i = 0; i < zone.Count; i++)
        {
            Vector2 from = zone[i], to = zone[(i + 1) % zone.Count];
            segments.Add(new ZoneSegment(from, to, minCirclePosition, pointRadius));
            var distance = new Line2D(from, to).GetSqrDistanceToPoint(minCirclePosition);
            // the distance to an edge between two identical corners is NaN, which is never smaller
            if (distance < nearestEdge) nearestEdge = distance;
        }
        minCircleRadius = MathF.Sqrt(nearestEdge);
    }

    private static Vector2 Average(List<Vector2> points)
    {
        var sum = Vector2.zero;
        foreach (var point in points) sum += point;
        return sum / points.Count;
    }

    /// <summary>
    /// An edge of the outline, curved into an arc. It limits only positions in its sector, between the rays from the centre of the zone to both ends
    /// of the edge. An edge that can't be curved is invalid and limits nothing.
    /// </summary>
    public sealed class ZoneSegment
    {
        /// <summary>The larger this value, the less the edges bulge.</summary>
        private const float FullBulgeLength = 500;

        public Vector2 shapeCenter { get; set; }
        public Vector2 circleCenter { get; set; }
        public float radius { get; set; }

        /// <summary>The two rays from the middle of the zone to the ends of the edge; clockwise, the left comes first.</summary>
        public Line2D leftRay { get; set; }
        public Line2D rightRay { get; set; }

        /// <summary>The ratio of the arc's radius to the point radius. With it, a force moves all arcs outwards by the same distance.</summary>
        public float stretchCoeff { get; set; }
        public bool isValid { get; set; }

        public ZoneSegment(Vector2 p1, Vector2 p2, Vector2 center, float radius)
        {
            shapeCenter = center;
            var middle = (p1 + p2) / 2;
            var outwards = new Line2D(p1, p2);
            outwards.Rotate90DegressAntiClockwise();
            if (Vector2.Dot(middle - center, outwards.direction) < 0)
            {
                (p1, p2) = (p2, p1);
                outwards.Inverse();
            }

            var cosine = Vector2.Dot((middle - center).normalized, (p1 - center).normalized);
            var halfAngle = Arithmetic.Acos(MathF.Min(cosine, 1));
            var bulge = Vector2.Distance(p1, p2) * radius / FullBulgeLength * Arithmetic.Clamp01(halfAngle / MathF.PI);
            BendThrough(p1, middle + outwards.direction.normalized * bulge, p2, radius);
        }

        /// <summary>Creates the arc through three points. Its centre is where the perpendicular bisectors of two chords intersect.</summary>
        private void BendThrough(Vector2 left, Vector2 top, Vector2 right, float pointRadius)
        {
            var halfway = HalfwayBetween(left, top);
            var t = halfway.GetCrossParam(HalfwayBetween(top, right));
            if (float.IsNaN(t)) return;
            circleCenter = halfway.GetPoint(t);
            radius = Vector2.Distance(circleCenter, left);
            leftRay = new(shapeCenter, left);
            rightRay = new(shapeCenter, right);
            stretchCoeff = radius / pointRadius;
            isValid = true;
        }

        private static Line2D HalfwayBetween(Vector2 a, Vector2 b)
        {
            var line = new Line2D(a, b) { origin = (a + b) / 2 };
            line.Rotate90DegressClockwise();
            return line;
        }

        public bool InSegment(Vector2 point)
            => isValid && leftRay.IsPointInRightSide(point) && !rightRay.IsPointInRightSide(point);

        /// <summary>Whether the point is in the sector of this edge. A point outside the arc is moved onto the arc.</summary>
        public bool FilterPoint(ref Vector2 point, Vector2 force)
        {
            if (!InSegment(point)) return false;
            var stretched = StretchRadius(radius, force, stretchCoeff);
            var offset = point - circleCenter;
            if (offset.sqrMagnitude <= stretched * stretched) return true;

            var way = new Line2D(shapeCenter, point);
            way.FindCircleIntersections(circleCenter, stretched, out var near, out var far);
            if (far >= 0) point = way.GetPoint(near >= 0 ? near : far);
            else point = circleCenter + offset.normalized * stretched;
            return true;
        }
    }
}
