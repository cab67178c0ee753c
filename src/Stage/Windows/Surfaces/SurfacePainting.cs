using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>Drawing helpers shared by all surfaces.</summary>
internal static class SurfacePainting
{
    public static Color Lighter(this Color color, float by) => Color.Lerp(color, Color.Parse("#fff3d6"), by).WithAlpha(color.a);
    public static Color Darker(this Color color, float by) => Color.Lerp(color, Theme.outline, by).WithAlpha(color.a);

    public static void Fill(this SKCanvas canvas, Rect rect, float radius, Color color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color.ToSkia() };
        using var shape = HandDrawnShapes.Rounded(rect, radius);
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Fills a shape with a gradient from the upper left, where the light comes from, to the lower right.</summary>
    public static void Shade(this SKCanvas canvas, Rect rect, float radius, Color light, Color dark)
    {
        using var shader = SKShader.CreateLinearGradient(new(rect.x, rect.y), new(rect.x + rect.width * 0.25f, rect.yMax),
            [light.ToSkia(), dark.ToSkia()], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        using var shape = HandDrawnShapes.Rounded(rect, radius);
        canvas.DrawPath(shape, paint);
    }

    /// <summary>An outline inside the rectangle.</summary>
    public static void Line(this SKCanvas canvas, Rect rect, float radius, Color color, float width)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color.ToSkia(), IsStroke = true, StrokeWidth = width };
        using var shape = HandDrawnShapes.Rounded(rect.Inset(width / 2), radius - width / 2);
        canvas.DrawPath(shape, paint);
    }

    /// <summary>A soft shadow to the lower right.</summary>
    public static void ContactShadow(this SKCanvas canvas, Rect rect, float radius, float height)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, height * 0.6f);
        using var paint = new SKPaint { IsAntialias = true, Color = Theme.outline.WithAlpha(0.45f).ToSkia(), MaskFilter = blur };
        using var shape = HandDrawnShapes.Rounded(new(rect.x + height * 0.3f, rect.y + height, rect.width, rect.height), radius);
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Clips to the shape until the next call of Restore.</summary>
    public static void ClipTo(this SKCanvas canvas, Rect rect, float radius)
    {
        canvas.Save();
        using var shape = HandDrawnShapes.Rounded(rect, radius);
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
    }
}
