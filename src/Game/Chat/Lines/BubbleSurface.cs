using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Chat;

/// <summary>A speech bubble. The first one of several points to the face beside it.</summary>
internal sealed record BubbleSurface(Color color, bool isOwn, bool isFirst) : IDrawing
{
    private const float Radius = 18, TailTop = 14, TailHeight = 14, TailLength = 11;

    public float margin => TailLength + 4;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var shape = Outline(size);
        using var paint = new SKPaint { IsAntialias = true, Color = Theme.outline.WithAlpha(0.25f).ToSkia() };
        canvas.Save();
        canvas.Translate(0, 4);
        canvas.DrawPath(shape, paint);
        canvas.Restore();
        paint.Color = color.ToSkia();
        canvas.DrawPath(shape, paint);
        (paint.IsStroke, paint.StrokeWidth, paint.StrokeJoin, paint.Color) = (true, Theme.line, SKStrokeJoin.Round, Theme.outline.ToSkia());
        canvas.DrawPath(shape, paint);
    }

    private SKPath Outline(Vector2 size)
    {
        var radius = MathF.Min(Radius, size.y / 2);
        using var body = new SKPathBuilder();
        body.AddRoundRect(new SKRoundRect(new(0, 0, size.x, size.y), radius));
        var whole = body.Detach();
        if (!isFirst) return whole;
        var (edge, way) = isOwn ? (size.x, 1) : (0f, -1);
        using var builder = new SKPathBuilder();
        builder.MoveTo(edge - way * 4, TailTop);
        builder.LineTo(edge + way * TailLength, TailTop + 2);
        builder.LineTo(edge - way * 4, TailTop + TailHeight);
        builder.Close();
        using (whole)
        using (var tail = builder.Detach())
            return whole.Op(tail, SKPathOp.Union);
    }
}
