using KX;

namespace VL2.Gallery.Scenes.Meadow;

/// <summary>A smooth way through the land, measured from its start.</summary>
internal sealed class Road
{
    private const float Step = 6;

    private readonly List<Vector2> points = [];

    public Road(params Vector2[] bends)
    {
        var curve = Interpolate.NewCatmullRom(bends, 40, loop: false);
        foreach (var point in curve)
            if (points.Count == 0 || Vector2.Distance(points[^1], point) >= Step) points.Add(point);
    }

    public float length => (points.Count - 1) * Step;

    public IReadOnlyList<Vector2> Points => points;

    public Vector2 At(float distance)
    {
        var at = float.Clamp(distance / Step, 0, points.Count - 1.001f);
        return Vector2.Lerp(points[(int)at], points[(int)at + 1], at % 1);
    }

    /// <summary>The unit vector to the left of whoever walks the road.</summary>
    public Vector2 LeftAt(float distance)
    {
        var along = (At(distance + Step) - At(distance - Step)).normalized;
        return new(-along.y, along.x);
    }

    public float DistanceTo(Vector2 place) => points.Min(point => Vector2.Distance(point, place));

    /// <summary>Where the road passes at this x: what lies above is behind those who walk on it.</summary>
    public float HeightAt(float x) => points.MinBy(point => MathF.Abs(point.x - x)).y;
}
