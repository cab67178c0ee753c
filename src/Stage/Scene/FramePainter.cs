using SkiaSharp;
using Stage.Drawing;

namespace Stage.Scene;

/// <summary>
/// Paints frames, but skips those that look like the one on the screen. To compare them, it first draws the stage without a canvas and only hashes
/// what is drawn, which costs a fraction of painting. If only repaint regions have changed, only their area is repainted.
/// </summary>
public sealed class FramePainter(FrameLoop frames, Pictures pictures)
{
    /// <summary>After this many changed frames in a row, the next ones are painted without checking, since something is clearly moving.</summary>
    private const int Motion = 10;

    /// <summary>The number of frames without changes, except in repaint regions, after which the screen counts as still.</summary>
    private const int Rest = 15;

    private readonly Painter painter = new(pictures);
    private List<RepaintRegion> repaintRegions = [];
    private ulong? shown;
    private int changes, pauses;

    /// <summary>Whether nothing except repaint regions has changed for a moment. Fewer frames per second are then enough.</summary>
    public bool isResting => pauses >= Rest;

    /// <summary>Forces the next frame to be painted. Call this when the image on the screen was lost or damaged.</summary>
    public void Repaint() => shown = null;

    /// <param name="pixelScale">Pixels per stage unit.</param>
    /// <param name="begin">Returns the canvas for a whole frame. Not called if nothing or only a part has to be painted.</param>
    /// <param name="resume">
    /// Receives the part that will be repainted. Returns the canvas with the last frame on it, or null if that frame is lost.
    /// </param>
    /// <returns>Whether anything was painted and must now be shown.</returns>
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
        (shown, repaintRegions) = (look, painter.repaintRegions.Take());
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
        repaintRegions = painter.repaintRegions.Take();
        return true;
    }

    /// <summary>
    /// The bounds of all repaint regions that have changed. Only called if the rest of the frame is unchanged, so their number is the same.
    /// </summary>
    private SKRectI FindChange()
    {
        var change = SKRectI.Empty;
        foreach (var (now, before) in painter.repaintRegions.recorded.Zip(repaintRegions))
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
