using KX;

namespace VL2.Database.Map.PathBuilding;

internal static class Polyline
{
    public static float LengthOf(IReadOnlyList<Vector2> path)
    {
        var length = 0f;
        for (var i = 1; i < path.Count; i++) length += Vector2.Distance(path[i - 1], path[i]);
        return length;
    }

    /// <summary>The distance from a place to the nearest point of the path.</summary>
    public static float GetDistance(IReadOnlyList<Vector2> path, Vector2 place)
    {
        var nearest = float.PositiveInfinity;
        for (var i = 1; i < path.Count; i++)
        {
            var line = new Line2D(path[i - 1], path[i]);
            var foot = line.GetPoint(Arithmetic.Clamp01(line.GetProjectedPointValue(place)));
            nearest = MathF.Min(nearest, (place - foot).sqrMagnitude);
        }
        return MathF.Sqrt(nearest);
    }

    /// <summary>Divides the path between two distances from its start into pieces of equal length, and returns the ends of all pieces.</summary>
    public static Vector2[] Divide(IReadOnlyList<Vector2> path, float from, float to, int pieces)
        => [.. Enumerable.Range(0, pieces + 1).Select(i => PlaceAt(path, from + (to - from) * i / pieces))];

    private static Vector2 PlaceAt(IReadOnlyList<Vector2> path, float distance)
    {
        for (var i = 1; i < path.Count; i++)
        {
            var length = Vector2.Distance(path[i - 1], path[i]);
            if (distance < length) return Vector2.Lerp(path[i - 1], path[i], distance / length);
            distance -= length;
        }
        return path[^1];
    }
}
