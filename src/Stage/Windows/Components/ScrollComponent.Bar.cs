using KX;
using Stage.Drawing;

namespace Stage.Windows.Components;

// The bars that show how much of the content is seen. The one at the side can be dragged: the quick way through long lists.
public partial class ScrollComponent
{
    private const float BarWidth = 8;

    /// <summary>Where on the bar the pointer holds it.</summary>
    private float? grip;

    /// <summary>Room kept free for the bar where it scrolls up and down.</summary>
    public float barRoom { get; set; } = BarWidth + 8;

    /// <summary>The part of the bar that stands for what can be seen.</summary>
    private static (float start, float length)? BarOf(in ScrollAxis axis)
    {
        if (axis.longest <= 0) return null;
        var length = MathF.Max(40, axis.view * axis.view / axis.content);
        return (Math.Clamp(axis.offset / axis.longest, 0, 1) * (axis.view - length), length);
    }

    private void DrawBars(Painter painter)
    {
        if (BarOf(y) is var (top, height)) painter.Fill(new(size.x - BarWidth, top, BarWidth, height), Theme.bar, BarWidth / 2);
        if (BarOf(x) is var (left, width)) painter.Fill(new(left, size.y - BarWidth, width, BarWidth), Theme.bar, BarWidth / 2);
    }

    /// <summary>Beside the bar's mark it is taken by its middle, which comes to the pointer.</summary>
    private bool GrabBar(Vector2 pointer)
    {
        if (!vertical || BarOf(y) is not var (start, length) || pointer.x < size.x - barRoom) return false;
        var held = pointer.y - start;
        grip = held >= 0 && held <= length ? held : length / 2;
        return true;
    }

    private void DragBar(Vector2 pointer)
    {
        if (BarOf(y) is var (_, length)) y.JumpTo((pointer.y - grip!.Value) / (y.view - length) * y.longest);
    }
}
