using KX;
using Stage.Drawing;

namespace VL2.Views;

internal static class Shadow
{
    /// <summary>The soft shadow on the ground below a thing that stands there.</summary>
    public static void DrawShadow(this Painter painter, Rect place)
        => painter.Draw(painter.pictures.Get("effect/shadow"), place, Color.white, Color.white);
}
