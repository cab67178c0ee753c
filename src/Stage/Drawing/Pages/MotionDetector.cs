using KX.Engine;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Distinguishes images at rest from moving ones, even if they move as slowly as a cloud.</summary>
internal sealed class MotionDetector(Pages pages)
{
    /// <summary>
    /// Seconds without movement after which an image counts as resting. Animations that move in steps pause for less time than this.
    /// </summary>
    private const double Wait = 0.2;

    /// <summary>Seconds over which a resting image is then moved to whole pixels. In a single step, the whole landscape would twitch.</summary>
    private const double Way = 0.4;

    /// <summary>The time at which each image came to its place, for the images of this frame and of the previous one.</summary>
    private Dictionary<(AtlasImage image, float scale, float x, float y), double> since = [], sinceBefore = [];
    private int frame;

    /// <summary>Records where an upright image is shown.</summary>
    /// <returns>How far to align the image to whole pixels: 0 while it moves, 1 after it has rested for a while.</returns>
    public float Note(AtlasImage image, in Transform2D transform)
    {
        if (frame != pages.frame)
        {
            (frame, since, sinceBefore) = (pages.frame, sinceBefore, since);
            since.Clear();
        }
        var way = (image, transform.a, transform.tx, transform.ty);
        var start = sinceBefore.GetValueOrDefault(way, Frame.RealTime);
        since[way] = start;
        return (float)double.Clamp((Frame.RealTime - start - Wait) / Way, 0, 1);
    }
}
