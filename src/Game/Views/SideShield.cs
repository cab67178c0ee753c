using KX;
using Stage.Drawing;
using VL2.Gameplay;

namespace VL2.Views;

/// <summary>The sign of a side on a shield in its colour. It tells the sides apart for those who can't see all colours, too.</summary>
internal static class SideShield
{
    /// <param name="place">The place of the shield, which is a little higher than wide.</param>
    public static void Draw(Painter painter, PlayerColorPalette palette, Rect place)
    {
        painter.Draw(painter.pictures.Get("emblem/shield"), place, Color.white, palette.flagColor);
        if (palette.achromatopsiaIcon.isEmpty) return; // nobody's
        var side = 0.68f * place.width;
        painter.Draw(painter.pictures.Get(palette.achromatopsiaIcon), new(place.x + 0.16f * place.width, place.y + 0.17f * place.height, side, side),
            Color.white, Color.white);
    }
}
