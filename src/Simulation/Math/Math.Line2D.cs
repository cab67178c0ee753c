using KX;

namespace VL2;

public static partial class Math
{
    /// <summary>
    /// A line through two points. Places on it are given by a number t: 0 at the first point, 1 at the second. Whether it ends
    /// there, or runs on, is for each question to say. Where there is no answer, numbers are not-a-number.
    /// </summary>
    public partial struct Line2D(Vector2 from, Vector2 to)
    {
        public Vector2 origin = from;
        public Vector2 direction = to - from;

        public void Normalize() => direction = direction.normalized;

        /// <summary>The same stretch, walked backwards.</summary>
        public void Revese()
        {
            origin += direction;
            direction = -direction;
        }

        public void ReveseDirection() => direction = -direction;
        public void Inverse() => ReveseDirection();

        public void Rotate90DegressClockwise() => direction = new(direction.y, -direction.x);
        public void Rotate90DegressAntiClockwise() => direction = new(-direction.y, direction.x);

        public readonly Vector2 GetPoint(float t) => origin + direction * t;
        public readonly Vector2 GetPointByDistance(float distance) => GetPoint(distance / direction.magnitude);

        public readonly float GetDistance() => direction.magnitude;
        public readonly float GetDistance(float t) => (direction * t).magnitude;

        /// <summary>The t of the place nearest to the point.</summary>
        public readonly float GetProjectedPointValue(Vector2 point)
            => Vector2.Dot(direction, point - origin) / Vector2.Dot(direction, direction);

        /// <summary>Unless <paramref name="anyDirection"/>, points behind the origin have no distance.</summary>
        public readonly float GetSqrDistanceToPoint(Vector2 point, bool anyDirection)
        {
            var t = GetProjectedPointValue(point);
            return !anyDirection && t < 0 ? float.NaN : (point - GetPoint(t)).sqrMagnitude;
        }

        public readonly float GetDistanceToPoint(Vector2 point, bool anyDirection)
            => MathF.Sqrt(GetSqrDistanceToPoint(point, anyDirection));

        /// <summary>With y pointing up.</summary>
        public readonly bool IsPointInRightSide(Vector2 point) => Vector2.Cross(point - origin, direction) > 0;

        public readonly bool IsPointOnTheLine(Vector2 point) => MathF.Abs(Vector2.Cross(point - origin, direction)) < 1e-5f;

        /// <summary>Whether the point lies ahead of the origin.</summary>
        public readonly bool GetSide(Vector2 point) => Vector2.Dot(point - origin, direction) > 0;

        /// <summary>Whether the place nearest to the point lies between the two ends.</summary>
        public readonly bool IsProjectionOnLine(Vector2 point)
            => GetSide(point) && Vector2.Dot(point - (origin + direction), direction) < 0;
    }
}
