using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Library;

/// <summary>
/// A picture that illustrates an article or news item. Objects are shown in an open landscape, and pictures of places fill the frame.
/// </summary>
internal sealed class ArticlePicture : WindowComponent
{
    private const float Share = 0.55f;

    private readonly AsyncGround asyncGround = new();

    public PictureId picture { get; set; }

    protected override void Draw(Painter painter)
    {
        painter.PushClip(rect, Theme.slotRadius);
        if (painter.IsPlace(picture)) painter.DrawPlace(picture, rect);
        else
        {
            asyncGround.Draw(painter, DefaultPageBackground.ground, size);
            painter.DrawThing(picture, rect, size / 2, MathF.Min(size.x, size.y) * Share);
        }
        painter.PopClip();
        painter.Stroke(rect, Theme.outline, Theme.line, Theme.slotRadius);
    }
}
