using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>A recess: a slot, the background of a progress bar, a text field.</summary>
public sealed record HollowSurface(Color color, float radius) : IDrawing
{
    public float margin => 3;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var whole = new Rect(0, 0, size.x, size.y);
        canvas.Fill(new(0.5f, 2, size.x, size.y), radius, Theme.chalk.WithAlpha(0.4f));
        canvas.Fill(whole, radius, Theme.outline);
        var floor = whole.Inset(Theme.line - 0.5f);
        canvas.Fill(floor, radius - Theme.line, color.Darker(0.3f));
        canvas.ClipTo(floor, radius - Theme.line);
        canvas.Fill(new(floor.x + 4, floor.y + 6, floor.width + 10, floor.height + 10), radius, color);
        canvas.Restore();
    }
}
