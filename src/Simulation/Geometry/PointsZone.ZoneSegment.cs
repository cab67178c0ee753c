using KX;

namespace VL2;

public sealed partial class PointsZone
{
    /// <summary>
    /// One edge of the outline, bent into an arc, with the wedge between it and the middle of the zone. An edge that can't be
    /// bent is not valid and owns no place.
    /// </summary>
    public sealed class ZoneSegment
    {
        /// <summary>The length of edge that would bulge by the whole point radius, if it ran half around the middle.</summary>
        private const float FullBulgeLength = 500;

        public Vector2 shapeCenter { get; set; }
        public Vector2 circleCenter { get; set; }
        public float radius { get; set; }

        /// <summary>From the middle of the zone to the ends of the edge; clockwise, the left comes first.</summary>
        public Line2D leftRay { get; set; }
        public Line2D rightRay { get; set; }

        /// <summary>How much less than the point radius the arc's radius stretches, in proportion.</summary>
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

        /// <summary>The middle of the circle through three points lies where the lines halfway between them cross.</summary>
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

        /// <summary>Whether the point is this segment's to judge; if it lies outside the arc, it is moved onto it.</summary>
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
