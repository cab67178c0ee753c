using Stage.Drawing;
using Stage.Windows.Components;

namespace VL2.Shop;

/// <summary>A thing that stands on a board, as large as its place allows.</summary>
internal sealed class StandingImageComponent : ImageComponent
{
    protected override void Draw(Painter painter)
    {
        if (picture.isEmpty) return;
        var shown = painter.pictures.Get(picture);
        painter.Draw(shown, painter.DrawShadow(shown, size), color, ownerColor, look);
    }
}
