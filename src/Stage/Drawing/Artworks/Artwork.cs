using KX;
using SkiaSharp;

namespace Stage.Drawing;

/// <summary>The content of a picture, with layers from bottom to top.</summary>
internal sealed record Artwork(Vector2 size, PictureMark[] marks, Layer[] layers)
{
    /// <summary>The colour of a cover on the picture, such as snow; null for none.</summary>
    public SKColor? cover { get; init; }

    /// <summary>The parts of a puppet that can move; empty for other pictures.</summary>
    public Limb[] limbs { get; init; } = [];
    public PuppetGesture[] gestures { get; init; } = [];

    /// <summary>Whether parts of the picture are painted in the owner's colour.</summary>
    public bool hasOwnerColor { get; } = layers.Any(layer => layer.hasOwnerColor);

    /// <summary>Creates a conspicuous picture, which is shown instead of one that can't be read.</summary>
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
        return new(size, [], [new(recorder.EndRecording())]);
    }
}

/// <param name="hasOwnerColor">Whether the layer is painted in the owner's colour.</param>
/// <param name="isMoving">Whether the layer shows a moving part, which lies above any cover of the picture.</param>
/// <param name="limb">The index of the limb to which the layer belongs, or -1.</param>
internal readonly record struct Layer(SKPicture picture, bool hasOwnerColor = false, bool isMoving = false, int limb = -1);
