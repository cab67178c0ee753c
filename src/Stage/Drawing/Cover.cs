using SkiaSharp;

namespace Stage.Drawing;

/// <summary>What has settled on a picture from above, such as snow on roofs. It lies along the upper edges, within the outline.</summary>
internal static class Cover
{
    /// <summary>In the units pictures are painted in.</summary>
    private const float Outline = 4, Height = 11, Shade = 3;

    /// <summary>Nothing settles on shadows: what can be seen through counts as empty.</summary>
    private static readonly SKColorFilter solid = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 3, -1.8f]);

    /// <summary>Flags and banners, which belong to the owner's part, stay free of it, and so does every chimney that smokes.</summary>
    public static Artwork Lay(Artwork artwork, SKColor color)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(0, 0, artwork.size.x, artwork.size.y));
        canvas.DrawPicture(artwork.below);
        foreach (var (_, from, to) in artwork.marks.Where(mark => mark.name == "smoke"))
            canvas.ClipRect(new(from.x, 0, to.x, from.y + Outline + Height + Shade), SKClipOperation.Difference);
        color.ToHsl(out var hue, out var saturation, out var lightness);
        DrawEdge(canvas, artwork.below, SKColor.FromHsl(hue, saturation, lightness * 0.8f), Height + Shade);
        DrawEdge(canvas, artwork.below, color, Height);
        return artwork with { below = recorder.EndRecording() };
    }

    /// <summary>The shape, a little narrower and lower, without the same shape lower still.</summary>
    private static void DrawEdge(SKCanvas canvas, SKPicture shape, SKColor color, float height)
    {
        using var tint = SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn);
        using var colored = SKColorFilter.CreateCompose(tint, solid);
        canvas.SaveLayer();
        Draw(SKBlendMode.SrcOver, 0, Outline);
        Draw(SKBlendMode.DstIn, Outline, 0);
        Draw(SKBlendMode.DstIn, -Outline, 0);
        Draw(SKBlendMode.DstOut, 0, Outline + height);
        canvas.Restore();

        void Draw(SKBlendMode mode, float right, float down)
        {
            using var paint = new SKPaint { ColorFilter = colored, BlendMode = mode };
            canvas.SaveLayer(paint);
            canvas.Translate(right, down);
            canvas.DrawPicture(shape);
            canvas.Restore();
        }
    }
}
