using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>What the zones of the map do along the middle of a route. Distances count from its first building.</summary>
internal sealed class RouteZones(List<MapRoutesModule.SplineRouteInfo.SplinePointInfo> points)
{
    private readonly Stretch[] stretches = GetStretches(points);

    /// <summary>The length of the route from building to building.</summary>
    public float length => stretches[^1].end;

    /// <summary>The length of the route where stretches on which units are slow count as longer.</summary>
    public float GetSlowLength() => stretches.Sum(stretch => (stretch.end - stretch.start) * stretch.slowdown);

    public float GetLengthIn(ZoneType type)
    {
        var length = 0f;
        foreach (var stretch in stretches)
            if ((stretch.zones & type) != 0) length += stretch.end - stretch.start;
        return length;
    }

    /// <param name="slowdown">1 where nothing slows units down.</param>
    public void Find(float distance, out ZoneType zoneType, out float slowdown)
    {
        (zoneType, slowdown) = (ZoneType.None, 1);
        foreach (var stretch in stretches)
        {
            if (distance < stretch.start || distance > stretch.end) continue;
            (zoneType, slowdown) = (stretch.zones, stretch.slowdown);
            return;
        }
    }

    /// <summary>The stretches from each point of the route to the next. One lies in a zone when both its ends do.</summary>
    private static Stretch[] GetStretches(List<MapRoutesModule.SplineRouteInfo.SplinePointInfo> points)
    {
        var stretches = new Stretch[int.Max(0, points.Count - 1)];
        var start = 0f;
        for (var i = 0; i < stretches.Length; i++)
        {
            var (from, to) = (points[i], points[i + 1]);
            var end = start + Vector2.Distance(from.position, to.position);
            var zones = from.zoneFlags & to.zoneFlags;
            var slowdown = (zones & ZoneType.Slowdown) != 0 ? MathF.Max(from.slowdownCoefficient, to.slowdownCoefficient) : 0;
            stretches[i] = new(start, end, zones, slowdown > 0 ? slowdown : 1);
            start = end;
        }
        return stretches;
    }

    private readonly record struct Stretch(float start, float end, ZoneType zones, float slowdown);
}
