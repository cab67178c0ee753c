using KX;
using Stage.Drawing;

namespace VL2.Views;

internal static class Shadow
{
    /// <summary>Draws the soft shadow below a thing that stands on the ground.</summary>
    public static void DrawShadow(this Painter painter, Rect place)
        => painter.Draw(painter.pictures.Get("effect/shadow"), place, Color.white, Color.white);
}
