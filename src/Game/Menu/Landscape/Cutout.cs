using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Menu;

/// <summary>A picture that stands, hangs or flies in the landscape.</summary>
internal sealed class Cutout(PictureId picture, bool isStill = false) : Node
{
    private static readonly Color flags = Color.Parse("#d8503a");

    public PictureId picture { get; set; } = picture;

    protected override void Draw(Painter painter)
    {
        var shown = painter.pictures.Get(picture, new(isStill));
        size = shown.size;
        painter.Draw(shown, rect, Color.white, flags);
    }
}
