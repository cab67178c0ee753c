using KX;
using Stage.Drawing;

namespace VL2.Rewards;

internal static class Glow
{
    /// <summary>Light that fades towards its edge.</summary>
    public static void DrawGlow(this Painter painter, Vector2 middle, float radius, Color color)
    {
        if (color.a > 0) painter.Draw(painter.pictures.Get("effect/shine"), new(middle.x - radius, middle.y - radius, 2 * radius, 2 * radius), color, Color.white);
    }
}
