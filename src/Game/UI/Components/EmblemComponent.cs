using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Views;

namespace VL2.UI.Components;

/// <summary>The sign of a side on a shield in its colour. It tells the sides apart for those who can't see all colours, too.</summary>
public sealed class EmblemComponent : WindowComponent
{
    private PlayerInfo? side;

    public void SetSide(PlayerInfo side) => this.side = side;

    /// <param name="place">Of the shield, which is a little higher than wide.</param>
    public static void Draw(Painter painter, PlayerColorPalette palette, Rect place)
    {
        painter.Draw(painter.pictures.Get("emblem/shield"), place, Color.white, palette.flagColor);
        if (palette.achromatopsiaIcon.isEmpty) return; // nobody's
        var side = 0.68f * place.width;
        painter.Draw(painter.pictures.Get(palette.achromatopsiaIcon), new(place.x + 0.16f * place.width, place.y + 0.17f * place.height, side, side),
            Color.white, Color.white);
    }

    protected override void Draw(Painter painter)
    {
        if (side?.GetPalette() is { } palette) Draw(painter, palette, rect); // the player can ask for other colours at any time
    }
}
