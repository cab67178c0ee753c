using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>A small progress bar that fills with its colour from the left.</summary>
/// <param name="filled">
/// The number of filled steps, up to <see cref="Steps"/>. There are only a few steps, because each of them needs its own image.
/// </param>
internal sealed record SmallProgressBar(Color color, int filled) : IDrawing
{
    public const int Steps = 16;

    private const float Line = 2.5f;

    public float margin => 4;

    /// <summary>Returns a bar with this colour and filled share. It is a new object only if it looks different from this one.</summary>
    /// <param name="share">The filled share, from 0 to 1.</param>
    public SmallProgressBar Fill(Color color, float share)
    {
        var filled = (int)(float.Clamp(share, 0, 1) * Steps);
        return filled == this.filled && color == this.color ? this : new(color, filled);
    }

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var paint = new SKPaint { IsAntialias = true };
        var radius = MathF.Min(9, size.y / 2);
        Paint(new(0, 2.5f, size.x, size.y), radius, Theme.outline.WithAlpha(0.35f));
        Paint(new(0, 0, size.x, size.y), radius, Theme.outline);
        using var inside = new SKRoundRect(SKRect.Create(Line, Line, size.x - 2 * Line, size.y - 2 * Line), radius - Line);
        canvas.ClipRoundRect(inside, antialias: true);
        Paint(new(0, 0, size.x, size.y), 0, Color.Lerp(color, Theme.outline, 0.58f));
        var bar = new Rect(0, 0, Line + (size.x - 2 * Line) * filled / Steps, size.y);
        Paint(bar, 0, Color.Lerp(color, Theme.outline, 0.18f));
        Paint(bar with { height = size.y * 0.72f }, 0, color);
        Paint(bar with { height = Line + size.y * 0.14f }, 0, Color.Lerp(color, Color.white, 0.35f));

        void Paint(Rect rect, float radius, Color color)
        {
            paint.Color = color.ToSkia();
            canvas.DrawRoundRect(rect.ToSkia(), radius, radius, paint);
        }
    }
}
