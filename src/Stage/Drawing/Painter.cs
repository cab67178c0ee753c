using KX;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>
/// Draws a frame on a canvas. It gathers pictures into few large calls, so pictures next to each other in the drawing order are nearly free; text,
/// shapes and clips between them are what costs.
/// </summary>
/// <remarks>
/// Rectangles start at their corner of smallest x and y. On a screen y grows downwards, in the world of a camera upwards:
/// whoever pushes an unturned transform with a negative y scale turns the space over, but not what is drawn in it.
/// Pictures and texts stand upright in both, with their upper edge where the screen's upper edge is. Every other negative
/// scale mirrors pictures.
/// </remarks>
public sealed partial class Painter
{
    private readonly Batch batch = new();
    private readonly SKRoundRect roundRect = new();
    private readonly Stack<Space> outer = new();
    private readonly Canvas canvas = new();
    private readonly PrintDrawer prints;
    private SKCanvas? outermost;
    private GRRecordingContext? device;
    private int saved;
    private Space space;
    private float pixelScale;

    public Painter(Pictures pictures)
    {
        this.pictures = pictures;
        prints = new(pictures, canvas, batch);
        patches = new(canvas);
    }

    public Pictures pictures { get; }

    /// <summary>Places that are painted anew while all around them rests.</summary>
    internal PatchRecorder patches { get; }

    /// <summary>A number that stands for the look of the last frame without its patches: frames with the same number look the same.</summary>
    public ulong look => canvas.notes;

    /// <summary>Starts a frame. The scale is that of the display: pixels for each unit.</summary>
    /// <param name="pixels">
    /// The canvas to draw on. Without one nothing is drawn, and the painter only finds out how the frame would look in place of the last one.
    /// </param>
    public void Begin(SKCanvas? pixels, float pixelScale)
    {
        if (pixels != null) device = pixels.Context;
        pictures.BeginFrame(device, pixelScale);
        this.pixelScale = pixelScale;
        (saved, outermost) = (pixels?.Save() ?? 0, pixels);
        (canvas.pixels, canvas.notes) = (pixels, 0);
        patches.BeginFrame();
        var place = pixels?.TotalMatrix.ToTransform() ?? Transform2D.identity;
        space = new(place.Of(new(pixelScale, 0, 0, pixelScale, 0, 0)), 1, pixelScale);
    }

    /// <summary>Ends the frame: all that was gathered is on the canvas. Whatever an error left open is closed.</summary>
    public void End()
    {
        batch.Flush();
        outermost?.RestoreToCount(saved);
        outer.Clear();
        left.Clear();
    }

    /// <summary>Until the matching <see cref="Pop"/> everything is moved by the transform and fades with the alpha.</summary>
    public void Push(in Transform2D transform, float alpha = 1)
    {
        outer.Push(space);
        space = space.Enter(transform, alpha);
    }

    public void Pop() => space = outer.Pop();

    /// <summary>Limits drawing to a rectangle until the matching <see cref="PopClip"/>.</summary>
    public void PushClip(Rect rect, float radius = 0)
    {
        UseCanvas().Save();
        if (radius > 0) canvas.Clip(Round(rect, radius));
        else canvas.Clip(rect.ToSkia());
    }

    public void PopClip() => UseCanvas().Restore();

    /// <summary>
    /// Begins a patch, for what moves all the time on a screen that rests. Until the matching <see cref="EndPatch"/> it is only seen within the
    /// rectangle, so nothing around that has to be painted when the patch has changed.
    /// </summary>
    public void BeginPatch(Rect rect)
    {
        var (corner, end) = (space.toPixels.Apply(rect.position), space.toPixels.Apply(rect.position + rect.size));
        UseCanvas();
        patches.Begin(new((int)MathF.Floor(corner.x), (int)MathF.Floor(corner.y), (int)MathF.Ceiling(end.x), (int)MathF.Ceiling(end.y)));
    }

    public void EndPatch()
    {
        batch.Flush();
        patches.End();
    }

    /// <summary>The canvas in the present space, for whatever is not gathered.</summary>
    private Canvas UseCanvas()
    {
        batch.Flush();
        canvas.SetMatrix(space.toPixels);
        return canvas;
    }

    private SKRoundRect Round(Rect rect, float radius)
    {
        var fitting = MathF.Min(radius, MathF.Min(rect.width, rect.height) / 2);
        roundRect.SetRect(rect.ToSkia(), fitting, fitting);
        return roundRect;
    }
}
