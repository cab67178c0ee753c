using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views;

/// <summary>A picture that stands, hangs or flies in the landscape.</summary>
internal sealed class Cutout(PictureId picture, bool isStill = false) : Node
{
    public PictureId picture { get; set; } = picture;

    /// <summary>Of its roof and flag, where it has one.</summary>
    public Color owner { get; set; } = Color.white;

    protected override void Draw(Painter painter)
    {
        var shown = painter.pictures.Get(picture, new(isStill));
        size = shown.size;
        painter.Draw(shown, rect, Color.white, owner);
    }
}
