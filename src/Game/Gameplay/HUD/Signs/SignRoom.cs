using KX;
using Stage.Windows;
using VL2.Gameplay.Scene;

namespace VL2.Gameplay.HUD;

/// <summary>
/// How large the sign below a building can be where the player wants large texts: it grows with them as far as it hides no other building.
/// </summary>
internal static class SignRoom
{
    /// <summary>How far the walls of a building reach to both sides of its place, on the map.</summary>
    private const float Walls = 42;

    /// <param name="sign">The place of the whole sign in its own units.</param>
    public static float FindScale(GameplayComponent root, Point point, Rect sign)
    {
        var (least, most) = (WindowSystem.usualScale, 1f);
        if (least >= 1) return 1;
        for (var i = 0; i < root.points.Count; i++) // in each frame, so without garbage
            if (root.points[i] != point) most = MathF.Min(most, FindMost(root, point, root.points[i], sign));
        return MathF.Max(least, most);
    }

    /// <summary>How large the sign can be until it reaches the other building, which lies below it or beside it.</summary>
    private static float FindMost(GameplayComponent root, Point point, Point other, Rect sign)
    {
        var (zoom, way) = (root.camera.zoom, other.position - point.position - point.hud.offset);
        if (way.y > 0) return 1; // it stands above
        var below = -(way.y + other.visual.view.top) * zoom / sign.yMax;
        var right = (way.x - Walls) * zoom / sign.xMax;
        var left = (way.x + Walls) * zoom / sign.xMin;
        return MathF.Max(below, MathF.Max(left, right));
    }
}
