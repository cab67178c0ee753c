using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Routes;

/// <summary>What the zones of the map do along the middle of the route.</summary>
public sealed partial class Spline
{
    private readonly Stretch[] stretches;

    /// <summary>The length by which computer players compare routes: stretches on which units are slow count as longer.</summary>
    public readonly float aiLength;

    /// <summary>How much of the route lies in zones of some kind.</summary>
    public float GetLengthIn(ZoneType type)
    {
        var length = 0f;
        foreach (var stretch in stretches)
            if ((stretch.zones & type) != 0) length += stretch.end - stretch.start;
        return length;
    }

    /// <summary>From each point of the route to the next. It lies in a zone when both its ends do.</summary>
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

    /// <summary>Distances count along the middle of the route.</summary>
    private readonly record struct Stretch(float start, float end, ZoneType zones, float slowdown);

    public sealed partial class SubSpline
    {
        /// <param name="progress">The part of the lane that lies before the place.</param>
        /// <param name="slowdown">1 where nothing slows units down.</param>
        public void GetZoneAttributes(float progress, out ZoneType zoneType, out float slowdown)
        {
            // the middle runs from building to building, which lanes do not
            var cut = isCut ? spline.settings.pathPointOffset : 0;
            var distance = cut + progress * (spline.stretches[^1].end - 2 * cut);
            (zoneType, slowdown) = (ZoneType.None, 1);
            foreach (var stretch in spline.stretches)
            {
                if (distance < stretch.start || distance > stretch.end) continue;
                (zoneType, slowdown) = (stretch.zones, stretch.slowdown);
                return;
            }
        }
    }
}
