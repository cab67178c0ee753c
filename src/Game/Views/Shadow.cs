using KX;
using Stage.Drawing;

namespace VL2.Views;

internal static class Shadow
{
    /// <summary>Draws the soft shadow below a thing that stands on the ground.</summary>
    public static void DrawShadow(this Painter painter, Rect bounds)
        => painter.Draw(painter.pictures.Get("effect/shadow"), bounds, Color.white, Color.white);
}
