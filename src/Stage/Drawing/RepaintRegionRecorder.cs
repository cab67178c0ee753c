using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Hashes the repaint regions of a frame separately from the rest.</summary>
internal sealed class RepaintRegionRecorder(Canvas canvas)
{
    private readonly Stack<(SKRectI place, ulong notesAround)> open = new();

    /// <summary>The repaint regions drawn so far in this frame.</summary>
    public List<RepaintRegion> recorded { get; private set; } = [];

    public void BeginFrame()
    {
        open.Clear(); // some may still be open after an error
        recorded.Clear();
    }

    /// <summary>Starts a repaint region. Drawing is clipped to its area until the matching <see cref="End"/>.</summary>
    public void Begin(SKRectI place)
    {
        canvas.Save();
        canvas.SetMatrix(Transform2D.identity);
        canvas.Clip((SKRect)place);
        open.Push((place, canvas.hash));
        canvas.hash = 0;
    }

    public void End()
    {
        var (place, notesAround) = open.Pop();
        recorded.Add(new(place, canvas.hash));
        canvas.hash = notesAround;
        canvas.Restore();
    }

    /// <summary>Returns this frame's repaint regions, with which the next frame's repaint regions are compared.</summary>
    public List<RepaintRegion> Take()
    {
        var taken = recorded;
        recorded = [];
        return taken;
    }
}
