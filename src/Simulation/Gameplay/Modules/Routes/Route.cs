using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>A route between two buildings. Units use it in both directions.</summary>
public sealed class Route(int index, PointInfo fromPoint, PointInfo toPoint, Spline spline, bool isFlying)
{
    public readonly int index = index;
    public readonly PointInfo fromPoint = fromPoint;
    public readonly PointInfo toPoint = toPoint;
    public readonly Spline spline = spline;

    /// <summary>Whether this is a straight route for flying units.</summary>
    public readonly bool isFlying = isFlying;

    /// <summary>Whether an obstacle on the map blocks the route.</summary>
    public bool isLocked => fromPoint.battle.walls.FindBlocker(this) != null;

    public PointInfo GetFrom(bool direction) => direction ? fromPoint : toPoint;

    public PointInfo GetTo(bool direction) => direction ? toPoint : fromPoint;

    /// <summary>The height of units above the ground. Flying units rise at the start of the route and descend at its end.</summary>
    public float GetHeight(float distance)
    {
        if (!isFlying) return 0;
        var parameters = fromPoint.battle.parameters.units;
        var fromEnd = MathF.Min(distance, spline.length - distance);
        if (fromEnd >= parameters.takeOffDistance) return parameters.flyHeight;
        var part = fromEnd / parameters.takeOffDistance;
        return (parameters.takeOffCurve?.Evaluate(part) ?? part) * parameters.flyHeight;
    }
}

/// <summary>The section of a route along which objects roll, beginning at the building where they start.</summary>
/// <param name="direction">Whether the objects roll from the start of the route to its end.</param>
/// <param name="length">The length of the section, at most that of the route.</param>
public readonly record struct RollingPath(Route route, bool direction, float length)
{
    private const float Step = 20;

    public Vector2 GetPosition(float way) => route.spline.GetPosition(0, way, direction);

    /// <summary>Positions at short intervals, including both ends.</summary>
    public IEnumerable<Vector2> GetPlaces()
    {
        for (var way = 0f; way < length; way += Step) yield return GetPosition(way);
        yield return GetPosition(length);
    }
}
