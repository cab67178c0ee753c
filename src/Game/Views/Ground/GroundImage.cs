using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Views.Ground;

/// <summary>
/// An image that covers a large part of the land. It is kept between frames, because painting it in every frame would be slow without a graphics
/// card.
/// </summary>
/// <param name="bounds">The part of the world that the image covers.</param>
/// <param name="detail">The resolution relative to the screen. At 1, the image needn't be scaled, which is fastest.</param>
public abstract class GroundImage(Rect bounds, float detail = 1) : Node
{
    private const int FramesBetween = 4;

    private Target image = new(bounds.size, detail);
    private bool isOutdated = true;
    private float zoom, paintedZoom;

    /// <summary>The part of the world that the image covers.</summary>
    protected Rect place
    {
        get;
        set
        {
            if (value == field) return;
            field = value;
            Repaint();
            if (value.size == image.size) return;
            image.Dispose();
            image = new(value.size, detail);
        }
    } = bounds;

    /// <summary>Has to be called when the image has changed.</summary>
    protected void Repaint() => isOutdated = true;

    /// <summary>
    /// Has to be called in each frame in which the image has changed slightly. With reduced graphics, the image is repainted only every few frames.
    /// </summary>
    protected void RepaintInTime()
    {
        if (Screen.particleDensity == 1 || Frame.Number % FramesBetween == 0) Repaint();
    }

    /// <summary>Paints the image, in world coordinates.</summary>
    protected virtual void Paint(Painter painter) => base.DrawChildren(painter);

    protected override void Draw(Painter painter)
    {
        var isZooming = painter.zoom != zoom; // the old image is stretched during a zoom
        zoom = painter.zoom;
        if (isOutdated || image.isEmpty || (!isZooming && zoom != paintedZoom)) PaintImage(painter);
        painter.Draw(image, place, Color.white);
    }

    /// <summary>Draws nothing, since the children are part of the image.</summary>
    protected sealed override void DrawChildren(Painter painter) { }

    protected override void OnDestroyed() => image.Dispose();

    private void PaintImage(Painter painter)
    {
        painter.BeginTarget(image);
        painter.Push(new(1, 0, 0, -1, -place.xMin, place.yMax));
        Paint(painter);
        painter.Pop();
        painter.EndTarget();
        isOutdated = false;
        paintedZoom = zoom;
    }
}
