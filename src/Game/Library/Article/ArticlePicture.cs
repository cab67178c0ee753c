using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Surfaces;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Library;

/// <summary>The picture of an article or a message that has nothing else to show. A thing stands on a meadow, and a place fills the frame.</summary>
internal sealed class ArticlePicture : WindowComponent
{
    private const float Share = 0.55f, ShadowWidth = 0.8f, ShadowHeight = 0.16f;

    private static readonly BackdropSurface meadow = new(Theme.sky, Theme.land);

    public PictureId picture { get; set; }

    protected override void Draw(Painter painter)
    {
        painter.PushClip(rect, Theme.slotRadius);
        if (painter.IsPlace(picture)) painter.DrawPlace(picture, rect);
        else DrawThing(painter);
        painter.PopClip();
        painter.Stroke(rect, Theme.outline, Theme.line, Theme.slotRadius);
    }

    private void DrawThing(Painter painter)
    {
        var (middle, side) = (size / 2, MathF.Min(size.x, size.y) * Share);
        var shadow = new Rect(middle.x - side * ShadowWidth / 2, middle.y + side * (0.5f - ShadowHeight / 2), side * ShadowWidth,
            side * ShadowHeight);
        painter.Draw(meadow, rect, Color.white);
        painter.DrawSunburst(rect, middle, 1);
        painter.Draw(painter.pictures.Get("effect/shadow"), shadow, Color.white, Color.white);
        painter.DrawThing(picture, middle, side);
    }
}
