using KX;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Draws a frame on a canvas. Consecutive pictures can share one draw call, unless texts, shapes or clips come between them.</summary>
/// <remarks>
/// A rectangle starts at its corner with the smallest x and y. On the screen y grows downwards, in a camera's world upwards. To switch between the
/// two, push an unrotated transform in which only the y scale is negative. Pictures and texts stay upright in it. Any other transform that mirrors
/// also mirrors pictures.
/// </remarks>
public sealed partial class Painter
{
    private readonly ImageBatch batch = new();
    private readonly SKRoundRect roundRect = new();
    private readonly Stack<PainterState> outer = new();
    private readonly Canvas canvas = new();
    private readonly AtlasImageDrawer images;
    private SKCanvas? outermost;
    private GRRecordingContext? device;
    private int saved;
    private PainterState state;
    private float pixelScale;

    public Painter(Pictures pictures)
    {
        this.pictures = pictures;
        images = new(pictures, canvas, batch);
        repaintRegions = new(canvas);
    }

    public Pictures pictures { get; }

    /// <summary>Records areas that can be repainted alone while everything around them stays the same.</summary>
    internal RepaintRegionRecorder repaintRegions { get; }

    /// <summary>A hash of the last frame without its repaint regions. Frames with the same hash can only differ in their repaint regions.</summary>
    public ulong look => canvas.hash;

    /// <summary>Starts a frame. The scale is in pixels per stage unit.</summary>
    /// <param name="pixels">The canvas to draw on; null if only the frame's hash is needed.</param>
    public void Begin(SKCanvas? pixels, float pixelScale)
    {
        if (pixels != null) device = pixels.Context;
        pictures.BeginFrame(device, pixelScale);
        this.pixelScale = pixelScale;
        (saved, outermost) = (pixels?.Save() ?? 0, pixels);
        (canvas.pixels, canvas.hash) = (pixels, 0);
        repaintRegions.BeginFrame();
        var transform = pixels?.TotalMatrix.ToTransform() ?? Transform2D.identity;
        state = new(transform.Of(new(pixelScale, 0, 0, pixelScale, 0, 0)), 1, pixelScale);
    }

    /// <summary>
    /// Ends the frame and draws everything that is still batched. Also resets transforms, clips and targets that an error has left open.
    /// </summary>
    public void End()
    {
        batch.Flush();
        outermost?.RestoreToCount(saved);
        outer.Clear();
        left.Clear();
    }

    /// <summary>Applies a transform and an alpha to everything until the matching <see cref="Pop"/>.</summary>
    public void Push(in Transform2D transform, float alpha = 1)
    {
        outer.Push(state);
        state = state.Enter(transform, alpha);
    }

    public void Pop() => state = outer.Pop();

    /// <summary>Limits drawing to a rectangle until the matching <see cref="PopClip"/>.</summary>
    public void PushClip(Rect rect, float radius = 0)
    {
        UseCanvas().Save();
        if (radius > 0) canvas.Clip(Round(rect, radius));
        else canvas.Clip(rect.ToSkia());
    }

    public void PopClip() => UseCanvas().Restore();

    /// <summary>
    /// Starts a repaint region: a rectangle that can be repainted alone while nothing around it changes. Use it for something that moves all
    /// the time on a still screen. Drawing is clipped to the rectangle until the matching <see cref="EndRepaintRegion"/>.
    /// </summary>
    public void BeginRepaintRegion(Rect rect)
    {
        var (corner, end) = (state.toPixels.Apply(rect.position), state.toPixels.Apply(rect.position + rect.size));
        UseCanvas();
        repaintRegions.Begin(new((int)MathF.Floor(corner.x), (int)MathF.Floor(corner.y), (int)MathF.Ceiling(end.x), (int)MathF.Ceiling(end.y)));
    }

    public void EndRepaintRegion()
    {
        batch.Flush();
        repaintRegions.End();
    }

    /// <summary>The canvas in the current space, for drawing that isn't batched.</summary>
    private Canvas UseCanvas()
    {
        batch.Flush();
        canvas.SetMatrix(state.toPixels);
        return canvas;
    }

    private SKRoundRect Round(Rect rect, float radius)
    {
        var fitting = MathF.Min(radius, MathF.Min(rect.width, rect.height) / 2);
        roundRect.SetRect(rect.ToSkia(), fitting, fitting);
        return roundRect;
    }
}
