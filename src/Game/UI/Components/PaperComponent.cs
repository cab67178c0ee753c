using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.UI.Components;

/// <summary>A picture with a white paper border.</summary>
internal abstract class PaperComponent : WindowComponent
{
    private const float Edge = 6, Radius = 6;

    /// <param name="whole">The size of the original picture, which is scaled down.</param>
    /// <param name="height">The height including the border.</param>
    protected PaperComponent(Vector2 whole, float height)
    {
        this.Size((height - 2 * Edge) * whole.x / whole.y + 2 * Edge, height);
        this.Align(Align.Center, Align.Center);
    }

    public override string description => "photo";

    protected override void Draw(Painter painter)
    {
        painter.Fill(rect, Color.white, Radius);
        DrawPicture(painter, rect.Inset(Edge));
        painter.Stroke(rect, Theme.outline, Theme.line, Radius);
    }

    protected abstract void DrawPicture(Painter painter, Rect bounds);
}
