using KX;

namespace VL2;

public static partial class Math
{
    /// <summary>Where a line meets others, rectangles and circles.</summary>
    public partial struct Line2D
    {
        /// <summary>The t at which the other line, however long, crosses this one.</summary>
        public readonly float GetCrossParam(Line2D line)
        {
            var determinant = Vector2.Cross(direction, line.direction);
            return determinant == 0 ? float.NaN : -Vector2.Cross(origin - line.origin, line.direction) / determinant;
        }

        /// <summary>Whether the ray, which starts at its origin and never ends, meets this line between its ends.</summary>
        public readonly bool TestRayIntersection(Line2D ray)
        {
            var determinant = Vector2.Cross(direction, ray.direction);
            if (determinant == 0) return false;
            var onRay = Vector2.Cross(ray.origin - origin, direction) / determinant;
            if (onRay < 0) return false;
            var crossing = ray.GetPoint(onRay) - origin;
            var t = direction.x != 0 ? crossing.x / direction.x : crossing.y / direction.y;
            return t is >= 0 and <= 1;
        }

        /// <summary>Whether the line enters and leaves the rectangle between its ends.</summary>
        public readonly bool HasRectIntersection(Rect rect)
            => FindRectIntersection(rect, out var tMin, out var tMax) && tMin is >= 0 and <= 1 && tMax is >= 0 and <= 1;

        /// <summary>Where the line, however long, enters and leaves the rectangle.</summary>
        public readonly bool FindRectIntersection(Rect rect, out float tMin, out float tMax)
        {
            float perX = 1 / direction.x, perY = 1 / direction.y;
            float left = (rect.xMin - origin.x) * perX, right = (rect.xMax - origin.x) * perX;
            float bottom = (rect.yMin - origin.y) * perY, top = (rect.yMax - origin.y) * perY;
            tMin = MathF.Max(MathF.Min(left, right), MathF.Min(bottom, top));
            tMax = MathF.Min(MathF.Max(left, right), MathF.Max(bottom, top));
            return tMax >= tMin;
        }

        /// <summary>Where the line, however long, enters and leaves the circle.</summary>
        public readonly bool FindCircleIntersections(Vector2 circleOrigin, float radius, out float t1, out float t2)
        {
            t1 = t2 = float.NaN;
            var offset = origin - circleOrigin;
            var a = direction.sqrMagnitude;
            var b = 2 * Vector2.Dot(direction, offset);
            var c = offset.sqrMagnitude - radius * radius;
            var discriminant = b * b - 4 * a * c;
            if (a == 0 || discriminant < 0) return false;
            var root = MathF.Sqrt(discriminant);
            t1 = (-b - root) / (2 * a);
            t2 = (root - b) / (2 * a);
            return true;
        }
    }
}
