using KX.Engine;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Tells what has come to rest on the screen from what moves, be it as slowly as a cloud.</summary>
internal sealed class Stillness(Pages pages)
{
    /// <summary>For how many seconds something has to be in the same place. What moves in steps takes the next one sooner on any display.</summary>
    private const double Wait = 0.2;

    /// <summary>How many seconds the way to whole pixels takes then. In one step the whole land would twitch.</summary>
    private const double Way = 0.4;

    /// <summary>Since when everything is where it is in this frame, and was in the last.</summary>
    private Dictionary<(Print print, float scale, float x, float y), double> since = [], sinceBefore = [];
    private int frame;

    /// <summary>Notes that a print is shown in a place, upright.</summary>
    /// <returns>How far it is on its way to whole pixels: 0 while it moves, and 1 when it has rested there for a while.</returns>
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
