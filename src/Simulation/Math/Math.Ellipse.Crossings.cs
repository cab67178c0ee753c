using KX;

namespace VL2;

public static partial class Math
{
    /// <summary>Where lines meet an ellipse. The lines are endless; what is found is given by their t.</summary>
    public partial struct Ellipse
    {
        /// <summary>A quick first test: whether the line touches the rectangle around the ellipse.</summary>
        public readonly bool CheckLine2DIntersecsBound(Line2D line)
        {
            if (IsInBound(line.GetPoint(0)) || IsInBound(line.GetPoint(1))) return true;
            // whatever passes through a rectangle crosses one of its diagonals
            Vector2 opposite = new(-radius.x, radius.y);
            var rising = new Line2D(origin - radius, origin + radius);
            var falling = new Line2D(origin - opposite, origin + opposite);
            return rising.GetCrossParam(line) is >= 0 and <= 1 || falling.GetCrossParam(line) is >= 0 and <= 1;
        }

        private readonly bool IsInBound(Vector2 point)
            => point.x >= origin.x - radius.x && point.x <= origin.x + radius.x
                && point.y >= origin.y - radius.y && point.y <= origin.y + radius.y;

        public readonly void FindLine2DIntersection(Line2D line, out float? t1, out float? t2)
        {
            t1 = t2 = null;
            if (!CheckLine2DIntersecsBound(line)) return;

            // the line's formula put into that of the ellipse: a t² + b t + c = 0
            Vector2 p = line.origin - origin, d = line.direction;
            float rx2 = radius.x * radius.x, ry2 = radius.y * radius.y;
            var a = d.y * d.y * rx2 + d.x * d.x * ry2;
            var b = 2 * (d.x * p.x * ry2 + d.y * p.y * rx2);
            var c = p.y * p.y * rx2 + p.x * p.x * ry2 - rx2 * ry2;
            var discriminant = b * b - 4 * a * c;
            if (a == 0)
            {
                if (b != 0) t1 = t2 = -c / b;
            }
            else if (discriminant >= 0)
            {
                var root = MathF.Sqrt(discriminant);
                t1 = (-b - root) / (2 * a);
                t2 = (root - b) / (2 * a);
            }
        }

        public readonly void FindLine2DIntersection(Line2D line, out Vector2? p1, out Vector2? p2)
        {
            FindLine2DIntersection(line, out float? t1, out float? t2);
            p1 = t1 == null ? null : line.GetPoint(t1.Value);
            p2 = t2 == null ? null : line.GetPoint(t2.Value);
        }

        public readonly bool HasLine2DIntersection(Line2D line)
        {
            FindLine2DIntersection(line, out float? t1, out float? t2);
            return t1 is { } first && float.IsFinite(first) || t2 is { } second && float.IsFinite(second);
        }

        /// <summary>The stretch of the line that the outermost points of the ellipse fall on.</summary>
        public readonly void FindLine2DProjection(Line2D line, out float tMin, out float tMax)
        {
            tMin = float.PositiveInfinity;
            tMax = float.NegativeInfinity;
            foreach (var node in Nodes)
            {
                var t = line.GetProjectedPointValue(node);
                tMin = MathF.Min(tMin, t);
                tMax = MathF.Max(tMax, t);
            }
        }
    }
}
