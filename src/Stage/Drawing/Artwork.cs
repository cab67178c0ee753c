using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>
/// A vector picture as its file describes it. Where a part of it takes the owner's colour, that part lies between what is below and
/// what is above.
/// </summary>
internal sealed record Artwork(Vector2 size, Mark[] marks, SKPicture below, SKPicture? owner = null, SKPicture? above = null) : IDisposable
{
    /// <summary>The colour of what has settled on all but flags and banners, which are the owner's part.</summary>
    public SKColor? cover { get; init; }

    /// <summary>Shown in place of a picture that can't be read: nobody overlooks it.</summary>
    public static Artwork Placeholder()
    {
        var size = new Vector2(48, 48);
        using var recorder = new SKPictureRecorder();
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xff, 0x2b, 0xd6) };
        var canvas = recorder.BeginRecording(new SKRect(0, 0, size.x, size.y));
        canvas.DrawRoundRect(2, 2, 44, 44, 8, 8, paint);
        (paint.Color, paint.IsStroke, paint.StrokeWidth, paint.StrokeCap) = (SKColors.White, true, 6, SKStrokeCap.Round);
        canvas.DrawLine(14, 14, 34, 34, paint);
        canvas.DrawLine(34, 14, 14, 34, paint);
        return new(size, [], recorder.EndRecording());
    }

    public void Dispose()
    {
        below.Dispose();
        owner?.Dispose();
        above?.Dispose();
    }
}
