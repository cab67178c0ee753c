using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using VL2.Views;

namespace VL2.Events;

/// <summary>
/// The place of an event, behind all that its window shows. What happens there stands at the upper right, where the window leaves it free.
/// </summary>
internal sealed class EventLand : Node
{
    public PictureId picture { get; set; }

    protected override void Draw(Painter painter)
    {
        if (picture.isEmpty) return;
        if (!painter.IsPlace(picture))
        {
            painter.DrawThing(picture, rect, new(size.x * 0.72f, size.y * 0.36f), size.y * 0.4f); // whoever has written the event has named no place
            return;
        }
        var shown = painter.pictures.Get(picture, new(isOpen: true));
        var place = shown.size * MathF.Max(size.x / shown.size.x, size.y / shown.size.y);
        painter.Draw(shown, new(size.x - place.x, 0, place.x, place.y), Color.white, Color.white);
    }
}
