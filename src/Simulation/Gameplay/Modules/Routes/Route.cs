using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>The way between two buildings. Units travel it in both directions.</summary>
public sealed class Route(int index, PointInfo fromPoint, PointInfo toPoint, Spline spline, bool isFlying)
{
    public readonly int index = index;
    public readonly PointInfo fromPoint = fromPoint;
    public readonly PointInfo toPoint = toPoint;
    public readonly Spline spline = spline;

    /// <summary>Whether it leads straight through the air, for units that can fly.</summary>
    public readonly bool isFlying = isFlying;

    /// <summary>Whether something on the map closes it.</summary>
    public bool isLocked => fromPoint.battle.walls.FindBlocker(this) != null;

    public PointInfo GetFrom(bool direction) => direction ? fromPoint : toPoint;

    public PointInfo GetTo(bool direction) => direction ? toPoint : fromPoint;

    /// <summary>How high above the ground units are. Those that fly rise at the beginning of their way and sink at its end.</summary>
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

/// <summary>The first part of a route, for something that rolls along it.</summary>
/// <param name="direction">Whether it leads from the beginning of the route to its end.</param>
/// <param name="length">How long this part is. It is no longer than the route.</param>
public readonly record struct RoadAhead(Route route, bool direction, float length)
{
    private const float Step = 20;

    public Vector2 GetPosition(float way) => route.spline.GetPosition(0, way, direction);

    /// <summary>Places close together from its beginning to its very end.</summary>
    public IEnumerable<Vector2> GetPlaces()
    {
        for (var way = 0f; way < length; way += Step) yield return GetPosition(way);
        yield return GetPosition(length);
    }
}
