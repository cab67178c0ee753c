using KX;

namespace VL2.Gameplay.Modules.Gameplay;

public sealed partial class Module
{
    /// <summary>The building with this index, on the map or outside; none if there is no such building.</summary>
    public PointInfo? GetPointInfo(int index)
        => index < 0 ? null
        : index < points.Count ? points[index]
        : index - points.Count < outmapPoints.Count ? outmapPoints[index - points.Count]
        : null;

    /// <summary>The nearest building. Of two that are as near the first counts.</summary>
    /// <param name="maxRadius">How far it may be; less than 0 stands for any distance.</param>
    /// <param name="forPlayer">The player on whose screen it has to lie.</param>
    public PointInfo? GetNearestPoint(
        Vector2 position, float maxRadius, Func<PointInfo, bool>? filter = null, Player? forPlayer = null)
    {
        PointInfo? nearest = null;
        var shortest = float.MaxValue;
        foreach (var point in points)
        {
            var distance = (point.position - position).sqrMagnitude;
            if (distance >= shortest || (maxRadius >= 0 && distance > maxRadius * maxRadius)) continue;
            if (!battle.multiscreen.IsPointInsideScreen(forPlayer, point) || filter?.Invoke(point) == false) continue;
            (nearest, shortest) = (point, distance);
        }
        return nearest;
    }

    public float GetMaxDistanceBetweenPoints()
    {
        var longest = 0f;
        foreach (var from in points)
            foreach (var to in points) longest = MathF.Max(longest, Vector2.Distance(from.position, to.position));
        return longest;
    }
}
