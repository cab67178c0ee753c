using KX;
using Stage.Drawing;
using VL2.Gameplay;

namespace VL2.Views;

/// <summary>A shield in the colour of a side. Its emblem helps colour-blind players to tell the sides apart.</summary>
internal static class SideShield
{
    /// <param name="bounds">The area of the shield, which is slightly higher than wide.</param>
    public static void Draw(Painter painter, PlayerColorPalette palette, Rect bounds)
    {
        painter.Draw(painter.pictures.Get("emblem/shield"), bounds, Color.white, palette.flagColor);
        if (palette.achromatopsiaIcon.isEmpty) return; // a neutral side has no emblem
        var side = 0.68f * bounds.width;
        painter.Draw(painter.pictures.Get(palette.achromatopsiaIcon),
            new(bounds.x + 0.16f * bounds.width, bounds.y + 0.17f * bounds.height, side, side),
            Color.white, Color.white);
    }
}
