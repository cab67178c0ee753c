using KX;
using Stage.Drawing;

namespace Stage.Windows.Components;

/// <summary>The scroll bars of a view. The vertical one can be dragged.</summary>
internal sealed class ScrollBar
{
    public const float Width = 8;

    /// <summary>The distance from the thumb's start to the pointer that drags it; null if the thumb isn't being dragged.</summary>
    private float? grip;

    public bool isHeld => grip != null;

    /// <summary>Starts dragging the thumb. If the pointer is above or below the thumb, the thumb's middle jumps to the pointer.</summary>
    public bool TryGrab(in ScrollAxis axis, float pointer)
    {
        if (GetThumb(axis) is not var (start, length)) return false;
        var held = pointer - start;
        grip = held >= 0 && held <= length ? held : length / 2;
        return true;
    }

    public void Drag(ref ScrollAxis axis, float pointer)
    {
        if (GetThumb(axis) is var (_, length)) axis.JumpTo((pointer - grip!.Value) / (axis.view - length) * axis.longest);
    }

    public void Release() => grip = null;

    /// <param name="size">The size of the view. The bars lie at its edges.</param>
    public static void DrawBoth(Painter painter, Vector2 size, in ScrollAxis x, in ScrollAxis y)
    {
        if (GetThumb(y) is var (top, height)) painter.Fill(new(size.x - Width, top, Width, height), Theme.bar, Width / 2);
        if (GetThumb(x) is var (left, width)) painter.Fill(new(left, size.y - Width, width, Width), Theme.bar, Width / 2);
    }

    /// <summary>The thumb's start and length; null if there is nothing to scroll.</summary>
    private static (float start, float length)? GetThumb(in ScrollAxis axis)
    {
        if (axis.longest <= 0) return null;
        var length = MathF.Max(40, axis.view * axis.view / axis.content);
        return (Math.Clamp(axis.offset / axis.longest, 0, 1) * (axis.view - length), length);
    }
}
