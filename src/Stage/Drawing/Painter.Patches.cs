using KX;
using SkiaSharp;
using Stage.Scene;

namespace Stage.Drawing;

// Places that are painted anew while all around them rests.
public sealed partial class Painter
{
    private readonly Stack<(SKRectI place, ulong notes)> open = new();

    /// <summary>Of the last frame.</summary>
    internal List<Patch> patches { get; private set; } = [];

    /// <summary>
    /// For what moves all the time on a screen that rests. Until the matching <see cref="EndPatch"/> it is only seen within the rectangle, so
    /// the rest of the screen needn't be painted when it has changed.
    /// </summary>
    public void BeginPatch(Rect rect)
    {
        var (corner, end) = (space.toPixels.Apply(rect.position), space.toPixels.Apply(rect.position + rect.size));
        var place = new SKRectI((int)MathF.Floor(corner.x), (int)MathF.Floor(corner.y), (int)MathF.Ceiling(end.x), (int)MathF.Ceiling(end.y));
        var clipped = UseCanvas();
        clipped.Save();
        clipped.SetMatrix(Transform2D.identity);
        clipped.Clip((SKRect)place);
        open.Push((place, canvas.notes));
        canvas.notes = 0;
    }

    public void EndPatch()
    {
        batch.Flush();
        var (place, around) = open.Pop();
        patches.Add(new(place, canvas.notes));
        canvas.notes = around;
        canvas.Restore();
    }

    /// <summary>For whoever compares them with those of the next frame.</summary>
    internal List<Patch> TakePatches()
    {
        var taken = patches;
        patches = [];
        return taken;
    }
}
