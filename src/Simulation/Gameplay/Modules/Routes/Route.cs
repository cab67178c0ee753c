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
