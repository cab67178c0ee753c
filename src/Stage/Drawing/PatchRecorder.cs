using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

/// <summary>Notes how the patches of a frame look, apart from how all around them does.</summary>
internal sealed class PatchRecorder(Canvas canvas)
{
    private readonly Stack<(SKRectI place, ulong notesAround)> open = new();

    /// <summary>The patches of the last frame, in their order.</summary>
    public List<Patch> recorded { get; private set; } = [];

    public void BeginFrame()
    {
        open.Clear(); // an error may have left some
        recorded.Clear();
    }

    /// <summary>Until the matching <see cref="End"/> nothing is drawn outside this place.</summary>
    public void Begin(SKRectI place)
    {
        canvas.Save();
        canvas.SetMatrix(Transform2D.identity);
        canvas.Clip((SKRect)place);
        open.Push((place, canvas.notes));
        canvas.notes = 0;
    }

    public void End()
    {
        var (place, notesAround) = open.Pop();
        recorded.Add(new(place, canvas.notes));
        canvas.notes = notesAround;
        canvas.Restore();
    }

    /// <summary>Hands over the patches of this frame, to be compared with those of the next.</summary>
    public List<Patch> Take()
    {
        var taken = recorded;
        recorded = [];
        return taken;
    }
}
