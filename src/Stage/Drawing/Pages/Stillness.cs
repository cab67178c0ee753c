using KX.Engine;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Tells what rests on the screen from what moves, even as slowly as a cloud.</summary>
internal sealed class Stillness(Pages pages)
{
    /// <summary>
    /// Seconds in the same place until something counts as resting. Animations in discrete steps move more often than that on any display.
    /// </summary>
    private const double Wait = 0.2;

    /// <summary>Seconds over which it is then moved to whole pixels. Done in one step, the whole land would twitch.</summary>
    private const double Way = 0.4;

    /// <summary>Since when each print has been in its place, for this frame and the last one.</summary>
    private Dictionary<(Print print, float scale, float x, float y), double> since = [], sinceBefore = [];
    private int frame;

    /// <summary>Records where an upright print is shown.</summary>
    /// <returns>How far it has moved to whole pixels: 0 while it moves, 1 after it has rested for a while.</returns>
    public float Note(Print print, in Transform2D place)
    {
        if (frame != pages.frame)
        {
            (frame, since, sinceBefore) = (pages.frame, sinceBefore, since);
            since.Clear();
        }
        var way = (print, place.a, place.tx, place.ty);
        var start = sinceBefore.GetValueOrDefault(way, Frame.RealTime);
        since[way] = start;
        return (float)double.Clamp((Frame.RealTime - start - Wait) / Way, 0, 1);
    }
}
