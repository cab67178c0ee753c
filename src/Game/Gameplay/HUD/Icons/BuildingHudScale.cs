using KX;
using Stage.Windows;
using VL2.Gameplay.Scene;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Calculates the scale of the HUD below a building. If the player has chosen large texts, the HUD grows as long as it hides no other building.
/// </summary>
internal static class BuildingHudScale
{
    /// <summary>How far the walls of a building extend to each side of its position, in map units.</summary>
    private const float Walls = 42;

    /// <param name="sign">The area of the whole HUD in its own units.</param>
    public static float FindScale(GameplayComponent root, Point point, Rect sign)
    {
        var (least, most) = (WindowSystem.usualScale, 1f);
        if (least >= 1) return 1;
        for (var i = 0; i < root.points.Count; i++) // in each frame, so without allocations
            if (root.points[i] != point) most = MathF.Min(most, FindMost(root, point, root.points[i], sign));
        return MathF.Max(least, most);
    }

    /// <summary>The largest scale at which the HUD doesn't hide the other building.</summary>
    private static float FindMost(GameplayComponent root, Point point, Point other, Rect sign)
    {
        var (zoom, delta) = (root.camera.zoom, other.position - point.position - point.hud.offset);
        if (delta.y > 0) return 1; // the HUD can't hide a building above it
        var below = -(delta.y + other.visual.view.top) * zoom / sign.yMax;
        var right = (delta.x - Walls) * zoom / sign.xMax;
        var left = (delta.x + Walls) * zoom / sign.xMin;
        return MathF.Max(below, MathF.Max(left, right));
    }
}
