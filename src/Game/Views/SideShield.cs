using KX;
using Stage.Drawing;
using VL2.Gameplay;

namespace VL2.Views;

/// <summary>The emblem of a side on a shield in its colour, which also distinguishes the sides for colour-blind players.</summary>
internal static class SideShield
{
    /// <param name="place">The area of the shield, which is slightly higher than wide.</param>
    public static void Draw(Painter painter, PlayerColorPalette palette, Rect place)
    {
        painter.Draw(painter.pictures.Get("emblem/shield"), place, Color.white, palette.flagColor);
        if (palette.achromatopsiaIcon.isEmpty) return; // without an owner
        var side = 0.68f * place.width;
        painter.Draw(painter.pictures.Get(palette.achromatopsiaIcon), new(place.x + 0.16f * place.width, place.y + 0.17f * place.height, side, side),
            Color.white, Color.white);
    }
}
