using KX;
using Stage.Drawing;

namespace VL2.Views;

internal static class Glow
{
    private const int Rays = 14;

    private static readonly Color gold = Color.Parse("#ffd257");

    /// <summary>Draws a light that fades towards its edge.</summary>
    public static void DrawGlow(this Painter painter, Vector2 middle, float radius, Color color)
    {
        if (color.a > 0)
            painter.Draw(painter.pictures.Get("effect/shine"), new(middle.x - radius, middle.y - radius, 2 * radius, 2 * radius), color, Color.white);
    }

    /// <summary>Draws golden rays around a point.</summary>
    /// <param name="strength">How bright the rays are; 1 is normal.</param>
    public static void DrawSunburst(this Painter painter, Rect bounds, Vector2 middle, float strength)
    {
        var (reach, near, far) = (bounds.height * 0.55f, gold.WithAlpha(0.4f * strength), gold.WithAlpha(0));
        painter.PushClip(bounds);
        for (var i = 0; i < Rays; i++) painter.Triangles([middle, End(i), End(i + 0.5f)], [near, far, far]);
        painter.DrawGlow(middle, reach, near);
        painter.PopClip();

        Vector2 End(float ray) => middle + new Vector2(MathF.Cos(ray * MathF.Tau / Rays), MathF.Sin(ray * MathF.Tau / Rays)) * reach;
    }
}
