using SkiaSharp;
using Stage.Drawing;

namespace Stage.Scene;

/// <summary>
/// Paints the frames that look different from the one that is shown, and leaves out all others. To find out it lets the stage draw without any
/// pixels, which costs a small part of painting. When nothing but a patch has changed, only that is painted.
/// </summary>
public sealed class FramePainter(FrameLoop frames, Pictures pictures)
{
    /// <summary>
    /// How many frames in a row have to look different until the next one is painted without a question: whatever moves is about to move on.
    /// </summary>
    private const int Motion = 10;

    /// <summary>How many frames without a change are more than a pause between two steps of a slow movement.</summary>
    private const int Rest = 15;

    private readonly Painter painter = new(pictures);
    private List<Patch> patches = [];
    private ulong? shown;
    private int changes, pauses;

    /// <summary>Whether nothing but patches has moved for a moment. Then frames may come less often.</summary>
    public bool isResting => pauses >= Rest;

    /// <summary>To be called when the picture that was shown is gone or damaged.</summary>
    public void Repaint() => shown = null;

    /// <param name="pixelScale">Pixels for each unit of the stage.</param>
    /// <param name="begin">Gives what to paint on, and isn't asked when there is nothing new.</param>
    /// <param name="resume">Gives the canvas with the last frame on it, of which only this part will change, or nothing if that is gone.</param>
    /// <returns>Whether there is something new to show.</returns>
    public bool Paint(float pixelScale, Func<SKCanvas> begin, Func<SKRectI, SKCanvas?>? resume = null)
    {
        var isKnown = shown != null && changes < Motion && Draw(null, pixelScale) == shown;
        pauses = isKnown ? pauses + 1 : 0;
        if (isKnown && FindChange() is var change && (change.IsEmpty || PaintPart(change, pixelScale, resume)))
        {
            changes = 0;
            return !change.IsEmpty;
        }
        var canvas = begin();
        canvas.Clear(SKColors.Black);
        var look = Draw(canvas, pixelScale);
        changes = look == shown ? 0 : changes + 1;
        (shown, patches) = (look, painter.patches.Take());
        return true;
    }

    private bool PaintPart(SKRectI part, float pixelScale, Func<SKRectI, SKCanvas?>? resume)
    {
        if (resume?.Invoke(part) is not { } canvas) return false;
        canvas.Save();
        canvas.ClipRect(part);
        canvas.Clear(SKColors.Black);
        Draw(canvas, pixelScale);
        canvas.Restore();
        patches = painter.patches.Take();
        return true;
    }

    /// <summary>
    /// The smallest place around all patches that look different from those shown. Where the rest is the same there are as many patches as before.
    /// </summary>
    private SKRectI FindChange()
    {
        var change = SKRectI.Empty;
        foreach (var (now, before) in painter.patches.recorded.Zip(patches))
            if (now.look != before.look) change = change.IsEmpty ? now.place : SKRectI.Union(change, now.place);
        return change;
    }

    private ulong Draw(SKCanvas? canvas, float pixelScale)
    {
        painter.Begin(canvas, pixelScale);
        frames.Draw(painter);
        painter.End();
        return painter.look;
    }
}
