using SkiaSharp;
using Stage.Drawing;

namespace Stage.Scene;

/// <summary>
/// Paints the frames that look different from the one that is shown, and leaves out all others. To find out it lets the stage draw without
/// any pixels, which costs a small part of painting.
/// </summary>
public sealed class FramePainter(FrameLoop frames, Pictures pictures)
{
    /// <summary>After so many different frames in a row the next is painted without a question: whatever moves is about to move on.</summary>
    private const int Motion = 10;

    /// <summary>So many frames without a change are more than a pause between two steps of a slow movement.</summary>
    private const int Rest = 15;

    private readonly Painter painter = new(pictures);
    private ulong? shown;
    private int changes, pauses;

    /// <summary>Whether nothing has moved for a moment. Then frames may come less often.</summary>
    public bool isResting => pauses >= Rest;

    /// <summary>To be called when the picture that was shown is gone or damaged.</summary>
    public void Repaint() => shown = null;

    /// <param name="pixelScale">Pixels for each unit of the stage.</param>
    /// <param name="begin">Gives what to paint on, and isn't asked when there is nothing new.</param>
    /// <returns>Whether there is something new to show.</returns>
    public bool Paint(float pixelScale, Func<SKCanvas> begin)
    {
        if (shown != null && changes < Motion && Draw(null, pixelScale) == shown)
        {
            (changes, pauses) = (0, pauses + 1);
            return false;
        }
        var canvas = begin();
        canvas.Clear(SKColors.Black);
        var look = Draw(canvas, pixelScale);
        (changes, pauses) = (look == shown ? 0 : changes + 1, 0);
        shown = look;
        return true;
    }

    private ulong Draw(SKCanvas? canvas, float pixelScale)
    {
        painter.Begin(canvas, pixelScale);
        frames.Draw(painter);
        painter.End();
        return painter.look;
    }
}
