using System.Runtime.CompilerServices;
using KX;
using SkiaSharp;
using VL2.Database;
using VL2.Database.Map;

namespace VL2.Views.Ground;

/// <summary>Widens each bridge up to the obstacles beside it, because rows of soldiers use all the space between these obstacles.</summary>
internal static class BridgeWidener
{
    /// <summary>Obstacles further from the centre line than this don't limit the bridge.</summary>
    private const float MaxDistance = 150;

    /// <summary>The width that is added on each side for the rails, so that nobody walks through them.</summary>
    private const float Rim = 12;

    /// <summary>The positions at which the space beside a bridge is measured, as fractions of the bridge's length.</summary>
    private static readonly float[] parts = [0.25f, 0.5f, 0.75f];

    /// <summary>
    /// A copy of each scenery with widened bridges. The copies are kept, because a new copy would cause the ground to be painted again.
    /// </summary>
    private static readonly ConditionalWeakTable<MapScenery, MapScenery> known = [];

    /// <summary>Returns the scenery with its bridges widened up to the obstacles of the map.</summary>
    public static MapScenery Fit(MapScenery scenery, MapData map)
        => scenery.bridges.Length == 0 ? scenery : known.GetValue(scenery, _ => Build(scenery, map));

    private static MapScenery Build(MapScenery scenery, MapData map)
    {
        Vector2[][] obstacles = [.. map.zones.list.Where(zone => zone.zoneType.HasFlag(ZoneType.Obstacle)).Select(zone => zone.points)];
        var other = DataAsset.Instantiate(scenery);
        other.bridges = Array.ConvertAll(scenery.bridges, bridge => Fit(bridge, obstacles));
        return other;
    }

    private static MapScenery.Shape Fit(MapScenery.Shape bridge, Vector2[][] obstacles)
    {
        using var path = GroundCoordinates.Smooth(bridge.points, closed: false);
        using var measure = new SKPathMeasure(path);
        var (left, right, across) = (bridge.width / 2, bridge.width / 2, Vector2.zero);
        foreach (var part in parts)
        {
            if (!measure.GetPositionAndTangent(part * measure.Length, out var middle, out var along)) return bridge;
            across = new Vector2(-along.Y, -along.X); // to the right, with y up
            left = MathF.Max(left, FindObstacle(GroundCoordinates.ToWorld(middle), -across, obstacles));
            right = MathF.Max(right, FindObstacle(GroundCoordinates.ToWorld(middle), across, obstacles));
        }
        var shift = across * ((right - left) / 2);
        return new() { points = Array.ConvertAll(bridge.points, point => point + shift), width = left + right + 2 * Rim };
    }

    /// <returns>The distance to the nearest obstacle in this direction; 0 if none is close enough to limit the bridge.</returns>
    private static float FindObstacle(Vector2 position, Vector2 delta, Vector2[][] obstacles)
    {
        var (line, nearest) = (new Line2D(position, position + delta), MaxDistance);
        foreach (var corners in obstacles)
            for (var i = 0; i < corners.Length; i++)
            {
                var border = new Line2D(corners[i], corners[(i + 1) % corners.Length]);
                if (border.GetCrossParam(line) is >= 0 and <= 1 && line.GetCrossParam(border) is > 0 and var distance && distance < nearest)
                    nearest = distance;
            }
        return nearest < MaxDistance ? nearest : 0;
    }
}
