/*
 * Draws a photo over the whole picture area that PaperComponent passes in, with the proportions
 * taken from the screenshot's width and height.
 */
using KX;
using Stage.Drawing;
using VL2.Gameplay.Modules;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>A moment of a match on paper.</summary>
internal sealed class PhotoComponent(Photo photo, float height)
    : PaperComponent(new(ScreenshotsModule.SCREEN_WIDTH, ScreenshotsModule.SCREEN_HEIGHT), height)
{
    protected override void DrawPicture(Painter painter, Rect place) => painter.Draw(photo, place, Color.white);
}
